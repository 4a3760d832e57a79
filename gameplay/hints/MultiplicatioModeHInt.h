#pragma once

#include "engine/ui/Image.h"
#include "gameplay/hints/Hint.h"

/// Multiplying tens: four arrows draw themselves from the numbers to the result, and then from the zeros.
class MultiplicatioModeHInt : public Hint {
 public:
  /// In this order; empty at first.
  Ref<engine::Image> Arrow, Arrow2, Arrow3, Arrow4;
  /// The digits to which the last three lead.
  std::vector<Ref<Object>> results;

 protected:
  void onCreate() override;
  void onActive() override;
};
