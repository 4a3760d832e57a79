#include "engine/object/Types.h"

#include "menu/Book_Animation.h"
#include "menu/CharacterIntroController.h"
#include "menu/FunModeSelectionScreen.h"
#include "menu/IntialHelpController.h"
#include "menu/Landscape.h"
#include "menu/LionSpineMainScreenController.h"
#include "menu/LogoAnimationCompleted.h"
#include "menu/MainScreen.h"
#include "menu/MainScreenRabbitSpine.h"

void registerMenuTypes(engine::Types& types) {
  types.add<MainScreen>("MainScreen")
      .field("WhyItsFreeBtn", &MainScreen::WhyItsFreeBtn)
      .field("MoreAppButton", &MainScreen::MoreAppButton)
      .field("buttonSettings", &MainScreen::buttonSettings)
      .field("btn_showCase", &MainScreen::btn_showCase)
      .field("btnLanguage", &MainScreen::btnLanguage)
      .field("UserNameLogo", &MainScreen::UserNameLogo)
      .field("UserNameLogo_Raycaster", &MainScreen::UserNameLogo_Raycaster)
      .field("SettingScreenHandClick", &MainScreen::SettingScreenHandClick)
      .field("Multiplication_NewTag", &MainScreen::Multiplication_NewTag)
      .field("MultiplicationNegative_NewTag", &MainScreen::MultiplicationNegative_NewTag)
      .field("FunMode_NewTag", &MainScreen::FunMode_NewTag)
      .field("WindLeafs", &MainScreen::WindLeafs)
      .field("userNameBlackBg", &MainScreen::userNameBlackBg)
      .field("userChangePopup", &MainScreen::userChangePopup)
      .field("LogoAnimationSound", &MainScreen::LogoAnimationSound)
      .field("lstAllModeButtons", &MainScreen::lstAllModeButtons)
      .field("Row_1", &MainScreen::Row_1)
      .field("Row_2", &MainScreen::Row_2)
      .operation("SelectGameMode", &MainScreen::SelectGameMode)
      .operation("onExamModeSelect", &MainScreen::onExamModeSelect)
      .operation("onLearnTableModeSelect", &MainScreen::onLearnTableModeSelect)
      .operation("onLearnTimeTableModeSelect", &MainScreen::onLearnTimeTableModeSelect)
      .operation("onPracticsModeSelect", &MainScreen::onPracticsModeSelect)
      .operation("StartGame", &MainScreen::StartGame)
      .operation("CallOtherSpineAnim", &MainScreen::CallOtherSpineAnim)
      .privateOperation("openChosenSetUp", &MainScreen::openChosenSetUp)
      .privateOperation("wakeUp", &MainScreen::wakeUp)
      .privateOperation("letNameBeTouched", &MainScreen::letNameBeTouched);
  types.add<MainScreenRabbitSpine>("MainScreenRabbitSpine")
      .field("RabbitIntro", &MainScreenRabbitSpine::RabbitIntro)
      .field("RabbitLaugh", &MainScreenRabbitSpine::RabbitLaugh)
      .privateOperation("comeIn", &MainScreenRabbitSpine::comeIn);
  types.add<CharacterIntroController>("CharacterIntroController")
      .privateOperation("StartFirstAnimation", &CharacterIntroController::StartFirstAnimation);
  types.add<Book_Animation>("Book_Animation")
      .field("BookAnimatorLeft", &Book_Animation::BookAnimatorLeft)
      .field("BookAnimatorRight", &Book_Animation::BookAnimatorRight)
      .field("clip_close", &Book_Animation::clip_close)
      .field("clip_Open", &Book_Animation::clip_Open);
  types.add<Landscape>("Landscape").field("land", &Landscape::land).field("growth", &Landscape::growth);
  types.add<LionSpineMainScreenController>("LionSpineMainScreenController")
      .field("LionIntrodSound", &LionSpineMainScreenController::LionIntrodSound)
      .field("LionLaughSound", &LionSpineMainScreenController::LionLaughSound);
  types.add<LogoAnimationCompleted>("LogoAnimationCompleted")
      .operation("LogoAnimationOver", &LogoAnimationCompleted::LogoAnimationOver);
  types.add<IntialHelpController>("IntialHelpController");
  types.add<FunModeSelectionScreen>("FunModeSelectionScreen")
      .field("lstAllModeButtons", &FunModeSelectionScreen::lstAllModeButtons)
      .field("Row_1", &FunModeSelectionScreen::Row_1)
      .field("Row_2", &FunModeSelectionScreen::Row_2)
      .field("ScrollRect", &FunModeSelectionScreen::ScrollRect)
      .field("ScrollBar", &FunModeSelectionScreen::ScrollBar)
      .field("MainContent", &FunModeSelectionScreen::MainContent)
      .operation("SelectGameMode", &FunModeSelectionScreen::SelectGameMode)
      .operation("onPackModeSelect", &FunModeSelectionScreen::onPackModeSelect)
      .operation("onMultiplicationChartModeSelect", &FunModeSelectionScreen::onMultiplicationChartModeSelect)
      .operation("onBackButtonClick", &FunModeSelectionScreen::onBackButtonClick)
      .privateOperation("StartGame_Chart", &FunModeSelectionScreen::StartGame_Chart)
      .privateOperation("leave", &FunModeSelectionScreen::leave);
}
