/*
 * Single choice on top of SelectRange: chosen_ is 0 until the first tap, and takeOver() isn't
 * needed as toggle() has already stored the table.
 */
#pragma once

#include "gameplay/setup/SelectRange.h"

/// A level and one times table to learn.
class LearnTable_SelectRange : public SelectRange {
 protected:
  void onFirstFrame() override;
  std::string modePrefix() const override { return "LearnTable_"; }
  std::string levelKey() const override { return "TimesTable_Difficulty"; }
  bool isChosen(int table) const override { return table == chosen_; }
  void toggle(int table) override;

 private:
  int chosen_ = 0;
};
