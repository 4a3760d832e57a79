#pragma once

#include "gameplay/ShuffledBag.h"
#include "gameplay/TileMode.h"
#include "gameplay/choosing/TableRound.h"

/// Counting by steps: a flower carries the multiples of one times table on its ten leaves. Some of them hide
/// their number, and the child gives it back to one after the other, the smallest first.
///
/// The flower, "Top-Panel", is copied anew for each table. Below its "Table" stand the leaves "Option_1" to
/// "Option_10": a "small-Leaf" with the multiplier, a "big-Leaf" with the product, and on those that hide it
/// a "Result" with the DropZone.
class CountBy_Mode : public TileMode, public TableRound {
 public:
  // Of the template: what the flower and the gaps in it are copied from
  Ref<Object> TopPanel_Clone, CountBy_Result;
  GamePlaySounds::Clip FlowerShow, FlowerOpenClose;
  /// No wrong answer is higher.
  int Other_Result_Max = 120;

  void AgainResetDataForNextDisplay() override { start(OnLoadData(true)); }

  // Called by name
  void QuestionAnimRandom() override;
  void FlowerParticles();
  /// A leaf was tapped: it says its number, if it has one.
  void onLeafClick(Ref<Object> pressed);

 protected:
  void onCreate() override;
  void onInactive() override;
  void onFirstFrame() override;
  void OnGameStart() override { start(OnLoadData(false)); }
  void OnNextButtonClicked() override;
  void OnReplayButtonClicked() override { stop("OncompleteWave"); }

  void onResultWrong(Ref<Object> target) override;
  void OnResultSuccessfully(Ref<Object> tile) override;
  Ref<Object> questionMark() const override;
  Ref<Object> slotToFill() const override;
  Ref<Object> tileBoard() const override { return Answer_Board; }
  bool isSolved() const override { return Total_True_Answer == Total_Display_Quetions; }
  void speakElement(Object& label) override;

 private:
  // A new flower
  Sequence OnLoadData(bool isFromChangeNumber);
  Sequence clearBoard();
  void makeFlower();
  void hideNumbers();
  void writeLeaf(int multiplier);
  void writeTitle();
  Sequence sayTitle();
  Sequence setLeafDisplayAnimation();
  Sequence setLeafQuestionAnimationLight();

  // A question
  Sequence setBigLeafDisplayCloseAnimation();
  Sequence setAnswerPanelData();
  std::vector<int> chooseAnswers() const;
  void letPlay();

  // An answer
  void recordBoard() const;
  Sequence OnResultSuccessfullyAnimation(Ref<Object> tile);
  Sequence celebrate();
  Sequence OncompleteAnimation();
  Sequence OncompleteWave();

  Ref<Object> leaf(int multiplier) const;
  bool hides(int multiplier) const;

  Ref<Object> board, Answer_Board, TopPanel;
  /// The leaf that waits for its number.
  Ref<Object> QuestionAnim;
  /// Its colour in this round, from 1 to 3.
  int DisplayFlowerId = 1;
  int TableNumber = 1;
  /// The multipliers of the leaves that hide their number, and how many have it back.
  std::vector<int> lstResultNumber;
  int Total_Display_Quetions = 3, Total_True_Answer = 0;
  int WrongAnswer = 0;
  bool isHelpLevel = false;
  ShuffledBag lstNumberAnimation{{"1", "2", "3", "4", "5", "6", "7", "8", "9", "10"}};
};
