#include "menu/help/ChangeLanguageHelp.h"

#include "core/Constants.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/ScreenPreparation.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "localisation/languages/SelectNumber_locale.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "menu/MainScreen.h"
#include "profiles/sharing/OurStoryDownloadController.h"

using namespace engine;

namespace {
constexpr int lastPage = 3;
constexpr const char *video = "OurStory_Video", *story = "AboutUs_Popup";
bool isEnglish() { return CurrentLanguage::code() == "EN"; }
}  // namespace

void ChangeLanguageHelp::onCreate() { InputController::Instance()->IsIntialHelpEnable = true; }

void ChangeLanguageHelp::onActive() {
  StackManager::OnScreenStatusUpdatedEvent.add(this, &ChangeLanguageHelp::onScreenChange);
  LocaleManager::OnLocaleChangedEvent.add(this, &ChangeLanguageHelp::writeCount);
  writeCount(CurrentLanguage::locale);
}

void ChangeLanguageHelp::onFirstFrame() {
  // Elsewhere than in English it would lead to the same page as its neighbour.
  videoButton->setActive(Constants::IsOurstoryVideoEnable());
  // The others have chosen a language already, and know that they can.
  currentPageCount = isEnglish() ? 1 : 2;
  page(currentPageCount)->setActive(true);
  showMaskLayer(currentPageCount);
}

void ChangeLanguageHelp::onInactive() {
  StackManager::OnScreenStatusUpdatedEvent.remove(this, &ChangeLanguageHelp::onScreenChange);
  LocaleManager::OnLocaleChangedEvent.remove(this, &ChangeLanguageHelp::writeCount);
  light_.off();
  if (world().shuttingDown()) return;
  InputController::Instance()->IsIntialHelpEnable = false;
  if (const Ref<MainScreen>& menu = MainScreen::Instance()) menu->CallOtherSpineAnim();
  SelectNumber_locale::offer();
}

// The pages

Ref<Object> ChangeLanguageHelp::page(int number) const {
  return screenContainer->child("Screen-" + std::to_string(number));
}

void ChangeLanguageHelp::showMaskLayer(int pageCount) {
  const Ref<MainScreen>& menu = MainScreen::Instance();
  if (!menu || pageCount == 0) return light_.off();
  const Ref<Object> buttons[] = {nullptr, menu->btnLanguage, menu->buttonSettings};
  light_.on(page(pageCount)->child("maskContainer"), buttons[pageCount - 1]);
}

void ChangeLanguageHelp::onScreenChange(bool, std::string) {
  showMaskLayer(isOnTop() ? currentPageCount : 0);
  waitForTap();
}

void ChangeLanguageHelp::waitForTap() {
  cancel(*this, "leave");
  once(*this, "leave", 30);
}

void ChangeLanguageHelp::writeCount(Locale) {
  LocaleManager& languages = *LocaleManager::Instance();
  const Ref<Text> label = page(2)->child("ScreenContent/Text_2")->get<Text>();
  const std::string count = ArabicLanguageController::Instance()->NumberConvertToArabic(
      std::to_string(languages.locales.size()), nullptr, 0, true, false);
  languages.write(*label, "txtInitHelpChangeLangDesc", CurrentLanguage::code(), count);
}

void ChangeLanguageHelp::onNextButtonClick(Ref<Object> button) {
  if (pressed(button, 0.7f)) start(onScreenAnim());
}

Sequence ChangeLanguageHelp::onScreenAnim() {
  completeHelpText->setActive(false);
  waitForTap();
  if (currentPageCount == lastPage) {
    close(true);
    co_return;
  }
  light_.on(nullptr, nullptr);
  const Ref<Object> old = page(currentPageCount), next = page(++currentPageCount);
  next->placement().setAnchoredPosition({placement().size().x, 0});
  next->setActive(true);
  tweenX(old, -3000, 0.5).ease(Ease::Linear);
  tweenX(next, 0, 0.5).ease(Ease::Linear);
  co_await seconds(0.6);
  old->setActive(false);
  showMaskLayer(currentPageCount);
}

// What can be tapped besides

void ChangeLanguageHelp::onVeilClick() {
  if (InputController::canInput()) leave();
}

void ChangeLanguageHelp::onButtonClick(Ref<Object> button) {
  if (!pressed(button, 0)) return;
  waitForTap();
  start(hint(), "hint");
}

Sequence ChangeLanguageHelp::hint() {
  const Ref<CanvasGroup> plate = completeHelpText->getOrAdd<CanvasGroup>();
  killTweens(*plate);
  completeHelpText->setActive(true);
  plate->setAlpha(0);
  tweenAlpha(plate, 1, 0.5);
  co_await seconds(4);
  tweenAlpha(plate, 0, 0.5);
}

void ChangeLanguageHelp::onOurStoryButtonClick(Ref<Object> button) {
  if (pressed(button, 0.7f)) start(openScreen(story));
}

void ChangeLanguageHelp::onPlayVideoButtonClick(Ref<Object> button) {
  if (pressed(button, 0.7f)) start(openScreen(OurStoryDownloadController::screenOfStory()));
}

Sequence ChangeLanguageHelp::openScreen(std::string screen) {
  co_await prepareScreen(screen, 0.4f);
  // Something else may have come up since the press.
  if (!isOnTop()) co_return;
  InputController::Instance()->IsIntialHelpEnable = false;
  if (screen == video) preferences().set("AppLaunchCountForOurHelpStory_Video", 1);
  if (screen == video || screen == story) preferences().set("BadgeForWhyItsFree", 1);
  MainScreen::Instance()->SetBadgeAnimation();
  StackManager::Instance()->SpawnUIScreen(screen);
}
