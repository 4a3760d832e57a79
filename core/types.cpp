#include "engine/object/Types.h"

#include "core/AnimationControlZorbiMainScreen.h"
#include "core/AutoOpenFlow.h"
#include "core/ButtonAnimation_Controller.h"
#include "core/CommonAnimationController.h"
#include "core/ConnectionError.h"
#include "core/DestroyObject.h"
#include "core/DisableButtonChangeScreen.h"
#include "core/EnableLogo.h"
#include "core/GameAssetManager.h"
#include "core/GameUIController.h"
#include "core/GetSystemCode.h"
#include "core/HandClickReviewAnimation.h"
#include "core/InputController.h"
#include "core/Intro_Video_Friends.h"
#include "core/LoadingScreen.h"
#include "core/NoInternetConnectionErrorPopup.h"
#include "core/ParticleDespawner.h"
#include "core/ParticleSpawner.h"
#include "core/QuitGamePopup.h"
#include "core/RateUs_Game.h"
#include "core/SlowInternetConnectionErrorPopup.h"
#include "core/StackManager.h"
#include "core/TShirt_Anim.h"
#include "core/ThanksPopup.h"
#include "core/TranslationfeedbackPopup.h"
#include "core/UsernameSubmitEventKeyboard.h"
#include "core/WindowTransition.h"

void registerCoreTypes(engine::Types& types) {
  types.add<AnimationControlZorbiMainScreen>("AnimationControlZorbiMainScreen")
      .field("_currentAnimator", &AnimationControlZorbiMainScreen::_currentAnimator)
      .operation("setAnimVariable", &AnimationControlZorbiMainScreen::setAnimVariable)
      .operation("ResetAnimVariable", &AnimationControlZorbiMainScreen::ResetAnimVariable);
  types.values<AutoOpenActionType>({{"CallPublicMethod", CallPublicMethod},
                                    {"CallPrivateMethod", CallPrivateMethod},
                                    {"DelayOnly", DelayOnly},
                                    {"GoBack", GoBack}});
  using FlowStep = AutoFlowDefinition::FlowStep;
  types.add<FlowStep>("FlowStep")
      .field("actionType", &FlowStep::actionType)
      .field("scriptTypeName", &FlowStep::scriptTypeName)
      .field("methodName", &FlowStep::methodName)
      .field("pObjectName", &FlowStep::pObjectName)
      .field("pObjectString", &FlowStep::pObjectString)
      .field("delayDuration", &FlowStep::delayDuration);
  types.add<AutoFlowDefinition>("AutoFlowDefinition")
      .field("flowName", &AutoFlowDefinition::flowName)
      .field("isEnableNextFlow", &AutoFlowDefinition::isEnableNextFlow)
      .field("nextFlowNames", &AutoFlowDefinition::nextFlowNames)
      .items("step", &AutoFlowDefinition::steps);
  types.add<AutoOpenFlow>("AutoOpenFlow")
      .field("isAutoOpenFlowEnabled", &AutoOpenFlow::isAutoOpenFlowEnabled)
      .field("selectedFlowName", &AutoOpenFlow::selectedFlowName)
      .items("flow", &AutoOpenFlow::flows);
  types.add<ButtonAnimation_Controller>("ButtonAnimation_Controller")
      .field("lstAnimationObjects", &ButtonAnimation_Controller::lstAnimationObjects);
  types.add<CommonAnimationController>("CommonAnimationController");
  types.add<ConnectionError>("ConnectionError")
      .operation("onCloseButtonPressed", &ConnectionError::onCloseButtonPressed)
      .operation("Close", &ConnectionError::Close);
  types.add<DestroyObject>("DestroyObject")
      .field("Delay", &DestroyObject::Delay)
      .field("despawn", &DestroyObject::despawn);
  types.add<DisableButtonChangeScreen>("DisableButtonChangeScreen");
  types.add<EnableLogo>("EnableLogo")
      .field("logo", &EnableLogo::logo)
      .field("AnimationController", &EnableLogo::AnimationController)
      .operation("EnableLogoImage", &EnableLogo::EnableLogoImage)
      .operation("AnimationFinish", &EnableLogo::AnimationFinish);
  types.add<GameAssetManager>("GameAssetManager");
  types.add<GameUIController>("GameUIController")
      .field("correctSprite", &GameUIController::correctSprite)
      .field("WrongSprite", &GameUIController::WrongSprite)
      .field("DefaultSprite", &GameUIController::DefaultSprite)
      .field("UICanvas", &GameUIController::UICanvas)
      .field("NormalCanvas", &GameUIController::NormalCanvas)
      .field("ToastMessage", &GameUIController::ToastMessage)
      .field("LoadingBookAnimation", &GameUIController::LoadingBookAnimation)
      .privateOperation("defaultSpriteSet", &GameUIController::defaultSpriteSet);
  types.add<GetSystemCode>("GetSystemCode");
  types.add<HandClickReviewAnimation>("HandClickReviewAnimation")
      .field("ButtonClick", &HandClickReviewAnimation::ButtonClick)
      .operation("onEventTriggerCalled", &HandClickReviewAnimation::onEventTriggerCalled);
  types.add<InputController>("InputController");
  types.add<Intro_Video_Friends>("Intro_Video_Friends")
      .field("_SpineLion", &Intro_Video_Friends::_SpineLion)
      .field("_SpinePemmi", &Intro_Video_Friends::_SpinePemmi)
      .field("_SpineTumbo", &Intro_Video_Friends::_SpineTumbo)
      .field("_SpineMossa", &Intro_Video_Friends::_SpineMossa)
      .field("Char_1", &Intro_Video_Friends::Char_1)
      .field("Char_2", &Intro_Video_Friends::Char_2)
      .field("Char_3", &Intro_Video_Friends::Char_3)
      .field("Char_4", &Intro_Video_Friends::Char_4)
      .field("Intro_Video_ZorbiPemmi", &Intro_Video_Friends::Intro_Video_ZorbiPemmi)
      .field("Intro_Video_TumboMossa", &Intro_Video_Friends::Intro_Video_TumboMossa)
      .field("audioSource", &Intro_Video_Friends::audioSource)
      .field("_LoadingScreen", &Intro_Video_Friends::_LoadingScreen)
      .field("obj1", &Intro_Video_Friends::obj1)
      .field("obj2", &Intro_Video_Friends::obj2)
      .field("obj3", &Intro_Video_Friends::obj3)
      .field("image1", &Intro_Video_Friends::image1)
      .field("image2", &Intro_Video_Friends::image2)
      .field("image3", &Intro_Video_Friends::image3);
  types.add<LoadingScreen>("LoadingScreen")
      .field("usingAssetPacks", &LoadingScreen::usingAssetPacks)
      .field("txtPercentage", &LoadingScreen::txtPercentage)
      .field("txtLoadingScreen", &LoadingScreen::txtLoadingScreen)
      .field("PercentageFill", &LoadingScreen::PercentageFill)
      .field("localeData", &LoadingScreen::localeData)
      .field("yt_btn", &LoadingScreen::yt_btn)
      .field("sceneToLoad", &LoadingScreen::sceneToLoad)
      .field("objIntro_Video_Friends", &LoadingScreen::objIntro_Video_Friends)
      .operation("OnAnimationCompletes", &LoadingScreen::OnAnimationCompletes);
  types.add<NoInternetConnectionErrorPopup>("NoInternetConnectionErrorPopup")
      .operation("OnClose", &NoInternetConnectionErrorPopup::OnClose)
      .operation("onBackClick", &NoInternetConnectionErrorPopup::onBackClick);
  types.add<ParticleDespawner>("ParticleDespawner")
      .field("Delay", &ParticleDespawner::Delay)
      .field("isAutomaticDespawner", &ParticleDespawner::isAutomaticDespawner);
  types.add<ParticleSpawner>("ParticleSpawner");
  types.add<PrespawedScreen>("PrespawedScreen")
      .field("screenObject", &PrespawedScreen::screenObject)
      .field("isScreen", &PrespawedScreen::isScreen);
  types.add<QuitGamePopup>("QuitGamePopup")
      .operation("onYesButtonClick", &QuitGamePopup::onYesButtonClick)
      .operation("onNoButtonClick", &QuitGamePopup::onNoButtonClick)
      .operation("quitGame", &QuitGamePopup::quitGame)
      .operation("stayInGame", &QuitGamePopup::stayInGame);
  types.add<RateUs_Game>("RateUs_Game")
      .field("HandClickAnimation", &RateUs_Game::HandClickAnimation)
      .operation("onRateUsButtonClick", &RateUs_Game::onRateUsButtonClick)
      .operation("onCloseButtonClicked", &RateUs_Game::onCloseButtonClicked)
      .operation("OnClose", &RateUs_Game::OnClose);
  types.add<SlowInternetConnectionErrorPopup>("SlowInternetConnectionErrorPopup")
      .field("btn_Wait", &SlowInternetConnectionErrorPopup::btn_Wait)
      .field("btn_Skip", &SlowInternetConnectionErrorPopup::btn_Skip)
      .field("btnClose", &SlowInternetConnectionErrorPopup::btnClose)
      .field("txtTitle", &SlowInternetConnectionErrorPopup::txtTitle)
      .operation("OnWaitButtonClick", &SlowInternetConnectionErrorPopup::OnWaitButtonClick)
      .operation("OnSkipButtonClick", &SlowInternetConnectionErrorPopup::OnSkipButtonClick)
      .operation("onBackClick", &SlowInternetConnectionErrorPopup::onBackClick)
      .operation("AutoCloseScreen", &SlowInternetConnectionErrorPopup::AutoCloseScreen);
  types.add<StackManager>("StackManager")
      .field("CharacterIntro", &StackManager::CharacterIntro)
      .field("onBoardingScreen", &StackManager::onBoardingScreen)
      .items("screen", &StackManager::prespawedScreens)
      .operation("MainScreenEnable", &StackManager::MainScreenEnable)
      .operation("OpenRateUS", &StackManager::OpenRateUS);
  types.add<TShirt_Anim>("TShirt_Anim").privateOperation("PopIn", &TShirt_Anim::PopIn);
  types.add<ThanksPopup>("ThanksPopup")
      .operation("OnCloseBtnClick", &ThanksPopup::OnCloseBtnClick)
      .operation("CloseInvoke", &ThanksPopup::CloseInvoke);
  types.add<TranslationfeedbackPopup>("TranslationfeedbackPopup")
      .field("InputField", &TranslationfeedbackPopup::InputField)
      .operation("OnStartInputField", &TranslationfeedbackPopup::OnStartInputField)
      .operation("OnEnterFieldEnd", &TranslationfeedbackPopup::OnEnterFieldEnd)
      .operation("OnSendBtnClick", &TranslationfeedbackPopup::OnSendBtnClick)
      .operation("OnCloseBtnClick", &TranslationfeedbackPopup::OnCloseBtnClick)
      .operation("CloseInvoke", &TranslationfeedbackPopup::CloseInvoke)
      .operation("showEnjoyingGamePopup", &TranslationfeedbackPopup::showEnjoyingGamePopup);
  types.add<UsernameSubmitEventKeyboard>("UsernameSubmitEventKeyboard")
      .field("DropDownBtn", &UsernameSubmitEventKeyboard::DropDownBtn);
  types.add<WindowTransition>("WindowTransition")
      .field("WindowContent", &WindowTransition::WindowContent)
      .field("imgBlackBG", &WindowTransition::imgBlackBG)
      .field("doAnimateOnSpawn", &WindowTransition::doAnimateOnSpawn)
      .field("doAnimateOnDespawn", &WindowTransition::doAnimateOnDespawn)
      .field("doShowOpacityOnSpawn", &WindowTransition::doShowOpacityOnSpawn)
      .field("doShowOpacityOnDespawn", &WindowTransition::doShowOpacityOnDespawn)
      .field("RemoveOnDespawn", &WindowTransition::RemoveOnDespawn)
      .field("xPosOnSpawn", &WindowTransition::xPosOnSpawn);
}
