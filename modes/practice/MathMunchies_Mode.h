#pragma once

#include "gameplay/AdditionStrip.h"
#include "gameplay/DragAnswerRound.h"
#include "modes/practice/FeedingMachine.h"

/// Feeding Zorbi: a machine shows 3 × 4 = ? and below it 4 + 4 + 4. The right answer sets it going, and it
/// throws him something to eat. One question follows the other, until the child leaves.
class MathMunchies_Mode : public DragAnswerRound {
 public:
  MathMunchies_Mode() {
    Other_Result_Max = 100;
    spacing = 44;
    solvedEffect = nullptr;
  }

  // Of the template
  Ref<FeedingMachine> machine;
  GamePlaySounds::Clip Answer_Change, Machine_ON, Machine_Run, Machine_Wrong, Quiz_Correct_Answer1,
      Quiz_Correct_Answer2;

 protected:
  void onActive() override;
  void onInactive() override;
  Keys keys() const override { return {"isModeMathMunchiesHelp", "isModeMathMunchiesFixEquation"}; }
  /// There is an addition to work out first.
  float helpDelay() const override;
  void chooseNumbers() override { choosePair({2, 1}, 10, 10); }
  void chooseOptions() override;
  void slideTiles(bool in) override;
  void prepareExtras() override;
  Sequence showExtras() override;
  Sequence introduce() override;
  void onReady() override;
  void onSolved() override;
  void rejoice() override;
  Sequence clearExtras() override;
  Sequence speakEquation() override;
  Sequence celebrate() override;
  void onObjectTouchStartEventFunction(Ref<Object> tile) override;
  void onObjectTouchEndEventFunction(Ref<Object> tile, bool isObjectDragSuccessfully) override;
  void onResultWrong(Ref<Object> target) override;

 private:
  Sequence feed();
  /// The board is wiped for the next question.
  Sequence ResetData();

  Ref<AdditionStrip> BottomPanel;
  Ref<Object> listen;
  /// Somebody has answered: from now on questions come with a glow, and without an introduction.
  bool playParticle = false;
};
