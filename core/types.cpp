#include "engine/object/Types.h"

#include "core/GameUIController.h"
#include "core/VibationController.h"
#include "core/effects/DestroyObject.h"
#include "core/effects/ParticleDespawner.h"
#include "core/effects/ParticleSpawner.h"
#include "core/keys/ExplicitKeyboardNavigation.h"
#include "core/keys/HighlightColorChange.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/keys/nextbuttonHiglight.h"
#include "core/layout/CanvasAutoScalar.h"
#include "core/layout/FillImageCover.h"
#include "core/layout/ResolutionDetector.h"
#include "core/layout/SafeArea.h"
#include "core/looks/SceneryStrip.h"
#include "core/motion/AnimationControlZorbiMainScreen.h"
#include "core/motion/ButtonAnimation_Controller.h"
#include "core/motion/CommonAnimationController.h"
#include "core/motion/HandClickReviewAnimation.h"
#include "core/motion/TShirt_Anim.h"
#include "core/screens/ConnectionError.h"
#include "core/screens/InputController.h"
#include "core/screens/QuitGamePopup.h"
#include "core/screens/RateUs_Game.h"
#include "core/screens/StackManager.h"
#include "core/screens/ThanksPopup.h"
#include "core/screens/WindowTransition.h"
#include "core/startup/EnableLogo.h"
#include "core/startup/GameAssetManager.h"
#include "core/startup/Intro_Video_Friends.h"
#include "core/startup/LoadingScreen.h"
#include "engine/ui/Canvas.h"

namespace {

/// What fits objects to the screen.
void registerAdapters(engine::Types& types) {
  types.add<CanvasAutoScalar>().fields<&CanvasAutoScalar::screenDefaultAspect>();
  types.add<FillImageCover>().fields<&FillImageCover::imgAlignment>();
  types.add<ResolutionDetector>()
      .fields<&ResolutionDetector::mainCanvas, &ResolutionDetector::_NotchMain,
              &ResolutionDetector::_NotchCHild, &ResolutionDetector::letterbox,
              &ResolutionDetector::targetAspectRatioHeight, &ResolutionDetector::targetAspectRatioWidth>()
      .operations<&ResolutionDetector::CheckResolution, &ResolutionDetector::CheckResolutionManually>();
  types.add<SafeArea>();
}

void registerWidgets(engine::Types& types) {
  types.add<VibationController>().fields<&VibationController::vibrateTime>();
}

void registerKeys(engine::Types& types) {
  types.add<ExplicitKeyboardNavigation>().fields<&ExplicitKeyboardNavigation::IsListLoaded>();
  types.add<HighlightColorChange>()
      .fields<&HighlightColorChange::defaultColor, &HighlightColorChange::SettingColor>();
  types.add<KeyboardNavigationController>()
      .fields<&KeyboardNavigationController::HighlightImage, &KeyboardNavigationController::canvas,
              &KeyboardNavigationController::defaultCursor, &KeyboardNavigationController::clickCursor,
              &KeyboardNavigationController::wifiObject,
              &KeyboardNavigationController::isKeyBoardHelpShowingOnLaunch>()
      .operations<&KeyboardNavigationController::CheckInternetConnection,
                  &KeyboardNavigationController::DisableWifiButton>();
  types.add<nextbuttonHiglight>();
}

}  // namespace

void registerSpareTypes(engine::Types& types);

void registerCoreTypes(engine::Types& types) {
  registerAdapters(types);
  registerWidgets(types);
  registerKeys(types);
  types.add<AnimationControlZorbiMainScreen>()
      .fields<&AnimationControlZorbiMainScreen::_currentAnimator>()
      .operations<&AnimationControlZorbiMainScreen::setAnimVariable,
                  &AnimationControlZorbiMainScreen::ResetAnimVariable>();
  types.add<ButtonAnimation_Controller>().fields<&ButtonAnimation_Controller::lstAnimationObjects>();
  types.add<CommonAnimationController>();
  types.add<ConnectionError>().operations<&ConnectionError::onCloseButtonPressed, &ConnectionError::Close>();
  types.add<DestroyObject>().fields<&DestroyObject::Delay, &DestroyObject::despawn>();
  types.add<EnableLogo>()
      .fields<&EnableLogo::logo, &EnableLogo::AnimationController>()
      .operations<&EnableLogo::EnableLogoImage, &EnableLogo::AnimationFinish>();
  types.add<GameAssetManager>();
  types.add<GameUIController>()
      .fields<&GameUIController::correctSprite, &GameUIController::WrongSprite,
              &GameUIController::DefaultSprite, &GameUIController::UICanvas, &GameUIController::NormalCanvas,
              &GameUIController::ToastMessage, &GameUIController::LoadingBookAnimation>()
      .privateOperations<&GameUIController::defaultSpriteSet>();
  types.add<HandClickReviewAnimation>()
      .fields<&HandClickReviewAnimation::ButtonClick>()
      .operations<&HandClickReviewAnimation::onEventTriggerCalled>();
  types.add<InputController>();
  types.add<Intro_Video_Friends>()
      .fields<&Intro_Video_Friends::_SpineLion, &Intro_Video_Friends::_SpinePemmi,
              &Intro_Video_Friends::_SpineTumbo, &Intro_Video_Friends::_SpineMossa,
              &Intro_Video_Friends::Char_1, &Intro_Video_Friends::Char_2, &Intro_Video_Friends::Char_3,
              &Intro_Video_Friends::Char_4, &Intro_Video_Friends::Intro_Video_ZorbiPemmi,
              &Intro_Video_Friends::Intro_Video_TumboMossa, &Intro_Video_Friends::audioSource,
              &Intro_Video_Friends::_LoadingScreen, &Intro_Video_Friends::obj1, &Intro_Video_Friends::obj2,
              &Intro_Video_Friends::obj3, &Intro_Video_Friends::image1, &Intro_Video_Friends::image2,
              &Intro_Video_Friends::image3>();
  types.add<LoadingScreen>()
      .fields<&LoadingScreen::usingAssetPacks, &LoadingScreen::txtPercentage,
              &LoadingScreen::txtLoadingScreen, &LoadingScreen::PercentageFill, &LoadingScreen::localeData,
              &LoadingScreen::yt_btn, &LoadingScreen::sceneToLoad, &LoadingScreen::objIntro_Video_Friends>()
      .operations<&LoadingScreen::OnAnimationCompletes>();
  types.add<ParticleDespawner>()
      .fields<&ParticleDespawner::Delay, &ParticleDespawner::isAutomaticDespawner>();
  types.add<ParticleSpawner>();
  types.add<PrespawedScreen>().fields<&PrespawedScreen::screenObject, &PrespawedScreen::isScreen>();
  types.add<QuitGamePopup>()
      .operations<&QuitGamePopup::onYesButtonClick, &QuitGamePopup::onNoButtonClick, &QuitGamePopup::quitGame,
                  &QuitGamePopup::stayInGame>();
  types.add<RateUs_Game>()
      .fields<&RateUs_Game::HandClickAnimation>()
      .operations<&RateUs_Game::onRateUsButtonClick, &RateUs_Game::onCloseButtonClicked,
                  &RateUs_Game::OnClose>();
  types.add<SceneryStrip>()
      .inherit<engine::RawImage>()
      .fields<&SceneryStrip::parts, &SceneryStrip::nearness>();
  types.add<StackManager>()
      .fields<&StackManager::CharacterIntro, &StackManager::onBoardingScreen>()
      .items("screen", &StackManager::prespawedScreens)
      .operations<&StackManager::MainScreenEnable, &StackManager::OpenRateUS>();
  types.add<TShirt_Anim>().privateOperations<&TShirt_Anim::PopIn>();
  types.add<ThanksPopup>().operations<&ThanksPopup::OnCloseBtnClick, &ThanksPopup::CloseInvoke>();
  types.add<WindowTransition>()
      .fields<&WindowTransition::WindowContent, &WindowTransition::imgBlackBG,
              &WindowTransition::doAnimateOnSpawn, &WindowTransition::doAnimateOnDespawn,
              &WindowTransition::doShowOpacityOnSpawn, &WindowTransition::doShowOpacityOnDespawn,
              &WindowTransition::RemoveOnDespawn, &WindowTransition::xPosOnSpawn>();
  registerSpareTypes(types);
}
