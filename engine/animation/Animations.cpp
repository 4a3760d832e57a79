#include "engine/animation/Animations.h"

#include <algorithm>

#include "engine/object/Log.h"

namespace engine {

void Animations::leave(Animated& animated) {
  // Only emptied: this may be called from one that is just being stepped.
  const auto found = std::find_if(members_.begin(), members_.end(),
                                  [&](const Member& member) { return member.animated == &animated; });
  if (found != members_.end()) found->animated = nullptr;
}

void Animations::step() {
  const std::size_t count = members_.size();
  for (std::size_t i = 0; i < count; ++i)
    if (Animated* const one = members_[i].animated.get())
      log::guarded("animation", members_[i].component, [&] { one->animate(); });
  std::erase_if(members_, [](const Member& member) { return !member.animated; });
}

void Animations::settle() {
  for (std::size_t i = 0; i < members_.size(); ++i)
    if (Animated* const one = members_[i].animated.get())
      log::guarded("animation", members_[i].component, [&] { one->settle(); });
}

}  // namespace engine
