#pragma once

#include "core/Singleton.h"

/// Shows the form in which the store itself asks for a review, once in the life of the game. Not every store
/// has one: where it doesn't answer, "RateForGame" leads to the store's page instead.
class NativeReview_Manager : public Singleton<NativeReview_Manager> {
 public:
  /// The store has a form for us.
  bool isRequestSuccess = false;

  void RequestReviewFlow();
  /// Shows it after a while, if it is due and never was seen; false when it isn't.
  bool DisplayReviewConditions(float delay);

  // Called by name
  void requestreview();
  void ShowNativeReview();

 protected:
  void onFirstFrame() override;

 private:
  static bool isDue();
};
