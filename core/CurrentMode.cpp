#include "core/CurrentMode.h"

#include "core/GameUIController.h"

Ref<CurrentMode> CurrentMode::Instance() { return GameUIController::Instance(); }

void CurrentMode::setGameModeAndName(const std::string& modeName) {
  gameModeName = modeName;
  gameMode = getModeIdFromName(modeName);
  GameUIController::Instance()->ShowBookAnimation(true);
  onModeChosen.raise();
}

int CurrentMode::getModeIdFromName(std::string_view modeName) {
  const Mode& known = modeNamed(modeName);
  if (known.largestNumber > 0) largestNumber = known.largestNumber;
  return known.id;
}
