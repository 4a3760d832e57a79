/*
 * Lets the child find a product by tapping the points where the sticks of two numbers cross, or by
 * dragging a tile with the answer. The sticks are laid first, then their crossings come in through
 * SetDotPostion, and onBegin shows the first one. Each accepted tap moves a crossing from due_ to
 * last_, raises tapObjectCount and either schedules the next dot or, at the full count, leads to
 * winByCounting. Timers and named sequences give hints meanwhile; they use due_, so they are
 * stopped before it is cleared.
 */
#include "modes/learning/MultiplyByLines_Mode.h"

#include "core/CurrentMode.h"
#include "core/VibationController.h"
#include "core/motion/ClickHint.h"
#include "core/motion/FloatAway.h"
#include "core/screens/InputController.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Text.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/LionSpineMultiplyByLinesMode.h"
#include "gameplay/Slerp.h"

using namespace engine;

namespace {

Ref<Object> dotOf(const Ref<Object>& crossing) { return crossing->child("Small_Circle"); }
Ref<Object> badgeOf(const Ref<Object>& crossing) { return crossing->child("no-display"); }

}  // namespace

void MultiplyByLines_Mode::onFirstFrame() {
  DragAnswerRound::onFirstFrame();
  // Counts as not yet shown until onSolved stores a 1 under the same key.
  isHelpShowInSession = preferences().number("Mode_4_Display_Session", 0) == 0;
  // He may have stood elsewhere in another mode.
  LionSpineAnimationController::Instance()->SetLionSizeDefault();
  chooseNumbers();
  // The sticks need both numbers, and crossings can be looked for only once the sticks lie.
  sticks->lay(First_Number, Second_Number);
  start(sticks->findCrossings());
}

void MultiplyByLines_Mode::onInactive() {
  DragAnswerRound::onInactive();
  stopHints();
  cancel(*this, "ShowAlphabets");
  // Whoever left in the middle finds him in his place again.
  if (const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance()) {
    cancel(*lion, "leaveScreen");
    killTweens(lion->object());
    lion->SetLionSizeDefault();
  }
}

// Makes one crossing out of the template, beside it under the same parent. The name carries row
// and place, and EnableDotPostionAfterClick finds it by that name, so both have to build it alike.
void MultiplyByLines_Mode::SetDotPostion(Vec3 position, int Horizontal_Id, int Verticle_ID) {
  const Ref<Object> crossing = copy(*IntersectionObject, &*IntersectionObject->parent());
  crossing->setName("IntersectionObject_" + std::to_string(Horizontal_Id) + "_" +
                    std::to_string(Verticle_ID));
  crossing->placement().setWorldPosition(position);
  // Where they lie close, they are smaller, but as easy to hit.
  constexpr float widthOfDot = 64;
  const float scale = std::min(1.f, sticks->closest() / widthOfDot);
  crossing->placement().setScale(scale);
  // Undoes the scale for the area that takes touches: with sticks 32 apart the scale is 0.5 and
  // the size is doubled, which leaves the area as large as before. Dots further apart than 64 keep
  // scale 1.
  crossing->placement().setSizeDelta(crossing->placement().sizeDelta() * (1 / scale));
}

// From the start to the first touch

void MultiplyByLines_Mode::chooseOptions() {
  const int usual = CurrentMode::Instance()->displayAnswerInMode;
  // How far the wrong answers may lie from the right one: 3 in a help round, otherwise 5 with four
  // answers, 8 with five and 3 with any other number.
  const int spread = isHelpLevel ? 3 : usual == 4 ? 5 : usual == 5 ? 8 : 3;
  lstRandomNumberOption = answersAround(Final_Result, 3, spread, Other_Result_Max);
}

Sequence MultiplyByLines_Mode::OnLoadData() {
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  dealTiles();
  showNumber(*displayNumber->child("Text"), Final_Result);
  // The layout group gets a frame to arrange the new tiles before it is switched off and leaves
  // them where they are.
  co_await nextFrame();
  Answer_Board->get<LayoutGroup>()->setEnabled(false);
  co_await OnTopPanel_Highlight_Animation();
  lion->start(lion->ShowingAlphabats(0));
  if (GamePlayUI::Instance()->GameModeScreenCount == 1)
    co_await say("Let's learn to multiply using the Stick Method", 0.2f);
  co_await showQuestionAndSticks();

  lion->OutSideScreenAnimationCall();
  co_await seconds(1);
  // One finger at a time while dots are counted and tiles dragged. The animation after a full
  // count allows several again.
  eventSystem().setMultiTouch(false);
  slideTiles(true);
  co_await seconds(0.5);
  bringSideLion();
  co_await seconds(0.1);
  co_await popInTiles();
  letChildBegin();
}

/// The sticks of a number grow while it is read.
Sequence MultiplyByLines_Mode::showQuestionAndSticks() {
  const Wait pause = seconds(0.85);
  for (const Ref<Object>& text : equationTexts()) {
    const std::string part = text->parent()->name();
    // The result is what the child has to find, so it isn't read out.
    if (part == "Result_Number") continue;
    if (part == "First_Number") sticks->setHorizontalLinesAnimation();
    if (part == "Second_Number") sticks->setVerticlesLinesAnimation();
    speakElement(*text);
    co_await pause;
  }
}

void MultiplyByLines_Mode::slideTiles(bool in) {
  tweenLocalX(Answer_Board, in ? -460 : -900, in ? 0.5 : 1.3);
}

void MultiplyByLines_Mode::bringSideLion() {
  LionSideDisplay->get<Canvas>()->setEnabled(true);
  LionSpineMultiplyByLinesMode::Instance()->Idle();
  tweenPosition(LionSideDisplay, {39, -104}, 0.3);
  tweenRotation(LionSideDisplay, 34, 0.3);
}

void MultiplyByLines_Mode::onBegin() { EnableDotPostionAfterClick(); }

// Counting

void MultiplyByLines_Mode::EnableDotPostionAfterClick() {
  // Called by name after a short delay, so the question may have been solved in the meantime.
  if (isSolved()) return;
  // Row by row
  const int row = tapObjectCount / Second_Number + 1, place = tapObjectCount % Second_Number + 1;
  // With 3 × 4 and 5 dots counted, row is 5 / 4 + 1 = 2 and place is 5 % 4 + 1 = 2, so
  // IntersectionObject_2_2 comes next.
  due_ = IntersectionObject->parent()->child("IntersectionObject_" + std::to_string(row) + "_" +
                                             std::to_string(place));
  // Made tiny before it is switched on, or it would be seen at full size for a moment before
  // growing.
  dotOf(due_)->placement().setScale(0);
  due_->setActive(true);
  // Last among its siblings, it lies above neighbours whose touch areas may overlap it.
  due_->setSiblingIndex(due_->parent()->childCount());
  tweenScale(dotOf(due_), 1, 0.25);
  if (isExplained()) {
    pulseFromNowOn();
  } else {
    // First the hand shows how it is done. Later dots answer at once.
    if (tapObjectCount == 0) InputController::Instance()->DisableInputForDelay(1.5f);
    once(*this, "HelpAnimation", 1);
  }
  shakeQuestionFromNowOn();
  StopStartShowAlphabetAnimation();
}

void MultiplyByLines_Mode::onDotClicked(Ref<Object> crossing) {
  // Only the crossing that is due counts, which keeps the numbers in order. Between two dots due_
  // is null, so a second tap on the same one does nothing.
  if (!InputController::canInput() || isSolved() || crossing != due_) return;
  InputController::Instance()->DisableInputForDelay(0.5f);
  crossing->get<Button>()->setInteractable(false);
  // A counted crossing keeps its large touch area, which could otherwise catch taps meant for the
  // one beside it.
  crossing->get<Image>()->setTakesTouches(false);
  cancel(*this, "QuestionAnimRandom");
  cancel(*this, "ShowAlphabets");
  // Has to come before due_ is cleared, since the pulse is ended and the size restored through it.
  stopHints();
  // Only the newest count stays visible. At the first tap there is no earlier badge.
  if (last_) tweenScale(badgeOf(last_), 0, 0.5);
  last_ = std::exchange(due_, nullptr);
  ++tapObjectCount;
  showCount(*crossing);
  if (tapObjectCount == Final_Result) return winByCounting();
  if (tapObjectCount == 1 || tapObjectCount == Final_Result - 1)
    LionSpineMultiplyByLinesMode::Instance()->RightAnimationCall();
  // The pause lets this count be seen before the next dot appears; onSolved cancels it if a tile
  // wins in between.
  once(*this, "EnableDotPostionAfterClick", 0.25);
}

/// Heard, felt and seen at once: on the crossing, and rising from it.
void MultiplyByLines_Mode::showCount(Object& crossing) {
  play(TapSound);
  sayNow(std::to_string(tapObjectCount));
  VibationController::Instance()->Vibrate(30);
  const Ref<Object> dot = dotOf(crossing), badge = badgeOf(crossing), rising = crossing.child("Rising");
  showNumber(*badge->child("Text"), tapObjectCount);
  showNumber(*rising, tapObjectCount);
  punchScale(dot, {0.3f, 0.3f, 0}, 0.25, 4, 0.3f);
  tweenScale(badge, 1.1f, 0.5).ease(Ease::OutBack).onComplete(bind([this, dot] {
    dot->get<Image>()->setPicture(imgDarkDot);
    dot->get<Image>()->setNativeSize();
  }));
  // The last one flies into the equation instead.
  if (tapObjectCount == Final_Result) return;
  rising->setActive(true);
  floatAway(rising);
}

// Hints

void MultiplyByLines_Mode::pulseFromNowOn() { repeat(*this, "DotAnimationScaleAnimation", 5, 7); }

// Ends the timer, the sequence it started and the tween itself. A tween killed halfway leaves the
// dot at any size, hence the reset to 1.
void MultiplyByLines_Mode::stopPulse() {
  cancel(*this, "DotAnimationScaleAnimation");
  stop("pulseDot");
  if (!due_) return;
  killTweens(dotOf(due_));
  dotOf(due_)->placement().setScale(1);
}

void MultiplyByLines_Mode::stopHints() {
  stopPulse();
  cancel(*this, "HelpAnimation");
  if (ClickHint) destroy(*ClickHint);
}

void MultiplyByLines_Mode::HelpAnimation() {
  // Both the timer and the end of a pulse lead here, so a hand that is already there must not be
  // doubled.
  if (!due_ || ClickHint) return;
  ClickHint = showClickHint(*due_, {-3, -31});
  if (!isExplained() && tapObjectCount == 0) PlayObjectSound("Touch intersection points");
}

void MultiplyByLines_Mode::DotAnimationScaleAnimation() {
  if (due_) start(pulseDot(), "pulseDot");
}

// Two bursts with half a second of rest, then the hand. It reads due_ again after each wait, so
// whoever clears due_ has to stop this sequence first.
Sequence MultiplyByLines_Mode::pulseDot() {
  const Wait rest = seconds(0.5);
  for (int i = 0; i < 2; ++i) {
    if (i > 0) co_await rest;
    const Wait pulsed =
        tweenScale(dotOf(due_), 1.4f, 0.2).ease(Ease::Linear).loops(4, Loop::ThereAndBack).end();
    co_await pulsed;
  }
  HelpAnimation();
}

void MultiplyByLines_Mode::StopStartShowAlphabetAnimation() {
  // Cancelled first, so that there is one timer and its wait starts anew with whatever the child
  // just did.
  cancel(*this, "ShowAlphabets");
  repeat(*this, "ShowAlphabets", 13, 13);
}

void MultiplyByLines_Mode::ShowAlphabets() {
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(lion->ShowingAlphabatsforMotivationSound(0));
}

void MultiplyByLines_Mode::onGameplayBackgroundPress() {
  if (!due_ || !InputController::canInput()) return;
  StopStartShowAlphabetAnimation();
  // A pulse may be under way; the punch should start from the normal size and return to it.
  killTweens(dotOf(due_));
  dotOf(due_)->placement().setScale(1);
  punchScale(dotOf(due_), {0.4f, 0.4f, 0}, 0.5, 4, 0.5f);
}

// Tiles

void MultiplyByLines_Mode::onObjectTouchStartEventFunction(Ref<Object> tile) {
  // Remembered so that winByCounting can take the tile away if another finger finishes the count
  // during the drag.
  heldTile_ = tile;
  DragAnswerRound::onObjectTouchStartEventFunction(tile);
  cancel(*this, "ShowAlphabets");
  // The pulse stops but a hand already shown stays, unlike in stopHints.
  stopPulse();
}

void MultiplyByLines_Mode::onObjectTouchEndEventFunction(Ref<Object> tile, bool isObjectDragSuccessfully) {
  heldTile_ = nullptr;
  DragAnswerRound::onObjectTouchEndEventFunction(tile, isObjectDragSuccessfully);
  StopStartShowAlphabetAnimation();
  // Who has tried a wrong one may want to count after all.
  if (isExplained()) pulseFromNowOn();
}

void MultiplyByLines_Mode::react(bool right) {
  const Ref<LionSpineMultiplyByLinesMode> lion = LionSpineMultiplyByLinesMode::Instance();
  // The lion at the side is destroyed when the tiles leave, so there may be none to react.
  if (lion) right ? lion->RightAnimationCall() : lion->WrongAnimationCall();
}

// The answer

void MultiplyByLines_Mode::onSolved() {
  // From the next start on, onFirstFrame finds that the method has been shown.
  preferences().set("Mode_4_Display_Session", 1);
  cancel(*this, "ShowAlphabets");
  // A tile may win within the quarter second before the next dot, which must not appear any more.
  cancel(*this, "EnableDotPostionAfterClick");
  stopHints();
  // What can't be tapped any more doesn't look like it.
  if (due_) tweenScale(dotOf(due_), 0, 0.2);
  due_ = nullptr;
}

void MultiplyByLines_Mode::winByCounting() {
  // First, since the child is reminded of the question again when a tile is let go.
  if (const Ref<Object> tile = heldTile_) {
    eventSystem().loseAll();
    destroy(*tile);
  }
  cancel(*this, "QuestionAnimRandom");
  recordAnswer();
  onSolved();
  InputController::Instance()->DisableInputForDelay(1.5f);
  // Both run side by side: tiles and side lion leave while the number flies into the equation.
  start(DisableAnswerButton());
  start(OnResultSuccessfullyAnimation_Dots(), "OnResultSuccessfullyAnimation");
}

Sequence MultiplyByLines_Mode::DisableAnswerButton() {
  isClickObjectSound = false;
  // Gone after 0.2 + 0.5 = 0.7 seconds. From then on react has no lion at the side.
  tweenPosition(LionSideDisplay, {140, -350}, 0.5).after(0.2).onComplete(bind([this] {
    destroy(*LionSideDisplay);
  }));
  co_await seconds(0.5);
  for (const Ref<Object>& tile : tiles()) vanish(*tile);
  slideTiles(false);
  co_await seconds(0.5);
  LionSpineAnimationController::Instance()->InSideScreenAnimationCall();
}

// When a tile has won, the board is cleared here; after counting, winByCounting starts the same
// clearing itself.
Sequence MultiplyByLines_Mode::clearBoard() {
  co_await seconds(1);
  co_await DisableAnswerButton();
  co_await seconds(0.5);
}

Sequence MultiplyByLines_Mode::OnResultSuccessfullyAnimation_Dots() {
  const Ref<Object> answer = missingPart();
  co_await seconds(0.2);
  eventSystem().setMultiTouch(true);
  // The number starts from the crossing tapped last, so last_ must be set, as it is after a full
  // count.
  displayNumber->placement().setWorldPosition(last_->placement().worldPosition());
  displayNumber->setActive(true);
  tweenScale(displayNumber, 1.3f, 0.3);
  co_await seconds(0.35);
  // Read after the number has been moved, so the flight begins at the crossing and not where the
  // template had it.
  const Vec3 from = displayNumber->placement().worldPosition(), to = answer->placement().worldPosition();
  displayNumber->get<Slerp>()->startAnimation(from.x, from.y, from.z, to.x, to.y, to.z);
  co_await seconds(0.7);

  play(GamePlaySounds::Instance()->ObjPickRightPlace, 0.1f);
  GamePlayUI::Instance()->PlaySoundTaskOverCondition();
  effect("font_back_effect_mode_3", *displayNumber, {0, 0}, true);
  effect(solvedEffect, *board, {0, 0}, true);
  // The empty slot makes way for the real number, whose text grows from nothing as the flying one
  // shrinks.
  slotToFill()->setActive(false);
  answer->placement().setScale(1);
  const Ref<Object> text = answer->child("Text");
  text->placement().setScale(0);
  tweenScale(text, 1, 0.5);
  tweenAlpha(Ref<Graphic>(text->get<Text>()), 1, 0.5);
  tweenScale(displayNumber, 0, 0.3);
  co_await seconds(1.5);
  co_await celebrate();
}

Sequence MultiplyByLines_Mode::speakEquation() {
  // In a help round the answer of who has counted is explained, not a tile that was found.
  if (isHelpLevel && tapObjectCount < Final_Result) co_return;
  co_await DragAnswerRound::speakEquation();
}
