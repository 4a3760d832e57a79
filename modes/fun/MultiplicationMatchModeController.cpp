#include "modes/fun/MultiplicationMatchModeController.h"

#include <algorithm>
#include <set>

#include "core/ExtentionMenthods.h"
#include "core/language/CurrentLanguage.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"

using namespace engine;

namespace {

using Question = MultiplicationMatchModeController::Question;

constexpr const char* levelKey = "MultiplicationMatch_CurrentLevel";
constexpr const char* firstBoardsKey = "MultiplicationMatch_HasPlayedFirstSixEver";
constexpr int easyBoards = 3, smallest = 2, largestEasy = 5, largestHard = 7, easyProduct = 15;
constexpr float handHelpIdleDelaySeconds = 15;
const Colour normalValueColor = Colour::hex(0x3D2A1E), rightColour = Colour::hex(0x1C9C61),
             wrongValueColor = Colour::hex(0xE0372E);

Question draw(bool isEasy) {
  const int largest = isEasy ? largestEasy : largestHard;
  Question drawn;
  do drawn = {engine::random().whole(smallest, largest + 1), engine::random().whole(smallest, largest + 1)};
  while (isEasy && drawn.TotalObjects() > easyProduct);
  return drawn;
}

std::set<int> numbersOf(const Question& q) { return {q.rowCount, q.objectsPerRow, q.TotalObjects()}; }

/// 0 when they are too much alike, 1 when they share a number, 2 when they don't.
int score(const Question& a, const Question& b) {
  if (a.TotalObjects() == b.TotalObjects()) return 0;
  const std::set<int> others = numbersOf(b);
  for (const int number : numbersOf(a))
    if (others.contains(number)) return 1;
  return 2;
}

int numberOn(const Object& button) { return std::stoi(button.name().substr(4)); }

}  // namespace

// What is planted

MultiplicationMatchModeController::Questions MultiplicationMatchModeController::GenerateQuestions(
    bool isEasy) {
  const Question left = draw(isEasy);
  Question right = draw(isEasy);
  for (int tries = 0; tries < 60 && score(left, right) < 2; ++tries)
    if (const Question other = draw(isEasy); score(left, other) > score(left, right)) right = other;
  // 2 × 3 and 2 × 4 always differ from each other.
  if (score(left, right) == 0) right = {2, left.TotalObjects() == 6 ? 4 : 3};
  return {left, right};
}

std::vector<int> MultiplicationMatchModeController::trayFor(const Questions& questions) {
  std::vector<int> numbers;
  for (const Question& q : questions)
    numbers.insert(numbers.end(), {q.rowCount, q.objectsPerRow, q.TotalObjects()});
  // They are told apart at a glance, unless there is no room for that.
  for (int apart = 5; numbers.size() < 8; apart = std::max(1, apart - 1))
    for (int tries = 0; tries < 40 && numbers.size() < 8; ++tries) {
      const int other = engine::random().whole(smallest, largestHard * largestHard + 6);
      if (std::none_of(numbers.begin(), numbers.end(),
                       [&](int number) { return std::abs(number - other) < apart; }))
        numbers.push_back(other);
    }
  ExtentionMenthods::Shuffle(numbers);
  return numbers;
}

void MultiplicationMatchModeController::onFirstFrame() {
  currentBoardLevel = std::max(0, preferences().number(levelKey));
  if (!std::exchange(advancingToNextBoard, false)) sessionEntryBoardLevel = currentBoardLevel;
  const bool isNew = preferences().number(firstBoardsKey) == 0 && currentBoardLevel < easyBoards;
  questions_ = GenerateQuestions(isNew || currentBoardLevel == sessionEntryBoardLevel);
  for (const int q : {0, 1}) plantZone(q);
  const std::vector<int> values = trayFor(questions_);
  const std::vector<Ref<Object>> buttons = numberTrayRoot->children();
  for (std::size_t i = 0; i < buttons.size(); ++i) {
    buttons[i]->setName("Num_" + std::to_string(values[i]));
    showNumber(*buttons[i]->child("Value"), values[i]);
  }
  tray->placement().setAnchoredPosition(tray->placement().anchoredPosition() - Vec2{0, 300});
}

void MultiplicationMatchModeController::plantZone(int q) {
  const auto& [rows, columns] = questions_[static_cast<std::size_t>(q)];
  const Ref<Object> plot = zone(q)->child("Plot");
  const Asset<Picture>& picture =
      objectSprites[static_cast<std::size_t>(q + 2 * currentBoardLevel) % objectSprites.size()];
  // As large as the plot allows; rows stay apart a little more than what stands in them.
  const Vec2 room = plot->placement().size();
  const float pitch =
      std::min({room.x / static_cast<float>(columns), room.y / static_cast<float>(rows), 76.f});
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column) {
      const Ref<Object> made = copy(*plant, &*plot);
      made->get<Image>()->setPicture(picture);
      made->placement().setSizeDelta({pitch * 0.84f, pitch * 0.84f});
      made->placement().setAnchoredPosition(
          {(static_cast<float>(column) - static_cast<float>(columns - 1) / 2) * pitch,
           (static_cast<float>(rows - 1) / 2 - static_cast<float>(row)) * pitch});
      made->placement().setScale(0);
      made->setActive(true);
    }
}

void MultiplicationMatchModeController::OnGameStart() { start(PlayIntro()); }

Sequence MultiplicationMatchModeController::PlayIntro() {
  const Wait beat = seconds(0.02);
  for (const int q : {0, 1})
    for (const Ref<Object>& one : zone(q)->child("Plot")->children()) {
      tweenScale(one, 1, 0.2).ease(Ease::OutBack);
      co_await beat;
    }
  tweenY(tray, tray->placement().anchoredPosition().y + 300, 0.4).ease(Ease::OutBack);
  co_await seconds(0.4);
  inputLocked = false;
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  activate(0, Rows);
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(CurrentLanguage::code() == "EN" ? lion->MultiplicationMatchInstructionAnimation()
                                              : lion->ShowingAlphabats(1));
  // Whoever comes in is led through the first box.
  if (currentBoardLevel == sessionEntryBoardLevel) pointAfter(1.5f);
}

// The boxes

bool MultiplicationMatchModeController::isCompleted(int q) const {
  const auto& entries = entries_[static_cast<std::size_t>(q)];
  return std::all_of(entries.begin(), entries.end(), [](const auto& entry) { return entry.has_value(); });
}

int MultiplicationMatchModeController::FirstEmptySlot(int q) const {
  const auto& entries = entries_[static_cast<std::size_t>(q)];
  for (int slot = Rows; slot < slots; ++slot)
    if (!entries[static_cast<std::size_t>(slot)]) return slot;
  return Rows;
}

/// Rows and what stands in them may be told in either order, but each only once.
bool MultiplicationMatchModeController::IsValidForSlot(int q, int slot, int value) const {
  const Question& question = questions_[static_cast<std::size_t>(q)];
  if (slot == Total) return value == question.TotalObjects();
  const std::optional<int> other = entries_[static_cast<std::size_t>(q)][slot == Rows ? ObjectsPerRow : Rows];
  if (!other) return value == question.rowCount || value == question.objectsPerRow;
  return value == (*other == question.rowCount ? question.objectsPerRow : question.rowCount);
}

void MultiplicationMatchModeController::OnSlotTapped(Ref<Object> tapped) {
  if (inputLocked) return;
  const int q = tapped->parent()->name().back() - '0', slot = tapped->name().back() - '0';
  if (isCompleted(q)) return;
  play(optionTapSound);
  activate(q,
           entries_[static_cast<std::size_t>(q)][static_cast<std::size_t>(slot)] ? FirstEmptySlot(q) : slot);
  pointIfWanted(handHelpIdleDelaySeconds);
}

void MultiplicationMatchModeController::activate(int q, int slot) {
  activeQuestion = q;
  activeSlot = slot;
  HighlightActiveSlot();
}

void MultiplicationMatchModeController::HighlightActiveSlot() {
  StopPulse();
  const Ref<Object> active = box(activeQuestion, activeSlot);
  active->child("Line")->setActive(true);
  tweenScale(active, 1.08f, 0.5).ease(Ease::InOutSine).loops(0, Loop::ThereAndBack);
}

void MultiplicationMatchModeController::StopPulse() {
  for (const int q : {0, 1})
    for (int slot = Rows; slot < slots; ++slot) {
      killTweens(box(q, slot));
      box(q, slot)->placement().setScale(1);
      box(q, slot)->child("Line")->setActive(false);
    }
}

// The hand

Ref<Object> MultiplicationMatchModeController::neededNumber() const {
  if (inputLocked || isSolved()) return nullptr;
  for (const Ref<Object>& button : numberTrayRoot->children())
    if (IsValidForSlot(activeQuestion, activeSlot, numberOn(*button))) return button;
  return nullptr;
}

void MultiplicationMatchModeController::showHelp() {
  if (const Ref<Object> number = neededNumber()) tapAt(*number, {20, -16});
}

// Numbers

void MultiplicationMatchModeController::OnNumberTapped(Ref<Object> button) {
  if (inputLocked || isSolved()) return;
  inputLocked = true;
  pointIfWanted(handHelpIdleDelaySeconds);
  play(optionTapSound);
  const int value = numberOn(*button), q = activeQuestion, slot = activeSlot;
  speak(*button->child("Value"));
  if (!IsValidForSlot(q, slot, value)) {
    start(HandleBoxWrong(q, slot, value));
    return;
  }
  punchScale(button, {0.1f, -0.08f, 0}, 0.25, 3, 0.4f);
  entries_[static_cast<std::size_t>(q)][static_cast<std::size_t>(slot)] = value;
  const Ref<Object> written = box(q, slot)->child("Text");
  showNumber(*written, value);
  written->get<Text>()->setColour(normalValueColor);
  StopPulse();
  punchScale(box(q, slot), {0.18f, 0.18f, 0}, 0.2, 4, 0.5f);
  start(goOn(q));
}

Sequence MultiplicationMatchModeController::goOn(int q) {
  co_await seconds(0.4);
  if (isCompleted(q)) {
    for (int slot = Rows; slot < slots; ++slot) {
      tweenScale(box(q, slot), 1.12f, 0.16).loops(2, Loop::ThereAndBack);
      box(q, slot)->child("Text")->get<Text>()->setColour(rightColour);
    }
    // What was counted rejoices.
    for (const Ref<Object>& one : zone(q)->child("Plot")->children())
      tweenScale(one, 1.14f, 0.2).ease(Ease::OutQuad).loops(2, Loop::ThereAndBack);
    play(correctSound);
    if (isSolved()) {
      co_await LevelCompleteSequence();
      co_return;
    }
    LionSpineAnimationController::Instance()->NewLionCorrectAnimation();
    co_await seconds(0.4);
    q = 1 - q;
  }
  activate(q, FirstEmptySlot(q));
  inputLocked = false;
}

Sequence MultiplicationMatchModeController::HandleBoxWrong(int q, int slot, int value) {
  LionSpineAnimationController::Instance()->MultiplicationMatchWrongAnimation();
  play(wrongSound);
  StopPulse();
  const Ref<Object> wrong = box(q, slot), text = wrong->child("Text");
  showNumber(*text, value);
  text->get<Text>()->setColour(wrongValueColor);
  const float x = wrong->placement().anchoredPosition().x;
  for (const float way : {14.f, -14.f, 10.f, -8.f, 4.f, 0.f}) {
    tweenX(wrong, x + way, 0.08).ease(Ease::InOutSine);
    co_await seconds(0.08);
  }
  co_await seconds(0.25);
  text->get<Text>()->setString("");
  inputLocked = false;
  HighlightActiveSlot();
}

// The end of a board

Sequence MultiplicationMatchModeController::LevelCompleteSequence() {
  CheckForHelp(true);
  StopPulse();
  LionSpineAnimationController::Instance()->PlayMultiplicationMatchCelebration();
  play(confiticheer, 0.3f);
  tweenY(tray, tray->placement().anchoredPosition().y - 300, 0.4).after(0.4).ease(Ease::InBack);
  co_await completeLevel();
  goOnAfter(5);
}

void MultiplicationMatchModeController::OnNextButtonClicked() {
  Round::OnNextButtonClicked();
  advancingToNextBoard = true;
  preferences().set(levelKey, currentBoardLevel + 1);
  if (currentBoardLevel + 1 >= easyBoards) preferences().set(firstBoardsKey, 1);
}
