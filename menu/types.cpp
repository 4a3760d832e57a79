#include "engine/object/Types.h"

#include "engine/object/Template.h"
#include "engine/ui/Canvas.h"
#include "menu/Book_Animation.h"
#include "menu/CharacterIntroController.h"
#include "menu/FunModeSelectionScreen.h"
#include "menu/IntialHelpController.h"
#include "menu/Landscape.h"
#include "menu/LionSpineMainScreenController.h"
#include "menu/LogoAnimationCompleted.h"
#include "menu/MainScreen.h"
#include "menu/MainScreenRabbitSpine.h"
#include "menu/collection/AnimHandlerToy.h"
#include "menu/collection/StickerScreen.h"
#include "menu/help/ChangeLanguageHelp.h"
#include "menu/help/DigitSwitchHelp.h"
#include "menu/help/KeyBoardIntialHelp.h"
#include "menu/help/OnBoardingAdjustText.h"
#include "menu/help/OnBoardingHelpPopup.h"
#include "menu/help/OnboardingCharacters.h"
#include "menu/help/OnboardingConfettiSpawn.h"
#include "menu/help/OnboardingDefaultTextUpdater.h"
#include "menu/help/OurStoryInitialHelpPopup.h"

namespace {

/// The first pages and the help over the menu.
void registerHelpTypes(engine::Types& types) {
  types.add<OnBoardingHelpPopup>()
      .fields<&OnBoardingHelpPopup::screenContainer, &OnBoardingHelpPopup::BottomButtonPanel,
              &OnBoardingHelpPopup::closeButtonIcon, &OnBoardingHelpPopup::imgLogo,
              &OnBoardingHelpPopup::dots, &OnBoardingHelpPopup::whiteDOT, &OnBoardingHelpPopup::GreenDOT,
              &OnBoardingHelpPopup::titleBounceAmplitude>()
      .operations<&OnBoardingHelpPopup::onNextButtonClick, &OnBoardingHelpPopup::onPreviousButtonclick,
                  &OnBoardingHelpPopup::closeButton, &OnBoardingHelpPopup::AutoClose>()
      .privateOperations<&OnBoardingHelpPopup::InitializePopup, &OnBoardingHelpPopup::EnableClose>();
  types.add<KeyBoardIntialHelp>();
  types.add<OnBoardingAdjustText>().fields<&OnBoardingAdjustText::isBestFitChange>();
  types.add<OnboardingDefaultTextUpdater>()
      .fields<&OnboardingDefaultTextUpdater::OurImpactTab, &OnboardingDefaultTextUpdater::OurstoryTab,
              &OnboardingDefaultTextUpdater::ForParentsTab, &OnboardingDefaultTextUpdater::closeButton>();
  types.add<OnboardingCharacters>()
      .fields<&OnboardingCharacters::skeletonAnimation, &OnboardingCharacters::isZorbi,
              &OnboardingCharacters::laugh, &OnboardingCharacters::yeah>();
  types.add<OnboardingConfettiSpawn>()
      .fields<&OnboardingConfettiSpawn::Confetti, &OnboardingConfettiSpawn::audioClip>()
      .operations<&OnboardingConfettiSpawn::ConfettiAnimationEvent>();
  types.add<ChangeLanguageHelp>()
      .fields<&ChangeLanguageHelp::screenContainer, &ChangeLanguageHelp::completeHelpText,
              &ChangeLanguageHelp::videoButton>()
      .operations<&ChangeLanguageHelp::onNextButtonClick, &ChangeLanguageHelp::onButtonClick,
                  &ChangeLanguageHelp::onOurStoryButtonClick, &ChangeLanguageHelp::onPlayVideoButtonClick,
                  &ChangeLanguageHelp::onVeilClick, &ChangeLanguageHelp::leave>();
  types.add<DigitSwitchHelp>().fields<&DigitSwitchHelp::maskContainer, &DigitSwitchHelp::panel>();
  types.add<OurStoryInitialHelpPopup>()
      .fields<&OurStoryInitialHelpPopup::maskContainer>()
      .operations<&OurStoryInitialHelpPopup::onCloseClick, &OurStoryInitialHelpPopup::onButtonClick>();
}

}  // namespace

void registerMenuTypes(engine::Types& types) {
  registerHelpTypes(types);
  types.add<MainScreen>()
      .fields<&MainScreen::WhyItsFreeBtn, &MainScreen::MoreAppButton, &MainScreen::buttonSettings,
              &MainScreen::btn_showCase, &MainScreen::btnLanguage, &MainScreen::UserNameLogo,
              &MainScreen::UserNameLogo_Raycaster, &MainScreen::SettingScreenHandClick,
              &MainScreen::FunMode_NewTag, &MainScreen::WindLeafs, &MainScreen::userNameBlackBg,
              &MainScreen::userChangePopup, &MainScreen::LogoAnimationSound, &MainScreen::lstAllModeButtons,
              &MainScreen::Row_1, &MainScreen::Row_2, &MainScreen::Ropes, &MainScreen::ZorbiRoomBtn,
              &MainScreen::DownloadIconZorbiRoom, &MainScreen::ProgressIconZorbiRoom,
              &MainScreen::AlertIConZorbiRoom, &MainScreen::btnWorksheet, &MainScreen::btnVideo,
              &MainScreen::WhyItsFreeBadge, &MainScreen::MoreAppBadge, &MainScreen::_badgeShowCase,
              &MainScreen::mainPanel, &MainScreen::btn_num1, &MainScreen::btn_num2, &MainScreen::text1,
              &MainScreen::text2, &MainScreen::txtLogoText>()
      .operations<&MainScreen::SelectGameMode, &MainScreen::onExamModeSelect,
                  &MainScreen::onLearnTableModeSelect, &MainScreen::onLearnTimeTableModeSelect,
                  &MainScreen::onPracticsModeSelect, &MainScreen::onSettingPressed,
                  &MainScreen::onbtnLanguagePressed, &MainScreen::onYoutubePressed,
                  &MainScreen::OnWorksheetButtonClick, &MainScreen::onShowCasePressed,
                  &MainScreen::onWhyItsFreePressed, &MainScreen::onZorbiFriendsBtnPressed,
                  &MainScreen::OnZorbiRoomButtonClick, &MainScreen::OnNumberButtonClick,
                  &MainScreen::StartGame, &MainScreen::CallOtherSpineAnim>()
      .privateOperations<&MainScreen::openChosenSetUp, &MainScreen::wakeUp, &MainScreen::letNameBeTouched,
                         &MainScreen::openShopLink>();
  types.add<MainScreenRabbitSpine>()
      .fields<&MainScreenRabbitSpine::RabbitIntro, &MainScreenRabbitSpine::RabbitLaugh>()
      .operations<&MainScreenRabbitSpine::onTouched>()
      .privateOperations<&MainScreenRabbitSpine::comeIn>();
  types.add<CharacterIntroController>().privateOperations<&CharacterIntroController::StartFirstAnimation>();
  types.add<Book_Animation>()
      .fields<&Book_Animation::BookAnimatorLeft, &Book_Animation::BookAnimatorRight,
              &Book_Animation::clip_close, &Book_Animation::clip_Open>();
  types.add<Landscape>().fields<&Landscape::land, &Landscape::growth>();
  types.add<LionSpineMainScreenController>()
      .fields<&LionSpineMainScreenController::LionIntrodSound,
              &LionSpineMainScreenController::LionLaughSound>()
      .operations<&LionSpineMainScreenController::onTouched>();
  types.add<LogoAnimationCompleted>().operations<&LogoAnimationCompleted::LogoAnimationOver>();
  types.add<IntialHelpController>()
      .privateOperations<&IntialHelpController::CheckForHelp,
                         &IntialHelpController::ShowLanguageDownloadedScreen,
                         &IntialHelpController::InvokeInvokeSpawnChangeLanguageInitialHelp>();
  types.add<FunModeSelectionScreen>()
      .fields<&FunModeSelectionScreen::lstAllModeButtons, &FunModeSelectionScreen::Row_1,
              &FunModeSelectionScreen::Row_2, &FunModeSelectionScreen::ScrollRect,
              &FunModeSelectionScreen::ScrollBar, &FunModeSelectionScreen::MainContent>()
      .operations<&FunModeSelectionScreen::SelectGameMode, &FunModeSelectionScreen::onPackModeSelect,
                  &FunModeSelectionScreen::onMultiplicationChartModeSelect,
                  &FunModeSelectionScreen::onBackButtonClick>()
      .privateOperations<&FunModeSelectionScreen::StartGame_Chart, &FunModeSelectionScreen::leave>();
  types.add<StickerScreen>()
      .fields<&StickerScreen::DefaultButtonOpen, &StickerScreen::BtnContainer,
              &StickerScreen::ScreenContainer, &StickerScreen::StickerBadge>()
      .operations<&StickerScreen::onCategoryButtonClick, &StickerScreen::onCloseButtonClick>();
  types.add<AnimHandlerToy>()
      .fields<&AnimHandlerToy::stickerEntry, &AnimHandlerToy::stickerClick, &AnimHandlerToy::particleEffect,
              &AnimHandlerToy::curve, &AnimHandlerToy::StickerDotContent, &AnimHandlerToy::ToyDotContent,
              &AnimHandlerToy::StampDotContent>()
      .operations<&AnimHandlerToy::OnClick, &AnimHandlerToy::OnValueChangedStickerContainer,
                  &AnimHandlerToy::OnValueChangedToyContainer,
                  &AnimHandlerToy::OnValueChangedStampContainer>();
}
