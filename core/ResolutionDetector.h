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
/// own, and tells everybody when it changes.
class ResolutionDetector : public Singleton<ResolutionDetector> {
 public:
  /// The new size in pixels. Everything below describes it already.
  static inline Event<Vec2> OnResolutionChangedEvent;

  Vec2 currentResolution, detectedResoltion;
  float AspectRatio = 1.5f;
  ScreenType screenType = ScreenType::Normal;

  // Of the scene
  Ref<Object> mainCanvas, _NotchMain, _NotchCHild, letterbox;
  float targetAspectRatioHeight = 1.4f, targetAspectRatioWidth = 2.6f;

  bool isInMultiWindowMode() const;
  bool isInPictureInPictureMode() const;
  bool isLetterBoxingActive() const;
  // Called by name
  void CheckResolution();
  void CheckResolutionManually();
  void GetNotchInfo();
  void CalculateAspectRation();
  void UpdateLetterboxing();
  void CheckForPauseGame();
  void ResumeGame();

 protected:
  void onCreate() override;
  void onActive() override;
  void onFirstFrame() override;
  void onPause(bool paused) override;
  void onFocus(bool focused) override;

 private:
  bool GamePauseEnable = false;
  Ref<Object> GamePause;
};
