#pragma once

#include <optional>

#include "engine/ui/Image.h"
#include "gameplay/ChoiceRound.h"
#include "modes/puzzle/CrossMathGrid.h"

/// Cross sums: equations that cross like words in a crossword. A frame lies round the blank that is asked
/// for; the child may also take another one first. An equation that is whole turns green.
class CrossMathGamePlayMode : public ChoiceRound {
 public:
  // Of the template
  /// What cells are copied from, what they stand on, and the frame on it.
  Ref<Object> cloneBlock, QuestionContainer, selectedBlock;
  Asset<engine::Picture> imgEmpty, imgCorrect;

  // Bound to the template
  void OnQuestionBlockClick(Ref<Object> cell);
  /// The lamp: shows the number that is asked for.
  void OnHelpButtonClick(Ref<Object> button);

  const CrossMathGrid& grid() const { return *grid_; }

 protected:
  void onFirstFrame() override;
  void OnGameStart() override;
  int answer() const override;
  bool isSolved() const override;
  void onRight(Object& choice) override;
  void onWrong(Object& choice) override;

 private:
  void showGrid();
  Object& cellOf(const GridInfo& info) const;
  void write(const GridInfo& info, int number, Colour colour);
  /// The one that follows, else any that is open.
  std::optional<int> nextBlank() const;
  void ask(int place);
  Sequence offerChoices(double after);
  Sequence goOn();
  void colourWholeEquations();

  std::optional<CrossMathGrid> grid_;
  /// The place of the blank that is asked for.
  std::optional<int> current_;
};
