#pragma once

#include "gameplay/DragAnswerRound.h"

/// Multiplying below zero: one factor is negative, or both are. Among the tiles is the right number with the
/// wrong sign. A lamp opens the lift that explains it. Numbers aren't spoken here.
class MultiplicationNegative : public DragAnswerRound {
 public:
  MultiplicationNegative() { spacing = 26; }

  /// The explanation; off once the question is solved.
  Ref<Object> HintBUtton;
  void OnHIntButtonClick(Ref<Object> button);

 protected:
  Keys keys() const override { return {"MultiplicationNegativeHintHelpCompleteStatus", ""}; }
  void chooseNumbers() override;
  void showNumbers() override;
  void chooseOptions() override;
  void orderOptions() override;
  void prepareExtras() override;
  Sequence introduce() override;
  void onSolved() override;
  Sequence speakEquation() override;
  void speak(const Object&) override {}
};
