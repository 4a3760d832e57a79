#pragma once

#include "gameplay/ChoiceRound.h"
#include "modes/practice/StoryPicture.h"

/// A small story from a picture book: so many boxes, so many in each; how many are there? The child taps the
/// answer. Stories don't repeat until all of them have been told on this device, and numbers grow with the
/// child.
class WordProblemMode : public ChoiceRound {
 public:
  // Of the template
  Ref<engine::Text> questionText;
  Ref<StoryPicture> picture;
  GamePlaySounds::Clip EntryTextPopup, ConfettiBlast, ConfettiCheersAndClap;

 protected:
  void onFirstFrame() override;
  void OnGameStart() override;
  void OnNextButtonClicked() override;
  int answer() const override { return firstNumber * secondNumber; }
  bool isSolved() const override { return isAnswerSelected; }
  void onRight(Object& choice) override;
  void onWrong(Object& choice) override;

 private:
  /// While Zorbi asks for help with the first one, there is nothing to tap yet.
  Sequence tellStory(double asking);
  Sequence celebrate(Ref<Object> choice);
  void drawNumbers();
  /// 0 when there is none in this language.
  static int drawStory();
  /// What was told doesn't come again soon.
  static void remember(int story);
  void movePage(std::string_view trigger);

  int story_ = 0, firstNumber = 0, secondNumber = 0;
};
