#pragma once

/// What a component on a screen's root, or below it, tells the screen stack about that screen. Screens
/// without one open and close the usual way.
class ScreenManners {
 public:
  enum class Back {
    /// The screen is left.
    Leaves,
    /// It stays, and nothing has changed.
    Stays,
    /// It has gone back a step inside itself.
    StaysElsewhere
  };

  /// The device's back key, before anybody else hears of it, and also while help is showing. True ends the
  /// matter.
  virtual bool takesBackKey() { return false; }
  /// The screen is about to be left.
  virtual Back goBack() { return Back::Leaves; }
  /// It stood in the scene, and the stack has just opened it.
  virtual void opened() {}

 protected:
  ~ScreenManners() = default;
};
