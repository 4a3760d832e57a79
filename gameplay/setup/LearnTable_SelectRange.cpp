#include "gameplay/setup/LearnTable_SelectRange.h"

void LearnTable_SelectRange::onFirstFrame() {
  SelectRange::onFirstFrame();
  btnPlay->setInteractable(false);
}

void LearnTable_SelectRange::toggle(int table) {
  chosen_ = table;
  GameUIController& game = *GameUIController::Instance();
  game.SetCurrentLearnTimesTable = game.firstTableNumber = game.CurrentTimeTableNumber = table;
  btnPlay->setInteractable(true);
}
