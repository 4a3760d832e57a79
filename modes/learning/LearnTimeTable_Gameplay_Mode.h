#pragma once

#include <set>

#include "engine/render/Picture.h"
#include "engine/ui/PointerEvent.h"
#include "gameplay/Round.h"
#include "gameplay/choosing/TableRound.h"

class EquationBoard;

/// Ten rows of a times table, recited one after the other, or each as the child taps it; a switch on the
/// board changes between the two. There is nothing to answer: once every row has been heard, the next table
/// waits for the child. Where no voice speaks, the table is only shown.
class LearnTimeTable_Gameplay_Mode : public Round, public TableRound {
 public:
  // Of the template: what the rows are copied from, and the switch with its two looks
  Ref<Object> TopPanel_Clone, AutoBtn;
  Asset<engine::Picture> AutoImg, ManualImg;

  /// The rows that the child has tapped, by their numbers.
  std::set<int> TapCountCount;

  void stopBoard() override;
  void AgainResetDataForNextDisplay() override;
  void OnSelectorHelpClosed() override;

  // Called by name
  void OnClickTimeTableBtn(Ref<Object> row);
  /// A row that can't be tapped yet wiggles. While the table recites itself, the switch answers too: with it,
  /// rows can be tapped.
  void onRowTouched(engine::PointerEvent& event);
  void OnselectModeBtnClick(Ref<Object> button);
  /// The first two times that a child recites by itself, a hand taps at the row to begin with.
  void ShowHandHelp();
  /// Zorbi may speak again.
  void StopTime();

 protected:
  void onActive() override;
  void onInactive() override;
  void onFirstFrame() override;
  void OnGameStart() override;
  void OnNextButtonClicked() override;
  bool isSolved() const override { return isSolved_; }
  void showHelp() override {}

 private:
  static bool isAutomatic();
  std::vector<Ref<Object>> rows() const;

  // The board
  void write();
  Sequence SetGamePlay();
  Sequence OnTopPanel_Highlight_Animation();
  Sequence EraserBoardData();
  void letPlay();
  void showSwitch();

  // Reciting
  void recite(Sequence routine);
  Sequence SpeakAutoNumber();
  Sequence SpeakTimeTableManual(Ref<Object> row);
  Sequence speakRow(Ref<Object> row);
  /// Nobody speaks, and no hand waits for a tap.
  void silence();
  Sequence OnLevelCompleteAnimation();
  void chooseNextTable();
  void showNext();

  Ref<Object> board;
  Ref<EquationBoard> page_;
  Ref<Object> hand_;
  engine::SequenceHandle reciting_;
  bool isSolved_ = false;
};
