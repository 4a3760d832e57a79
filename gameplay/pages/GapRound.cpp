/*
 * Brings a round of tiles and gaps on and off the screen and keeps touch input in step with it.
 * Input is off from the first frame; a derived round calls slideTilesIn, dealTiles and letPlay in
 * this order, and the last of them opens input. Wrong tries are remembered in tried_, from which
 * questionMark finds its text. At the end celebrate lowers the tiles and completes the level.
 */
#include "gameplay/pages/GapRound.h"

#include <algorithm>

#include "core/screens/InputController.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/LayoutGroup.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"

using namespace engine;

void GapRound::onActive() {
  board = object().child("ModeGameplay/Main-Board");
  Answer_Board = object().child("ModeGameplay/Answer-Board");
  TileMode::onActive();
}

void GapRound::onInactive() {
  TileMode::onInactive();
  // slideTilesIn switches multi-touch off for the whole event system, so it must be given back
  // here too, for a round that is left before celebrate.
  eventSystem().setMultiTouch(true);
}

void GapRound::onFirstFrame() { InputController::Instance()->DisableInput(); }

// The tiles

void GapRound::addOthers(std::vector<int>& numbers, int count, const std::function<int()>& draw) {
  // Ends only when the list is long enough, so draw must be able to give enough numbers that
  // aren't in it yet. A list that is already long enough stays as it is.
  while (std::ssize(numbers) < count) {
    const int other = draw();
    if (std::find(numbers.begin(), numbers.end(), other) == numbers.end()) numbers.push_back(other);
  }
}

void GapRound::slideTilesIn() {
  eventSystem().setMultiTouch(false);
  tweenLocalY(Answer_Board, -220, 0.5);
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(lion->ShowingAlphabats(1));
}

Sequence GapRound::dealTiles() {
  const Wait pause = seconds(0.05);
  for (const Ref<Object>& tile : tiles()) {
    popIn(*tile);
    play(GamePlaySounds::Instance()->ObjShowSound);
    co_await pause;
  }
}

void GapRound::letPlay() {
  // The tiles keep their places when one is taken.
  Answer_Board->get<LayoutGroup>()->setEnabled(false);
  InputController::Instance()->EnableInput();
  GamePlayUI::Instance()->isDragObject = false;
}

// Answers

Ref<Object> GapRound::questionMark() const {
  return tried_ ? tried_->child("SubResult/txt-answer") : nullptr;
}

void GapRound::onObjectTouchEndEventFunction(Ref<Object> tile, bool isObjectDragSuccessfully) {
  TileMode::onObjectTouchEndEventFunction(tile, isObjectDragSuccessfully);
  // So many question marks needn't ask for attention.
  cancel(*this, "QuestionAnimRandom");
}

void GapRound::onResultWrong(Ref<Object> target) {
  // Set before the base class runs, so that questionMark already finds this gap if it is asked
  // there.
  tried_ = target;
  TileMode::onResultWrong(target);
}

Sequence GapRound::celebrate() {
  eventSystem().setMultiTouch(true);
  tweenLocalY(Answer_Board, -800, 1);
  effect("Board_Particles_2", *board, {0, 0}, true);
  play(GamePlaySounds::Instance()->TaskCompleteboardsurrounding);
  GamePlayUI::Instance()->PlaySoundTaskOverCondition();
  co_await completeLevel();
}
