#include "engine/object/Types.h"

#include "localisation/LocaleManager.h"
#include "localisation/languages/DownloadingLanguage.h"
#include "localisation/languages/LanguageChangeHandler.h"
#include "localisation/languages/NoInternetConnectionErrorPopup.h"
#include "localisation/languages/SelectLanguageFromSetting.h"
#include "localisation/languages/SelectLanguagePopup.h"
#include "localisation/languages/SelectNumber_locale.h"
#include "localisation/languages/SlowInternetConnectionErrorPopup.h"
#include "localisation/languages/TranslationfeedbackPopup.h"
#include "localisation/sound/AudioLanguageSet.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "localisation/sound/SoundTestPanel.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "localisation/texts/EnglishToCurrentLocaleTextConvert.h"
#include "localisation/texts/LineSpacing.h"
#include "localisation/texts/LocaleText_uGUI.h"
#include "localisation/texts/MainScreenRTLPositionUpdate.h"
#include "localisation/texts/Mirroring.h"
#include "localisation/texts/numberTextEngllishValue.h"

void registerLocalisationTypes(engine::Types& types) {
  types.add<AudioLanguageSet>("AudioLanguageSet")
      .field("fieldBtn", &AudioLanguageSet::fieldBtn)
      .field("labeltext", &AudioLanguageSet::labeltext)
      .field("number", &AudioLanguageSet::number)
      .field("thisAudioSource", &AudioLanguageSet::thisAudioSource)
      .operation("leftButtonPressed", &AudioLanguageSet::leftButtonPressed)
      .operation("rightButtonPressed", &AudioLanguageSet::rightButtonPressed)
      .operation("OnplayButtonClicked", &AudioLanguageSet::OnplayButtonClicked)
      .operation("OnEndEditClicked", &AudioLanguageSet::OnEndEditClicked)
      .operation("OnBackClicked", &AudioLanguageSet::OnBackClicked);
  types.add<AudioManager>("AudioManager")
      .field("buttonClickSound", &AudioManager::buttonClickSound)
      .field("gamePlayClickSound", &AudioManager::gamePlayClickSound)
      .field("audioSource", &AudioManager::audioSource);
  types.add<BackgroundMusicController>("BackgroundMusicController")
      .field("BackgroundSource", &BackgroundMusicController::BackgroundSource)
      .field("_SFX", &BackgroundMusicController::_SFX)
      .field("_Vocals", &BackgroundMusicController::_Vocals)
      .field("_Motivational", &BackgroundMusicController::_Motivational)
      .field("MainMenuMusic", &BackgroundMusicController::MainMenuMusic)
      .field("GamePlayMusic", &BackgroundMusicController::GamePlayMusic)
      .field("CarModeGamePlayMusic", &BackgroundMusicController::CarModeGamePlayMusic)
      .field("GiftCollectMusic", &BackgroundMusicController::GiftCollectMusic)
      .field("GoodJobMusic", &BackgroundMusicController::GoodJobMusic)
      .field("LevelCompleted", &BackgroundMusicController::LevelCompleted)
      .operation("StartBackground", &BackgroundMusicController::StartBackground);
  types.add<ArabicLanguageController>("ArabicLanguageController");
  types.add<EnglishToCurrentLocaleTextConvert>("EnglishToCurrentLocaleTextConvert")
      .field("EnglishNumber", &EnglishToCurrentLocaleTextConvert::EnglishNumber);
  types.add<numberTextEngllishValue>("numberTextEngllishValue")
      .field("EnglishValue", &numberTextEngllishValue::EnglishValue)
      .field("OtherLangValue", &numberTextEngllishValue::OtherLangValue);
  types.add<NumberdigitLangChange>("NumberdigitLangChange")
      .operation("OnButtonClick", &NumberdigitLangChange::OnButtonClick);

  types.add<LTR_RTL_Arabic>("LTR_RTL_Arabic")
      .field("IsTextDirectionChange", &LTR_RTL_Arabic::IsTextDirectionChange)
      .field("IsDirectionChange", &LTR_RTL_Arabic::IsDirectionChange)
      .field("IsConvertedToArabic", &LTR_RTL_Arabic::IsConvertedToArabic);
  types.add<Mirror>("Mirror")
      .field("Delay", &Mirror::Delay)
      .field("IsDirectionChange", &Mirror::IsDirectionChange)
      .operation("ChangeDirection", &Mirror::ChangeDirection);
  types.add<MirrorDirectionForAllChild>("MirrorDirectionForAllChild").inherit<Mirror>();
  types.add<MirrorDirectionForAllChildMainmenu>("MirrorDirectionForAllChildMainmenu").inherit<Mirror>();
  types.add<MirrorDirectionForSingleObject>("MirrorDirectionForSingleObject")
      .inherit<Mirror>()
      .field("PositionUpdate", &MirrorDirectionForSingleObject::PositionUpdate);

  types.add<SelectLanguageFromSetting>("SelectLanguageFromSetting")
      .field("FlagPanel", &SelectLanguageFromSetting::FlagPanel)
      .field("FlagPattern", &SelectLanguageFromSetting::FlagPattern)
      .field("scroll", &SelectLanguageFromSetting::scroll)
      .operation("onFlag_btnClick", &SelectLanguageFromSetting::onFlag_btnClick)
      .operation("onCloseBtn", &SelectLanguageFromSetting::onCloseBtn)
      .operation("ScrollToSelectedItem", &SelectLanguageFromSetting::ScrollToSelectedItem);
  types.add<SelectLanguagePopup>("SelectLanguagePopup")
      .field("Content_Filtered", &SelectLanguagePopup::Content_Filtered)
      .field("Content_All", &SelectLanguagePopup::Content_All)
      .field("ScrollContent", &SelectLanguagePopup::ScrollContent)
      .field("CloneObject", &SelectLanguagePopup::CloneObject)
      .field("btnContinue", &SelectLanguagePopup::btnContinue)
      .field("btnOtherLang", &SelectLanguagePopup::btnOtherLang)
      .field("btnEnglishLang", &SelectLanguagePopup::btnEnglishLang)
      .field("btnFeedback", &SelectLanguagePopup::btnFeedback)
      .field("Title", &SelectLanguagePopup::Title)
      .field("title_filtered", &SelectLanguagePopup::title_filtered)
      .field("title_All", &SelectLanguagePopup::title_All)
      .field("topShadow", &SelectLanguagePopup::topShadow)
      .field("bottomShadow", &SelectLanguagePopup::bottomShadow)
      .field("scroll", &SelectLanguagePopup::scroll)
      .field("selectedMainColor", &SelectLanguagePopup::selectedMainColor)
      .field("SelectedSubColor", &SelectLanguagePopup::SelectedSubColor)
      .field("defaultMainColor", &SelectLanguagePopup::defaultMainColor)
      .field("defaultSubColor", &SelectLanguagePopup::defaultSubColor)
      .operation("OnButtonLanguageItemClick", &SelectLanguagePopup::OnButtonLanguageItemClick)
      .operation("OnButtonEnglishLangClick", &SelectLanguagePopup::OnButtonEnglishLangClick)
      .operation("OnButtonOtherLangClick", &SelectLanguagePopup::OnButtonOtherLangClick)
      .operation("OnContinueButtonClick", &SelectLanguagePopup::OnContinueButtonClick)
      .operation("OnBackbuttonClicked", &SelectLanguagePopup::OnBackbuttonClicked)
      .operation("onTranslationFeedbackButtonClicked",
                 &SelectLanguagePopup::onTranslationFeedbackButtonClicked)
      .operation("OnScrollValueChanged", &SelectLanguagePopup::OnScrollValueChanged)
      .operation("OnClose", &SelectLanguagePopup::OnClose)
      .operation("ScrollToSelectedItem", &SelectLanguagePopup::ScrollToSelectedItem);
  types.add<SelectNumber_locale>("SelectNumber_locale")
      .field("btn_1", &SelectNumber_locale::btn_1)
      .field("btn_2", &SelectNumber_locale::btn_2)
      .field("NumList", &SelectNumber_locale::NumList)
      .operation("OnNumberLocalizeButtonClick", &SelectNumber_locale::OnNumberLocalizeButtonClick)
      .operation("onCloseButtonClick", &SelectNumber_locale::onCloseButtonClick)
      .operation("closePopup", &SelectNumber_locale::closePopup);

  types.values<LanguageType>({{"LTR", LanguageType::LTR}, {"RTL", LanguageType::RTL}});
  types.add<Locale>("Locale")
      .field("languageName", &Locale::languageName)
      .field("languageTitle", &Locale::languageTitle)
      .field("languageLocale", &Locale::languageLocale)
      .field("languageType", &Locale::languageType)
      .field("isAvailable", &Locale::isAvailable)
      .field("langaugeSequence", &Locale::langaugeSequence)
      .field("LanguageFont", &Locale::LanguageFont)
      .field("regionData", &Locale::regionData);
  types.add<LocaleData>("LocaleData").items("Locale", &LocaleData::LocaleManagerData);
  types.add<LocaleManager>("LocaleManager");
  types.add<LanguageChangeHandler>("LanguageChangeHandler")
      .field("languageName", &LanguageChangeHandler::languageName)
      .operation("OnNextButtonPressed", &LanguageChangeHandler::OnNextButtonPressed)
      .operation("OnPreviousButtonPressed", &LanguageChangeHandler::OnPreviousButtonPressed);
  types.add<LocaleText_uGUI>("LocaleText_uGUI")
      .field("txtID", &LocaleText_uGUI::txtID)
      .field("isUpdateFont", &LocaleText_uGUI::isUpdateFont);
  types.add<LocaleText_uGUI_Custom>("LocaleText_uGUI_Custom")
      .inherit<LocaleText_uGUI>()
      .field("NumberLocalize", &LocaleText_uGUI_Custom::NumberLocalize);
  types.add<SoundTestPanel>("SoundTestPanel")
      .field("inputNo", &SoundTestPanel::inputNo)
      .field("txtBundleName", &SoundTestPanel::txtBundleName)
      .operation("OnPreviousButtonClick", &SoundTestPanel::OnPreviousButtonClick)
      .operation("OnNextButtonClick", &SoundTestPanel::OnNextButtonClick)
      .operation("OnPlaySoundButtonClick", &SoundTestPanel::OnPlaySoundButtonClick);
  types.add<LineSpacing>("LineSpacing");
  types.add<MainScreenRTLPositionUpdate>("MainScreenRTLPositionUpdate")
      .field("MainScreeRTLLanguagePositionUpdate",
             &MainScreenRTLPositionUpdate::MainScreeRTLLanguagePositionUpdate)
      .field("MainScreeRTLLanguagePositionUpdateVector3",
             &MainScreenRTLPositionUpdate::MainScreeRTLLanguagePositionUpdateVector3)
      .field("OtherLanguagePositionUpdateVector3",
             &MainScreenRTLPositionUpdate::OtherLanguagePositionUpdateVector3);
  types.add<NoInternetConnectionErrorPopup>("NoInternetConnectionErrorPopup")
      .operation("OnClose", &NoInternetConnectionErrorPopup::OnClose)
      .operation("onBackClick", &NoInternetConnectionErrorPopup::onBackClick);
  types.add<SlowInternetConnectionErrorPopup>("SlowInternetConnectionErrorPopup")
      .field("btn_Wait", &SlowInternetConnectionErrorPopup::btn_Wait)
      .field("btn_Skip", &SlowInternetConnectionErrorPopup::btn_Skip)
      .field("btnClose", &SlowInternetConnectionErrorPopup::btnClose)
      .field("txtTitle", &SlowInternetConnectionErrorPopup::txtTitle)
      .operation("OnWaitButtonClick", &SlowInternetConnectionErrorPopup::OnWaitButtonClick)
      .operation("OnSkipButtonClick", &SlowInternetConnectionErrorPopup::OnSkipButtonClick)
      .operation("onBackClick", &SlowInternetConnectionErrorPopup::onBackClick)
      .operation("AutoCloseScreen", &SlowInternetConnectionErrorPopup::AutoCloseScreen);
  types.add<TranslationfeedbackPopup>("TranslationfeedbackPopup")
      .field("InputField", &TranslationfeedbackPopup::InputField)
      .operation("OnStartInputField", &TranslationfeedbackPopup::OnStartInputField)
      .operation("OnEnterFieldEnd", &TranslationfeedbackPopup::OnEnterFieldEnd)
      .operation("OnSendBtnClick", &TranslationfeedbackPopup::OnSendBtnClick)
      .operation("OnCloseBtnClick", &TranslationfeedbackPopup::OnCloseBtnClick)
      .operation("CloseInvoke", &TranslationfeedbackPopup::CloseInvoke)
      .operation("showEnjoyingGamePopup", &TranslationfeedbackPopup::showEnjoyingGamePopup);
  types.add<DownloadingLanguage>("DownloadingLanguage")
      .field("downloadingProgress", &DownloadingLanguage::downloadingProgress)
      .field("downloadingContent", &DownloadingLanguage::downloadingContent)
      .field("bar", &DownloadingLanguage::bar)
      .field("closeButton", &DownloadingLanguage::closeButton)
      .operation("OnCloseButtonPressed", &DownloadingLanguage::OnCloseButtonPressed)
      .operation("EnableCloseButton", &DownloadingLanguage::EnableCloseButton)
      .operation("ShowContinueInEnglish", &DownloadingLanguage::ShowContinueInEnglish);
}
