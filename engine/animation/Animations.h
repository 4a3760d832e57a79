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
  /// Shows what has changed since then, so that nothing flashes in its old place.
  virtual void settle() {}

 protected:
  ~Animated() = default;
};

/// All that moves by itself.
class Animations {
 public:
  template <class T>
  void join(T& component) {
    members_.push_back({Ref<Animated>(component, &component), &component});
  }
  void leave(Animated& animated);
  /// Once a frame, in the order in which they joined. What joins meanwhile begins with the next.
  void step();
  /// Before layout.
  void settle();

 private:
  struct Member {
    Ref<Animated> animated;
    const Component* component;
  };
  std::vector<Member> members_;
};

Animations& animations();

}  // namespace engine
