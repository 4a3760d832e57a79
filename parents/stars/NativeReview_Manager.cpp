#include "parents/stars/NativeReview_Manager.h"

#include "content/InternetConnectionController.h"
#include "core/Constants.h"
#include "engine/platform/Outside.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "parents/stars/Rating.h"

using namespace engine;

void NativeReview_Manager::onFirstFrame() { once(*this, "requestreview", 2); }

void NativeReview_Manager::requestreview() {
  if (preferences().number("ShouldShowNativeReview", 0) == 1) RequestReviewFlow();
}

void NativeReview_Manager::RequestReviewFlow() {
  if (rating::isOver() || !InternetConnectionController::Instance()->IsInternetAvailable()) return;
  outside().askForReview(bind([this](bool hasForm) { isRequestSuccess = hasForm; }));
}

bool NativeReview_Manager::isDue() {
  return Constants::IsRatingPossible() && preferences().number("ShouldShowNativeReview", 0) == 1 &&
         !rating::isOver();
}

bool NativeReview_Manager::DisplayReviewConditions(float delay) {
  if (!isDue()) return false;
  once(*this, "ShowNativeReview", delay);
  return true;
}

void NativeReview_Manager::ShowNativeReview() {
  if (!isDue() || !std::exchange(isRequestSuccess, false)) return;
  // Whatever becomes of it: the store decides whether anybody sees the form.
  outside().showReview(bind([](bool) {
    preferences().set("ShouldShowNativeReview", 0);
    preferences().set("IsReviewFlowCompleted", 1);
  }));
}
