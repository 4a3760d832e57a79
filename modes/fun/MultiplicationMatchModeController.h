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
  /// The six answers, a smaller number and a larger one.
  static std::vector<int> trayFor(const Questions& questions);

  // Of the template
  /// "Zone0" and "Zone1", each with its "Plot" and the boxes "Slot0" to "Slot2".
  Ref<Object> zones, numberTrayRoot, tray;
  /// A row, and what stands in it.
  Ref<Object> bed, plant;
  std::vector<Asset<engine::Picture>> objectSprites;
  GamePlaySounds::Clip optionTapSound, correctSound, wrongSound, confiticheer;

  void OnQuestionTapped(Ref<Object> zone);
  void OnSlotTapped(Ref<Object> slot);
  void OnNumberTapped(Ref<Object> number);
  bool isSolved() const override { return isCompleted(0) && isCompleted(1); }
  /// On the tray, for the box that waits; none while an entry is judged.
  Ref<Object> neededNumber() const;

 protected:
  void onActive() override;
  void onInactive() override;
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
  std::vector<Ref<Object>> rowsOf(int question) const { return zone(question)->child("Plot")->children(); }
  /// Its boxes and signs, from the left.
  std::vector<Ref<Object>> equationOf(int question) const;
  const std::optional<int>& entry(int question, int slot) const {
    return entries_[static_cast<std::size_t>(question)][static_cast<std::size_t>(slot)];
  }
  bool isCompleted(int question) const;
  bool IsValidForSlot(int question, int slot, int value) const;
  int FirstEmptySlot(int question) const;

  // The board
  void plantZone(int question);
  void mirrorEquation(int question);
  Sequence PlayIntro();
  /// The mode was hidden: what was going on then has ended.
  void resume();

  // The box that waits for a number
  void activate(int question, int slot);
  void goTo(int question) { activate(question, FirstEmptySlot(question)); }
  void HighlightActiveSlot();
  void StopPulse();
  /// What is to be counted for it hops: row after row, one after another in the first row, or all.
  Sequence countAlong(int question, int slot);
  bool asksForRows(int question, int slot) const;

  // Entries
  void enter(int question, int slot, std::optional<int> value);
  Sequence goOn(int question);
  Sequence HandleBoxWrong(int question, int slot, int value);
  /// Zorbi answers when the number has been heard.
  Sequence ZorbiAfterNumberVoice(bool isRight);
  Sequence LevelCompleteSequence();

  Questions questions_;
  /// What the child has written; nothing in an empty box.
  std::array<std::array<std::optional<int>, slots>, 2> entries_;
  int activeQuestion = 0, activeSlot = 0, currentBoardLevel = 0;
  bool inputLocked = true, isBoardBuilt = false, isAdvancing = false;
  /// The hand leads through the first equation.
  bool handHelpGuiding = false;
  /// How long the number that was tapped last is spoken.
  float lastNumberVoiceLength = 0;
  /// Where the box belongs that is being shaken.
  std::optional<Vec2> boxHome;
  /// Where the tray is seen.
  float trayOnY = 0;
  /// The board on which the child came in is an easy one.
  static inline int sessionEntryBoardLevel = 0;
};
