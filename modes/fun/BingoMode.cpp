#include "modes/fun/BingoMode.h"

#include <algorithm>
#include <numeric>

#include "core/ExtentionMenthods.h"
#include "core/screens/InputController.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "localisation/sound/BackgroundMusicController.h"

using namespace engine;

namespace {

constexpr int side = 5, boxesInAll = side * side, highest = 81;
constexpr float idleSeconds = 15;
/// Where a balloon waits, below its place; and where the prize comes to rest, in the place of the balloons.
constexpr float underGrass = -760;
constexpr Vec2 prizePlace{462, 10};
constexpr const char* helpKey = "BingoModeHelpCompleteStatus";

bool isPrime(int number) {
  for (int i = 2; i * i <= number; ++i)
    if (number % i == 0) return false;
  return true;
}

/// The places of each line: rows, columns and the two diagonals.
std::vector<std::array<int, side>> lines() {
  std::vector<std::array<int, side>> all(2 * side + 2);
  for (int i = 0; i < side; ++i) {
    const auto place = static_cast<std::size_t>(i);
    for (int k = 0; k < side; ++k) {
      all[static_cast<std::size_t>(k)][place] = k * side + i;
      all[static_cast<std::size_t>(side + k)][place] = i * side + k;
    }
    all[2 * side][place] = i * (side + 1);
    all[2 * side + 1][place] = (i + 1) * (side - 1);
  }
  return all;
}

}  // namespace

// The numbers

std::vector<std::pair<int, int>> BingoBoard::factorsOf(int product) {
  std::vector<std::pair<int, int>> pairs;
  for (int i = 1; i <= 9; ++i)
    if (product % i == 0 && product / i <= 9) pairs.emplace_back(i, product / i);
  return pairs;
}

BingoBoard::BingoBoard(int targets) {
  std::vector<int> products, others;
  for (int number = 1; number <= highest; ++number) {
    if (!factorsOf(number).empty()) products.push_back(number);
    if (number > 3 && !isPrime(number)) others.push_back(number);
  }
  ExtentionMenthods::Shuffle(products);
  products.resize(side);
  std::erase_if(others, [&](int number) {
    return std::find(products.begin(), products.end(), number) != products.end();
  });
  ExtentionMenthods::Shuffle(others);
  others.resize(boxesInAll - side);

  std::vector<std::array<int, side>> all = lines();
  // A diagonal is as likely as a row or a column.
  const int kind = engine::random().whole(0, 4), number = engine::random().whole(0, side);
  winningLineIndices = all[static_cast<std::size_t>(kind < 2 ? kind * side + number : 2 * side + kind - 2)];
  for (std::size_t i = 0; i < products.size(); ++i)
    numbers[static_cast<std::size_t>(winningLineIndices[i])] = products[i];
  auto next = others.begin();
  for (int& place : numbers)
    if (place == 0) place = *next++;

  // Those of the line, and some others that can be asked for.
  ExtentionMenthods::Shuffle(others);
  others.resize(static_cast<std::size_t>(targets - side));
  std::erase_if(others, [](int other) { return factorsOf(other).empty(); });
  products.insert(products.end(), others.begin(), others.end());
  ExtentionMenthods::Shuffle(products);
  targetNumberQueue.assign(products.begin(), products.end());
}

// A new game

void BingoMode::onActive() {
  Round::onActive();
  if (numbers_.front() == 0) return;
  // It was hidden in the middle of a game, which ended whatever was going on.
  if (isBingo) {
    start(completeLevel());
  } else if (currentTargetNumber == 0) {
    start(InitializeGame());
  } else {
    if (!isMatched[placeOf(currentTargetNumber)]) targetNumberQueue.push_front(currentTargetNumber);
    start(sway(), "sway");
    start(askNext());
  }
}

void BingoMode::SetupBingoBoards() {
  const BingoBoard board(engine::random().whole(8, 13));
  numbers_ = board.numbers;
  targetNumberQueue = board.targetNumberQueue;
  isMatched.fill(false);
  for (int i = 0; i < boxesInAll; ++i) {
    const Ref<Object> box = cell(i), card = box->child("Card");
    killTweens(box);
    killTweens(card);
    box->get<Image>()->setPicture(BoxesSprite[static_cast<std::size_t>(
        engine::random().whole(0, static_cast<int>(BoxesSprite.size())))]);
    showNumber(*box->child("Text"), numbers_[static_cast<std::size_t>(i)]);
    box->child("Text")->setActive(true);
    card->setActive(false);
    box->placement().setScale(0);
  }
  switchLampsOff();
}

Sequence BingoMode::InitializeGame() {
  isBingo = false;
  isJudging_ = true;
  currentTargetNumber = 0;
  preferences().set("IsBingoModeBadge", 1);
  SetupBingoBoards();
  prize->setActive(false);
  ThoughtBubble->placement().setScale(0);
  start(sway(), "sway");
  MainBoard->placement().setScale(0);
  tweenScale(MainBoard, 1, 0.5).ease(Ease::OutBack);
  double delay = 1;
  for (const Ref<Object>& balloon : BalloonParent->children()) rise(*balloon, delay += 0.2);
  co_await seconds(0.5);
  std::vector<int> order(boxesInAll);
  std::iota(order.begin(), order.end(), 0);
  ExtentionMenthods::Shuffle(order);
  const Wait beat = seconds(0.03);
  for (const int index : order) {
    tweenScale(cell(index), 1, 0.3).ease(Ease::OutBack);
    if (index < 2 * side) play(cellsEntrySound);
    co_await beat;
  }
  co_await seconds(0.5);
  SetRandomTargetNumber();
  isJudging_ = false;
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  InputController::Instance()->EnableInput();
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(lion->BingoModeInstructionAnimation());
  if (isFirstHelpDue(helpKey) && wantsHints())
    pointFirst(1, helpKey);
  else
    pointIfWanted(idleSeconds);
}

// What is asked

void BingoMode::SetRandomTargetNumber() {
  LionSpineAnimationController::Instance()->allowmotivation = true;
  do {
    if (targetNumberQueue.empty()) return;
    currentTargetNumber = targetNumberQueue.front();
    targetNumberQueue.pop_front();
  } while (BingoBoard::factorsOf(currentTargetNumber).empty());
  start(changePrompt());
}

Sequence BingoMode::changePrompt() {
  const bool isFirst = ThoughtBubble->placement().scale().x == 0;
  tweenScale(ThoughtBubble, 0, isFirst ? 0 : 0.2).ease(Ease::InBack);
  co_await seconds(0.2);
  const auto pairs = BingoBoard::factorsOf(currentTargetNumber);
  const auto [a, b] =
      pairs[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(pairs.size())))];
  _sText->setString(written(a) + " × " + written(b));
  play(textPopSound);
  tweenScale(ThoughtBubble, 1, 0.3).ease(Ease::OutBack);
  if (isFirst) co_return;
  co_await seconds(0.2);
  effect("button_click", *ThoughtBubble, {0, 0}, true);
}

Sequence BingoMode::sway() {
  struct Way {
    float turn;
    double seconds, rest;
    Ease there, back;
  };
  constexpr Way ways[] = {{3, 1.2, 0, Ease::InOutSine, Ease::InOutSine},
                          {4, 0.8, 0.2, Ease::OutSine, Ease::InSine},
                          {3.5f, 0.6, 0, Ease::InOutQuad, Ease::InOutQuad},
                          {5, 1, 0.3, Ease::OutSine, Ease::InSine},
                          {3.5f, 1, 0, Ease::InOutCubic, Ease::InOutCubic}};
  const Way way = ways[engine::random().whole(0, std::ssize(ways))];
  while (true) {
    co_await tweenRotation(ThoughtBubble, way.turn, way.seconds).ease(way.there).end();
    co_await seconds(way.rest);
    co_await tweenRotation(ThoughtBubble, -way.turn, way.seconds).ease(way.back).end();
    co_await seconds(way.rest);
  }
}

Sequence BingoMode::askNext() {
  SetRandomTargetNumber();
  co_await seconds(0.3);
  isJudging_ = false;
  pointIfWanted(idleSeconds);
}

std::size_t BingoMode::placeOf(int number) const {
  return static_cast<std::size_t>(std::find(numbers_.begin(), numbers_.end(), number) - numbers_.begin());
}

Ref<Object> BingoMode::targetCell() const {
  return isJudging_ ? nullptr : cell(static_cast<int>(placeOf(currentTargetNumber)));
}

void BingoMode::showHelp() {
  if (const Ref<Object> target = targetCell()) tapAt(*target, {9, -19}, 0.55f);
}

// Taps

void BingoMode::OnBingoCellClicked(Ref<Object> box) {
  const std::size_t index = static_cast<std::size_t>(box->siblingIndex());
  if (isMatched[index] && !isBingo) {
    // A star likes to be touched.
    const Ref<Object> star = box->child("Card");
    killTweens(star);
    star->placement().setScale(1);
    punchScale(star, {0.15f, 0.15f, 0}, 0.4, 4, 0.4f);
    return play(cellsEntrySound);
  }
  if (isJudging_ || !InputController::canInput()) return;
  CheckForHelp(true);
  const bool isRight = numbers_[index] == currentTargetNumber;
  isJudging_ = true;
  if (!isRight) {
    start(refuse(box));
    return;
  }
  isMatched[index] = true;
  start(reward(box));
}

Sequence BingoMode::refuse(Ref<Object> box) {
  LionSpineAnimationController::Instance()->WrongAnimationCall();
  play(WrongAnsSound);
  const Ref<Object> number = box->child("Text");
  const Ref<Graphic> text = number->get<Text>();
  const Colour before = text->colour();
  text->setColour(Colour::hex(0xFF0000));
  tweenColour(text, before, 0.1).after(0.8);
  punchScale(number, {0.25f, 0.25f, 0}, 0.5, 4, 0.4f);
  double at = 0;
  for (const float turn : {9.f, -9.f, 6.f, -6.f, 0.f}) {
    tweenRotation(number, turn, 0.1).after(at).ease(Ease::InOutSine);
    at += 0.1;
  }
  co_await seconds(0.95);
  isJudging_ = false;
  pointAfter(1.5f);
}

Sequence BingoMode::reward(Ref<Object> box) {
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->MotivateAnimation(engine::random().whole(1, 11));
  lion->start(lion->ObjectiveMotivationSound());
  play(CorrectAnsSound);
  effect("ring", *box);
  const Ref<Object> card = box->child("Card");
  box->child("Text")->setActive(false);
  box->get<Image>()->setPicture(SuccessCardBack);
  card->setActive(true);
  card->placement().setScale(0);
  tweenScale(card, 1, 0.4).ease(Ease::OutBack);
  for (const Line& line : lines())
    if (starsIn(line) == side) {
      co_await BingoFound(line);
      co_return;
    }
  co_await seconds(0.5);
  if (showNearLines()) co_await seconds(0.8);
  co_await askNext();
}

// Lines

int BingoMode::starsIn(const Line& line) const {
  return static_cast<int>(std::count_if(
      line.begin(), line.end(), [this](int place) { return isMatched[static_cast<std::size_t>(place)]; }));
}

bool BingoMode::isNear(const Line& line) const {
  return starsIn(line) == side - 1 &&
         std::any_of(targetNumberQueue.begin(), targetNumberQueue.end(), [&](int number) {
           return std::find(line.begin(), line.end(), static_cast<int>(placeOf(number))) != line.end();
         });
}

bool BingoMode::showNearLines() {
  const auto isDark = [this](int place) { return !lamp(place)->activeSelf(); };
  bool isNew = false;
  for (const Line& line : lines()) {
    if (!isNear(line) || std::none_of(line.begin(), line.end(), isDark)) continue;
    isNew = true;
    light(line);
    double at = 0;
    for (const int place : line)
      tweenScale(cell(place)->child("Card"), 1.2f, 0.15).after(at += 0.1).loops(2, Loop::ThereAndBack);
  }
  if (isNew) play(nearSound);
  return isNew;
}

void BingoMode::light(const Line& line) {
  double at = 0;
  for (const int place : line) {
    const Ref<Graphic> shine = lamp(place)->get<Image>();
    killTweens(shine);
    shine->setAlpha(0.3f);
    tweenAlpha(shine, 1, 0.4).after(at += 0.12).endless();
    lamp(place)->setActive(true);
  }
}

void BingoMode::switchLampsOff() {
  for (const Ref<Object>& lamp : lamps->children()) {
    killTweens(lamp->get<Image>());
    lamp->setActive(false);
  }
}

Sequence BingoMode::BingoFound(Line line) {
  isBingo = true;
  tweenScale(ThoughtBubble, 0, 0.3).ease(Ease::InBack);
  switchLampsOff();
  light(line);
  co_await seconds(0.5);
  for (const Ref<Object>& balloon : BalloonParent->children()) {
    pop(*balloon);
    co_await seconds(0.12);
  }
  play(LevelFinishedSound);
  for (const int place : line) {
    const Ref<Object> card = cell(place)->child("Card");
    tweenScale(card, 1.25f, 0.15).ease(Ease::OutQuad).loops(2, Loop::ThereAndBack);
    play(cellsEntrySound);
    co_await seconds(0.2);
  }
  for (const int place : line)
    tweenScale(cell(place)->child("Card"), 1.1f, 0.8).ease(Ease::InOutSine).loops(0, Loop::ThereAndBack);
  const Ref<Image> picture = prize->child("Picture")->get<Image>();
  picture->setPicture(
      prizes[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(prizes.size())))]);
  picture->setNativeSize();
  prize->setActive(true);
  prize->placement().setAnchoredPosition(prizePlace + Vec2{0, 500});
  tweenPosition(prize, prizePlace, 0.8).ease(Ease::OutBack);
  co_await seconds(0.4);
  co_await completeLevel();
}

void BingoMode::OnPrizeTouched() {
  play(cellsEntrySound);
  punchScale(prize->child("Picture"), {0.15f, 0.15f, 0}, 0.4, 4, 0.4f);
}

void BingoMode::OnNextButtonClicked() {
  Round::OnNextButtonClicked();
  if (!isBingo) return;
  stopAll();
  start(startOver());
}

Sequence BingoMode::startOver() {
  BackgroundMusicController::Instance()->startGamePlayMusic();
  prize->setActive(false);
  tweenScale(MainBoard, 0, 0.4).ease(Ease::InBack);
  co_await seconds(0.6);
  co_await InitializeGame();
}

// Balloons

void BingoMode::rise(const Object& balloon, double delay) {
  const Ref<Object> skin = balloon.child("Skin");
  killTweens(skin);
  skin->placement().setAnchoredPosition({0, underGrass});
  tweenY(skin, 0, 1.8).after(delay).ease(Ease::OutCubic);
}

void BingoMode::pop(const Object& balloon) {
  const Ref<Object> skin = balloon.child("Skin"), burst = balloon.child("Burst");
  const float height = skin->placement().anchoredPosition().y;
  killTweens(skin);
  skin->placement().setAnchoredPosition({0, underGrass});
  if (height == underGrass) return;
  play(balloonPop);
  killTweens(burst);
  burst->placement().setAnchoredPosition({0, height + 58});
  burst->placement().setScale(0.5f);
  burst->setActive(true);
  tweenScale(burst, 1.2f, 0.25).ease(Ease::OutCubic).onComplete(bind([burst] { burst->setActive(false); }));
}

void BingoMode::OnBalloonTouched(PointerEvent& event) {
  const Object& balloon = *event.receiver->parent();
  pop(balloon);
  if (!isBingo) rise(balloon, 2.5);
}
