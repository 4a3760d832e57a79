#include "engine/object/Types.h"

#include "core/GameUIController.h"
#include "core/VibationController.h"
#include "core/effects/DeleteObject.h"
#include "core/effects/DestroyObject.h"
#include "core/effects/ParticleDespawner.h"
#include "core/effects/ParticleScaler.h"
#include "core/effects/ParticleSpawner.h"
#include "core/effects/disableparticle.h"
#include "core/keys/ExplicitKeyboardNavigation.h"
#include "core/keys/HighlightColorChange.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/keys/nextbuttonHiglight.h"
#include "core/layout/AnswerBackgroundSet.h"
#include "core/layout/CanvasAutoScalar.h"
#include "core/layout/ChangeScrollSpeed.h"
#include "core/layout/EnableContentSize.h"
#include "core/layout/FillImageCover.h"
#include "core/layout/LionPosition.h"
#include "core/layout/ObjectPosition.h"
#include "core/layout/ObjectScale.h"
#include "core/layout/ObjectScaleForLion.h"
#include "core/layout/ResolutionDetector.h"
#include "core/layout/ResolutionWisePositionSet.h"
#include "core/layout/SafeArea.h"
#include "core/layout/ScreenScale.h"
#include "core/layout/ScrollHandler.h"
#include "core/layout/SetModesSize.h"
#include "core/layout/SetSelfWidth.h"
#include "core/looks/LoadWebpImage.h"
#include "core/looks/OSWiseSettingUpdate.h"
#include "core/looks/ObjectThemeData.h"
#include "core/looks/RuntimeShaderChange.h"
#include "core/motion/AnimationControlZorbiMainScreen.h"
#include "core/motion/ButtonAnimation_Controller.h"
#include "core/motion/CommonAnimationController.h"
#include "core/motion/GlowBorder.h"
#include "core/motion/HandClickReviewAnimation.h"
#include "core/motion/OnBoardAnimation.h"
#include "core/motion/TShirt_Anim.h"
#include "core/screens/AutoOpenFlow.h"
#include "core/screens/ConnectionError.h"
#include "core/screens/DisableButtonChangeScreen.h"
#include "core/screens/InputController.h"
#include "core/screens/QuitGamePopup.h"
#include "core/screens/RateUs_Game.h"
#include "core/screens/StackManager.h"
#include "core/screens/ThanksPopup.h"
#include "core/screens/WindowTransition.h"
#include "core/startup/EnableLogo.h"
#include "core/startup/GameAssetManager.h"
#include "core/startup/GetSystemCode.h"
#include "core/startup/Intro_Video_Friends.h"
#include "core/startup/LoadingScreen.h"

namespace {

/// The fields bear the shapes' names, with an ending of the component's own.
template <class T>
engine::Description<T> addByShape(engine::Types& types, std::string name, const std::string& ending) {
  return types.add<T>(std::move(name))
      .field("ExtraTall" + ending, &T::ExtraTall)
      .field("Tall" + ending, &T::Tall)
      .field("NormalTall" + ending, &T::NormalTall)
      .field("Wide" + ending, &T::Wide)
      .field("ExtraWide" + ending, &T::ExtraWide);
}

/// What fits objects to the screen, the season or the language.
void registerAdapters(engine::Types& types) {
  types.add<AnswerBackgroundSet>("AnswerBackgroundSet")
      .field("onlyAdjustPositions", &AnswerBackgroundSet::onlyAdjustPositions);
  types.add<CanvasAutoScalar>("CanvasAutoScalar")
      .field("screenDefaultAspect", &CanvasAutoScalar::screenDefaultAspect);
  types.add<FillImageCover>("FillImageCover").field("imgAlignment", &FillImageCover::imgAlignment);
  addByShape<LionPosition>(types, "LionPosition", "ScreenPosition")
      .field("NormaScreenPosition", &LionPosition::Normal);
  addByShape<ObjectPosition>(types, "ObjectPosition", "")
      .field("BelowExtraTallFold6", &ObjectPosition::BelowExtraTallFold6)
      .field("ExtraTallFol6", &ObjectPosition::ExtraTallFold6)
      .field("Normal", &ObjectPosition::Normal)
      .field("updateOnlyX", &ObjectPosition::updateOnlyX);
  addByShape<ObjectScale>(types, "ObjectScale", "ScreenScale")
      .field("BelowExtraTallFold6ScreenScale", &ObjectScale::BelowExtraTallFold6)
      .field("ExtraTallFold6ScreenScale", &ObjectScale::ExtraTallFold6)
      .field("NormalScreenScale", &ObjectScale::Normal);
  addByShape<ObjectScaleForLion>(types, "ObjectScaleForLion", "ScreenScale")
      .field("NormalScreenScale", &ObjectScaleForLion::Normal);
  types.add<ObjectThemeData>("ObjectThemeData")
      .field("Regular_isActive", &ObjectThemeData::Regular_isActive)
      .field("Easter_isActive", &ObjectThemeData::Easter_isActive)
      .field("Environment_isActive", &ObjectThemeData::Environment_isActive)
      .field("Chocolate_isActive", &ObjectThemeData::Chocolate_isActive)
      .field("HalloweenTheme_isActive", &ObjectThemeData::HalloweenTheme_isActive)
      .field("ChristmasTheme_isActive", &ObjectThemeData::ChristmasTheme_isActive)
      .field("isReplacedInCurrentTheme", &ObjectThemeData::isReplacedInCurrentTheme);
  types.add<ParticleScaler>("ParticleScaler").field("wideScreenScale", &ParticleScaler::wideScreenScale);
  types.add<ResolutionDetector>("ResolutionDetector")
      .field("mainCanvas", &ResolutionDetector::mainCanvas)
      .field("_NotchMain", &ResolutionDetector::_NotchMain)
      .field("_NotchCHild", &ResolutionDetector::_NotchCHild)
      .field("letterbox", &ResolutionDetector::letterbox)
      .field("targetAspectRatioHeight", &ResolutionDetector::targetAspectRatioHeight)
      .field("targetAspectRatioWidth", &ResolutionDetector::targetAspectRatioWidth)
      .operation("CheckResolution", &ResolutionDetector::CheckResolution)
      .operation("CheckResolutionManually", &ResolutionDetector::CheckResolutionManually);
  types.add<ResolutionWisePositionSet>("ResolutionWisePositionSet")
      .field("portraitHeightWidth", &ResolutionWisePositionSet::portraitHeightWidth)
      .field("landscapeHeightWidth", &ResolutionWisePositionSet::landscapeHeightWidth)
      .field("isMainScreen", &ResolutionWisePositionSet::isMainScreen);
  types.add<RuntimeShaderChange>("RuntimeShaderChange")
      .field("grayoutMaterial", &RuntimeShaderChange::grayoutMaterial)
      .field("isCurrentSignObject", &RuntimeShaderChange::isCurrentSignObject)
      .field("isText", &RuntimeShaderChange::isText);
  types.add<SafeArea>("SafeArea");
  types.add<ScreenScale>("ScreenScale").field("wideScreenScale", &ScreenScale::wideScreenScale);
  types.add<SetModesSize>("SetModesSize");
  types.add<SetSelfWidth>("SetSelfWidth");
}

void registerScrollHelpers(engine::Types& types) {
  types.add<ChangeScrollSpeed>("ChangeScrollSpeed");
  types.add<ScrollHandler>("ScrollHandler").inherit<engine::ScrollView>();
}

void registerWidgets(engine::Types& types) {
  types.add<DeleteObject>("DeleteObject").field("Delay", &DeleteObject::Delay);
  types.add<disableparticle>("disableparticle").field("disableObject", &disableparticle::disableObject);
  types.add<EnableContentSize>("EnableContentSize")
      .field("thiscontent", &EnableContentSize::thiscontent)
      .field("delay", &EnableContentSize::delay);
  types.add<GlowBorder>("GlowBorder").field("borderImage", &GlowBorder::borderImage);
  types.add<LoadWebpImage>("LoadWebpImage")
      .field("isCheckEnableEveryTime", &LoadWebpImage::isCheckEnableEveryTime)
      .field("AssignSprite", &LoadWebpImage::AssignSprite);
  types.add<OnBoardAnimation>("OnBoardAnimation")
      .field("NewPos", &OnBoardAnimation::NewPos)
      .field("OldPos", &OnBoardAnimation::OldPos)
      .field("OldScale", &OnBoardAnimation::OldScale)
      .field("isPosAnim", &OnBoardAnimation::isPosAnim)
      .field("FirstTab", &OnBoardAnimation::FirstTab);
  types.add<OSWiseSettingUpdate>("OSWiseSettingUpdate")
      .field("target", &OSWiseSettingUpdate::target)
      .field("isObjectDisable", &OSWiseSettingUpdate::isObjectDisable)
      .field("isObjectDisableGoogle", &OSWiseSettingUpdate::isObjectDisableGoogle)
      .field("isChangeSprite", &OSWiseSettingUpdate::isChangeSprite)
      .field("spriteGoogle", &OSWiseSettingUpdate::spriteGoogle);
  types.add<VibationController>("VibationController").field("vibrateTime", &VibationController::vibrateTime);
}

void registerKeys(engine::Types& types) {
  types.add<ExplicitKeyboardNavigation>("ExplicitKeyboardNavigation")
      .field("IsListLoaded", &ExplicitKeyboardNavigation::IsListLoaded);
  types.add<HighlightColorChange>("HighlightColorChange")
      .field("defaultColor", &HighlightColorChange::defaultColor)
      .field("SettingColor", &HighlightColorChange::SettingColor);
  types.add<KeyboardNavigationController>("KeyboardNavigationController")
      .field("HighlightImage", &KeyboardNavigationController::HighlightImage)
      .field("canvas", &KeyboardNavigationController::canvas)
      .field("defaultCursor", &KeyboardNavigationController::defaultCursor)
      .field("clickCursor", &KeyboardNavigationController::clickCursor)
      .field("wifiObject", &KeyboardNavigationController::wifiObject)
      .operation("CheckInternetConnection", &KeyboardNavigationController::CheckInternetConnection)
      .operation("DisableWifiButton", &KeyboardNavigationController::DisableWifiButton);
  types.add<nextbuttonHiglight>("nextbuttonHiglight");
}

}  // namespace

void registerCoreTypes(engine::Types& types) {
  registerAdapters(types);
  registerScrollHelpers(types);
  registerWidgets(types);
  registerKeys(types);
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
