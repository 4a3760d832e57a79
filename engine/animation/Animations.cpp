#include "engine/animation/Animations.h"

#include <algorithm>

#include "engine/object/Log.h"

namespace engine {

void Animations::leave(Animated& animated) {
  // Only emptied: this may be called from one that is just being stepped.
  const auto found = std::find(animated_.begin(), animated_.end(), &animated);
  if (found != animated_.end()) *found = nullptr;
}

void Animations::step() {
  const std::size_t count = animated_.size();
  for (std::size_t i = 0; i < count; ++i)
    if (Animated* const one = animated_[i].get()) log::guarded("animation", [&] { one->animate(); });
  std::erase(animated_, nullptr);
}

void Animations::settle() {
  for (std::size_t i = 0; i < animated_.size(); ++i)
    if (Animated* const one = animated_[i].get()) log::guarded("animation", [&] { one->settle(); });
}

}  // namespace engine
