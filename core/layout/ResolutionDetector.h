#pragma once

#include "core/Singleton.h"

/// Classes of screens by width ÷ height. The numbers are stored and don't follow the order of the shapes.
enum class ScreenType {
  BelowExtraTallFold6 = 0,
  ExtraTallFold6 = 1,
  ExtraTall = 2,
  Tall = 3,
  Wide = 4,
  Normal = 5,
  NormalTall = 6,
  ExtraWide = 7
};

/// Knows the shape of the screen, puts bars beside the picture where the shape is too far from the game's
/// own, and tells everybody when it changes. Each scene has one.
class ResolutionDetector : public Singleton<ResolutionDetector> {
 public:
  /// The new size in pixels. Everything below describes it already.
  static inline Event<Vec2> OnResolutionChangedEvent;

  Vec2 currentResolution, detectedResoltion;
  float AspectRatio = 1.5f;
  ScreenType screenType = ScreenType::Normal;

  // Of the scene
  Ref<Object> mainCanvas;
  /// One as wide as the screen, and one within it that leaves out the screen's cut-outs.
  Ref<Object> _NotchMain, _NotchCHild;
  /// The canvas that the bars are painted on; it is active while there are any.
  Ref<Object> letterbox;
  /// What is left of the picture between bars above and below, and between bars at the sides.
  float targetAspectRatioHeight = 1.4f, targetAspectRatioWidth = 2.6f;

  /// A small window is one of several on a device's screen.
  static ScreenType classOf(float aspectRatio, bool isSmallWindow);
  bool isInMultiWindowMode() const;
  bool isInPictureInPictureMode() const;
  bool isLetterBoxingActive() const;
  // Called by name
  void CheckResolution();
  void CheckResolutionManually();
  void GetNotchInfo();
  void CalculateAspectRation();
  void UpdateLetterboxing();
  /// The game rests under a popup.
  void CheckForPauseGame();
  void ResumeGame();

 protected:
  void onCreate() override;
  void onFirstFrame() override;
  void onPause(bool paused) override;
  void onFocus(bool focused) override;

 private:
  bool isSmallWindow() const { return isInMultiWindowMode() || isInPictureInPictureMode(); }
  Sequence beginToWatch();

  bool GamePauseEnable = false;
  Ref<Object> GamePause;
};
