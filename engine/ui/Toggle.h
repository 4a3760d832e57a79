#pragma once

#include "engine/object/Bindings.h"
#include "engine/object/Event.h"
#include "engine/ui/Selectable.h"

namespace engine {

/// A switch. Listeners hear of every change, by a tap or by code, and never of a value that stays the same;
/// bound operations get the toggle's object.
class Toggle : public Selectable, public PointerClickHandler, public SubmitHandler {
 public:
  bool on() const { return on_; }
  void setOn(bool on);
  /// As a template has it, before anybody listens.
  void beginOn(bool on) { on_ = on; }

  /// Each is shown in its state only.
  Ref<Object> lookOn, lookOff;
  Bindings onChange;
  Event<bool> changed;

  void onPointerClick(PointerEvent&) override { flip(); }
  void onSubmit() override { flip(); }

 protected:
  void onActive() override;

 private:
  void flip();
  void show();

  bool on_ = false;
};

/// Of the toggles below its object one is on: another that is switched on takes its place, and a tap doesn't
/// switch it off.
class ToggleGroup : public Component {};

}  // namespace engine
