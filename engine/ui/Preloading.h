#pragma once

#include <vector>

#include "engine/render/Mesh.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Loads the pictures that a scene shows at first, bit by bit, while another one still plays.
class Preloading {
 public:
  explicit Preloading(const Object& prototype);
  /// Goes on for a few milliseconds; true once all is there.
  bool step();

 private:
  std::vector<Ref<Graphic>> waiting_;
  Mesh drawn_;
};

}  // namespace engine
