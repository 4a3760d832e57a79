#pragma once

#include "core/Singleton.h"

/// The input gate: every button handler asks `canInput` before it acts, then shuts the gate for as long as
/// its animation takes. It also watches the back key and hands it to the screen stack.
class InputController : public Singleton<InputController> {
 public:
  static bool canInput() { return _canInput; }
  /// With the screen stack's `ignoreTouch`, which is always false here.
  static inline Event<bool> OnBackButtonPressedEvent;
  /// The gate was opened or shut.
  static inline Event<bool> OnGateEvent;
  /// A button was pressed and accepted: it clicks.
  static inline Event<> OnButtonPressedEvent;
  /// While help is showing, the back key does nothing but on screens that take it themselves.
  bool IsIntialHelpEnable = false;

  /// Until `EnableInput` or the next timed call.
  void DisableInput();
  void EnableInput();
  /// In real time; the newest call wins, also when it is shorter.
  void DisableInputForDelay(float delay);
  void DisableInputForDelayKeyBoard(float delay) { DisableInputForDelay(delay); }

 protected:
  void onCreate() override;
  void onFrame() override;

 private:
  void setGate(bool open);
  Sequence reopen();
  void handBackKey();

  static inline PerGame<bool> _canInput = true;
  double pauseTime = 0;
};
