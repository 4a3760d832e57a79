#pragma once

#include "gameplay/DragAnswerRound.h"

/// Multiplying is adding again and again: under 3 × 4 = ? stands 4 + 4 + 4, to be tapped and heard.
class Multiplication_Mode : public DragAnswerRound {
 public:
  // Of the template: what the row of the addition is made of
  Ref<Object> tras_Number, tras_Plus;

  // Called by name
  void onBottomPanelObjectClick(Ref<Object> element);
  void onBottomPanelAllObjectClick();

 protected:
  const Keys& keys() const override;
  void chooseNumbers() override { choosePair({2, 1}, 5, 10); }
  void prepareExtras() override;
  Sequence showExtras() override;
  Sequence introduce() override;
  void onReady() override;
  void onSolved() override;
  Sequence clearExtras() override;
  Sequence speakEquation() override;
  void hush() override { reading_.stop(); }

 private:
  Ref<Object> add(const Ref<Object>& pattern);
  Sequence OnBottomPanel_Sound_Loop();
  Sequence sayElement(Ref<Object> text);

  Ref<Object> BottomPanel, line, listen;
  engine::SequenceHandle reading_;  // of the addition
};
