#include "gameplay/GamePlaySounds.h"

void GamePlaySounds::onCreate() {
  if (Instance() && Instance() != this) return engine::destroy(object());
  takeInstance(*this);
}
