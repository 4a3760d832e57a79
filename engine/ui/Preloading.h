#pragma once

#include <vector>

#include "engine/render/Mesh.h"
#include "engine/time/Sequence.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// On an object of which only a part is in view at first, such as a long garden; it sees to the rest itself.
struct SeenInParts {
  virtual bool isSeenAtFirst(const Graphic& graphic) const = 0;

 protected:
  ~SeenInParts() = default;
};

/// Loads the pictures that a scene shows at first, bit by bit, while another one still plays. The scene
/// itself may be inactive; what is inactive below it waits for its time.
class Preloading {
 public:
  explicit Preloading(const Object& scene);
  /// Goes on for a few milliseconds; true once all is there.
  bool step();

 private:
  std::vector<Ref<Graphic>> waiting_;
  Mesh drawn_;
};

/// A bit each frame, until all is there.
Sequence preload(Preloading pictures);

}  // namespace engine
