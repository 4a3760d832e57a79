#include "modes/fun/MultiplicationMatchModeController.h"

#include <algorithm>
#include <set>

#include "core/ExtentionMenthods.h"
#include "core/language/LanguageFeatures.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "localisation/sound/AudioManager.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

using Question = MultiplicationMatchModeController::Question;

constexpr const char* levelKey = "MultiplicationMatch_CurrentLevel";
constexpr const char* firstBoardsKey = "MultiplicationMatch_HasPlayedFirstSixEver";
constexpr int easyBoards = 3, smallest = 2, largestEasy = 5, largestHard = 7, easyProduct = 15;
constexpr float handHelpIdleDelaySeconds = 15, handHelpGuidingDelaySeconds = 1;
constexpr float trayWay = 300;
const Colour normalValueColor = Colour::hex(0x3D2A1E), rightColour = Colour::hex(0x1C9C61),
             wrongValueColor = Colour::hex(0xE0372E);

MultiUserController& child() { return *MultiUserController::Instance(); }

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

/// A number that is no answer, as far from the others as there is room: below the six answers, with which
/// they begin, or above them.
int PickSpreadDistractor(const std::vector<int>& others, bool isLow) {
  constexpr int low = smallest * smallest, high = largestHard * largestHard + 5;
  const auto [least, most] = std::minmax_element(others.begin(), others.begin() + 6);
  int from = low, to = high;
  if (isLow && *least > low) to = *least - 1;
  if (!isLow && *most < high) from = *most + 1;
  for (int apart = 5;; apart = std::max(1, apart - 2))
    for (int tries = 0; tries < 40; ++tries) {
      const int drawn = engine::random().whole(from, to + 1);
      if (std::none_of(others.begin(), others.end(),
                       [&](int other) { return std::abs(other - drawn) < apart; }))
        return drawn;
    }
}

void settle(Object& thing) {
  killTweens(thing);
  thing.placement().setScale(1);
  thing.placement().setRotation(0);
}

void hop(Object& thing) {
  settle(thing);
  tweenScale(thing, 1.2f, 0.16).ease(Ease::OutQuad).loops(2, Loop::ThereAndBack);
}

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
  for (const bool isLow : {true, false}) numbers.push_back(PickSpreadDistractor(numbers, isLow));
  ExtentionMenthods::Shuffle(numbers);
  return numbers;
}

// The board

void MultiplicationMatchModeController::onActive() {
  Round::onActive();
  if (isBoardBuilt && !isAdvancing) resume();
}

void MultiplicationMatchModeController::onInactive() {
  // The next board has its own wish by then.
  if (const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
      lion && !isAdvancing)
    lion->allowmotivation = false;
  hideHelp();
  Round::onInactive();
}

void MultiplicationMatchModeController::onFirstFrame() {
  currentBoardLevel = child().GetCurrentChildLevel(levelKey);
  // From the menu, not from another board.
  const bool isFirst = GamePlayUI::Instance()->GameModeScreenCount == 1;
  if (isFirst) sessionEntryBoardLevel = currentBoardLevel;
  handHelpGuiding = isFirst;
  const bool isNew = child().GetCurrentChildValueInt(firstBoardsKey) == 0 && currentBoardLevel < easyBoards;
  questions_ = GenerateQuestions(isNew || currentBoardLevel == sessionEntryBoardLevel);
  for (const int q : {0, 1}) {
    plantZone(q);
    if (LanguageFeatures::IsRTLlangugaes()) mirrorEquation(q);
    for (const Ref<Object>& part : equationOf(q)) part->placement().setScale(0);
  }
  const std::vector<int> values = trayFor(questions_);
  const std::vector<Ref<Object>> buttons = numberTrayRoot->children();
  for (std::size_t i = 0; i < buttons.size(); ++i) {
    buttons[i]->setName("Num_" + std::to_string(values[i]));
    showNumber(*buttons[i]->child("Value"), values[i]);
  }
  trayOnY = tray->placement().anchoredPosition().y;
  tray->placement().setAnchoredPosition(tray->placement().anchoredPosition() - Vec2{0, trayWay});
  LionSpineAnimationController::Instance()->allowmotivation = true;
}

void MultiplicationMatchModeController::plantZone(int q) {
  const auto& [rows, columns] = questions_[static_cast<std::size_t>(q)];
  const Ref<Object> plot = zone(q)->child("Plot");
  const Asset<Picture>& picture =
      objectSprites[static_cast<std::size_t>(q + 2 * currentBoardLevel) % objectSprites.size()];
  // As large as the plot allows. Each row has a bed of its own, so that rows are seen before they are
  // counted.
  const Vec2 room = plot->placement().size();
  const float down = std::min(room.y / static_cast<float>(rows), 80.f);
  const float right = std::min(room.x / static_cast<float>(columns), down * 1.15f);
  const float size = std::min(down, right) * 0.8f;
  for (int row = 0; row < rows; ++row) {
    const Ref<Object> made = copy(*bed, &*plot);
    made->placement().setSizeDelta({right * static_cast<float>(columns) + 8, down * 0.92f});
    made->placement().setAnchoredPosition(
        {0, (static_cast<float>(rows - 1) / 2 - static_cast<float>(row)) * down});
    made->placement().setScale(0);
    made->setActive(true);
    for (int column = 0; column < columns; ++column) {
      const Ref<Object> thing = copy(*plant, &*made);
      thing->get<Image>()->setPicture(picture);
      thing->placement().setSizeDelta({size, size});
      thing->placement().setAnchoredPosition(
          {(static_cast<float>(column) - static_cast<float>(columns - 1) / 2) * right, 2});
      thing->placement().setScale(0);
      thing->setActive(true);
    }
  }
}

std::vector<Ref<Object>> MultiplicationMatchModeController::equationOf(int q) const {
  std::vector<Ref<Object>> parts = zone(q)->children();
  std::erase(parts, zone(q)->child("Plot"));
  const auto x = [](const Ref<Object>& part) { return part->placement().anchoredPosition().x; };
  std::sort(parts.begin(), parts.end(), [&](const auto& a, const auto& b) { return x(a) < x(b); });
  return parts;
}

void MultiplicationMatchModeController::mirrorEquation(int q) {
  const std::vector<Ref<Object>> parts = equationOf(q);
  const float ends =
      parts.front()->placement().anchoredPosition().x + parts.back()->placement().anchoredPosition().x;
  for (const Ref<Object>& part : parts) {
    const Vec2 place = part->placement().anchoredPosition();
    part->placement().setAnchoredPosition({ends - place.x, place.y});
  }
}

void MultiplicationMatchModeController::OnGameStart() {
  if (!std::exchange(isBoardBuilt, true)) start(PlayIntro());
}

Sequence MultiplicationMatchModeController::PlayIntro() {
  double at = 0.1;
  const auto grow = [&at](Object& part, double time, double beat) {
    tweenScale(part, 1, time).after(at).ease(Ease::OutBack);
    at += beat;
  };
  for (const int q : {0, 1}) {
    for (const Ref<Object>& row : rowsOf(q)) {
      grow(*row, 0.18, 0);
      for (const Ref<Object>& thing : row->children()) grow(*thing, 0.18, 0.012);
    }
    at += 0.1;
    for (const Ref<Object>& part : equationOf(q)) grow(*part, 0.25, 0.06);
    at += 0.15;
  }
  tweenY(tray, trayOnY, 0.4).after(at).ease(Ease::OutBack);
  co_await seconds(at + 0.4);
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(lion->MultiplicationMatchInstructionAnimation());
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  goTo(0);
}

void MultiplicationMatchModeController::resume() {
  LionSpineAnimationController::Instance()->allowmotivation = true;
  if (boxHome) box(activeQuestion, activeSlot)->placement().setAnchoredPosition(*std::exchange(boxHome, {}));
  for (const int q : {0, 1}) {
    for (const Ref<Object>& row : rowsOf(q)) {
      settle(*row);
      for (const Ref<Object>& thing : row->children()) settle(*thing);
    }
    for (const Ref<Object>& part : equationOf(q)) settle(*part);
    for (int slot = Rows; slot < slots; ++slot) enter(q, slot, entry(q, slot));
  }
  for (const Ref<Object>& button : numberTrayRoot->children()) settle(*button);
  killTweens(tray);
  tray->placement().setAnchoredPosition({tray->placement().anchoredPosition().x, trayOnY});
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  if (isSolved())
    start(LevelCompleteSequence());
  else
    goTo(isCompleted(activeQuestion) ? 1 - activeQuestion : activeQuestion);
}

// The boxes

bool MultiplicationMatchModeController::isCompleted(int q) const {
  const auto& entries = entries_[static_cast<std::size_t>(q)];
  return std::all_of(entries.begin(), entries.end(), [](const auto& entry) { return entry.has_value(); });
}

int MultiplicationMatchModeController::FirstEmptySlot(int q) const {
  for (int slot = Rows; slot < slots; ++slot)
    if (!entry(q, slot)) return slot;
  return Rows;
}

/// Rows and what stands in them may be told in either order, but each only once.
bool MultiplicationMatchModeController::IsValidForSlot(int q, int slot, int value) const {
  const Question& question = questions_[static_cast<std::size_t>(q)];
  if (slot == Total) return value == question.TotalObjects();
  const std::optional<int> other = entry(q, slot == Rows ? ObjectsPerRow : Rows);
  if (!other) return value == question.rowCount || value == question.objectsPerRow;
  return value == (*other == question.rowCount ? question.objectsPerRow : question.rowCount);
}

void MultiplicationMatchModeController::OnQuestionTapped(Ref<Object> tapped) {
  const int q = tapped->name().back() - '0';
  if (inputLocked || isCompleted(q)) return;
  play(optionTapSound);
  goTo(q);
}

void MultiplicationMatchModeController::OnSlotTapped(Ref<Object> tapped) {
  const int q = tapped->parent()->name().back() - '0', slot = tapped->name().back() - '0';
  if (inputLocked || isCompleted(q)) return;
  play(optionTapSound);
  activate(q, slot);
}

void MultiplicationMatchModeController::activate(int q, int slot) {
  activeQuestion = q;
  activeSlot = slot;
  inputLocked = false;
  HighlightActiveSlot();
  stop("countAlong");
  start(countAlong(q, slot), "countAlong");
  if (handHelpGuiding)
    pointAfter(handHelpGuidingDelaySeconds);
  else
    pointIfWanted(handHelpIdleDelaySeconds);
}

void MultiplicationMatchModeController::HighlightActiveSlot() {
  StopPulse();
  const Ref<Object> active = box(activeQuestion, activeSlot), line = active->child("Line");
  // The line blinks with the box.
  tweenScale(active, 1.08f, 0.5).ease(Ease::InOutSine).endless().onStep(bind([active, line] {
    line->setActive(active->placement().scale().x >= 1.04f);
  }));
}

void MultiplicationMatchModeController::StopPulse() {
  for (const int q : {0, 1})
    for (int slot = Rows; slot < slots; ++slot) {
      settle(*box(q, slot));
      box(q, slot)->child("Line")->setActive(false);
    }
}

bool MultiplicationMatchModeController::asksForRows(int q, int slot) const {
  const Question& question = questions_[static_cast<std::size_t>(q)];
  const std::optional<int> other = entry(q, slot == Rows ? ObjectsPerRow : Rows);
  if (!other || question.rowCount == question.objectsPerRow) return slot == Rows;
  return *other == question.objectsPerRow;
}

Sequence MultiplicationMatchModeController::countAlong(int q, int slot) {
  std::vector<std::vector<Ref<Object>>> hops;
  for (const Ref<Object>& row : rowsOf(q)) hops.push_back(row->children());
  if (slot == Total || !asksForRows(q, slot)) {
    std::vector<std::vector<Ref<Object>>> single;
    for (const auto& row : hops)
      for (const Ref<Object>& thing : row)
        if (slot == Total || &row == &hops.front()) single.push_back({thing});
    hops = std::move(single);
  }
  const Wait beat = seconds(slot == Total ? 0.04 : 0.25);
  for (const auto& together : hops) {
    for (const Ref<Object>& thing : together) hop(*thing);
    co_await beat;
  }
}

// The hand

Ref<Object> MultiplicationMatchModeController::neededNumber() const {
  if (inputLocked || isSolved()) return nullptr;
  const Question& question = questions_[static_cast<std::size_t>(activeQuestion)];
  // What hops for that box
  const int counted = activeSlot == Total                       ? question.TotalObjects()
                      : asksForRows(activeQuestion, activeSlot) ? question.rowCount
                                                                : question.objectsPerRow;
  for (const Ref<Object>& button : numberTrayRoot->children())
    if (numberOn(*button) == counted) return button;
  return nullptr;
}

void MultiplicationMatchModeController::showHelp() {
  const Ref<Object> number = neededNumber();
  if (!number) return;
  tapAt(*number, {9, -17});
  // Who has waited for long sees once more what is counted.
  if (!handHelpGuiding) start(countAlong(activeQuestion, activeSlot), "countAlong");
}

// Numbers

void MultiplicationMatchModeController::OnNumberTapped(Ref<Object> button) {
  if (inputLocked || isSolved()) return;
  inputLocked = true;
  CheckForHelp(true);
  // Zorbi encourages who waits; he doesn't talk over the number.
  LionSpineAnimationController::Instance()->ResetIdleLoop();
  stop("countAlong");
  StopPulse();
  play(optionTapSound);
  const Ref<Object> label = button->child("Value");
  speak(*label);
  lastNumberVoiceLength =
      AudioManager::Instance()->SoundStatus ? PlayObjectSoundLength(ReturnSoundName(*label)) : 0;
  const int value = numberOn(*button), q = activeQuestion, slot = activeSlot;
  if (!IsValidForSlot(q, slot, value)) {
    punchRotation(button, {0, 0, 9}, 0.5, 8, 0.8f);
    start(HandleBoxWrong(q, slot, value));
    return;
  }
  punchScale(button, {0.1f, -0.08f, 0}, 0.25, 3, 0.4f);
  enter(q, slot, value);
  punchScale(box(q, slot), {0.18f, 0.18f, 0}, 0.2, 4, 0.5f);
  start(goOn(q));
}

void MultiplicationMatchModeController::enter(int q, int slot, std::optional<int> value) {
  entries_[static_cast<std::size_t>(q)][static_cast<std::size_t>(slot)] = value;
  const Ref<Object> text = box(q, slot)->child("Text");
  if (value)
    showNumber(*text, *value);
  else
    text->get<Text>()->setString("");
  text->get<Text>()->setColour(isCompleted(q) ? rightColour : normalValueColor);
}

Sequence MultiplicationMatchModeController::goOn(int q) {
  constexpr float pause = 0.4f;
  co_await seconds(pause);
  if (isCompleted(q)) {
    handHelpGuiding = false;
    for (int slot = Rows; slot < slots; ++slot) {
      hop(*box(q, slot));
      box(q, slot)->child("Text")->get<Text>()->setColour(rightColour);
    }
    // What was counted rejoices.
    for (const Ref<Object>& row : rowsOf(q))
      for (const Ref<Object>& thing : row->children()) hop(*thing);
    play(correctSound);
    lastNumberVoiceLength = std::max(0.f, lastNumberVoiceLength - pause);
    if (isSolved()) {
      co_await LevelCompleteSequence();
      co_return;
    }
    start(ZorbiAfterNumberVoice(true));
    co_await seconds(pause);
    q = 1 - q;
  }
  goTo(q);
}

Sequence MultiplicationMatchModeController::HandleBoxWrong(int q, int slot, int value) {
  start(ZorbiAfterNumberVoice(false));
  play(wrongSound);
  const Ref<Object> wrong = box(q, slot), text = wrong->child("Text");
  showNumber(*text, value);
  text->get<Text>()->setColour(wrongValueColor);
  boxHome = wrong->placement().anchoredPosition();
  co_await shakePosition(wrong, {16, 0, 0}, 0.45, 18).end();
  wrong->placement().setAnchoredPosition(*std::exchange(boxHome, {}));
  co_await seconds(0.25);
  enter(q, slot, {});
  activate(q, slot);
}

Sequence MultiplicationMatchModeController::ZorbiAfterNumberVoice(bool isRight) {
  co_await seconds(lastNumberVoiceLength);
  if (isRight)
    LionSpineAnimationController::Instance()->NewLionCorrectAnimation();
  else
    LionSpineAnimationController::Instance()->MultiplicationMatchWrongAnimation();
}

// The end of a board

Sequence MultiplicationMatchModeController::LevelCompleteSequence() {
  play(confiticheer, 0.3f);
  tweenY(tray, trayOnY - trayWay, 0.4).after(0.4).ease(Ease::InBack);
  co_await seconds(lastNumberVoiceLength);
  co_await confettiAndMusic();
  LionSpineAnimationController::Instance()->PlayMultiplicationMatchCelebration();
  GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
  goOnAfter(5);
}

void MultiplicationMatchModeController::OnNextButtonClicked() {
  Round::OnNextButtonClicked();
  isAdvancing = true;
  child().SetCurrentChildValue(levelKey, std::to_string(currentBoardLevel + 1), true);
  if (currentBoardLevel + 1 >= easyBoards) child().SetCurrentChildValue(firstBoardsKey, "1", true);
}
