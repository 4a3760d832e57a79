#include "modes/learning/Learning_Mode_Object.h"

#include "core/motion/ClickHint.h"
#include "core/motion/FloatAway.h"
#include "core/screens/InputController.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Timeline.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Text.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/Round.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "modes/learning/Learning_Mode_Main_Object.h"

using namespace engine;

namespace {

constexpr float pale = 0.6f;

/// Seconds until a child who waits is reminded of what is left to count.
constexpr double reminder = 7;

bool isHelpLevel() { return preferences().number("IsLeaningHelp", 0) == 0; }

Ref<Graphic> imageOf(const Ref<Object>& picture) { return picture->get<Image>(); }
Ref<Graphic> outlineOf(const Ref<Object>& label) { return label->get<Outline>(); }
Ref<Graphic> textOf(const Ref<Object>& label) { return label->get<Text>(); }

void washPicture(const Ref<Object>& picture, float amount, double seconds) {
  tweenMaterial(imageOf(picture), "_FlashAmount", amount, seconds);
}

void bounceIn(const Ref<Object>& body) {
  timeline()
      .append(tweenScale(body, 1.1f, 0.5))
      .append(tweenScale(body, 0.9f, 0.2))
      .append(tweenScale(body, 1.05f, 0.3))
      .append(tweenScale(body, 1, 0.2));
}

void popIn(const Ref<Object>& thing, float size) {
  timeline()
      .append(tweenScale(thing, size + 0.1f, 0.15))
      .append(tweenScale(thing, size - 0.05f, 0.225))
      .append(tweenScale(thing, size + 0.05f, 0.225))
      .append(tweenScale(thing, size, 0.15))
      .after(0.3);
}

void press(const Ref<Object>& thing, float size) {
  timeline()
      .append(tweenScale(thing, size - 0.07f, 0.05))
      .append(tweenScale(thing, size + 0.05f, 0.11))
      .append(tweenScale(thing, size - 0.04f, 0.08))
      .append(tweenScale(thing, size, 0.1));
}

}  // namespace

void Learning_Mode_Object::onActive() {
  GamePlayUI::OnLearingModeCountEvent.add(this, &Learning_Mode_Object::OnLearingModeCountCalled);
  GamePlayUI::OnLearingModeSuccessfullyEvent.add(this, &Learning_Mode_Object::OnSuccessfullyPlaceClicked);
}

void Learning_Mode_Object::onInactive() {
  GamePlayUI::OnLearingModeCountEvent.remove(this, &Learning_Mode_Object::OnLearingModeCountCalled);
  GamePlayUI::OnLearingModeSuccessfullyEvent.remove(this, &Learning_Mode_Object::OnSuccessfullyPlaceClicked);
}

// Looks

Ref<Object> Learning_Mode_Object::thing(int number) const {
  return Grey_Body->child("Object_" + std::to_string(number));
}

bool Learning_Mode_Object::isLeft(int number) const { return thing(number)->get<Button>()->interactable(); }

void Learning_Mode_Object::wash(float amount, double seconds) {
  for (const Ref<Image>& picture : Grey_Body->getAllBelow<Image>())
    washPicture(picture->object(), amount, seconds);
}

/// The things turn into what they are when it is their turn.
void Learning_Mode_Object::wake() {
  for (int k = 1; k <= std::min(displayTotalObjects, static_cast<int>(std::ssize(lstDisplaySprite))); ++k)
    thing(k)->get<Image>()->setPicture(lstDisplaySprite[static_cast<std::size_t>(k - 1)]);
}

void Learning_Mode_Object::tintBody(bool on) {
  constexpr std::pair<std::string_view, Colour> tints[] = {{"Christmas_Tree", {0.48f, 0.78f, 1}},
                                                           {"Apple_Tree", {0.7f, 0.9f, 0.4f}}};
  for (const auto& [name, tint] : tints) {
    if (objectName.find(name) == std::string::npos) continue;
    tweenMaterial(imageOf(Grey_Body), "_RedFade", on ? tint.r : 1, 0.3);
    tweenMaterial(imageOf(Grey_Body), "_GreenFade", on ? tint.g : 1, 0.3);
    tweenMaterial(imageOf(Grey_Body), "_BlueFade", on ? tint.b : 1, 0.3);
  }
}

void Learning_Mode_Object::fadeNumbers(float alpha, float outline) {
  for (int k = 1; k <= displayTotalObjects; ++k) {
    const Ref<Object> label = thing(k)->child(0);
    if (!label->activeSelf()) continue;
    tweenAlpha(textOf(label), alpha, 0.5);
    tweenAlpha(outlineOf(label), outline, 0.5);
  }
}

// Coming in

float Learning_Mode_Object::sizeOfThings() const {
  if (objectName.find("Fish") == std::string::npos) return 1;
  return displayTotalObjects == 2 ? 0.7f : displayTotalObjects == 3 ? 0.6f : 1;
}

void Learning_Mode_Object::onGenerateChildObject(int count, int first_Number) {
  displayTotalObjects = count;
  tapCount = 0;
  FirstNumber = first_Number;
  objectName = object().parent()->name();
  Grey_Body = object().child("Grey_Body");
  bounceIn(Grey_Body);
  int number = 0;
  for (const Vec3 place : placesFor(count, lstObjectDetails).lstAlignmentData) addThing(++number, place);
  wash(pale);
}

void Learning_Mode_Object::addThing(int number, Vec3 place) {
  const Ref<Object> added = thing(number), label = added->child(0);
  added->placement().setAnchoredPosition(place.xy());
  added->placement().setRotation(place.z);
  // Numbers stand upright.
  label->placement().setRotation(-place.z);
  if (sizeOfThings() < 1) label->placement().setScale(1.5f);
  added->setActive(true);
  popIn(added, sizeOfThings());
}

// In the middle

void Learning_Mode_Object::onMainObjectClick() {
  GamePlayUI& host = *GamePlayUI::Instance();
  if (std::exchange(host.isLearingObjectTap, true)) return;
  isMainObjectClick = true;
  object().setSiblingIndex(object().parent()->childCount());
  obj_ancherPosition = placement().anchoredPosition();
  obj_scale = placement().scale();
  tweenLocalPosition(object(), {}, 0.3);
  tweenScale(object(), 1, 0.3);
  tweenAlpha(imageOf(object()), 1, 0.3);
  wake();
  wash(0);
  washPicture(Grey_Body, flashMainAmount, 0.3);
  tintBody(true);
  for (int k = 1; k <= displayTotalObjects; ++k) {
    wiggle(*thing(k), 0.5, 1);
    thing(k)->get<Image>()->setTakesTouches(true);
  }
  if (isHelpLevel())
    once(*this, "HelpAnimation", 1);
  else
    repeat(*this, "ShowObjectAnimation", reminder, reminder);
}

void Learning_Mode_Object::calm(Object& thing) const {
  killTweens(thing);
  thing.placement().setScale(sizeOfThings());
  thing.placement().setRotation(-thing.child(0)->placement().rotation().z);
}

void Learning_Mode_Object::wiggle(Object& thing, double delay, int times) const {
  calm(thing);
  const float size = sizeOfThings(), turn = thing.placement().rotation().z;
  for (int i = 0; i < times; ++i)
    timeline()
        .append(tweenScale(thing, size + 0.1f, 0.225))
        .insert(0.15, tweenRotation(thing, turn + 5, 0.12))
        .insert(0.27, tweenRotation(thing, turn, 0.105))
        .insert(0.375, tweenScale(thing, size, 0.225))
        .after(delay + i);
}

void Learning_Mode_Object::ShowObjectAnimation() {
  for (int k = 1; k <= displayTotalObjects; ++k)
    if (isLeft(k)) wiggle(*thing(k), 0, 2);
  if (isHelpLevel()) HelpAnimation();
}

// Counting

void Learning_Mode_Object::OnObjectClick(Ref<Object> tapObject) {
  if (std::exchange(isObjectClick, true)) return;
  once(*this, "EnableObjectClick", 0.5);
  cancel(*this, "ShowObjectAnimation");
  cancel(*this, "HelpAnimation");
  removeHand();
  GamePlayUI& host = *GamePlayUI::Instance();
  host.onLearingModeObjectClickPlace();
  tapObject->get<Button>()->setInteractable(false);
  calm(*tapObject);
  press(tapObject, sizeOfThings());
  ++host.tapObjectCount;
  showCount(*tapObject);
  if (++tapCount == displayTotalObjects)
    start(onTotalDisplayCountOver(), "onTotalDisplayCountOver");
  else
    repeat(*this, "ShowObjectAnimation", reminder, reminder);
}

/// Said, written on the thing, and rising from it.
void Learning_Mode_Object::showCount(Object& thing) {
  const std::string count = std::to_string(GamePlayUI::Instance()->tapObjectCount);
  Round::sayNow(count);
  const Ref<Object> label = thing.child(0), rising = object().child(thing.name() + "_Text");
  for (const Ref<Object>& number : {label, rising}) {
    number->get<Text>()->setString(
        ArabicLanguageController::Instance()->NumberConvertToArabic(count, number, 0, true, false));
    number->setActive(true);
  }
  rising->placement().setWorldPosition(label->placement().worldPosition());
  rising->setSiblingIndex(object().childCount());
  floatAway(rising, 0.25);
}

void Learning_Mode_Object::removeHand() {
  if (ClickHint) destroy(*ClickHint);
}

void Learning_Mode_Object::HelpAnimation() {
  int next = 1;
  while (next < displayTotalObjects && !isLeft(next)) ++next;
  if (!ClickHint)
    ClickHint = showClickHint(*Grey_Body, thing(next)->placement().anchoredPosition() + Vec2{-10, -24});
}

void Learning_Mode_Object::goBack() {
  isMainObjectClick = false;
  tweenPosition(object(), obj_ancherPosition, 0.3);
  tweenScale(object(), obj_scale, 0.3);
  tweenAlpha(imageOf(object()), 0, 0.3);
  tintBody(false);
  fadeNumbers(1, 0.4f);
}

Sequence Learning_Mode_Object::onTotalDisplayCountOver() {
  GamePlayUI& host = *GamePlayUI::Instance();
  co_await seconds(1.2);
  washPicture(Grey_Body, 0, 0.5);
  co_await seconds(1);
  // A single group stays where it is, with its numbers.
  if (FirstNumber == 1) co_return;
  goBack();
  wash(pale);
  host.isLearingObjectTap = false;
  if (host.tapObjectCount < host.totalObjectCount) {
    object().parent()->get<Learning_Mode_Main_Object>()->ObjectVisiable(true);
    co_return;
  }
  // In other rounds a tile may be in the child's hand by now.
  if (isHelpLevel()) InputController::Instance()->DisableInputForDelay(1);
  co_await seconds(0.3);
  host.OnLearingModeCount();
}

// All groups together

void Learning_Mode_Object::OnLearingModeCountCalled() {
  wash(0);
  fadeNumbers(1, 1);
}

/// The answer is found, whatever has been counted by then.
void Learning_Mode_Object::OnSuccessfullyPlaceClicked() {
  stop("onTotalDisplayCountOver");
  cancel(*this, "ShowObjectAnimation");
  if (isMainObjectClick) goBack();
  wake();
  wash(0);  // as long as the paling that may still run
  for (int k = 1; k <= displayTotalObjects; ++k) thing(k)->get<Image>()->setTakesTouches(false);
  // What was counted stays to be seen while it is explained.
  fadeNumbers(1, 0.4f);
  // One group after another.
  const int number = std::stoi(object().name().substr(std::string_view("Object_").size()));
  tweenScale(Grey_Body, 1.03f, 0.6).after(1 + number / 10.0).ease(Ease::InOutSine).endless();
}
