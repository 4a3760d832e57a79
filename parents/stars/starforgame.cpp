#include "parents/stars/starforgame.h"

#include "content/InternetConnectionController.h"
#include "core/effects/ParticleSpawner.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/Feedback.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "localisation/texts/LocalizationExtention.h"
#include "parents/ShopController.h"
#include "parents/panel/PanelPress.h"
#include "parents/panel/Setting_Panel_New.h"
#include "parents/stars/Rating.h"

using namespace engine;

void starforgame::onActive() {
  StarForRateUs::OnClickEvent.add(this, &starforgame::eventGet);
  BackgroundMusicController::Instance()->PlayAssetBundleSound("pleaseeeee", 0, SoundType::vocal);
  start(invite());
}

void starforgame::onInactive() {
  StarForRateUs::OnClickEvent.remove(this, &starforgame::eventGet);
  if (!world().shuttingDown()) CallAfterClose(starContainer->get<StarForRateUs>()->curr_Star);
}

/// Every other time.
Sequence starforgame::invite() {
  const int times = preferences().number("AlternateAnimation", 0) + 1;
  preferences().set("AlternateAnimation", times);
  co_await seconds(1);
  if (times % 2 == 1 && starContainer->get<StarForRateUs>()->curr_Star == 0)
    starContainer->get<StarForRateUs>()->showHint();
}

// The stars

void starforgame::eventGet(int stars) {
  if (std::exchange(isOpenFromRateUsButton, false)) rating::offered();
  if (stars == 5) return showThanks("txt_rateThanks", 3);
  MainContainer->setActive(false);
  ThankFor4Container->setActive(true);
}

void starforgame::showThanks(const char* text, double untilClosed) {
  ThankFor4Container->setActive(false);
  MainContainer->setActive(true);
  starContainer->setActive(false);
  ThanksContainer->setActive(true);
  LocalizationExtention::setTextWithID(*txt_5starLoveGame, text);
  effect("confetti2", *MainContainer, {0, 200});
  BackgroundMusicController::Instance()->PlaySoundInAudioMixer(resources().load<AudioClip>("audio_ThumsUp"),
                                                               SoundType::sfx);
  once(*this, "OnCloseButton", untilClosed);
}

// The message

void starforgame::OnStartInputField() {
  SendButton->setInteractable(!data::trim(InputField->text()).empty());
}

void starforgame::OnSendBtnClick(Ref<Object> button) {
  if (!pressedInPanel(button, 0.5f)) return;
  if (!InternetConnectionController::Instance()->IsInternetAvailable()) return onSent(false);
  // Not twice
  SendButton->setInteractable(false);
  Feedback::sendAboutTranslation(InputField->text(), CurrentLanguage::locale->languageName,
                                 bind([this](bool hasArrived) { onSent(hasArrived); }));
}

void starforgame::onSent(bool hasArrived) {
  if (hasArrived) return showThanks("txtThanksForFeedBack", 2);
  SendButton->setInteractable(true);
  if (isOnTop()) StackManager::Instance()->SpawnUIScreen("NoInternetConnectionErrorPopup");
}

// The way out

void starforgame::Close_Button_Pressed(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) once(*this, "OnCloseButton", 0.3);
}

void starforgame::CallAfterClose(int stars) {
  const Ref<Setting_Panel_New>& panel = Setting_Panel_New::Instance();
  if (stars == 0 || !panel) return;
  rating::given(stars);
  if (stars == 5) panel->RateUSCallFrom5Star(2);
}
