#include "gameplay/GamePlayClose.h"

#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "gameplay/GamePlayUI.h"
#include "localisation/sound/AudioManager.h"

using namespace engine;

namespace {
/// How long the hand takes to show the way.
constexpr float pull = 1.5f;
}  // namespace

void GamePlayClose::onCreate() {
  takeInstance(*this);
  InputController::OnGateEvent.add(this, &GamePlayClose::EnableDisableSliderTouch);
}
void GamePlayClose::onDestroy() {
  InputController::OnGateEvent.remove(this, &GamePlayClose::EnableDisableSliderTouch);
}

void GamePlayClose::onActive() {
  BlackBackground = object().child("BlackBackGround");
  HandObj = object().child("Slider/HandImage");
  Handle = object().child("Slider/Handle Slide Area/Handle");
  ResetSlider();
}

void GamePlayClose::showWay(bool on) {
  // The veil then lies over Zorbi and the tiles as well.
  object().get<Canvas>()->setOverridesSorting(on);
  BlackBackground->setActive(on);
  for (const char* part : {"Background", "CloseTargetImage"}) slidermenu->object().child(part)->setActive(on);
}

void GamePlayClose::hideHand() {
  cancel(*this, "ResetSlider");
  killTweens(*HandObj);
  HandObj->setActive(false);
  HandObj->placement().setAnchoredPosition({37, 0});
}

void GamePlayClose::ResetSlider() {
  if (!slidermenu || !HandObj) return;
  hideHand();
  slidermenu->setValue(0);
  showWay(false);
}

void GamePlayClose::OnPointerDownSlider() {
  if (!InputController::canInput() || !slidermenu->interactable()) return;
  AudioManager::Instance()->PlayButtonClickSound();
  hideHand();
  HandObj->setActive(true);
  showWay(true);
  const float target = slidermenu->object().child("CloseTargetImage")->placement().worldPosition().x;
  tweenWorldX(HandObj, target, pull).endless(Loop::Restart).id("HandAnim");
}

void GamePlayClose::OnPointerUpSlider(PointerEvent& event) {
  // Who only tapped has seen nothing yet: the hand goes all the way once.
  if (HandObj->activeSelf() && !event.lost)
    once(*this, "ResetSlider", pull);
  else if (!event.dragging)
    ResetSlider();
}

void GamePlayClose::OnPointerExitSlider(PointerEvent& event) {
  if (InputController::canInput() && event.dragging && !isClose) ResetSlider();
}

void GamePlayClose::OnDragBegin() {
  if (InputController::canInput()) hideHand();
}

void GamePlayClose::OnCloseSlider() {
  if (!InputController::canInput() || !slidermenu->interactable()) return;
  if (slidermenu->value() < 1) return slidermenu->object().child("Background")->setActive(true);
  leave();
}

void GamePlayClose::leave() {
  if (KeyboardNavigationController::isKeyBoardNavigation)
    KeyboardNavigationController::Instance()->ResetHighlightImageProperties();
  GamePlayUI::Instance()->IsSliderCall = true;
  StackManager::Instance()->OnBackButtonPressed(true);
  BlackBackground->setActive(false);
}

void GamePlayClose::OnDRagingEnd() {
  // The round may have shut the gate meanwhile.
  if (!GamePlayUI::Instance()->IsSliderCall) ResetSlider();
}

void GamePlayClose::OnSubmit() {
  if (!InputController::canInput() || slidermenu->value() > 0) return;
  AudioManager::Instance()->PlayButtonClickSound();
  showWay(true);
  tweenValue(slidermenu, 1, 0.7).onComplete(bind([this] {
    if (GamePlayUI::Instance()->IsSliderCall) return;
    // The round may have shut the gate on the way; whoever was heard is let out.
    const bool isInFront = StackManager::Instance()->GetPeekScreenName() == "GamePlay";
    isInFront ? leave() : ResetSlider();
  }));
}

void GamePlayClose::EnableDisableSliderTouch(bool isEnable) {
  if (slidermenu) slidermenu->setInteractable(isEnable);
}
