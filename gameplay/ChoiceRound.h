#pragma once

#include "gameplay/Round.h"

/// A round whose answers are tapped: below the board lies a row of choices, one of them right. A wrong one is
/// refused kindly and may be tried again; a child who hesitates sees a hand tap the right one.
///
/// The choices are the children of "ModeGameplay/Answer-Board", in the style "answer-choice". Each is named
/// after what it shows: "AnsBtnParent_12".
class ChoiceRound : public Round {
 public:
  // Of the template
  GamePlaySounds::Clip NumberButtonEntry, RightAnswer, WrongAnswer;

  std::vector<Ref<Object>> choices() const;
  /// None while there is nothing to choose.
  Ref<Object> rightChoice() const;
  /// Bound to the choices.
  void OnAnswerButtonClick(Ref<Object> button);

 protected:
  void onInactive() override;

  /// What the child is asked now.
  virtual int answer() const = 0;
  virtual void onRight(Object& choice) = 0;
  virtual void onWrong(Object& choice);

  // The choices
  /// They pop up one after another, in the order of chance or in this one.
  Sequence offer(std::vector<int> answers);
  Sequence deal(std::vector<int> answers);
  /// All but this one leave.
  void withdraw(const Object* but = nullptr);
  /// Where cells can be pressed, too, keys wait for the first choice: their highlight begins there.
  void letKeysIn(bool on);
  static int valueOf(const Object& choice);
  static void move(const Object& choice, std::string_view trigger);

  // The hand taps the right one
  void showHelp() override;

  /// A choice has been tapped that isn't judged yet, or the right one: no other counts.
  bool isAnswerSelected = false;

 private:
  /// Zorbi shakes his head.
  Sequence refuse();
};
