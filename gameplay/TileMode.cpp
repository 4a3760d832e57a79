#include "gameplay/TileMode.h"

#include "core/effects/ParticleDespawner.h"
#include "core/motion/CommonAnimationController.h"
#include "core/motion/TweenObjectKill.h"
#include "core/screens/InputController.h"
#include "engine/animation/Animator.h"
#include "engine/object/Random.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutGroup.h"
#include "gameplay/Draggable.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/questions/Choices.h"
#include "localisation/texts/ArabicLanguageController.h"

using namespace engine;

namespace {
/// A child who only taps the tiles is shown how they are dragged; to hear each of them once is fine.
constexpr int tapsInVain = 8;
}  // namespace

void TileMode::onActive() {
  Round::onActive();
  DropZone::OnResultSuccessfully.add(this, &TileMode::OnResultSuccessfully);
  DropZone::OnResultSuccessfully.add(this, &TileMode::forgetTaps);
  DropZone::OnResultWrong.add(this, &TileMode::onResultWrong);
  Draggable::OnObjectTouchStartEvent.add(this, &TileMode::onObjectTouchStartEventFunction);
  Draggable::OnObjectTouchEndEvent.add(this, &TileMode::onObjectTouchEndEventFunction);
}

void TileMode::onInactive() {
  Round::onInactive();
  cancel(*this, "QuestionAnimRandom");
  DropZone::OnResultSuccessfully.remove(this, &TileMode::OnResultSuccessfully);
  DropZone::OnResultSuccessfully.remove(this, &TileMode::forgetTaps);
  DropZone::OnResultWrong.remove(this, &TileMode::onResultWrong);
  Draggable::OnObjectTouchStartEvent.remove(this, &TileMode::onObjectTouchStartEventFunction);
  Draggable::OnObjectTouchEndEvent.remove(this, &TileMode::onObjectTouchEndEventFunction);
}

void TileMode::stopBoard() {
  Round::stopBoard();
  cancel(*this, "QuestionAnimRandom");
  LionSpineAnimationController::Instance()->isObjectiveMove = false;
}

// The question mark

void TileMode::QuestionAnimRandom() {
  if (const Ref<Object> mark = questionMark())
    CommonAnimationController::Instance()->Object_Question_Shake_Animation(*mark, 0);
}

void TileMode::shakeQuestionFromNowOn() {
  cancel(*this, "QuestionAnimRandom");
  repeat(*this, "QuestionAnimRandom", 4, 4);
}

// Taking and letting go

void TileMode::onObjectTouchStartEventFunction(Ref<Object> tile) {
  CheckForHelp(true);
  hush();
  LionSpineAnimationController::Instance()->isObjectiveMove = true;
  const Ref<Object> button = tile->child("Ans_Button");
  const Ref<Animator> animator = button->get<Animator>();
  if (!InputController::canInput() || !animator) return;
  cancel(*this, "QuestionAnimRandom");
  animator->resetTrigger("wrong_ans");
  animator->setTrigger("select");
  button->get<Canvas>()->setOrder(11);
  speak(*button->child("Text"));
  effect(Ans_Back_ParticleName.c_str(), *tile, {0, 0}, true);
  play(GamePlaySounds::Instance()->ObjPickStart, 0.1f);
}

void TileMode::onObjectTouchEndEventFunction(Ref<Object> tile, bool isObjectDragSuccessfully) {
  LionSpineAnimationController::Instance()->isObjectiveMove = false;
  dropGlow(*tile);
  const Ref<Object> button = tile->child("Ans_Button");
  if (const Ref<Animator> animator = button->get<Animator>()) {
    animator->setTrigger("wrong_ans");
    button->get<Canvas>()->setOrder(1);
  }
  shakeQuestionFromNowOn();
  if (isObjectDragSuccessfully)
    play(GamePlaySounds::Instance()->ObjPickWrongPlace, 0.1f);
  else
    QuestionAnimRandom();  // Who only tapped it sees where it belongs.
  CheckForHelp(false);
  taps_ = isObjectDragSuccessfully ? 0 : taps_ + 1;
  if (taps_ >= tapsInVain && wantsHints()) pointAfter(0);
}

void TileMode::react(bool right) {
  LionSpineAnimationController& lion = *LionSpineAnimationController::Instance();
  right ? lion.HappyJump(false) : lion.WrongAnimationCall();
}

void TileMode::onResultWrong(Ref<Object>) {
  react(false);
  // Not by its name: the tile is let go next, and that begins the shaking anew.
  delayedCalls().once(0.2, bind([this] { QuestionAnimRandom(); }));
}

void TileMode::showHelp() {
  const Ref<Object> slot = slotToFill();
  const Ref<DropZone> zone = slot ? slot->get<DropZone>() : nullptr;
  if (!zone) return;
  Ref<Object> right;
  for (const Ref<Object>& tile : tiles())
    if (tile->get<Draggable>()->optionValue == zone->finalResultValue) right = tile;
  if (right) hand().ShowHelp(right, slot);
}

// Answers to choose from

std::vector<int> TileMode::answersAround(int right, int count, int spread, int ceiling) {
  // A question above the ceiling still has neighbours.
  const int low = std::max(1, right - spread), high = right + spread;
  const int highest = right > ceiling ? high : std::min(ceiling, high);
  return answersBetween(low, highest, right, count);
}

void TileMode::mix(std::vector<int>& answers) {
  const int count = static_cast<int>(answers.size());
  for (int i = count - 1; i > 0; --i)
    std::swap(answers[static_cast<std::size_t>(i)],
              answers[static_cast<std::size_t>(engine::random().whole(0, count - 1))]);
}

// Tiles

void TileMode::makeTiles(const std::vector<int>& values) {
  const Ref<Object> board = tileBoard();
  if (const Ref<LayoutGroup> row = board->get<LayoutGroup>()) row->setEnabled(true);
  int number = 0;
  for (const int value : values) {
    const Ref<Object> tile = copy(*Answer_Option, &*board);
    tile->setName("Option_" + std::to_string(++number));
    setValue(*tile, value);
    tile->setActive(true);
    tile->placement().setScale(0);
  }
}

std::vector<Ref<Object>> TileMode::tiles() const {
  std::vector<Ref<Object>> found;
  if (const Ref<Object> board = tileBoard())
    for (const Ref<Object>& child : board->children())
      if (child->activeSelf() && child->get<Draggable>()) found.push_back(child);
  return found;
}

void TileMode::setValue(Object& tile, int value) {
  tile.get<Draggable>()->optionValue = value;
  showNumber(*tile.child("Ans_Button/Text"), value);
}

void TileMode::dropGlow(Object& tile) const {
  if (const Ref<Object> glow = tile.child(Ans_Back_ParticleName))
    if (const auto back = glow->get<ParticleDespawner>()) back->onParticleDespawner();
}

void TileMode::popIn(Object& tile) {
  tile.placement().setScale(1);
  tile.child("Ans_Button")->get<Animator>()->setTrigger("Intro");
}

void TileMode::vanish(Object& tile) {
  const Ref<Object> button = tile.child("Ans_Button");
  if (const Ref<Animator> animator = button->get<Animator>()) animator->setEnabled(false);
  TweenObjectKill::watch(*button);
  tweenScale(button, 0, 0.2);
}

void TileMode::settle(Object& tile) {
  const Ref<Object> button = tile.child("Ans_Button");
  button->get<Animator>()->setEnabled(false);
  button->get<Canvas>()->setOverridesSorting(false);
  tile.placement().setAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
}
