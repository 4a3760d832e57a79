#include "parents/stars/Rating.h"

#include "core/Constants.h"
#include "core/screens/Feedback.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"

namespace rating {

namespace {

int stored(const char* key) { return engine::preferences().number(key, 0); }
void store(const char* key, int value) { engine::preferences().set(key, value); }

constexpr int visitsBetween = 4;

}  // namespace

bool isOver() { return stored("IsReviewFlowCompleted") != 0; }

bool isPossible() {
  return Constants::IsRatingPossible() && !engine::settings().text("store page").empty() &&
         Feedback::isRead();
}

Occasion occasion() {
  if (isOver() || !isPossible() || stored("IsAndroidVersionAboveSix") != 1) return Occasion::None;
  const int visit = stored("SettingPanelLaunchCount"), comeback = stored("NextAutoStarPopUpLaunchCount"),
            asked = stored("starpopupautolaunchcount");
  if (stored("GivenNumberOfStar") >= 5 && stored("ShouldShowNativeReview") == 1 && stored("CallCount") == 0)
    return Occasion::StoreReview;
  if (comeback == 0) {
    const bool isFirstVisit = visit <= 1 && stored("IsNewUser") != 0;
    if (asked < 1 && !isFirstVisit) return Occasion::FirstVisits;
    const bool isDue = stored("OnceCalledAfterNext") == 1 && visit >= stored("Next4SessionAutoLaunch");
    return isDue ? Occasion::FourVisitsLater : Occasion::None;
  }
  return asked <= 1 && visit >= comeback ? Occasion::AfterFewStars : Occasion::None;
}

void asked(Occasion why) {
  switch (why) {
    case Occasion::None:
      break;
    case Occasion::StoreReview:
      store("CallCount", 1);
      break;
    case Occasion::FirstVisits:
      store("starpopupautolaunchcount", 1);
      store("Next4SessionAutoLaunch", stored("SettingPanelLaunchCount") + visitsBetween);
      store("OnceCalledAfterNext", 1);
      break;
    case Occasion::FourVisitsLater:
      store("OnceCalledAfterNext", 2);
      break;
    case Occasion::AfterFewStars:
      store("starpopupautolaunchcount", 2);
      break;
  }
}

void offered() {
  const int start = stored("CurrentLaunchCountForInitalHelp");
  store("ShowEnjoyingGamePopupInSettingScreen", start + start % 2 + 8);
}

void given(int stars) {
  store("GivenNumberOfStar", stars);
  if (stars >= 5) {
    store("ShouldShowNativeReview", 1);
    store("IsNativeReviewRequested", 1);
    return;
  }
  store("DisLikeCounter", stored("DisLikeCounter") + 1);
  if (stored("NextAutoStarPopUpLaunchCount") <= 0)
    store("NextAutoStarPopUpLaunchCount", stored("SettingPanelLaunchCount") + visitsBetween);
}

}  // namespace rating
