#pragma once

#include "gameplay/DragAnswerRound.h"
#include "modes/learning/MultiplyByLines_Sticks.h"

/// Multiplying is counting where sticks cross: for 3 × 4 = ? three lie across four. One crossing after
/// another lights up, the child taps it and hears the count go on, and the last number said is the answer.
/// Who knows it sooner drags its tile. A small Zorbi looks in from the side meanwhile.
class MultiplyByLines_Mode : public DragAnswerRound {
 public:
  MultiplyByLines_Mode() {
    solvedEffect = "Board_Particles_4";
    spacing = 24;
    partsApart = 0.2;
  }

  // Of the template
  Ref<MultiplyByLines_Sticks> sticks;
  /// What crossings are copied from, where they lie.
  Ref<Object> IntersectionObject;
  /// Flies from the last crossing to its place in the equation.
  Ref<Object> displayNumber;
  /// The panel with the small Zorbi.
  Ref<Object> LionSideDisplay;
  /// A crossing that has been counted.
  Asset<engine::Picture> imgDarkDot;
  GamePlaySounds::Clip TapSound;

  void SetDotPostion(Vec3 position, int Horizontal_Id, int Verticle_ID) override;
  int counted() const { return tapObjectCount; }

  // Called by name
  void onDotClicked(Ref<Object> crossing);
  void EnableDotPostionAfterClick();
  void HelpAnimation();
  void DotAnimationScaleAnimation();
  void ShowAlphabets();
  /// Beside the crossing that is due, which then shows itself.
  void onGameplayBackgroundPress();

 protected:
  void onInactive() override;
  void onFirstFrame() override;

  Keys keys() const override { return {"isModeMultiplyByLinesHelp", "isModeMultiplyByLineFixEquation"}; }
  void chooseNumbers() override { choosePair({3, 1}, 6, 6); }
  void chooseOptions() override;
  void orderOptions() override { mix(lstRandomNumberOption); }
  void slideTiles(bool in) override;
  Sequence OnLoadData() override;
  void onBegin() override;
  void onSolved() override;
  Sequence clearBoard() override;
  Sequence speakEquation() override;

  void onObjectTouchStartEventFunction(Ref<Object> tile) override;
  void onObjectTouchEndEventFunction(Ref<Object> tile, bool isObjectDragSuccessfully) override;
  void react(bool right) override;
  /// The hand is for the crossings.
  void showHelp() override {}

 private:
  Sequence showQuestionAndSticks();
  void bringSideLion();
  void StopStartShowAlphabetAnimation();
  // The crossing that is due: a child who does nothing sees it pulse, and then a hand.
  void pulseFromNowOn();
  void stopPulse();
  void stopHints();
  Sequence pulseDot();
  void showCount(Object& crossing);
  void winByCounting();
  /// The side is cleared, and the large Zorbi comes back.
  Sequence DisableAnswerButton();
  Sequence OnResultSuccessfullyAnimation_Dots();
  bool isExplained() const { return !isHelpLevel && !isHelpShowInSession; }

  /// It hasn't been solved since the game was started.
  bool isHelpShowInSession = false;
  int tapObjectCount = 0;
  Ref<Object> ClickHint, heldTile_;
  /// The crossing to tap next, and the one that was tapped last.
  Ref<Object> due_, last_;
};
