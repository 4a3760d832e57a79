#pragma once

#include "core/Engine.h"

/// Shows or hides its object with the season's theme.
class ObjectThemeData : public Component {
 public:
  bool Regular_isActive = true, Easter_isActive = false, Environment_isActive = false,
       Chocolate_isActive = false, HalloweenTheme_isActive = false, ChristmasTheme_isActive = false;
  /// At Christmas something else stands in its place.
  bool isReplacedInCurrentTheme = false;

 protected:
  void onActive() override;
};
