#pragma once

#include <string>

#include "engine/object/PerGame.h"

/// Switches of the running program, and answers that depend on language, child and shop. Nothing is
/// remembered: each answer holds at the moment of asking.
class Constants {
 public:
  // The screen's cut-out, as the ResolutionDetector found it; the difference in layout units
  static inline engine::PerGame<bool> isNotchDevice = false, BothSideNotch = false;
  static inline engine::PerGame<float> NotchDifference = 0;
  static inline engine::PerGame<bool> isWordProblemModeFirstSession = true,
                                      isMultiplyPyramidFirstSession = true,
                                      isMultiplicationCarryFirstSession = true;
  static inline engine::PerGame<bool> isALDScreenShown = false;
  /// The shop sells to the country that the device is in.
  static inline engine::PerGame<bool> isShopCountry = false;

  static bool GetRandomBoolean();
  static bool IsOurstoryVideoEnable();
  static bool IsToyModuleEnable();
  static bool WoodenToyButtonVisibility();
  static bool IsShortOurstoryText();
  static bool IsShowOurstoryButton();
  static bool IsShowShopMainScreenButton();
  static bool IsRatingPossible();
  /// The language has texts, but no voice.
  static bool IsMissingSound();
  static std::string DisplayTimePrint();
};
