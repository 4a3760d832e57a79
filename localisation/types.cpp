#include "engine/object/Types.h"

#include "localisation/ArabicLanguageController.h"
#include "localisation/AudioManager.h"
#include "localisation/BackgroundMusicController.h"
#include "localisation/EnglishToCurrentLocaleTextConvert.h"
#include "localisation/LocaleManager.h"
#include "localisation/LocaleText_uGUI.h"
#include "localisation/Mirroring.h"
#include "localisation/numberTextEngllishValue.h"

void registerLocalisationTypes(engine::Types& types) {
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
      .field("isFullEquation", &EnglishToCurrentLocaleTextConvert::isFullEquation)
      .field("requiredFontSize", &EnglishToCurrentLocaleTextConvert::requiredFontSize);
  types.add<numberTextEngllishValue>("numberTextEngllishValue");
  types.add<NumberdigitLangChange>("NumberdigitLangChange")
      .operation("OnButtonClick", &NumberdigitLangChange::OnButtonClick);

  types.add<LTR_RTL_Arabic>("LTR_RTL_Arabic")
      .field("IsTextDirectionChange", &LTR_RTL_Arabic::IsTextDirectionChange)
      .field("IsDirectionChange", &LTR_RTL_Arabic::IsDirectionChange);
  types.add<Mirror>("Mirror")
      .field("Delay", &Mirror::Delay)
      .operation("ChangeDirection", &Mirror::ChangeDirection);
  types.add<MirrorDirectionForAllChild>("MirrorDirectionForAllChild").inherit<Mirror>();
  types.add<MirrorDirectionForAllChildMainmenu>("MirrorDirectionForAllChildMainmenu").inherit<Mirror>();
  types.add<MirrorDirectionForSingleObject>("MirrorDirectionForSingleObject")
      .inherit<Mirror>()
      .field("PositionUpdate", &MirrorDirectionForSingleObject::PositionUpdate);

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
  types.add<LocaleText_uGUI>("LocaleText_uGUI")
      .field("txtID", &LocaleText_uGUI::txtID)
      .field("isUpdateFont", &LocaleText_uGUI::isUpdateFont);
  types.add<LocaleText_uGUI_Custom>("LocaleText_uGUI_Custom")
      .inherit<LocaleText_uGUI>()
      .field("NumberLocalize", &LocaleText_uGUI_Custom::NumberLocalize);
}
