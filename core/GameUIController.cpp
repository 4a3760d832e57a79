#include "core/GameUIController.h"

#include "core/CommonAnimationController.h"
#include "engine/object/FieldType.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "localisation/AudioManager.h"
#include "menu/Book_Animation.h"

using namespace engine;

void GameUIController::onCreate() {}
void GameUIController::onFirstFrame() {}

void GameUIController::ShowBookAnimation(bool isStartGamePlay) {
  if (const Ref<Book_Animation> book =
          LoadingBookAnimation ? LoadingBookAnimation->get<Book_Animation>() : nullptr)
    book->CloseBook(true, isStartGamePlay);
}

void GameUIController::Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay) {
  CommonAnimationController::Instance()->Object_Scale_Animation(thisTransform, SetDelay);
}

void GameUIController::KillTweenObj(Object& obj) { obj.getOrAdd<TweenObjectKill>().obj = obj; }
std::vector<std::string> GameUIController::StringToListConvert(std::string_view str, char seperator, char) {
  std::vector<std::string> list;
  for (const std::string_view piece : data::split(str, seperator))
    if (!piece.empty()) list.emplace_back(piece);
  return list;
}

bool GameUIController::isGameplayLocalize() {
  return AudioManager::Instance()->IsNewLocalizationLanguage() &&
         lowerCase(preferences().text("isGameplayLocalize")) == "true";
}

void GameUIController::setGameModeAndName(const std::string& modeName) {
  gameModeName = modeName;
  ShowBookAnimation(true);
}
