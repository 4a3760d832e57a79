#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "gameplay/Round.h"

/// The piano quiz: a child types the product on the keys of a piano. Each key sounds as it is touched, and
/// its digit flies to its place in the answer. The black keys only make music.
class Exam_Mode_2 : public Round {
 public:
  // Of the template
  /// What a flying digit is copied from.
  Ref<Object> displayNumber;
  /// By digit, and by number.
  std::vector<GamePlaySounds::Clip> lstWhiteKeySound, lstBlackKeySound;
  Asset<engine::Picture> pianoPressKeyDown, pianoPressKeyUp;

  int First_Number = 0, Second_Number = 0, Final_Result = 0, WrongAnswer = 0;

  Exam_Mode_2() { equalsSign = "is"; }

  // Bound to the keys
  void onNumberPressed(Ref<Object> button);
  void OnPointerDownCalled(engine::PointerEvent& event);
  void OnPointerUpCalled(engine::PointerEvent& event);
  void OnPianoDownCalled(engine::PointerEvent& event);
  void OnPianoUpCalled(engine::PointerEvent& event);
  void QuestionAnimRandom();  // called by name

  bool isSolved() const override { return isSolved_; }

 protected:
  void onActive() override;
  void onInactive() override;
  void onFirstFrame() override;
  void OnGameStart() override;
  void showHelp() override;
  void speakElement(Object& label) override;

 private:
  void chooseNumbers();
  Sequence begin();
  Sequence showRow();
  /// From the key into the answer.
  Sequence fly(Ref<Object> key, std::size_t slot, char digit);
  void check();
  Sequence refuse();
  Sequence celebrate();
  void note(const GamePlaySounds::Clip& clip, Object& key, Vec2 place);
  std::vector<Ref<Object>> slots() const;
  void showAnswerBox(const char* look, float alpha, double seconds);
  void shakeFromNowOn();
  /// The digit that the hand shows to a new child.
  char digitToShow() const { return expected_[InsertUserText.size()]; }

  Ref<Object> board, TopPanel, Answer_Board;
  std::string InsertUserText, expected_;
  bool isHelpLevel = false, isGameStart = false, isSolved_ = false;
};

/// Gives its object another size when the answer has one digit, or three.
class Exam_Mode_2_Changes : public Component {
 public:
  Vec2 Display_1_SizeDelta, Display_3_SizeDelta;

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void onResultChange(int length);
};
