#include "menu/help/OnBoardingHelpPopup.h"

#include "core/VibationController.h"
#include "core/language/CurrentLanguage.h"
#include "core/language/LanguageFeatures.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Preloading.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "menu/CharacterIntroController.h"
#include "menu/MainScreen.h"

using namespace engine;

namespace {

constexpr const char* pageNames[] = {"OurImpactTab", "OurstoryTab", "ForParentsTab"};

/// What a page says, from top to bottom; not all pages have all of it.
constexpr const char* title = "TittlePatti/GameObject/txt";
constexpr const char* bodies[] = {"Body", "Body_1", "Body_2"};
constexpr const char* bottomBox = "BottomBox";

/// The game's name flies from the menu into the corner; it isn't there twice meanwhile.
void showMenuSign(bool isShown) {
  if (const Ref<MainScreen>& menu = MainScreen::Instance())
    menu->object().child("SafeArea/Logo")->getOrAdd<CanvasGroup>().setAlpha(isShown ? 1 : 0);
}

/// No other button may be pressed while one springs back and its work is still to come.
constexpr float untilSeen = 0.7f;

}  // namespace

void OnBoardingHelpPopup::onCreate() {
  takeInstance(*this);
  constexpr const char* count = "OnBoardingSpwnedCount";
  preferences().set(count, preferences().number(count, 0) + 1);
}

void OnBoardingHelpPopup::onActive() {
  if (preferences().number("IsIntialHelpEnable", 0) == 0)
    InputController::Instance()->IsIntialHelpEnable = true;
  for (const char* done : {"IsIntialHelpEnable", "LanguageDetectionCompleted", "SelectLanguagePopupShown"})
    preferences().set(done, 1);
  eventSystem().setMultiTouch(false);
  // A page may have been left while it was being turned.
  if (currentPageCount < pageCount()) return AnimateScreenElements(page(currentPageCount));
  start(preload(Preloading(page(0))));
  once(*this, "InitializePopup", 0.35);
}

void OnBoardingHelpPopup::onFirstFrame() {
  showMenuSign(false);
  constexpr double flight = 0.75;
  tweenAnchors(imgLogo, {1, 0}, {1, 0}, flight).ease(Ease::OutCubic);
  tweenPosition(imgLogo, {-67, 46}, flight).ease(Ease::OutCubic);
  tweenSize(imgLogo, {114, 72}, flight).ease(Ease::OutCubic);
  tweenScale(imgLogo, 1, flight).ease(Ease::OutCubic);
}

void OnBoardingHelpPopup::onInactive() {
  cancel(*this, "AutoClose");
  if (world().shuttingDown()) return;
  showMenuSign(true);
  eventSystem().setMultiTouch(true);
  InputController::Instance()->IsIntialHelpEnable = false;
  if (const Ref<CharacterIntroController>& intros = CharacterIntroController::Instance())
    intros->StartAnimationFromMainScreen();
}

void OnBoardingHelpPopup::InitializePopup() {
  using enum EnumOnBoardingHelp;
  const bool hasStory = IsSecondPageAvailable();
  lstActiveTabs = hasStory ? std::vector{OurImpactTab, OurstoryTab, ForParentsTab}
                           : std::vector{OurImpactTab, ForParentsTab};
  constexpr float look = 3;  // before a hasty finger turns the page
  InputController::Instance()->DisableInputForDelay(look);
  once(*this, "EnableClose", hasStory ? 5 : 4);
  screenContainer->setActive(true);
  BottomButtonPanel->setActive(hasStory);
  if (LanguageFeatures::IsRTLlangugaes()) turnTexts();
  popIn(BottomButtonPanel, look - 0.3, 0.25, 0.25);
  if (!hasStory) once(*this, "AutoClose", 10);
  show(0);
}

void OnBoardingHelpPopup::turnTexts() {
  for (const char* text : {"OurImpactTab/ScreenContent/Body_1", "OurImpactTab/ScreenContent/Body_2",
                           "OurstoryTab/ScreenContent/Body/Left", "OurstoryTab/ScreenContent/Body/Right"}) {
    Placement& placement = screenContainer->child(text)->placement();
    const Vec2 place = placement.anchoredPosition();
    const float edge = 1 - placement.anchorMin().x;
    placement.setAnchors({edge, .5f}, {edge, .5f});
    placement.setAnchoredPosition({-place.x, place.y});
  }
}

void OnBoardingHelpPopup::AutoClose() {
  // A finger that still taps shall not open what lies below.
  if (isOnTop()) InputController::Instance()->DisableInputForDelay(1);
  close(true);
}

bool OnBoardingHelpPopup::IsSecondPageAvailable() { return !CurrentLanguage::isOneOf({"ET", "EU", "SQ"}); }

// The pages

EnumOnBoardingHelp OnBoardingHelpPopup::GetActiveTab(int index) const {
  if (lstActiveTabs.empty()) return EnumOnBoardingHelp::OurImpactTab;
  return lstActiveTabs[index >= 0 && index < pageCount() ? static_cast<std::size_t>(index) : 0];
}

Object& OnBoardingHelpPopup::page(int index) const {
  return *screenContainer->child(pageNames[static_cast<int>(GetActiveTab(index))]);
}

void OnBoardingHelpPopup::show(int index) {
  const Ref<Object> old = page(currentPageCount), next = page(index);
  currentPageCount = index;
  for (std::size_t i = 0; i < dots.size(); ++i)
    dots[i]->setPicture(static_cast<int>(i) == index ? whiteDOT : GreenDOT);
  // There is no way back from the first one.
  const Ref<Object> previous = BottomButtonPanel->child("btnPrev");
  previous->get<Button>()->setInteractable(index > 0);
  previous->getOrAdd<CanvasGroup>().setAlpha(index > 0 ? 1 : 0);

  next->setSiblingIndex(screenContainer->childCount());
  next->setActive(true);
  CanvasGroup& group = next->getOrAdd<CanvasGroup>();
  group.setAlpha(0);
  tweenAlpha(Ref<CanvasGroup>(group), 1, old == next ? 0.5 : 0.25).ease(Ease::OutSine).onComplete(bind([=] {
    if (old != next) old->setActive(false);
  }));
  AnimateScreenElements(*next);
  if (index + 1 < pageCount()) start(preload(Preloading(page(index + 1))));
}

Sequence OnBoardingHelpPopup::onScreenAnim(bool isNextClick) {
  const int next = currentPageCount + (isNextClick ? 1 : -1);
  if (next < 0) co_return;
  if (next >= pageCount()) {
    AutoClose();
    co_return;
  }
  InputController::Instance()->DisableInputForDelay(0.8f);
  const Ref<Object> content = page(currentPageCount).child("ScreenContent");
  constexpr double fading = 0.3;
  for (const char* part : {title, bodies[0], bodies[1], bodies[2], bottomBox})
    if (const Ref<Object> element = content->child(part))
      tweenAlpha(Ref<CanvasGroup>(element->getOrAdd<CanvasGroup>()), 0, fading).ease(Ease::InBack);
  co_await seconds(isNextClick ? fading : 0.25);
  show(next);
}

// What a page says comes bit by bit

void OnBoardingHelpPopup::popIn(const Ref<Object>& element, double after, double scaling, double fading) {
  if (!element) return;
  killTweens(*element);
  CanvasGroup& group = element->getOrAdd<CanvasGroup>();
  killTweens(group);
  group.setAlpha(0);
  element->placement().setScale(0.9f);
  tweenScale(element, 1, scaling).after(after).ease(Ease::OutBack, titleBounceAmplitude);
  tweenAlpha(Ref<CanvasGroup>(group), 1, fading).after(after).ease(Ease::OutSine);
}

void OnBoardingHelpPopup::AnimateScreenElements(Object& page) {
  const Ref<Object> content = page.child("ScreenContent");
  popIn(content->child(title), 0, 0.25, 0.25);
  popIn(content->child(bodies[0]), 0.1, 0.2, 0.25);
  popIn(content->child(bodies[1]), 0.1, 0.2, 0.25);
  popIn(content->child(bodies[2]), 0.1, 0.15, 0.2);
  popIn(content->child(bottomBox), 0.2, 0.3, 0.3);
}

// Buttons

void OnBoardingHelpPopup::onNextButtonClick(Ref<Object> thisObject) {
  if (!pressed(thisObject, 0.5f)) return;
  VibationController::Instance()->Vibrate();
  start(onScreenAnim(true));
}

void OnBoardingHelpPopup::onPreviousButtonclick(Ref<Object> thisObject) {
  if (!pressed(thisObject, untilSeen)) return;
  VibationController::Instance()->Vibrate();
  CommonAnimationController::Instance()->Popup_Open_Delay(thisObject, 0.3f,
                                                          bind([this](bool) { start(onScreenAnim(false)); }));
}

void OnBoardingHelpPopup::closeButton(Ref<Object> thisObject) {
  if (pressed(thisObject, untilSeen))
    CommonAnimationController::Instance()->Popup_Open_Delay(thisObject, 0.3f,
                                                            bind([this](bool) { AutoClose(); }));
}

void OnBoardingHelpPopup::onDragBegin(PointerEvent& event) {
  touchDownPos.reset();
  if (InputController::canInput()) touchDownPos = event.position;
}

void OnBoardingHelpPopup::onDrag(PointerEvent& event) {
  if (!touchDownPos || !InputController::canInput()) return;
  // Pages are turned the way they are read.
  const bool isArabic = ArabicLanguageController::Instance()->IsArabicLanguage;
  const float way = (event.position.x - touchDownPos->x) * (isArabic ? -1 : 1);
  if (way >= -50) return;
  touchDownPos.reset();
  VibationController::Instance()->Vibrate();
  InputController::Instance()->DisableInputForDelay(1);
  start(onScreenAnim(true));
}
