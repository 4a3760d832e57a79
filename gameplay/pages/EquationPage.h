#pragma once

#include "gameplay/pages/EquationBoard.h"

/// Six equations with a gap each, "Result", which takes the tile with its number; then the number itself
/// stands there, and the row closes up.
class EquationPage : public EquationBoard {
 public:
  struct Question {
    int FirstNumber = 0, SecondNumber = 0, Answer = 0;
    /// What is missing, and where: the first number (1), the second (2) or the answer (3).
    int DisplayQuestionAnswer = 0, DisplayQuestion = 3;
    int WrongAnswerCount = 0;
    bool IsCompleted = false;
  };

  /// Nothing is seen yet.
  void write(std::vector<Question> questions);
  Sequence reveal();
  /// The next gap to fill lights up. The others take their tiles as well, unless they wait for their turn.
  void invite(bool othersWait);
  /// The one that lights up; none when all are filled.
  Ref<Object> gapToFill() const;
  Question& questionOf(const Object& gap);
  /// The tile in the gap turns into the number that was missing.
  void fill(Ref<Object> gap, Ref<Object> tile);
  int solved() const;
  bool isSolved() const { return solved() == std::ssize(questions_); }

  // Called by name
  /// A number or a sign was tapped, to be heard.
  void onTopPanelObjectClick(Ref<Object> element);

 private:
  Ref<Object> missingPart(Object& row) const;

  std::vector<Question> questions_;
};
