#include "engine/object/Types.h"

#include "localisation/ArabicLanguageController.h"
#include "localisation/AudioManager.h"
#include "localisation/BackgroundMusicController.h"

void registerLocalisationTypes(engine::Types& types) {
  types.add<AudioManager>("AudioManager")
      .field("buttonClickSound", &AudioManager::buttonClickSound)
      .field("gamePlayClickSound", &AudioManager::gamePlayClickSound);
  types.add<BackgroundMusicController>("BackgroundMusicController")
      .field("BackgroundSource", &BackgroundMusicController::BackgroundSource)
      .field("_SFX", &BackgroundMusicController::_SFX)
      .field("_Vocals", &BackgroundMusicController::_Vocals)
      .field("_Motivational", &BackgroundMusicController::_Motivational);
  types.add<ArabicLanguageController>("ArabicLanguageController");
}
