#pragma once

#include "core/Engine.h"

/// Gives its object one size where the game is played by touch, and another where it is played with a
/// keyboard.
class ResolutionWisePositionSet : public Component {
 public:
  Vec2 portraitHeightWidth, landscapeHeightWidth;
  /// The main menu is laid out a little later.
  bool isMainScreen = false;

 protected:
  void onActive() override;
  void onFirstFrame() override;

 private:
  Sequence apply();
  bool isReCalled = false;
};
