#include "engine/ui/Selectable.h"

#include "engine/object/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ControlLook.h"

namespace engine {

void Selectable::setInteractable(bool on) {
  interactable_ = on;
  if (active()) refreshLook();
}

bool Selectable::usable() const { return interactable_ && active() && CanvasGroup::allowsUse(object()); }

bool Selectable::contains(const Ref<Object>& part) const {
  return part && (part == &object() || part->isBelow(object()));
}

void Selectable::showHeld(bool held) {
  if (held_ == held) return;
  held_ = held;
  refreshLook();
}

void Selectable::refreshLook() {
  using State = ControlLook::State;
  if (const Ref<ControlLook> look = object().get<ControlLook>())
    look->show(!interactable_ ? State::Off : held_ ? State::Held : State::Rest);
}

Ref<Selectable> Selectable::neighbour(Side side) const {
  const bool chosen = navigation == Navigation::Explicit;
  if (navigation == Navigation::None) return nullptr;
  switch (side) {
    case Side::Up:
      return chosen ? up : nearest({0, 1});
    case Side::Down:
      return chosen ? down : nearest({0, -1});
    case Side::Left:
      return chosen ? left : nearest({-1, 0});
    case Side::Right:
      return chosen ? right : nearest({1, 0});
  }
  return nullptr;
}

Ref<Selectable> Selectable::nearest(Vec2 direction) const {
  const auto middle = [](const Selectable& control) {
    const Placement& place = control.placement();
    return place.toScreen().apply(place.rect().center());
  };
  Ref<Selectable> best;
  float bestRank = 0;
  for (const Ref<Selectable>& other : world().all<Selectable>()) {
    if (other == this || other->navigation == Navigation::None || !other->usable()) continue;
    // Near ones first, and of those the ones that lie straight ahead.
    const Vec2 way = middle(*other) - middle(*this);
    const float ahead = way.x * direction.x + way.y * direction.y;
    const float rank = ahead / (way.x * way.x + way.y * way.y);
    if (ahead <= 0 || rank <= bestRank) continue;
    best = other;
    bestRank = rank;
  }
  return best;
}

}  // namespace engine
