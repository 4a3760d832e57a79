#include "engine/object/Types.h"

#include "parents/ShopController.h"
#include "parents/StoreEventManager.h"
#include "parents/about/AboutPage.h"
#include "parents/about/AboutusNew.h"
#include "parents/about/QuickFactsScrollManager.h"
#include "parents/film/OurStory_Video.h"
#include "parents/friends/ScrollHandlerZorbiFriends.h"
#include "parents/friends/ShopPopUp.h"
#include "parents/friends/SpotAdsController.h"
#include "parents/friends/SpotAds_Screen.h"
#include "parents/friends/ZorbiFriendsMainScreen.h"
#include "parents/gate/ModifyGrownUpScreen.h"
#include "parents/gate/NumberPad.h"
#include "parents/gate/ParentSectionScript.h"
#include "parents/home/FounderMessage.h"
#include "parents/home/Setting_Home.h"
#include "parents/home/ShareButtonAnimation.h"
#include "parents/home/SloganUpdate.h"
#include "parents/panel/SettingCanvasAnimation.h"
#include "parents/panel/Setting_Panel_New.h"
#include "parents/report/DeleteReportcard.h"
#include "parents/report/ReportCard.h"
#include "parents/report/ReportTranslationerror.h"
#include "parents/screens/PageInvitation.h"
#include "parents/settings/HideMainScreenButtons.h"
#include "parents/settings/Setting_Screen.h"
#include "parents/settings/VisibleMode.h"
#include "parents/stars/NativeReview_Manager.h"
#include "parents/stars/starforgame.h"
#include "parents/worksheets/Setting_Worksheet.h"
#include "parents/worksheets/WorksheetZoomPopup.h"
#include "parents/worksheets/worksheetController.h"

namespace {

/// The world outside: our other games, videos and the shop.
void registerWaysOut(engine::Types& types) {
  types.add<SpotAdsClass>()
      .fields<&SpotAdsClass::ApplicationName, &SpotAdsClass::GooglePackageName, &SpotAdsClass::banner>();
  types.add<SpotAdsList>().items("app", &SpotAdsList::lstSpotAdsDisplay);
  types.add<SpotAdsController>().fields<&SpotAdsController::list>();
  types.add<SpotAds_Screen>()
      .fields<&SpotAds_Screen::BigBaneerPanel, &SpotAds_Screen::imgAds, &SpotAds_Screen::icon,
              &SpotAds_Screen::NoInternet, &SpotAds_Screen::btnDownload, &SpotAds_Screen::selectedImage,
              &SpotAds_Screen::CurrentActiveGame>()
      .operations<&SpotAds_Screen::onGameIconButtonClick, &SpotAds_Screen::onDownloadOrPlayButtonClick,
                  &SpotAds_Screen::OpenApplication>();
  types.add<WaysOut>()
      .fields<&WaysOut::apps, &WaysOut::videos, &WaysOut::channel, &WaysOut::shop>()
      .operations<&WaysOut::onGameIconButtonClick, &WaysOut::OnVideosButtonClick,
                  &WaysOut::OnVisitButtonClick, &WaysOut::OnShopButtonClick>();
  types.add<Setting_ZorbiFriends>().inherit<WaysOut>();
  types.add<ChildsWaysOut>()
      .inherit<WaysOut>()
      .operations<&ChildsWaysOut::OnCloseButtonClick, &ChildsWaysOut::leave, &ChildsWaysOut::goOn>();
  types.add<ZorbiFriendsMainScreen>().inherit<ChildsWaysOut>().fields<&ZorbiFriendsMainScreen::wide>();
  types.add<ShopPopUp>()
      .inherit<ChildsWaysOut>()
      .fields<&ShopPopUp::toys, &ShopPopUp::contents, &ShopPopUp::Content>()
      .operations<&ShopPopUp::HeaderButtonClick, &ShopPopUp::OnToysButtonClick,
                  &ShopPopUp::OnItemsButtonClick, &ShopPopUp::OnSeeAllClick>();
  types.add<ScrollHandlerZorbiFriends>()
      .fields<&ScrollHandlerZorbiFriends::instNextAnimationTime, &ScrollHandlerZorbiFriends::dots>()
      .operations<&ScrollHandlerZorbiFriends::showLeft, &ScrollHandlerZorbiFriends::showRight,
                  &ScrollHandlerZorbiFriends::OnValueChanged_Scroll,
                  &ScrollHandlerZorbiFriends::MoreAppsAnimationMove>();
}

}  // namespace

void registerParentTypes(engine::Types& types) {
  registerWaysOut(types);
  types.add<StoreEventManager>();
  types.add<NumberPad>();
  types.add<ParentSectionScript>()
      .fields<&ParentSectionScript::UserGuide, &ParentSectionScript::RandomPassword,
              &ParentSectionScript::NewInput, &ParentSectionScript::MiniText,
              &ParentSectionScript::passwordText, &ParentSectionScript::PasswordContent,
              &ParentSectionScript::InputBack, &ParentSectionScript::Father, &ParentSectionScript::Mother>()
      .operations<&ParentSectionScript::OnNumberClick, &ParentSectionScript::OnInputBack,
                  &ParentSectionScript::OnCloseButtonPressed, &ParentSectionScript::leave>();
  types.add<ModifyGrownUpScreen>()
      .fields<&ModifyGrownUpScreen::defaultoption, &ModifyGrownUpScreen::add, &ModifyGrownUpScreen::sub,
              &ModifyGrownUpScreen::mul, &ModifyGrownUpScreen::Numbers, &ModifyGrownUpScreen::numbersChild>()
      .operations<&ModifyGrownUpScreen::onDefaultSelect, &ModifyGrownUpScreen::onAddSelect,
                  &ModifyGrownUpScreen::onSubSelect, &ModifyGrownUpScreen::onMulSelect,
                  &ModifyGrownUpScreen::onCloseButtonClick, &ModifyGrownUpScreen::closePopup>();
  types.add<PanelTab>()
      .fields<&PanelTab::page, &PanelTab::addresses, &PanelTab::isForCars, &PanelTab::ring>();
  types.add<Setting_Panel_New>()
      .fields<&Setting_Panel_New::tabs, &Setting_Panel_New::Content, &Setting_Panel_New::pages>()
      .operations<&Setting_Panel_New::TapOnTopObjectToScreenChanges, &Setting_Panel_New::onCloseButtonPressed,
                  &Setting_Panel_New::Close, &Setting_Panel_New::ResetmainScreenButtons,
                  &Setting_Panel_New::CallNativeReview>();
  types.add<SettingCanvasAnimation>().fields<&SettingCanvasAnimation::lstCanvasObjects>();
  types.add<Setting_Screen>()
      .fields<&Setting_Screen::toggle_Music, &Setting_Screen::toggle_Sound,
              &Setting_Screen::toggle_VerbalPraise, &Setting_Screen::IsHintShowEverytimeBtn,
              &Setting_Screen::toggle_ReportGenerate, &Setting_Screen::toggle_CharacterIntro,
              &Setting_Screen::numberRangeOption, &Setting_Screen::childName, &Setting_Screen::addChild,
              &Setting_Screen::textSelectLangTitle, &Setting_Screen::textDeviceTitle,
              &Setting_Screen::textCurrentLang, &Setting_Screen::left, &Setting_Screen::right,
              &Setting_Screen::ways, &Setting_Screen::story, &Setting_Screen::stars,
              &Setting_Screen::translationError, &Setting_Screen::Father, &Setting_Screen::Mother>()
      .operations<&Setting_Screen::onMusicClick, &Setting_Screen::onSoundClick,
                  &Setting_Screen::onVerbalPraiseClick, &Setting_Screen::onShowHintEveryTimeBtnON,
                  &Setting_Screen::onReportGenerateClick, &Setting_Screen::onCharacterIntroClick,
                  &Setting_Screen::onNumbesrRangeOptionsClick, &Setting_Screen::onAddChildClick,
                  &Setting_Screen::onSelectLanguageClick, &Setting_Screen::onReportCardClick,
                  &Setting_Screen::onVisibleModeClick, &Setting_Screen::spawnHideMainScreenButtonPopUp,
                  &Setting_Screen::spawnGrownUPScreenModifyPopUp,
                  &Setting_Screen::onReportTranslationErrorClick, &Setting_Screen::OnVideoButtonPressed,
                  &Setting_Screen::onReviewClick, &Setting_Screen::onShareClick>();
  types.add<VisibleMode>()
      .fields<&VisibleMode::mainContainer>()
      .operations<&VisibleMode::GamePlayModeVisible, &VisibleMode::OnCloseButtonPressed,
                  &VisibleMode::leave>();
  types.add<HideMainScreenButtons>()
      .fields<&HideMainScreenButtons::IsMoreBtn, &HideMainScreenButtons::IsOurStorybtn,
              &HideMainScreenButtons::IsZorbiRoombtn>()
      .operations<&HideMainScreenButtons::IsMoreApp, &HideMainScreenButtons::IsOurStory,
                  &HideMainScreenButtons::IsZorbiRoom, &HideMainScreenButtons::onCloseClick,
                  &HideMainScreenButtons::leave>();
  types.add<ScrollPositionManager>()
      .fields<&ScrollPositionManager::_mainContainer, &ScrollPositionManager::scrollArea_Container,
              &ScrollPositionManager::sectionHeaders, &ScrollPositionManager::sectionButtons,
              &ScrollPositionManager::minSectionGap, &ScrollPositionManager::sixthButtonUpwardOffset,
              &ScrollPositionManager::scrollRectToReset>()
      .operations<&ScrollPositionManager::CalculateAllPositions,
                  &ScrollPositionManager::CalculateAllPositionsWithoutReset>();

  types.add<AboutusNew>()
      .fields<&AboutusNew::Content, &AboutusNew::ButtonOurStory, &AboutusNew::ButtonForParents,
              &AboutusNew::BlueActiveBg, &AboutusNew::OurStoryContent, &AboutusNew::ForParentContent,
              &AboutusNew::shareButton, &AboutusNew::scroll, &AboutusNew::scrollbarPoint,
              &AboutusNew::scrollPositionManager, &AboutusNew::handle, &AboutusNew::ForParentText,
              &AboutusNew::ForParentsFoundersText, &AboutusNew::invitation>()
      .operations<&AboutusNew::HeaderButtonClick, &AboutusNew::OnCurrentValuechanged, &AboutusNew::moveHandle,
                  &AboutusNew::OnShareButtonClick, &AboutusNew::OnBtnCloseClick, &AboutusNew::onPageClick,
                  &AboutusNew::Close, &AboutusNew::CheckReviewConditions>();
  types.add<AboutPage>()
      .operations<&AboutPage::onShareClick, &AboutPage::onCloseButtonPressed, &AboutPage::Close>();
  types.add<QuickFactsScrollManager>()
      .fields<&QuickFactsScrollManager::circlePanel, &QuickFactsScrollManager::rest,
              &QuickFactsScrollManager::first>();

  types.add<ShopController>();
  types.add<ReportCard>()
      .fields<&ReportCard::ReportcardContent, &ReportCard::DataRow, &ReportCard::List, &ReportCard::Bar,
              &ReportCard::DeleteButton, &ReportCard::Titlebar, &ReportCard::NoReportCard,
              &ReportCard::UserName>()
      .operations<&ReportCard::OnDeleteButtonPress, &ReportCard::OnCloseButtonPressed,
                  &ReportCard::askToDelete, &ReportCard::onClose>();
  types.add<DeleteReportcard>()
      .operations<&DeleteReportcard::YesButton, &DeleteReportcard::NoButton, &DeleteReportcard::empty,
                  &DeleteReportcard::onClose>();
  types.add<ReportTranslationerror>()
      .fields<&ReportTranslationerror::InputField, &ReportTranslationerror::SendButton>()
      .operations<&ReportTranslationerror::OnSendButtonPressed, &ReportTranslationerror::OnCloseButtonPressed,
                  &ReportTranslationerror::onClose>();
  types.add<worksheetController>();
  types.add<Setting_Worksheet>()
      .fields<&Setting_Worksheet::isCalledWorkSheetFromPopup, &Setting_Worksheet::tran_WorkSheet,
              &Setting_Worksheet::tran_ColoringPage, &Setting_Worksheet::tran_TopWorkSheet,
              &Setting_Worksheet::tran_TopColoringPage, &Setting_Worksheet::btnPinboard>()
      .operations<&Setting_Worksheet::onTopPanelButtonClick, &Setting_Worksheet::onDownloadButtonClick,
                  &Setting_Worksheet::onZoomButtonClick, &Setting_Worksheet::onPintrestButtonClick,
                  &Setting_Worksheet::onCloseClick, &Setting_Worksheet::ShowYoutubeWatchVideoScreen,
                  &Setting_Worksheet::RedirectToPintrestSite, &Setting_Worksheet::onClose,
                  &Setting_Worksheet::showProgress>();
  types.add<WorksheetZoomPopup>()
      .fields<&WorksheetZoomPopup::worksheet_Image, &WorksheetZoomPopup::btnPrint,
              &WorksheetZoomPopup::printing>()
      .operations<&WorksheetZoomPopup::onBackBtnClick, &WorksheetZoomPopup::onBtnPrintClick,
                  &WorksheetZoomPopup::onBtnShareClick, &WorksheetZoomPopup::onClose,
                  &WorksheetZoomPopup::callPrint, &WorksheetZoomPopup::callShare>();
  types.add<PageInvitation>()
      .operations<&PageInvitation::OnClosebtnPressed, &PageInvitation::OnYesbtnPressed,
                  &PageInvitation::OnClose, &PageInvitation::OnYesButtonPress>();
  types.add<NativeReview_Manager>()
      .operations<&NativeReview_Manager::requestreview, &NativeReview_Manager::ShowNativeReview>();
  types.add<SloganUpdate>();
  types.add<ShareButtonAnimation>();
  types.add<Setting_Home>()
      .fields<&Setting_Home::block, &Setting_Home::message, &Setting_Home::greeting, &Setting_Home::plain,
              &Setting_Home::full, &Setting_Home::rows, &Setting_Home::btnRateUs, &Setting_Home::feedbackbtn,
              &Setting_Home::btnRateUs_2, &Setting_Home::feedbackbtn_2, &Setting_Home::btn_Youtube,
              &Setting_Home::shopPage, &Setting_Home::friends>()
      .operations<&Setting_Home::onSocialPlatfomFollowButtonClicked, &Setting_Home::onRateUsButtonClicked,
                  &Setting_Home::onOurStoreVideoButtonClicked, &Setting_Home::onLetterClicked,
                  &Setting_Home::onWorksheetsClicked, &Setting_Home::onPrintAbleButtonClicked,
                  &Setting_Home::OnShopButtonClick, &Setting_Home::onGiphyButtonClicked,
                  &Setting_Home::onTranslationFeedbackButtonClicked, &Setting_Home::CheckRateusConditions>();
  types.add<StarForRateUs>()
      .fields<&StarForRateUs::starContainer, &StarForRateUs::tick>()
      .operations<&StarForRateUs::onStarClick, &StarForRateUs::report>();
  types.add<starforgame>()
      .fields<&starforgame::MainContainer, &starforgame::starContainer, &starforgame::ThanksContainer,
              &starforgame::ThankFor4Container, &starforgame::txt_5starLoveGame, &starforgame::InputField,
              &starforgame::SendButton>()
      .operations<&starforgame::OnStartInputField, &starforgame::OnSendBtnClick,
                  &starforgame::Close_Button_Pressed, &starforgame::OnCloseButton>();
  types.add<AnimatedGifsPopupScript>()
      .inherit<PageInvitation>()
      .fields<&AnimatedGifsPopupScript::labels>()
      .operations<&AnimatedGifsPopupScript::OnAnimatedGifsButtonClicked>();
  types.add<PintrestConformationPopup>().inherit<PageInvitation>();
  types.add<YoutubeWatchVideoScreen>().inherit<PageInvitation>();
  types.add<OurStory_Video>()
      .fields<&OurStory_Video::thisVideoplayer, &OurStory_Video::btn_Play, &OurStory_Video::btn_Pause,
              &OurStory_Video::btn_Replay, &OurStory_Video::btn_Download, &OurStory_Video::comingBar,
              &OurStory_Video::comingText, &OurStory_Video::btn_Motivations, &OurStory_Video::btn_AllScreen,
              &OurStory_Video::FillBar>()
      .operations<&OurStory_Video::onPlayButtonPressed, &OurStory_Video::onPauseButtonPressed,
                  &OurStory_Video::onReplayButtonPressed, &OurStory_Video::onShareButtonClicked,
                  &OurStory_Video::onCloseButtonPressed, &OurStory_Video::onClickAnyPlace,
                  &OurStory_Video::DisplayMessage, &OurStory_Video::DisablePauseButton,
                  &OurStory_Video::shareWithImage>();
  types.add<FounderMessage>()
      .fields<&FounderMessage::thisAudioSource, &FounderMessage::soundPlayGameobject,
              &FounderMessage::progressBarContainer, &FounderMessage::ProgressBarParent,
              &FounderMessage::txtCurrentTime, &FounderMessage::txtRemainingTime, &FounderMessage::disc,
              &FounderMessage::arm, &FounderMessage::notes, &FounderMessage::light>()
      .operations<&FounderMessage::onSpeechNormalPlayButtonClicked, &FounderMessage::CurrentSpeechPlay,
                  &FounderMessage::DisplayDownloadingProgressText>();
}
