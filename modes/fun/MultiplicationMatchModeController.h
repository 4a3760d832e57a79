#pragma once

#include <array>
#include <optional>

#include "gameplay/Round.h"

/// Two plots of a garden, each planted in rows. The child writes below each how many rows there are, how many
/// stand in a row, and how many that makes: with numbers from a tray, in any order of the factors.
class MultiplicationMatchModeController : public Round {
 public:
  struct Question {
    int rowCount = 0, objectsPerRow = 0;
    int TotalObjects() const { return rowCount * objectsPerRow; }
    bool operator==(const Question&) const = default;
  };
  using Questions = std::array<Question, 2>;
  /// Two that share as few numbers as possible.
  static Questions GenerateQuestions(bool isEasy);
  /// The six answers, and two numbers that are far from them.
  static std::vector<int> trayFor(const Questions& questions);

  // Of the template
  /// "Zone0" and "Zone1", each with its "Plot" and the boxes "Slot0" to "Slot2".
  Ref<Object> zones, numberTrayRoot, tray;
  Ref<Object> plant;
  std::vector<Asset<engine::Picture>> objectSprites;
  GamePlaySounds::Clip optionTapSound, correctSound, wrongSound, confiticheer;

  void OnSlotTapped(Ref<Object> slot);
  void OnNumberTapped(Ref<Object> number);
  bool isSolved() const override { return isCompleted(0) && isCompleted(1); }
  /// On the tray, for the box that waits; none while an entry is judged.
  Ref<Object> neededNumber() const;

 protected:
  void onFirstFrame() override;
  void OnGameStart() override;
  void OnNextButtonClicked() override;
  void showHelp() override;

 private:
  enum Slot { Rows, ObjectsPerRow, Total, slots };
  Ref<Object> zone(int question) const { return zones->child("Zone" + std::to_string(question)); }
  Ref<Object> box(int question, int slot) const {
    return zone(question)->child("Slot" + std::to_string(slot));
  }
  bool isCompleted(int question) const;
  bool IsValidForSlot(int question, int slot, int value) const;
  int FirstEmptySlot(int question) const;
  void plantZone(int question);
  void activate(int question, int slot);
  void HighlightActiveSlot();
  void StopPulse();
  Sequence PlayIntro();
  Sequence HandleBoxWrong(int question, int slot, int value);
  Sequence goOn(int question);
  Sequence LevelCompleteSequence();

  Questions questions_;
  /// What the child has written; nothing in an empty box.
  std::array<std::array<std::optional<int>, slots>, 2> entries_;
  int activeQuestion = 0, activeSlot = 0, currentBoardLevel = 0;
  bool inputLocked = true;
  /// The board on which the child came in is an easy one.
  static inline int sessionEntryBoardLevel = 0;
  static inline bool advancingToNextBoard = false;
};
