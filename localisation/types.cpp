/*
 * Makes the localisation components and their data known to the engine's type registry. A single
 * function goes through them and adds each type, chaining on its fields, its operations and, for a
 * derived type, its base. The members are given as pointers in template arguments, so one that is
 * renamed or made private stops the build here. The function keeps no state of its own; all it
 * learns goes into the registry it is handed.
 */
#include "engine/object/Types.h"

#include "localisation/LocaleManager.h"
#include "localisation/languages/DownloadingLanguage.h"
#include "localisation/languages/InitialLanguageSelect.h"
#include "localisation/languages/LanguageChangeHandler.h"
#include "localisation/languages/NoInternetConnectionErrorPopup.h"
#include "localisation/languages/PreferedLangugaeDownloadedPopup.h"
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

// A new component needs its header above, since pointers to its members require the full class,
// and an entry below. Bases stand before the types that inherit from them.
void registerLocalisationTypes(engine::Types& types) {
  // Members are picked one by one: what isn't named in a chain isn't registered by it, even if it
  // is public.
  types.add<InitialLanguageSelect>()
      .fields<&InitialLanguageSelect::HeadingLocalized, &InitialLanguageSelect::HeadingEnglish,
              &InitialLanguageSelect::EnglishText, &InitialLanguageSelect::OtherText,
              &InitialLanguageSelect::btnContinue, &InitialLanguageSelect::LeftBox,
              &InitialLanguageSelect::RightBox>()
      .operations<&InitialLanguageSelect::DeviceLanguageSelect, &InitialLanguageSelect::EnglishlanguageSelect,
                  &InitialLanguageSelect::OnContinueBtnClick>();
  // The spelling of the class and its members has to be the declared one, letter for letter, or
  // the entry doesn't compile.
  types.add<PreferedLangugaeDownloadedPopup>()
      .fields<&PreferedLangugaeDownloadedPopup::txtTitle,
              &PreferedLangugaeDownloadedPopup::buttonLeft_text_main,
              &PreferedLangugaeDownloadedPopup::buttonLeft_text_sub>()
      .operations<&PreferedLangugaeDownloadedPopup::onOtherLanguageClick,
                  &PreferedLangugaeDownloadedPopup::onEnglishLanguageClick>();
  types.add<AudioLanguageSet>()
      .fields<&AudioLanguageSet::fieldBtn, &AudioLanguageSet::labeltext, &AudioLanguageSet::number,
              &AudioLanguageSet::thisAudioSource>()
      .operations<&AudioLanguageSet::leftButtonPressed, &AudioLanguageSet::rightButtonPressed,
                  &AudioLanguageSet::OnplayButtonClicked, &AudioLanguageSet::OnEndEditClicked,
                  &AudioLanguageSet::OnBackClicked>();
  // SoundStatus, which Book_Animation asks before it plays a clip, is not among the fields, so it
  // isn't registered with the sounds here.
  types.add<AudioManager>()
      .fields<&AudioManager::buttonClickSound, &AudioManager::gamePlayClickSound,
              &AudioManager::audioSource>();
  // StartBackground is the one operation listed. startGamePlayMusic, which Book_Animation calls
  // directly in C++, needs no entry for that.
  types.add<BackgroundMusicController>()
      .fields<&BackgroundMusicController::BackgroundSource, &BackgroundMusicController::_SFX,
              &BackgroundMusicController::_Vocals, &BackgroundMusicController::_Motivational,
              &BackgroundMusicController::MainMenuMusic, &BackgroundMusicController::GamePlayMusic,
              &BackgroundMusicController::CarModeGamePlayMusic, &BackgroundMusicController::GiftCollectMusic,
              &BackgroundMusicController::GoodJobMusic, &BackgroundMusicController::LevelCompleted>()
      .operations<&BackgroundMusicController::StartBackground>();
  // Added by type alone. Other code reaches it through Instance(), as the number labels do to
  // convert digits and putOnShelves does to ask for the direction of reading.
  types.add<ArabicLanguageController>();
  types.add<EnglishToCurrentLocaleTextConvert>().fields<&EnglishToCurrentLocaleTextConvert::EnglishNumber>();
  // The two strings and the size are registered, but not the text, its default font or its default
  // size: onCreate takes those from the object itself. Both strings matter after a change of
  // language, because writeAnew leaves a label alone that shows neither of them.
  types.add<numberTextEngllishValue>()
      .fields<&numberTextEngllishValue::EnglishValue, &numberTextEngllishValue::OtherLangValue,
              &numberTextEngllishValue::sizeOfOwnDigits>();
  // The event is static and isn't registered; OnButtonClick raises it. isClickOnButton is private
  // and can't be named here, so a new button starts from true, with Western digits on its first
  // click.
  types.add<NumberdigitLangChange>().operations<&NumberdigitLangChange::OnButtonClick>();

  // The first three fields are settings, the last two record what has been done to the element.
  // The record is listed too, so that a copy of a turned element can know that it is turned
  // already. ChangeAnchor is public but isn't registered as an operation.
  types.add<LTR_RTL_Arabic>()
      .fields<&LTR_RTL_Arabic::IsTextDirectionChange, &LTR_RTL_Arabic::IsDirectionChange,
              &LTR_RTL_Arabic::isProse, &LTR_RTL_Arabic::IsConvertedToArabic,
              &LTR_RTL_Arabic::isTextTurned>();
  // Mirror is abstract, since turn() is pure virtual, so no object can be of this type alone. Its
  // entry holds what the three types below share: the delay, the record of being turned and
  // ChangeDirection.
  types.add<Mirror>()
      .fields<&Mirror::Delay, &Mirror::IsDirectionChange>()
      .operations<&Mirror::ChangeDirection>();
  // This type and the next add no members of their own to the registry. They differ from the base
  // in their override of turn(), which is found by the virtual call and needs no entry.
  types.add<MirrorDirectionForAllChild>().inherit<Mirror>();
  types.add<MirrorDirectionForAllChildMainmenu>().inherit<Mirror>();
  // Has a field of its own besides the inherited ones: the place the element may take once it is
  // turned.
  types.add<MirrorDirectionForSingleObject>()
      .inherit<Mirror>()
      .fields<&MirrorDirectionForSingleObject::PositionUpdate>();

  // ScrollToSelectedItem exists in SelectLanguagePopup as well. Each class registers its own, and
  // the two entries don't depend on each other.
  types.add<SelectLanguageFromSetting>()
      .fields<&SelectLanguageFromSetting::FlagPanel, &SelectLanguageFromSetting::FlagPattern,
              &SelectLanguageFromSetting::scroll>()
      .operations<&SelectLanguageFromSetting::onFlag_btnClick, &SelectLanguageFromSetting::onCloseBtn,
                  &SelectLanguageFromSetting::ScrollToSelectedItem>();
  // An operation is named without its parameters, so a second overload of one of these names would
  // make its entry ambiguous and stop the build.
  types.add<SelectLanguagePopup>()
      .fields<&SelectLanguagePopup::Content_Filtered, &SelectLanguagePopup::Content_All,
              &SelectLanguagePopup::ScrollContent, &SelectLanguagePopup::CloneObject,
              &SelectLanguagePopup::btnContinue, &SelectLanguagePopup::btnOtherLang,
              &SelectLanguagePopup::btnEnglishLang, &SelectLanguagePopup::btnFeedback,
              &SelectLanguagePopup::Title, &SelectLanguagePopup::title_filtered,
              &SelectLanguagePopup::title_All, &SelectLanguagePopup::topShadow,
              &SelectLanguagePopup::bottomShadow, &SelectLanguagePopup::scroll,
              &SelectLanguagePopup::selectedMainColor, &SelectLanguagePopup::SelectedSubColor,
              &SelectLanguagePopup::defaultMainColor, &SelectLanguagePopup::defaultSubColor>()
      .operations<
          &SelectLanguagePopup::OnButtonLanguageItemClick, &SelectLanguagePopup::OnButtonEnglishLangClick,
          &SelectLanguagePopup::OnButtonOtherLangClick, &SelectLanguagePopup::OnContinueButtonClick,
          &SelectLanguagePopup::OnBackbuttonClicked, &SelectLanguagePopup::onTranslationFeedbackButtonClicked,
          &SelectLanguagePopup::OnScrollValueChanged, &SelectLanguagePopup::OnClose,
          &SelectLanguagePopup::ScrollToSelectedItem>();
  types.add<SelectNumber_locale>()
      .fields<&SelectNumber_locale::btn_1, &SelectNumber_locale::btn_2, &SelectNumber_locale::NumList>()
      .operations<&SelectNumber_locale::OnNumberLocalizeButtonClick, &SelectNumber_locale::onCloseButtonClick,
                  &SelectNumber_locale::closePopup>();

  // C++ gives enumerators no names at run time, so each is paired with its text by hand. A new
  // LanguageType needs a pair of its own here.
  types.values<LanguageType>({{"LTR", LanguageType::LTR}, {"RTL", LanguageType::RTL}});
  // Plain data of one language, with no operations. langaugeSequence is spelt as the member is; a
  // change has to be made in both places.
  types.add<Locale>()
      .fields<&Locale::languageName, &Locale::languageTitle, &Locale::languageLocale, &Locale::languageType,
              &Locale::isAvailable, &Locale::langaugeSequence, &Locale::LanguageFont, &Locale::regionData>();
  // The name is passed as text here, unlike those of the fields above. Renaming LocaleManagerData
  // therefore leaves "Locale" as it is.
  types.add<LocaleData>().items("Locale", &LocaleData::LocaleManagerData);
  // Nothing in it is registered beyond the type. The labels use it through Instance() and its
  // static OnLocaleChangedEvent.
  types.add<LocaleManager>();
  types.add<LanguageChangeHandler>()
      .fields<&LanguageChangeHandler::languageName>()
      .operations<&LanguageChangeHandler::OnNextButtonPressed,
                  &LanguageChangeHandler::OnPreviousButtonPressed>();
  types.add<LocaleText_uGUI>().fields<&LocaleText_uGUI::txtID, &LocaleText_uGUI::isUpdateFont>();
  // Takes txtID and isUpdateFont from the base and adds NumberLocalize, so the base's fields must
  // not be listed a second time.
  types.add<LocaleText_uGUI_Custom>()
      .inherit<LocaleText_uGUI>()
      .fields<&LocaleText_uGUI_Custom::NumberLocalize>();
  types.add<SoundTestPanel>()
      .fields<&SoundTestPanel::inputNo, &SoundTestPanel::txtBundleName>()
      .operations<&SoundTestPanel::OnPreviousButtonClick, &SoundTestPanel::OnNextButtonClick,
                  &SoundTestPanel::OnPlaySoundButtonClick>();
  // Without fields or operations: the type itself is all that is registered of it.
  types.add<LineSpacing>();
  types.add<MainScreenRTLPositionUpdate>()
      .fields<&MainScreenRTLPositionUpdate::MainScreeRTLLanguagePositionUpdate,
              &MainScreenRTLPositionUpdate::MainScreeRTLLanguagePositionUpdateVector3,
              &MainScreenRTLPositionUpdate::OtherLanguagePositionUpdateVector3>();
  // Has operations but no fields, so no reference to another element is registered for this popup.
  types.add<NoInternetConnectionErrorPopup>()
      .operations<&NoInternetConnectionErrorPopup::OnClose, &NoInternetConnectionErrorPopup::onBackClick>();
  types.add<SlowInternetConnectionErrorPopup>()
      .fields<&SlowInternetConnectionErrorPopup::btn_Wait, &SlowInternetConnectionErrorPopup::btn_Skip,
              &SlowInternetConnectionErrorPopup::btnClose, &SlowInternetConnectionErrorPopup::txtTitle>()
      .operations<&SlowInternetConnectionErrorPopup::OnWaitButtonClick,
                  &SlowInternetConnectionErrorPopup::OnSkipButtonClick,
                  &SlowInternetConnectionErrorPopup::onBackClick,
                  &SlowInternetConnectionErrorPopup::AutoCloseScreen>();
  types.add<TranslationfeedbackPopup>()
      .fields<&TranslationfeedbackPopup::InputField>()
      .operations<&TranslationfeedbackPopup::OnStartInputField, &TranslationfeedbackPopup::OnEnterFieldEnd,
                  &TranslationfeedbackPopup::OnSendBtnClick, &TranslationfeedbackPopup::OnCloseBtnClick,
                  &TranslationfeedbackPopup::CloseInvoke, &TranslationfeedbackPopup::showEnjoyingGamePopup>();
  types.add<DownloadingLanguage>()
      .fields<&DownloadingLanguage::downloadingProgress, &DownloadingLanguage::downloadingContent,
              &DownloadingLanguage::bar, &DownloadingLanguage::closeButton>()
      .operations<&DownloadingLanguage::OnCloseButtonPressed, &DownloadingLanguage::EnableCloseButton,
                  &DownloadingLanguage::ShowContinueInEnglish>();
}
