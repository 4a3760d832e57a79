/*
 * Declares the round that explains a product as a repeated sum, by filling in the hooks of
 * DragAnswerRound.
 */
#pragma once

#include "gameplay/AdditionStrip.h"
#include "gameplay/DragAnswerRound.h"

/// Multiplying is adding again and again: under 3 × 4 = ? stands 4 + 4 + 4, to be tapped and heard.
class Multiplication_Mode : public DragAnswerRound {
 public:
  Multiplication_Mode() { spacing = 36; }

 protected:
  Keys keys() const override { return {"isModeMultiplicationHelp", "isModeMultiplicationFixEquation"}; }
  void chooseNumbers() override { choosePair({2, 1}, 5, 10); }
  void prepareExtras() override;
  Sequence showExtras() override { return addition->show(); }
  Sequence introduce() override;
  void onReady() override;
  void onSolved() override;
  Sequence clearExtras() override;
  Sequence speakEquation() override;

 private:
  // Set in prepareExtras and used without a check by the hooks that show, clear and explain, so
  // they rely on it having run.
  Ref<AdditionStrip> addition;
  Ref<Object> line, listen;
};
