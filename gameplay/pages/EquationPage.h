#pragma once

#include "core/Engine.h"
#include "engine/audio/AudioClip.h"

class Round;

/// Six equations on the board of a Round, in two columns. Each has a gap, which takes the tile with its
/// number; then the number itself stands there, and the row closes up. An eraser wipes them away when others
/// are to come.
///
/// The rows are "Questions/Question-1" to "Questions/Question-6"; their texts are named "First_Number",
/// "Multiple_Sign", "Second_Number", "Equal_Sign" and "Result_Number", and the gap "Result".
class EquationPage : public Component {
 public:
  struct Question {
    int FirstNumber = 0, SecondNumber = 0, Answer = 0;
    /// What is missing, and where: the first number (1), the second (2) or the answer (3).
    int DisplayQuestionAnswer = 0, DisplayQuestion = 3;
    int WrongAnswerCount = 0;
    bool IsCompleted = false;
  };

  // Of the template
  Ref<Object> EraserBoard;
  Asset<engine::AudioClip> EraserBoardClip;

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
  Sequence wipe();

  // Called by name
  /// A number or a sign was tapped, to be heard.
  void onTopPanelObjectClick(Ref<Object> element);

 private:
  Round& round() const;
  std::vector<Ref<Object>> rows() const { return object().child("Questions")->children(); }
  Ref<Object> missingPart(Object& row) const;
  void closeUp(Object& row, double seconds) const;
  void show(Object& row) const;
  void showNumber(const Ref<Object>& gap, const Ref<Object>& tile) const;

  std::vector<Question> questions_;
};
