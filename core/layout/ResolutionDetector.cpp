/*
 * Measures the window, sorts its width ÷ height into a class, sets the canvases' view and then
 * raises the change event. onCreate measures without raising it; from half a second after the
 * first frame a repeated check compares sizes and raises it on a difference. A return from pause
 * or focus schedules a full measurement that raises it even when the size is the same, so
 * listeners must bear repeated calls. The pause popup is separate from this and guarded by its own
 * flag.
 */
#include "core/layout/ResolutionDetector.h"

#include "core/Constants.h"
#include "engine/object/Template.h"
#include "engine/platform/Device.h"
#include "engine/platform/Window.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"

using namespace engine;

bool ResolutionDetector::isInMultiWindowMode() const { return device::isMultiWindow(); }
bool ResolutionDetector::isInPictureInPictureMode() const { return device::isPictureInPicture(); }
bool ResolutionDetector::isLetterBoxingActive() const { return letterbox && letterbox->activeInHierarchy(); }

// The first test that holds decides, so they must stay in rising order. A ratio of 1.1 is
// ExtraTallFold6 in a small window and ExtraTall otherwise; 1.65 is still NormalTall, while
// exactly 2 is Wide already.
ScreenType ResolutionDetector::classOf(float aspectRatio, bool isSmallWindow) {
  if (aspectRatio < 1.05f) return ScreenType::BelowExtraTallFold6;
  if (isSmallWindow && aspectRatio < 1.2f) return ScreenType::ExtraTallFold6;
  if (aspectRatio <= 1.35f) return ScreenType::ExtraTall;
  if (aspectRatio <= 1.5f) return ScreenType::Tall;
  if (aspectRatio <= 1.65f) return ScreenType::NormalTall;
  if (aspectRatio < 2) return ScreenType::Normal;
  return aspectRatio < 2.2f ? ScreenType::Wide : ScreenType::ExtraWide;
}

void ResolutionDetector::CalculateAspectRation() {
  const Vec2 screen = window().size();
  // Comes before the rest, because classOf and UpdateLetterboxing both work from this value.
  AspectRatio = screen.x / screen.y;
  screenType = classOf(AspectRatio, isSmallWindow());
  GetNotchInfo();
  UpdateLetterboxing();
}

void ResolutionDetector::GetNotchInfo() {
  if (!_NotchMain || !_NotchCHild) return;
  const Placement& free = _NotchCHild->placement();
  // The results go into Constants and are not reset when an object is missing: the early return
  // leaves the former values.
  Constants::NotchDifference = std::abs(_NotchMain->placement().size().x - free.size().x);
  Constants::isNotchDevice = Constants::NotchDifference >= 10;
  // True if the inner rectangle's anchors keep off the left edge as well as the right one.
  Constants::BothSideNotch = free.anchorMin().x != 0 && free.anchorMax().x != 1;
}

void ResolutionDetector::UpdateLetterboxing() {
  Rect view{0, 0, 1, 1};
  // At a ratio of 1 and a target of 1.4 the view is 1 / 1.4 ≈ 0.71 high and begins at 0.14, which
  // leaves equal bars above and below. At 3.25 with 2.6 it is 0.8 wide and begins at 0.1.
  if (AspectRatio <= (isSmallWindow() ? 1.2f : 1.05f)) {
    view.height = AspectRatio / targetAspectRatioHeight;
    view.y = (1 - view.height) / 2;
  } else if (AspectRatio > 2.85f) {
    view.width = targetAspectRatioWidth / AspectRatio;
    view.x = (1 - view.width) / 2;
  }
  // An exact comparison works here, since the view keeps its first values unless one of the
  // branches ran.
  if (letterbox) letterbox->setActive(view != Rect{0, 0, 1, 1});
  canvases().setSurround(letterbox ? letterbox->get<Canvas>() : nullptr);
  canvases().setView(view);
}

// Watching

void ResolutionDetector::onCreate() {
  currentResolution = detectedResoltion = window().size();
  CalculateAspectRation();
}

void ResolutionDetector::onFirstFrame() { start(beginToWatch()); }

Sequence ResolutionDetector::beginToWatch() {
  co_await seconds(0.5);
  GetNotchInfo();
  // The first check also finds what has changed since this object was made.
  repeat(*this, "CheckResolution", 0.2, 0.4);
}

void ResolutionDetector::CheckResolution() {
  detectedResoltion = window().size();
  if (detectedResoltion != currentResolution) CheckResolutionManually();
}

void ResolutionDetector::CheckResolutionManually() {
  // Reads the size anew, because the delayed calls come here without passing through
  // CheckResolution.
  currentResolution = detectedResoltion = window().size();
  CalculateAspectRation();
  OnResolutionChangedEvent.raise(detectedResoltion);
}

void ResolutionDetector::onPause(bool paused) {
  if (!paused) once(*this, "CheckResolutionManually", 0.3);
}

void ResolutionDetector::onFocus(bool focused) {
  if (!focused) return;
  once(*this, "CheckResolutionManually", 0.3);
  // A check that is already pending is left to go on at its own pace.
  if (!pending(*this, "CheckResolution")) repeat(*this, "CheckResolution", 0.05, 0.05);
}

// The pause

void ResolutionDetector::CheckForPauseGame() {
  // The flag keeps a second call from making another popup, whose predecessor ResumeGame could no
  // longer reach.
  if (GamePauseEnable) return;
  GamePause = resources().load<Template>("Prefabs/UIScreens/GamePause")->make(&*mainCanvas);
  GamePause->setName("GamePause");
  GamePause->placement().reset();
  GamePauseEnable = true;
}

void ResolutionDetector::ResumeGame() {
  if (!GamePauseEnable) return;
  destroy(*GamePause);
  GamePauseEnable = false;
  // The clock goes to 1 whatever its scale was before the pause.
  engine::clock().setScale(1);
}
