#pragma once

#include <string>
#include <vector>

#include "engine/object/Geometry.h"

namespace engine {

/// Keys that the game knows.
enum class Key {
  Left,
  Right,
  Up,
  Down,
  Tab,
  LeftShift,
  Return,
  KeypadEnter,
  LineFeed,
  Space,
  Escape,
  Backspace,
  Delete,
  Home,
  End,
  R,
  H,
  Digit0,
  Digit1,
  Digit2,
  Digit3,
  Digit4,
  Digit5,
  Digit6,
  Digit7,
  Digit8,
  Digit9,
  Keypad0,
  Keypad1,
  Keypad2,
  Keypad3,
  Keypad4,
  Keypad5,
  Keypad6,
  Keypad7,
  Keypad8,
  Keypad9,
  Other,  // all keys that the game has no use for by themselves
  Count
};

/// What the device reported since the last frame, in screen pixels from the lower left corner. The window
/// fills it, or a test; the event system and the game read it.
class Input {
 public:
  /// A finger, or the mouse, which is a pointer as well; its id is `mouse`.
  static constexpr int mouse = -1;
  struct PointerChange {
    enum class What { Down, Move, Up, Lost, Wheel };
    int id = mouse;
    What what = What::Move;
    Vec2 position;
    Vec2 wheel;
  };

  // Filled by the window or a test
  void pointer(PointerChange change);
  void key(Key key, bool down, bool repeated = false);
  void text(std::string utf8) {
    typed_ += utf8;
    composed_.clear();
    stirred_ = true;
  }
  /// What the system's input method has so far of a syllable or word; it will become text, or nothing.
  void compose(std::string utf8) {
    composed_ = std::move(utf8);
    stirred_ = true;
  }
  /// Whatever is held is held no longer: the app is paused or lost the focus. Pointers end as "Lost", at
  /// their last place.
  void loseAll();
  /// Forgets what belonged to this frame only; held keys and pointers stay.
  void endFrame();

  // Asked by the event system and the game
  const std::vector<PointerChange>& pointerChanges() const { return changes_; }
  /// Fingers that are on the screen; the mouse is left out.
  struct Touch {
    int id;
    Vec2 position;
  };
  const std::vector<Touch>& touches() const { return touches_; }
  Vec2 mousePosition() const { return mousePosition_; }
  /// A press began this frame, whatever it hit.
  bool pressed() const;
  bool wentDown(Key key) const;
  bool held(Key key) const;
  /// Any key or pointer.
  bool anyWentDown() const;
  bool anyHeld() const;
  /// Something is held, or has been touched, pressed or moved since this was last asked.
  bool stirred();
  const std::string& typed() const { return typed_; }
  const std::string& composed() const { return composed_; }
  /// While an input field takes the keys, no other query sees them.
  void setKeysTaken(bool taken) { keysTaken_ = taken; }
  /// Also when the key repeats, because it is held for long.
  bool fieldWentDown(Key key) const {
    return went_[static_cast<int>(key)] || repeated_[static_cast<int>(key)];
  }

 private:
  std::vector<PointerChange> changes_;
  std::vector<Touch> touches_;
  std::string typed_, composed_;
  bool held_[static_cast<int>(Key::Count)] = {}, went_[static_cast<int>(Key::Count)] = {},
       repeated_[static_cast<int>(Key::Count)] = {};
  bool mouseHeld_ = false, keysTaken_ = false, stirred_ = false;
  Vec2 mousePosition_;
};

Input& input();

}  // namespace engine
