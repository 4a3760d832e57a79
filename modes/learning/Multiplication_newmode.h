#pragma once

#include "engine/ui/Button.h"
#include "gameplay/DragAnswerRound.h"

/// Multiplying with tens: 3 × 30, 20 × 40, 300 × 30. The numbers aren't read out; a lamp shows what becomes
/// of the zeros.
class Multiplication_newmode : public DragAnswerRound {
 public:
  Multiplication_newmode() {
    readsEquation = false;
    partsApart = 0.2;
    breath = 0.6;
  }

  // Of the template
  Ref<engine::Button> HintBUtton;

  // Called by name
  void OnHIntButtonClick(Ref<Object> button);
  /// Another question in place of this one.
  void AgainResetDataForNextDisplay();

 protected:
  void chooseNumbers() override;
  void showNumbers() override;
  void chooseOptions() override;
  Sequence showExtras() override;
  Sequence introduce() override;
  void onReady() override;
  void onSolved() override;

  void speak(const Object&) override {}
  void speakElement(Object& label) override;

 private:
  void GenarateNumbers(int NoofDigitsinAnswer, int placeholder);

  /// What the first digit of the answer, and of all others, stands for: tens, hundreds or thousands.
  int place_ = 10;
};
