#include "gameplay/HandHelp_Gameplay.h"

#include "core/CurrentMode.h"
#include "core/motion/ClickHint.h"
#include "core/motion/HandClickReviewAnimation.h"
#include "engine/animation/Animator.h"
#include "engine/object/Log.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

using namespace engine;

namespace {
constexpr float pale = 0.7f;
}  // namespace

void HandHelp_Gameplay::onActive() {
  sortAboveBoard();
  rest();
}

void HandHelp_Gameplay::onInactive() {
  killTweens(hand_parent);
  killTweens(hand_click);
  killTweens(CurrentObject);
}

void HandHelp_Gameplay::rest() {
  stopAll();
  onInactive();
  for (const Ref<Object>& part : {hand_parent, hand_click, CurrentObject}) part->setActive(false);
}

void HandHelp_Gameplay::sortAboveBoard() {
  const Mode::Hand over = CurrentMode::Instance()->mode().hand;
  hand_click->get<Canvas>()->setOrder(over == Mode::Hand::Board ? 4 : 9);
  CurrentObject->get<Canvas>()->setOrder(over == Mode::Hand::All ? 8 : 3);
}

void HandHelp_Gameplay::onPause(bool paused) { CurrentObject->placement().setScale(paused ? 0.f : 1.f); }

void HandHelp_Gameplay::setHand(const Asset<Picture>& picture) {
  hand_click->get<Image>()->setPicture(picture);
}

void HandHelp_Gameplay::setCopyAlpha(float alpha) {
  CurrentObject->get<Image>()->setAlpha(alpha);
  CurrentObject->child("Text")->get<Text>()->setAlpha(alpha);
}

void HandHelp_Gameplay::dressLike(const Object& tile) {
  const Ref<Object> button = tile.child("Ans_Button"), face = button ? button : tile.child("AnswerBoxImage");
  const Ref<Object> number = face ? face->child(button ? "Text" : "answertext") : nullptr;
  if (!number) return;
  CurrentObject->get<Image>()->setPicture(face->get<Image>()->picture());
  CurrentObject->placement().setSize(face->placement().size());
  const Ref<Text> from = number->get<Text>(), to = CurrentObject->child("Text")->get<Text>();
  to->setFont(from->font());
  to->setString(from->string());
  to->setSize(from->size());
  to->setLargest(from->largest());
  to->setColour(from->colour());
  to->placement().copyFrom(from->placement());
  to->placement().setScale(1);
}

void HandHelp_Gameplay::ShowHelp(Ref<Object> starObject, Ref<Object> endObject) {
  rest();
  if (!starObject || !endObject) return log::trace("Help Return");
  start(demonstrate(starObject, endObject));
}

Sequence HandHelp_Gameplay::demonstrate(Ref<Object> tile, Ref<Object> target) {
  co_await seconds(1.2);
  if (!tile || !target) co_return;
  dressLike(*tile);
  hand_parent->setActive(true);
  hand_parent->placement().setScale(1);
  standAt(*tile);
  co_await seconds(1);
  while (tile && target) {
    co_await carry(tile, target);
    co_await seconds(0.4);
  }
  hand_parent->setActive(false);
}

Sequence HandHelp_Gameplay::carry(Ref<Object> tile, Ref<Object> target) {
  // It closes over the tile,
  setHand(imgHand1);
  hand_click->setActive(true);
  hand_click->get<Animator>()->play("Hold");
  tweenScale(CurrentObject, 1.2f, 0.2);
  co_await seconds(0.05);
  setHand(imgHand2);
  co_await seconds(0.05);
  setHand(imgHand3);
  setCopyAlpha(pale);
  CurrentObject->setActive(true);
  // takes it along, wherever both are by now,
  if (!tile) co_return;
  standAt(*tile);
  co_await seconds(0.2);
  if (!target) co_return;
  tweenScale(CurrentObject, 1.3f, 1);
  co_await moveTo(*target, 1).end();
  co_await seconds(0.55);
  // lets go of it
  hand_click->get<Animator>()->play("LetGo");
  setHand(imgHand2);
  co_await seconds(0.05);
  setHand(imgHand1);
  co_await seconds(0.1);
  tweenAlpha(Ref<Graphic>(CurrentObject->child("Text")->get<Text>()), 0, 0.5);
  tweenScale(CurrentObject, 1, 0.5);
  co_await tweenAlpha(Ref<Graphic>(CurrentObject->get<Image>()), 0, 0.5).end();
  // and comes back for another.
  if (tile) co_await moveTo(*tile, 1).end();
}

void HandHelp_Gameplay::ShowHelpPath(std::vector<Ref<Object>> pathWaypoints) {
  rest();
  if (pathWaypoints.size() >= 2) start(follow(std::move(pathWaypoints)));
}

Sequence HandHelp_Gameplay::follow(std::vector<Ref<Object>> way) {
  co_await seconds(1.2);
  std::erase(way, nullptr);
  if (way.size() < 2) co_return;
  appearAt(*way.front());
  co_await waitAndTap(0.5, way.front());
  // On to the others, and back.
  std::rotate(way.begin(), way.begin() + 1, way.end());
  while (std::ssize(way) - std::count(way.begin(), way.end(), nullptr) >= 2) {
    setHand(imgHand2);
    for (const Ref<Object>& stop : way) {
      if (!stop) continue;
      constexpr double hop = 0.8;
      moveTo(*stop, hop);
      co_await waitAndTap(hop, stop);
    }
    co_await seconds(0.4);
  }
  hand_parent->setActive(false);
}

float HandHelp_Gameplay::turnAt(const Object& stop) const {
  return turnOfHand(hand_parent->placement(), stop.placement().toScreen().apply({}), {-24, -133, 104, 119});
}

void HandHelp_Gameplay::standAt(const Object& stop) {
  hand_parent->placement().setWorldPosition(stop.placement().worldPosition());
  hand_click->placement().setRotation(turnAt(stop));
}

Tween HandHelp_Gameplay::moveTo(const Object& stop, double seconds) {
  tweenRotation(hand_click, turnAt(stop), seconds);
  return tweenWorldPosition(hand_parent, stop.placement().worldPosition(), seconds);
}

void HandHelp_Gameplay::appearAt(const Object& stop) {
  CurrentObject->setActive(false);
  hand_parent->setActive(true);
  hand_parent->placement().setScale(1);
  standAt(stop);
  setHand(imgHand1);
  hand_click->setActive(true);
}

void HandHelp_Gameplay::ShowHelpLine(std::vector<Ref<Object>> pathWaypoints) {
  rest();
  if (pathWaypoints.size() >= 2) start(draw(std::move(pathWaypoints)));
}

Sequence HandHelp_Gameplay::draw(std::vector<Ref<Object>> way) {
  co_await seconds(1.2);
  const auto isThere = [&way] { return std::count(way.begin(), way.end(), nullptr) == 0; };
  if (!isThere()) co_return;
  appearAt(*way.front());
  const Ref<Animator> finger = hand_click->get<Animator>();
  constexpr double step = 0.8;
  while (isThere()) {
    co_await seconds(0.5);
    finger->play("Hold");
    for (const Ref<Object>& stop : way) {
      if (!stop) continue;
      if (stop != way.front()) co_await moveTo(*stop, step).ease(Ease::Linear).end();
      hand_click->get<HandClickReviewAnimation>()->Object_Scale_Animation(stop, 0);
    }
    co_await seconds(0.3);
    finger->play("LetGo");
    if (way.front()) co_await moveTo(*way.front(), step).end();
  }
  hand_parent->setActive(false);
}

Sequence HandHelp_Gameplay::waitAndTap(double time, Ref<Object> stop) {
  constexpr double tap = 0.25;  // until the finger is nearly up again
  co_await seconds(time - tap);
  hand_click->get<HandClickReviewAnimation>()->ButtonClick = stop;
  hand_click->get<Animator>()->play("Tap");
  co_await seconds(tap);
  if (stop) OnTapShown.raise(stop);
}

void HandHelp_Gameplay::DisableHelp() { destroyNow(object()); }
