#include "engine/object/Types.h"

#include "parents/ShopController.h"
#include "parents/StoreEventManager.h"
#include "parents/gate/ModifyGrownUpScreen.h"
#include "parents/gate/NumberPad.h"
#include "parents/gate/ParentSectionScript.h"
#include "parents/report/DeleteReportcard.h"
#include "parents/report/ReportCard.h"
#include "parents/report/ReportTranslationerror.h"
#include "parents/screens/PageInvitation.h"
#include "parents/screens/ScrollPositionManager.h"
#include "parents/worksheets/Setting_Worksheet.h"
#include "parents/worksheets/WorksheetZoomPopup.h"
#include "parents/worksheets/worksheetController.h"

void registerParentTypes(engine::Types& types) {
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
  types.add<ScrollPositionManager>()
      .fields<&ScrollPositionManager::_mainContainer, &ScrollPositionManager::scrollArea_Container,
              &ScrollPositionManager::sectionHeaders, &ScrollPositionManager::sectionButtons,
              &ScrollPositionManager::minSectionGap, &ScrollPositionManager::sixthButtonUpwardOffset,
              &ScrollPositionManager::scrollRectToReset>()
      .operations<&ScrollPositionManager::CalculateAllPositions,
                  &ScrollPositionManager::CalculateAllPositionsWithoutReset>();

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
      .fields<&WorksheetZoomPopup::worksheet_Image>()
      .operations<&WorksheetZoomPopup::onBackBtnClick, &WorksheetZoomPopup::onBtnPrintClick,
                  &WorksheetZoomPopup::onBtnShareClick, &WorksheetZoomPopup::onClose,
                  &WorksheetZoomPopup::callPrint, &WorksheetZoomPopup::callShare>();
  types.add<PageInvitation>()
      .operations<&PageInvitation::OnClosebtnPressed, &PageInvitation::OnYesbtnPressed,
                  &PageInvitation::OnClose, &PageInvitation::OnYesButtonPress>();
  types.add<PintrestConformationPopup>().inherit<PageInvitation>();
  types.add<YoutubeWatchVideoScreen>().inherit<PageInvitation>();
}
