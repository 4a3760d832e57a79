#include "engine/object/Types.h"

#include "localisation/ArabicLanguageController.h"
#include "localisation/AudioManager.h"
#include "localisation/BackgroundMusicController.h"
#include "localisation/LocaleManager.h"
#include "localisation/LocaleText_uGUI.h"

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
}
