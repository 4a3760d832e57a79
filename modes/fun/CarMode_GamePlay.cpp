#include "modes/fun/CarMode_GamePlay.h"

#include <algorithm>
#include <cmath>

#include "core/screens/InputController.h"
#include "engine/animation/Animator.h"
#include "engine/object/Log.h"
#include "engine/object/Random.h"
#include "engine/object/Template.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Canvas.h"
#include "gameplay/GamePlayUI.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

/// The two lanes: the car touches what comes in the lower one, and jumps up to the other, which passes below
/// the wanted number.
constexpr float lowLane = -117, highLane = 150;
/// The board with the number hangs here, or out of sight. Large at first, it then makes room.
constexpr float boardShown = -10, boardHidden = 200, boardAside = 0.6f;
/// So high above the road, the car is seen to jump over what comes in the lower lane.
constexpr float jumpedOver = 20;
/// Who sees the hand now still catches what is so far ahead in the upper lane.
constexpr float withinReach = 300;
/// As far as tables are learnt by heart.
bool isInTables(const CarMode_GamePlay::Pair& factors) {
  return std::max(factors.first, factors.second) <= 12;
}

float xOf(const Ref<Object>& object) { return object->placement().anchoredPosition().x; }
void setX(const Ref<Object>& object, float x) {
  object->placement().setAnchoredPosition({x, object->placement().anchoredPosition().y});
}
void turn(const Ref<Object>& wheel, float degrees) {
  wheel->placement().setRotation(std::fmod(wheel->placement().rotation().z + degrees, 360.f));
}

}  // namespace

std::vector<CarMode_GamePlay::Pair> CarMode_GamePlay::GetOrderedFactorPairs(int n) {
  std::vector<Pair> pairs;
  for (int i = 2; i < n; ++i)
    if (n % i == 0) pairs.emplace_back(i, n / i);
  return pairs;
}

// Coming and going

void CarMode_GamePlay::onActive() {
  Round::onActive();
  // It has scenery of its own.
  GamePlayUI::Instance()->object().child("Gameplay_Background")->setActive(false);
  // Shown again, it begins anew.
  if (hasStarted) start(EnterAndStartRound());
}

void CarMode_GamePlay::onInactive() {
  CheckForHelp(true);
  Round::onInactive();
  killTweens(*carParentRect);
  isRoundActive = isCompletingRound = isJumping = isDriving = false;
  if (const Ref<GamePlayUI> host = GamePlayUI::Instance())
    host->object().child("Gameplay_Background")->setActive(true);
}

void CarMode_GamePlay::OnGameStart() {
  GamePlayUI::Instance()->DisableLionCanvas();
  GamePlayUI::Instance()->EnableCloseButton();
  hasStarted = true;
  start(EnterAndStartRound());
}

// The round

int CarMode_GamePlay::GetNextTargetNumber() {
  if (nextTargets.empty()) {
    for (int n = std::max(targetMin, 1); n <= targetMax; ++n)
      if (GetOrderedFactorPairs(n).size() > 3) nextTargets.push_back(n);
    if (nextTargets.empty()) return std::clamp(35, targetMin, targetMax);
    ExtentionMenthods::Shuffle(nextTargets);
    // First the numbers, from the end, that the tables make in enough ways.
    std::ranges::stable_partition(nextTargets, [this](int n) {
      return std::ranges::count_if(GetOrderedFactorPairs(n), isInTables) < minCorrectVariations;
    });
  }
  const int next = nextTargets.back();
  nextTargets.pop_back();
  return next;
}

Sequence CarMode_GamePlay::EnterAndStartRound() {
  isDriving = false;
  popAll();
  _smokeParticle->setActive(false);
  setX(carParentRect, carEnterStartX);
  co_await seconds(0.15);
  _smokeParticle->setActive(true);
  driver->IdleAnimation();
  areWheelsTurning = true;
  targetNumberText->setString("");
  isCompletingRound = false;
  play(Car_entry_Sound);
  co_await tweenX(carParentRect, carEnterTargetX, carEnterDuration).ease(Ease::InQuad).end();
  areWheelsTurning = false;
  const double braking = driver->StopDriveAnimation();

  targetNumber = GetNextTargetNumber();
  showNumber(targetNumberText->object(), targetNumber);
  const Ref<Object> board = targetNumberText->object().parent();
  board->placement().setScale(1);
  tweenY(board, boardShown, 0.5).ease(Ease::Linear);
  co_await realSeconds(braking);
  const double explained = driver->InstructionAnimation();
  if (isExplained) {
    // The child knows what to do, and he says it while he drives on.
    co_await realSeconds(0.5);
  } else {
    co_await realSeconds(explained);
    driver->StartDriveAnimation();
    isExplained = true;
  }

  tweenScale(board, boardAside, 0.5).ease(Ease::InOutSine);
  isDriving = areWheelsTurning = true;
  StartRound();
}

void CarMode_GamePlay::StartRound() {
  if (!bubbleTemplate) return log::error("the race has no bubbles");
  missingPairs = GetOrderedFactorPairs(targetNumber);
  ExtentionMenthods::Shuffle(missingPairs);
  std::ranges::stable_partition(missingPairs, isInTables);
  const int wanted = std::max(engine::random().whole(minCorrectVariations, maxCorrectVariations + 1), 1);
  missingPairs.resize(std::min(missingPairs.size(), static_cast<std::size_t>(wanted)));
  const auto right = static_cast<float>(missingPairs.size());
  spawnPattern.assign(static_cast<std::size_t>(std::ceil(right / std::max(correctRatio, 0.01f))), false);
  std::fill_n(spawnPattern.begin(), missingPairs.size(), true);
  ExtentionMenthods::Shuffle(spawnPattern);
  spawnPatternIndex = 0;

  bubbleContainer->placement().setAnchoredPosition({});
  isRoundActive = true;
  GamePlayUI::Instance()->isDragObject = false;
  MultiUserController& child = *MultiUserController::Instance();
  const bool isFirst = child.GetCurrentChildValueInt("CarRacingModeHelpCompleteStatus") == 0;
  if (isFirst) child.SetCurrentChildValue("CarRacingModeHelpCompleteStatus", "1", true);
  // Who let a whole round pass without a jump is shown it like a new child: the first one of the upper lane
  // is worth it.
  const bool needsHand = !std::exchange(hasJumped, false) || isFirst;
  if (needsHand) spawnPattern[1] = true;
  pointIfWanted(needsHand ? 1 : hintDelay);
  useFirstYPosition = true;
  nextSpawnX = spawnStartX;
  start(BubbleSpawnLoop());
}

Sequence CarMode_GamePlay::CompleteRoundSequence() {
  isRoundActive = false;
  isCompletingRound = true;
  GamePlayUI::Instance()->isDragObject = true;
  CheckForHelp(true);
  moveGate(gateEndX);
  co_await seconds(0.65);
  popAll();
  driver->VictoryAnimation();
  effect("confetti", object(), {0, 70});
  for (const Clip& clip :
       {Confetti_Blast_Sound, Confetti_time_Kids_Cheers_and_Clap1_Sound, Car_Speed_Exit_Sound})
    play(clip);
  tweenY(targetNumberText->object().parent(), boardHidden, 1).ease(Ease::Linear);
  co_await tweenX(carParentRect, xOf(carParentRect) + 1500, 3).ease(Ease::InQuad).end();
  start(EnterAndStartRound());
}

void CarMode_GamePlay::onFrame() {
  const float passed = engine::clock().frameLength();
  if (areWheelsTurning)
    for (const Ref<Object>& wheel : {wheelLeft, wheelRight})
      turn(wheel, wheelRotationSpeedDegPerSec * passed);
  if (!isDriving) return;
  const float way = backgroundScrollSpeed * passed;
  for (const Ref<SceneryStrip>& strip : {Hill, Road, Car}) strip->pass(way);
  moveGate(xOf(gateBehindCar) - way * Road->nearness);
  if (isRoundActive) setX(bubbleContainer, xOf(bubbleContainer) - bubbleContainerScrollSpeed * passed);
}

void CarMode_GamePlay::moveGate(float x) {
  setX(gateBehindCar, x);
  setX(gateBeforeCar, x);
}

// The jump

void CarMode_GamePlay::OnPointerDown() {
  if (!InputController::canInput() || !isRoundActive || isJumping) return;
  pointIfWanted(hintDelay);
  hasJumped = true;
  start(JumpSequence());
}

Sequence CarMode_GamePlay::JumpSequence() {
  isJumping = true;
  carParentRect->get<Animator>()->setTrigger("Jump");
  play(Jump_Sound);
  co_await seconds(jumpDuration);
  isJumping = false;
}

void CarMode_GamePlay::showHelp() {
  const std::vector<Ref<CarRacingBubble>> bubbles = bubbleContainer->getAllBelow<CarRacingBubble>();
  const bool isWorthIt = std::ranges::any_of(bubbles, [this](const Ref<CarRacingBubble>& bubble) {
    const float ahead = bubble->placement().boundsIn(carParentRect->placement()).center().x;
    return bubble->IsCorrect && !isLow(*bubble) && ahead > 0 && ahead < withinReach;
  });
  // The hand taps while that brings something, and waits for the next time.
  hideHelp();
  if (isWorthIt) tapAt(object(), {-40, -154});
  once(*this, "StartHelpWithDelay", isWorthIt ? 1.5 : 0.1);
}

// Bubbles

Sequence CarMode_GamePlay::BubbleSpawnLoop() {
  const Wait pause = seconds(std::max(bubbleSpawnIntervalSeconds, 0.05f));
  while (isRoundActive) {
    DespawnOffscreenBubbles();
    if (xOf(bubbleContainer) + nextSpawnX < spawnEndX) spawnNext();
    co_await pause;
  }
}

void CarMode_GamePlay::spawnNext() {
  const bool isCorrect = !missingPairs.empty() && spawnPattern[spawnPatternIndex++ % spawnPattern.size()];
  SpawnBubble(isCorrect ? drawRightPair() : drawWrongPair(), isCorrect);
  nextSpawnX += engine::random().real(bubbleSpacingXRange.x, bubbleSpacingXRange.y);
}

CarMode_GamePlay::Pair CarMode_GamePlay::drawRightPair() const {
  std::vector<Pair> pairs = missingPairs;
  // What is on its way already needn't come twice.
  const float car = carParentRect->placement().worldPosition().x;
  for (const Ref<CarRacingBubble>& bubble : bubbleContainer->getAllBelow<CarRacingBubble>())
    if (bubble->placement().worldPosition().x > car) std::erase(pairs, Pair(bubble->A, bubble->B));
  if (pairs.empty()) pairs = missingPairs;
  return pairs[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(pairs.size())))];
}

CarMode_GamePlay::Pair CarMode_GamePlay::drawWrongPair() const {
  const int low = std::max(2, wrongFactorMin);
  Pair factors;
  for (int i = 0; i < 20; ++i) {
    factors.first = engine::random().whole(low, wrongFactorMax + 1);
    factors.second = engine::random().whole(low, wrongFactorMax + 1);
    if (factors.first * factors.second != targetNumber) return factors;
  }
  factors.second = factors.second < wrongFactorMax ? factors.second + 1 : factors.second - 1;
  return factors;
}

void CarMode_GamePlay::SpawnBubble(Pair factors, bool isCorrect) {
  const Ref<Object> made = bubbleTemplate->make(&*bubbleContainer);
  made->setName("Bubble");
  made->placement().setAnchoredPosition({nextSpawnX, useFirstYPosition ? lowLane : highLane});
  useFirstYPosition = !useFirstYPosition;
  const Ref<CarRacingBubble> bubble = made->getBelow<CarRacingBubble>();
  bubble->Initialize(factors.first, factors.second, isCorrect);
  bubble->StartFloating(bubbleFloatAmplitude, bubbleFloatDuration);
}

void CarMode_GamePlay::DespawnOffscreenBubbles() {
  for (const Ref<Object>& bubble : bubbleContainer->children())
    if (xOf(bubbleContainer) + xOf(bubble) < bubbleDespawnLeftX) destroy(*bubble);
}

void CarMode_GamePlay::popAll() {
  for (const Ref<Object>& lanes : {bubbleContainer, farSide})
    for (const Ref<Object>& bubble : lanes->children()) destroy(*bubble);
}

bool CarMode_GamePlay::isLow(const CarRacingBubble& bubble) {
  return bubble.object().parent()->placement().anchoredPosition().y == lowLane;
}

bool CarMode_GamePlay::isInTheAir() const {
  return driver->object().parent()->placement().localPosition().y > jumpedOver;
}

void CarMode_GamePlay::OnBubbleCollided(CarRacingBubble& bubble) {
  if (!isRoundActive) return;
  bubble.SetColliderEnabled(false);
  if (!bubble.IsCorrect && isLow(bubble) && isInTheAir()) {
    bubble.start(bubble.passBehind(farSide, bubbleContainerScrollSpeed));
    return;
  }
  const char* const burst = bubble.IsCorrect ? "Bubble Pop" : "wrong-burst";
  if (const Ref<Object> made = effect(burst, object()))
    made->placement().setWorldPosition(bubble.placement().worldPosition());
  if (!bubble.IsCorrect) {
    play(Wrong_Nmber_Sound);
    bubble.start(bubble.PlayWrongBlowUpAndDestroy(1200, 0.85, 12));
    return;
  }
  play(Right_Bubble_Pop_Sound);
  driver->CollectBubblesAnimation();
  start(collect(bubble));
  std::erase(missingPairs, Pair(bubble.A, bubble.B));
  if (missingPairs.empty()) start(CompleteRoundSequence());
}

Sequence CarMode_GamePlay::collect(Ref<CarRacingBubble> bubble) {
  co_await seconds(0.05);
  if (!bubble) co_return;
  const Ref<Object> label = bubble->object().child("Text"), number = targetNumberText->object(),
                    board = number->parent();
  label->setParent(&*board, Keep::PlaceOnScreen);
  auto& canvas = label->getOrAdd<Canvas>();
  canvas.setOverridesSorting(true);
  canvas.setOrder(2);
  destroy(*bubble->object().parent());
  // It gets small on the way, and leaves the number readable.
  tweenScale(label, 0, 0.3).after(0.2).ease(Ease::InQuad);
  co_await tweenPosition(label, number->placement().anchoredPosition(), 0.5).ease(Ease::InOutSine).end();
  destroy(*label);
  effect("number-change", *board, number->placement().anchoredPosition());
}
