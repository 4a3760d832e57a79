#pragma once

#include "gameplay/DragAnswerRound.h"
#include "modes/learning/LearningModeScriptable.h"

class Learning_Mode_Main_Object;

/// Multiplying is counting groups: for 3 × 4 = ? there are three plates with four sweets on each. One plate
/// after another comes to the middle, and the child taps sweet by sweet and hears the count go on, until the
/// last number said is the answer.
class Learning_Mode : public DragAnswerRound {
 public:
  Learning_Mode() {
    Other_Result_Max = 30;
    solvedEffect = "Board_Particles_1";
    readsBeforeNext = true;
    spacing = 24;
  }

  // Of the template
  Asset<LearningModeScriptable> learingModeScriptableData;

  /// In a help round: all is counted, and now the tiles can be taken.
  void EnableButtonAndHelp() override;

 protected:
  void onActive() override;
  void onInactive() override;
  void onFirstFrame() override;

  Keys keys() const override { return {"isModeLearningHelp", "isModeLearningFixEquation"}; }
  void chooseNumbers() override;
  void slideTiles(bool in) override;
  void prepareExtras() override;
  Sequence showExtras() override;
  Sequence introduce() override;
  void onReady() override;
  void onSolved() override;
  Sequence clearExtras() override;

  void showHelp() override;
  void hideHelp() override;

 private:
  std::string chooseObject() const;
  void onGenerateDisplayObject();
  /// Pale ones can't be taken.
  void lockTiles(bool on);
  void onLearingModeObjectClickEvent();

  Ref<Learning_Mode_Main_Object> picture_;
  Ref<Object> ClickHint;
  /// It is explained after the answer, too.
  bool isHelpShowInSession = false;
  bool areTilesLocked = false;
};
