#pragma once

#include "gameplay/choosing/TableRound.h"
#include "gameplay/pages/EquationPage.h"
#include "gameplay/pages/GapRound.h"

/// A round on pages of six equations, with seven tiles below: those that fit, and some that don't. After each
/// right answer new tiles come, after each solved page the next one, until the round is over. The child may
/// choose other tables at any time, and begins with a new page.
///
/// A mode chooses the questions. Its template is built on "Prefabs/GameMode/EquationPages".
class PageRound : public GapRound, public TableRound {
 public:
  void AgainResetDataForNextDisplay() override;

 protected:
  // What a mode decides
  /// The equations of the next page, with their answers in `lstDisplayAnswer`.
  virtual std::vector<EquationPage::Question> chooseQuestions() = 0;
  /// A number for a tile that fits nowhere; others are drawn until it is a new one.
  virtual int drawOther() const = 0;
  /// Said in the first round after the screen was opened.
  virtual std::string introduction() const = 0;
  virtual int pages() const { return 1; }
  /// They are solved one after the other.
  virtual bool isInOrder() const { return false; }
  /// The last question has been answered.
  virtual void onSolved() {}
  /// Until the first right answer: the tiles lie in the order of the page.
  bool isHelpLevel = false;

  void OnGameStart() override;

  void onResultWrong(Ref<Object> target) override;
  void OnResultSuccessfully(Ref<Object> tile) override;
  bool isSolved() const override { return solvedPages == pages(); }
  Ref<Object> slotToFill() const override { return page_ ? page_->gapToFill() : nullptr; }

  /// The numbers on the tiles.
  std::vector<int> lstDisplayAnswer;
  int solvedPages = 0;

 private:
  void newPage();
  void layTiles();
  Sequence SetGamePlay();
  Sequence changePage(double before, double after);
  Sequence OnResultSuccessfullyAnimation(Ref<Object> gap, Ref<Object> tile);
  void invite();

  Ref<EquationPage> page_;
};
