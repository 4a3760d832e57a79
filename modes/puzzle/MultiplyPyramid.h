#pragma once

#include <array>

#include "engine/ui/Image.h"
#include "gameplay/ChoiceRound.h"

/// A pyramid of stones in which each is the product of the two below it. The three at the bottom are given;
/// the child finds the others, from the left one in the middle to the top.
class MultiplyPyramid : public ChoiceRound {
 public:
  // Of the template
  /// Holds the stones "Box0" to "Box5", row by row from the bottom, and the signs between them.
  Ref<Object> pyramidContainer;
  /// Lies round the pair that is multiplied.
  Ref<Object> RedBox;
  /// One of each is a colour of the pyramid.
  std::vector<Asset<engine::Picture>> PyramidColorSprites, MultiplySignSprites;
  std::vector<Colour> OutLineColors;
  GamePlaySounds::Clip AnswerPanelWhoosh, BlockEntry, SelectBoxEntry, jointAudio, ConfettiBlast,
      ConfettiCheersAndClap;

  /// The values of the stones, for a child of this level.
  static std::array<int, 6> GeneratePyramidValues(int levelCount);
  /// The stone that is asked for wants attention. Called by name.
  void nudge();

 protected:
  void onActive() override;
  void onInactive() override;
  void OnGameStart() override;
  void OnNextButtonClicked() override;
  int answer() const override { return asked_ < 0 ? -1 : values_[static_cast<std::size_t>(asked_)]; }
  bool isSolved() const override { return isLevelComplete; }
  void onRight(Object& choice) override;
  void onWrong(Object& choice) override;

 private:
  Sequence build();
  void colour();
  void drop(int stone);
  /// Asks for the next stone, or ends the round.
  Sequence nextStep();
  Sequence ask(int stone);
  Sequence goOn(float lionLength);
  Sequence complete(float lionLength);
  Sequence restoreNumber(int stone);
  /// Its time begins anew.
  void nudgeLater();

  Ref<Object> stone(int number) const;
  void move(int stone, std::string_view trigger);
  void write(int stone, int number);

  std::array<int, 6> values_{};
  int asked_ = -1, levelCount = 1;
  bool isLevelComplete = false;
};
