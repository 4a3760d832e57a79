#include "menu/MainScreen.h"

#include "content/AssetDeliveryGoogleController.h"
#include "core/CurrentMode.h"
#include "core/GameUIController.h"
#include "core/ModeCard.h"
#include "core/effects/ParticleSpawner.h"
#include "core/language/LanguageFeatures.h"
#include "core/motion/ButtonAnimation_Controller.h"
#include "core/screens/GrownUpGate.h"
#include "core/screens/MenuCover.h"
#include "core/screens/Parting.h"
#include "core/screens/PressedButton.h"
#include "core/screens/StackManager.h"
#include "engine/animation/Animator.h"
#include "engine/object/Template.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Preloading.h"
#include "gameplay/GamePlayUI.h"
#include "localisation/LocaleManager.h"
#include "localisation/languages/SelectNumber_locale.h"
#include "localisation/sound/AudioManager.h"
#include "menu/CardShelves.h"
#include "menu/CharacterIntroController.h"
#include "menu/FunModeSelectionScreen.h"
#include "menu/LionSpineMainScreenController.h"
#include "profiles/MainScreenUserPopup.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

int childValue(std::string_view key) { return MultiUserController::Instance()->GetCurrentChildValueInt(key); }

/// How many of so many cards stand on the upper shelf.
int upperCount(int cards) {
  constexpr int upper[] = {0, 1, 2, 2, 2, 3, 3, 4, 4, 5, 6};
  return cards <= 10 ? upper[cards] : cards;
}

}  // namespace

void MainScreen::onCreate() {
  takeInstance(*this);
  GamePlayUI::OnOpenEvent.add(this, &MainScreen::onGamePlayOpen);
  GameUIController::onBadgesChange.add(this, &MainScreen::SetBadgeAnimation);
  StackManager::OnMenuEdgesEvent.add(this, &MainScreen::moveEdges);
  MenuCover::OnChangedEvent.add(this, &MainScreen::onCovered);
  AssetDeliveryGoogleController::OnZorbiRoomRevampBundleDownload.add(
      this, &MainScreen::OnZorbiRoomRevampBundleDownload);
  GrownUpGate::OnPassedEvent.add(this, &MainScreen::onGrownUp);
  LanguageFeatures::GameplayLocalization.add(this, &MainScreen::OnNumberLocalizationButtonClick);
}

void MainScreen::onDestroy() {
  GamePlayUI::OnOpenEvent.remove(this, &MainScreen::onGamePlayOpen);
  GameUIController::onBadgesChange.remove(this, &MainScreen::SetBadgeAnimation);
  StackManager::OnMenuEdgesEvent.remove(this, &MainScreen::moveEdges);
  MenuCover::OnChangedEvent.remove(this, &MainScreen::onCovered);
  AssetDeliveryGoogleController::OnZorbiRoomRevampBundleDownload.remove(
      this, &MainScreen::OnZorbiRoomRevampBundleDownload);
  GrownUpGate::OnPassedEvent.remove(this, &MainScreen::onGrownUp);
  LanguageFeatures::GameplayLocalization.remove(this, &MainScreen::OnNumberLocalizationButtonClick);
}

void MainScreen::onActive() {
  for (const Ref<Object>& card : lstAllModeButtons)
    if (modeNamed(card->name()).isNew()) signOf(*card, "Alert").setActive(true);
  if (SettingScreenHandClick) SettingScreenHandClick->setActive(false);
  if (UserNameLogo_Raycaster) UserNameLogo_Raycaster->setEnabled(true);
  MultiUserController::onVisibleModeChange.add(this, &MainScreen::SetModeDisplayByRows);
  MultiUserController::onCurrentChildChange.add(this, &MainScreen::SetModeDisplayByRows);
  MultiUserController::onMoreAppData.add(this, &MainScreen::showSides);
  LocaleManager::OnLocaleChangedEvent.add(this, &MainScreen::OnLocaleChanged);
  start(lookForRoom());
  if (!isStartCharacterIntro) return;
  once(*this, "CallOtherSpineAnim", 1);
  // The language, or the child, may have changed while it was hidden.
  OnLocaleChanged(CurrentLanguage::locale);
}

void MainScreen::onInactive() {
  MultiUserController::onVisibleModeChange.remove(this, &MainScreen::SetModeDisplayByRows);
  MultiUserController::onCurrentChildChange.remove(this, &MainScreen::SetModeDisplayByRows);
  MultiUserController::onMoreAppData.remove(this, &MainScreen::showSides);
  LocaleManager::OnLocaleChangedEvent.remove(this, &MainScreen::OnLocaleChanged);
  if (const Ref<CharacterIntroController>& intros = CharacterIntroController::Instance())
    intros->StopAnimationFromMainScreen();
}

void MainScreen::onFirstFrame() {
  getReadyToFade();
  object().getOrAdd<ButtonAnimation_Controller>().lstAnimationObjects = lstAllModeButtons;
  SetNewTagForFunMode();
  countStartForShop();
  UpdatenumberlocalizationText();
  preferences().set("LastDisplayGamePlayBG", 0);
  // The end of the logo's animation opens the gate sooner; without it the child still gets in.
  InputController::Instance()->DisableInputForDelay(4);
  StackManager::Instance()->PushScreen(object());
  SetModeDisplayByRows();
  tweenAlpha(object().child("SafeArea")->get<CanvasGroup>(), 1, 0.3);
  if (const Ref<Object> logo = object().child("SafeArea/Logo/logo"); logo && logo->activeInHierarchy())
    logo->get<Animator>()->setTrigger("Logo_Animation");
  start(PlayClip(LogoAnimationSound, 0));
  once(*this, "wakeUp", 0.5);
  isStartCharacterIntro = true;
}

void MainScreen::wakeUp() {
  if (const Ref<LionSpineMainScreenController>& lion = LionSpineMainScreenController::Instance())
    lion->MainLionWakeAnimation();
  CallOtherSpineAnim();
  // A new family is shown around first.
  if (LanguageFeatures::showNLBhelp && preferences().number("AppLaunchCountForHelp", 1) > 1)
    SelectNumber_locale::offer();
}

void MainScreen::CallOtherSpineAnim() {
  pointAtSettings();
  if (const Ref<CharacterIntroController>& intros = CharacterIntroController::Instance())
    intros->StartAnimationFromMainScreen();
}

void MainScreen::setCharacterAnimationInMainScreen(Object& characterObject, std::string_view placeName) {
  if (placeName == "Main_Left" || placeName == "Bottom_Center")
    characterObject.setParent(&*object().child("SafeArea/" + std::string(placeName)));
}

// The cards

void MainScreen::SetNewTagForFunMode() {
  if (FunMode_NewTag) FunMode_NewTag->setActive(preferences().number("FunModeBadge", 1) == 0);
}

std::vector<Ref<Object>> MainScreen::shownCards() const {
  std::vector<Ref<Object>> shown;
  for (const Ref<Object>& card : lstAllModeButtons) {
    const bool isFun = card->name() == "FunModes";
    const bool isShown = isFun ? FunModeSelectionScreen::hasCards()
                               : hasMode(card->name()) && childValue("isMode" + card->name()) == 0;
    card->setActive(isShown);
    if (isShown) shown.push_back(card);
  }
  // The way to the fun modes is the last one.
  std::stable_partition(shown.begin(), shown.end(),
                        [](const Ref<Object>& card) { return card->name() != "FunModes"; });
  return shown;
}

void MainScreen::SetModeDisplayByRows() {
  if (!Row_1 || !Row_2) return;
  showSides();
  const std::vector<Ref<Object>> cards = shownCards();
  const int count = static_cast<int>(cards.size());
  above_ = upperCount(count);
  below_ = count - above_;
  putOnShelves(cards, above_, *Row_1, *Row_2);
  fitShelves();
}

void MainScreen::OnLocaleChanged(Locale) {
  SetModeDisplayByRows();
  UpdatenumberlocalizationText();
}

void MainScreen::fitShelves() {
  if (above_ == 0) return;
  // Seen from the middle, where Zorbi keeps his place
  constexpr float besideZorbi = -280, usual = 55, top = 150, halfHeight = 190;
  constexpr float edge = 12, buttonAtEdge = 130, withShelf = 2 * halfHeight + 26;
  const auto widthOf = [](int cards) { return 174 * static_cast<float>(cards) + 14; };
  const float upper = widthOf(above_), lower = widthOf(below_), right = object().placement().size().x / 2;
  // A single card or two are there to be seen.
  const float zoom = above_ + below_ <= 2
                         ? 1.5f
                         : std::min({1.f, (right - edge - besideZorbi) / upper,
                                     2 * (right - buttonAtEdge - besideZorbi) / (upper + lower),
                                     roomAboveButtons(top) / withShelf});
  Placement& rows = Row_1->parent()->placement();
  rows.setScale(zoom);
  rows.setAnchoredPosition(
      {std::max(usual, besideZorbi + zoom * upper / 2), top - halfHeight * std::min(zoom, 1.f)});
  hangShelves(upper, zoom);
}

float MainScreen::roomAboveButtons(float from) const {
  const float toScreensEdge = from + object().placement().size().y / 2;
  const auto& row = WhyItsFreeBtn->parent()->children();
  const bool hasButtons = std::any_of(row.begin(), row.end(), [](const auto& b) { return b->activeSelf(); });
  return hasButtons ? toScreensEdge - 82 : toScreensEdge;
}

void MainScreen::hangShelves(float width, float zoom) {
  constexpr float signRope = 207;
  // Of the upper shelf, seen from the middle of all cards; and from its end to its rope
  constexpr float heightOfTwo = 18, heightOfOne = -86, toRope = 40;
  const Vec2 middle = Row_1->parent()->placement().anchoredPosition();
  const float reach = zoom * (width / 2 - toRope);
  const float left = std::max(-signRope, middle.x - reach), right = std::min(signRope, middle.x + reach);
  const float shelf = middle.y + zoom * (below_ > 0 ? heightOfTwo : heightOfOne);
  Placement& ropes = Ropes->placement();
  ropes.setAnchoredPosition({(left + right) / 2, 0});
  ropes.setSizeDelta({right - left, object().placement().size().y / 2 - shelf});
  Ropes->setActive(true);
}

void MainScreen::ButtonClickParticles(Object& button) {
  if (const Ref<Object> burst = ParticleSpawner::ParticlePool->spawn("button_click", button))
    burst->setSiblingIndex(0);
}

void MainScreen::MainButtonClickSound() {
  if (AudioManager::Instance()->SoundStatus) object().get<AudioSource>()->play();
}

Sequence MainScreen::PlayClip(Asset<AudioClip> clip, float delay) {
  return playOnce(object().get<AudioSource>(), std::move(clip), delay);
}

void MainScreen::letNameBeTouched() {
  if (UserNameLogo_Raycaster) UserNameLogo_Raycaster->setEnabled(true);
}

void MainScreen::DisableUserNameLogo_Raycaster() {
  if (UserNameLogo_Raycaster) UserNameLogo_Raycaster->setEnabled(false);
  once(*this, "letNameBeTouched", 1);
}

void MainScreen::press(Object& button) {
  if (SettingScreenHandClick) SettingScreenHandClick->setActive(false);
  DisableUserNameLogo_Raycaster();
  ButtonClickParticles(button);
  if (const Ref<Animator> animator = button.get<Animator>()) animator->setTrigger("Pressed");
}

void MainScreen::SelectGameMode(Ref<Object> button) {
  if (!InputController::canInput()) return;
  if (button->name() == "FunModes") {
    pressCard(*button, 2.5f);
    CommonAnimationController::Instance()->Popup_Open_Delay(
        button, 0.3f, bind([this](bool) {
          // Something else may have come up since the press.
          if (isOnTop()) StackManager::Instance()->SpawnUIScreen("FunModeSelectionScreen");
        }));
    return;
  }
  startMode(*button, 2.5f);
}

void MainScreen::pressCard(Object& card, float gateShutFor) {
  press(card);
  MainButtonClickSound();
  InputController::Instance()->DisableInputForDelay(gateShutFor);
}

void MainScreen::startMode(Object& card, float gateShutFor) {
  pressCard(card, gateShutFor);
  ModeName = card.name();
  CurrentMode::Instance()->setGameModeAndName(ModeName);
  CurrentMode::Instance()->mode().noteChoice();
  signOf(card, "Alert").setActive(false);
  once(*this, "StartGame", 0.8);
}

void MainScreen::StartGame() {
  const std::string top = StackManager::Instance()->GetPeekScreenName();
  if (top == "FunModeSelectionScreen") {
    InputController::Instance()->EnableInput();
    StackManager::Instance()->OnBackButtonPressed(false);
  } else if (top != "MainScreen") {
    return;
  }
  StackManager::Instance()->SpawnUIScreen("GamePlay");
}

void MainScreen::openSetUp(const Ref<Object>& button, const char* popup) {
  if (!InputController::canInput()) return;
  InputController::Instance()->DisableInputForDelay(0.7f);
  AudioManager::Instance()->PlayButtonClickSound();
  press(*button);
  setUp_ = popup;
  once(*this, "openChosenSetUp", 0.7);
}

void MainScreen::openChosenSetUp() {
  // Something else may have come up since the press.
  if (!isOnTop()) return;
  GameUIController::Instance()->ParticleDespawnerCalled();
  StackManager::Instance()->SpawnUIScreen(setUp_);
}

bool MainScreen::OnBackButton() {
  const Ref<MainScreenUserPopup>& children = MainScreenUserPopup::Instance();
  if (children && children->Img_BlackBG && children->Img_BlackBG->activeInHierarchy()) {
    children->CloseDropDown();
    return false;
  }
  const bool isPicking = (userNameBlackBg && userNameBlackBg->activeInHierarchy()) ||
                         (userChangePopup && userChangePopup->enabled());
  if (isPicking) InputController::Instance()->DisableInputForDelay(0.5f);
  return !isPicking;
}

// What others tell

void MainScreen::onGamePlayOpen(bool isOpen) {
  if (const Ref<CanvasGroup> group = object().get<CanvasGroup>()) {
    group->setInteractable(!isOpen);
    group->setAlpha(isOpen ? 0 : 1);
  }
  if (WindLeafs) WindLeafs->setActive(!isOpen);
}

void MainScreen::onCovered(bool isCovered) {
  const Ref<CanvasGroup> group = object().child("SafeArea")->get<CanvasGroup>();
  killTweens(group);  // it may still be coming in
  group->setAlpha(isCovered ? 0 : 1);
  group->setBlocksTouches(!isCovered);
}
