#pragma once

#include "engine/ui/PointerEvent.h"

namespace engine {

/// Base of all controls: it can be used or not, becomes the selected one when it is pressed, and knows its
/// neighbours for the arrow keys. `world().all<Selectable>()` lists those that are on, in the order in which
/// they were switched on.
class Selectable : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  bool interactable() const { return interactable_; }
  void setInteractable(bool on);
  /// Switched on, interactable, and in no group that is locked: a press or an enter key has an effect.
  bool usable() const;
  /// Is this the control's object, or one below it?
  bool contains(const Ref<Object>& part) const;

  // Arrow keys
  enum class Navigation { None, Automatic, Explicit };
  enum class Side { Up, Down, Left, Right };
  Navigation navigation = Navigation::Automatic;
  /// The explicit neighbours; each may be none.
  Ref<Selectable> up, down, left, right;
  /// Explicit: the one that was set, even if it is off. Automatic: the nearest usable one on that side.
  Ref<Selectable> neighbour(Side side) const;

  // A press stays with the control that it hit, whether or not that does anything with it.
  void onPointerDown(PointerEvent&) override {}
  void onPointerUp(PointerEvent&) override {}

 protected:
  void onActive() override { refreshLook(); }
  void onInactive() override { showHeld(false); }

 private:
  friend class EventSystem;
  void showHeld(bool held);
  void refreshLook();
  Ref<Selectable> nearest(Vec2 direction) const;

  bool interactable_ = true, held_ = false;
};

}  // namespace engine
