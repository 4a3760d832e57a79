#include "engine/object/Types.h"

#include "core/CommonAnimationController.h"
#include "core/DisableButtonChangeScreen.h"
#include "core/GameUIController.h"
#include "core/InputController.h"
#include "core/QuitGamePopup.h"
#include "core/StackManager.h"
#include "core/WindowTransition.h"

void registerCoreTypes(engine::Types& types) {
  types.add<CommonAnimationController>("CommonAnimationController");
  types.add<DisableButtonChangeScreen>("DisableButtonChangeScreen");
  types.add<GameUIController>("GameUIController")
      .field("UICanvas", &GameUIController::UICanvas)
      .field("NormalCanvas", &GameUIController::NormalCanvas)
      .field("ToastMessage", &GameUIController::ToastMessage)
      .field("LoadingBookAnimation", &GameUIController::LoadingBookAnimation);
  types.add<InputController>("InputController");
  types.add<PrespawedScreen>("PrespawedScreen")
      .field("screenObject", &PrespawedScreen::screenObject)
      .field("isScreen", &PrespawedScreen::isScreen);
  types.add<QuitGamePopup>("QuitGamePopup")
      .operation("onYesButtonClick", &QuitGamePopup::onYesButtonClick)
      .operation("onNoButtonClick", &QuitGamePopup::onNoButtonClick);
  types.add<StackManager>("StackManager")
      .field("CharacterIntro", &StackManager::CharacterIntro)
      .field("onBoardingScreen", &StackManager::onBoardingScreen)
      .items("screen", &StackManager::prespawedScreens)
      .operation("MainScreenEnable", &StackManager::MainScreenEnable)
      .operation("OpenRateUS", &StackManager::OpenRateUS);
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
