#include "parents/panel/Setting_Panel_New.h"

#include "content/InternetConnectionController.h"
#include "core/effects/ParticleSpawner.h"
#include "core/screens/MenuCover.h"
#include "core/screens/StackManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/platform/Input.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "localisation/languages/SelectNumber_locale.h"
#include "localisation/sound/AudioManager.h"
#include "parents/ShopController.h"
#include "parents/panel/PanelPress.h"
#include "parents/panel/PanelSize.h"
#include "parents/stars/NativeReview_Manager.h"

using namespace engine;

void Setting_Panel_New::onCreate() {
  takeInstance(*this);
  preferences().set("IsSettingScreenOpenAnyTime", 1);
  preferences().set("SettingPanelLaunchCount", preferences().number("SettingPanelLaunchCount", 0) + 1);
}

void Setting_Panel_New::onActive() {
  MenuCover::OnChangedEvent.raise(true);
  once(*this, "ResetmainScreenButtons", 1);
  for (const Ref<PanelTab>& tab : tabs) tab->object().setActive(tab->isThere());
  selectDisplayTab(currentActiveScreen);
}

void Setting_Panel_New::ResetmainScreenButtons() {
  StackManager::Instance()->MainScreenButtonsAnimtionOnDisable();
}

void Setting_Panel_New::onInactive() {
  if (world().shuttingDown()) return;
  MenuCover::OnChangedEvent.raise(false);
  StackManager::Instance()->MainScreenButtonsAnimtionOnEnable();
  // Another language may have been chosen meanwhile.
  SelectNumber_locale::offer();
}

void Setting_Panel_New::onSizeChange() {
  if (Content) fitToScreen(*Content, placement().size());
}

// Pages

Setting_Panel_New::ScreenList Setting_Panel_New::first() const {
  const auto found =
      std::find_if(tabs.begin(), tabs.end(), [](const Ref<PanelTab>& tab) { return tab->isThere(); });
  return found == tabs.end() ? Home : static_cast<ScreenList>(found - tabs.begin());
}

void Setting_Panel_New::selectDisplayTab(ScreenList tab) {
  const auto place = static_cast<std::size_t>(tab);
  change(place < tabs.size() && tabs[place]->isThere() ? tab : first());
}

void Setting_Panel_New::change(ScreenList tab) {
  currentActiveScreen = tab;
  if (tabs.empty() || open_ == tabs[tab]) return;
  if (open_) open_->close();
  open_ = tabs[tab];
  open_->open(*pages);
}

void Setting_Panel_New::TapOnTopObjectToScreenChanges(Ref<Object> tab) {
  if (!pressedInPanel(nullptr, 0.5f)) return;
  const Ref<PanelTab> chosen = tab->get<PanelTab>();
  if (chosen == open_) return;
  change(static_cast<ScreenList>(std::find(tabs.begin(), tabs.end(), chosen) - tabs.begin()));
  chosen->hop();
}

// The way out

ScreenManners::Back Setting_Panel_New::goBack() {
  if (currentActiveScreen == first()) return Back::Leaves;
  DeviceBackCall();
  return Back::StaysElsewhere;
}

void Setting_Panel_New::onCloseButtonPressed(Ref<Object> button) {
  if (!pressedInPanel(button, 0.5f)) return;
  if (currentActiveScreen == first())
    once(*this, "Close", 0.5);
  else
    DeviceBackCall();
}

void Setting_Panel_New::Close() {
  if (StackManager::Instance()->PeekScreen() == &object())
    StackManager::Instance()->OnBackButtonPressed(true);
}

// After five stars

void Setting_Panel_New::RateUSCallFrom5Star(float Delay) {
  // There the store's page is offered at once.
  if (ShopController::Instance()->detectedCountryCode != "IN")
    NativeReview_Manager::Instance()->RequestReviewFlow();
  once(*this, "CallNativeReview", Delay);
}

void Setting_Panel_New::CallNativeReview() {
  // Something else may have come up since.
  if (StackManager::Instance()->PeekScreen() != &object() ||
      !InternetConnectionController::Instance()->IsInternetAvailable())
    return;
  // Whoever gives stars unasked finds the store's page each time.
  NativeReview_Manager& reviews = *NativeReview_Manager::Instance();
  if (!reviews.isRequestSuccess || !reviews.DisplayReviewConditions(0)) start(openFromPanel("RateForGame"));
}

// What is pressed

void Setting_Panel_New::onButtonClickSoundForSetting() {
  if (AudioManager::Instance()->SoundStatus) object().get<AudioSource>()->play();
}

void Setting_Panel_New::BtnClickRingParticle() {
  // A mouse has a pointer to look at.
  const auto& changes = input().pointerChanges();
  const auto finger = std::find_if(changes.rbegin(), changes.rend(), [](const Input::PointerChange& change) {
    return change.id != Input::mouse;
  });
  if (finger == changes.rend()) return;
  const std::optional<Vec2> place = canvases().toLocal(finger->position, placement());
  if (const Ref<Object> ring = place ? effect("tap-ring", object(), *place) : nullptr; ring && open_)
    ring->child("Ring")->get<Image>()->setColour(open_->ring);
}
