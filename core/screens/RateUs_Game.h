#pragma once

#include "core/screens/Popup.h"

/// Asks a grown-up to rate the game in the store. It is the last time that anybody is asked.
class RateUs_Game : public Popup {
 public:
  /// Points at the button until it is pressed; may be none.
  Ref<Object> HandClickAnimation;

  void onRateUsButtonClick(Ref<Object> button);
  void onCloseButtonClicked(Ref<Object> button);
  void OnClose() { close(true); }  // called by name

 protected:
  void onActive() override;

 private:
  /// The first press counts: the popup is on its way out from then on.
  bool leaves(const Ref<Object>& button);
};
