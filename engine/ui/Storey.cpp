#include "engine/ui/Storey.h"

#include <utility>

#include "engine/ui/Canvases.h"

namespace engine {

void Storey::setLift(int orders) {
  if (std::exchange(lift_, orders) != orders) canvases().reorder();
}

}  // namespace engine
