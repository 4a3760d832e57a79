#pragma once

#include <map>

#include "engine/object/Event.h"
#include "engine/ui/PointerBindings.h"
#include "engine/ui/Selectable.h"

namespace engine {

class InputField;

/// Turns what fingers, mouse and keys do into notifications of the objects that are hit, and keeps the one
/// selected control of the app. PointerEvent.h lists the notifications; code sends one by itself with `tell`:
///
///   tell(eventSystem().selected(), &SubmitHandler::onSubmit);
class EventSystem {
 public:
  /// A press becomes a drag farther than this from where it began, in screen pixels: small hands slip.
  static float dragDistance();

  /// Off, further fingers do nothing while one is on the screen; a held mouse button counts as a finger.
  void setMultiTouch(bool on) { multiTouch_ = on; }

  /// A press begins, on this object or on none; told before the object itself. What is open closes when it is
  /// pressed elsewhere.
  Event<Ref<Object>> pressBegins;

  // The selected control
  Ref<Object> selected() const { return selected_; }
  void select(Ref<Object> object);
  void clearSelection() { select(nullptr); }
  /// Arrows move the selection, and enter keys submit what is selected.
  void setNavigates(bool on) { navigates_ = on; }

  /// Once a frame, before the game's own steps.
  void takeInput();
  /// The app is paused or loses the focus: what is held is let go at once, without click or drop.
  void loseAll();

  void setOn(bool on) { on_ = on; }
  /// The field that gets what is typed, or none.
  void setTyping(Ref<InputField> field) { typing_ = std::move(field); }

 private:
  struct Pointer {
    PointerEvent event;
    bool held = false;
    bool gone = false;  // a finger that was lifted, or a mouse that hasn't moved since it was lost
    Vec2 lastDragged;
    // Whom this gesture belongs to, whatever becomes of them.
    Ref<Object> entered, pressed, clicked;
    Ref<Selectable> control;
  };

  void openReadyField();
  Ref<InputField> readyField() const;
  void letWrite() const;
  void take(const Input::PointerChange& change);
  void enter(Pointer& pointer, Ref<Object> over);
  void press(Pointer& pointer);
  void follow(Pointer& pointer, bool evenAtRest);
  void release(Pointer& pointer);
  void lose(Pointer& pointer);
  void letGo(Pointer& pointer);
  static void forgetInactive(Pointer& pointer);
  void showHeld(const Pointer& pointer);
  bool anyHeld() const;
  void navigate();

  std::map<int, Pointer> pointers_;  // the mouse, and the fingers on the screen
  Ref<Object> selected_;
  Ref<InputField> typing_;
  bool on_ = true, multiTouch_ = true, navigates_ = false;
  double nextMove_ = 0;  // of the selection, while an arrow is held
};

EventSystem& eventSystem();

/// Stands on the scene's object "EventSystem". Switched off, no control gets pointer, button or focus input.
class EventSystemSwitch : public Component {
 protected:
  void onActive() override { eventSystem().setOn(true); }
  void onInactive() override { eventSystem().setOn(false); }
  void onDestroy() override { eventSystem().setOn(true); }
};

}  // namespace engine
