#pragma once

#include "core/language/Locale.h"
#include "core/layout/ShapeAdapter.h"

/// On a text of the first pages, which is set for English: in other languages it gets as small as it must.
class OnBoardingAdjustText : public ShapeAdapter {
 public:
  bool isBestFitChange = false;

 protected:
  void onActive() override;
  void onInactive() override;
  void UpdateResolution() override;

 private:
  void OnLocaleChanged(Locale) { UpdateResolution(); }
};
