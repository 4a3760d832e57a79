#pragma once

#include <vector>

#include "engine/object/Component.h"

namespace engine {

/// A component that moves by itself: frame animators, skeletons, particles. It joins the service in its
/// active step and leaves it in the inactive one.
class Animated {
 public:
  /// Brings it to the clock's present time.
  virtual void animate() = 0;

 protected:
  ~Animated() = default;
};

/// Step 7 of a frame.
class Animations {
 public:
  template <class T>
  void join(T& component) {
    animated_.push_back(Ref<Animated>(component, &component));
  }
  void leave(Animated& animated);
  /// In the order in which they joined. What joins meanwhile begins with the next frame.
  void step();

 private:
  std::vector<Ref<Animated>> animated_;
};

Animations& animations();

}  // namespace engine
