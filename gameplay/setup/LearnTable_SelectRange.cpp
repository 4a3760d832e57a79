/*
 * Play stays locked until a table is tapped. Each tap replaces the last choice and goes into
 * CurrentMode at once.
 */
#include "gameplay/setup/LearnTable_SelectRange.h"

#include "core/CurrentMode.h"

void LearnTable_SelectRange::onFirstFrame() {
  SelectRange::onFirstFrame();
  btnPlay->setInteractable(false);
}

void LearnTable_SelectRange::toggle(int table) {
  chosen_ = table;
  CurrentMode& game = *CurrentMode::Instance();
  game.SetCurrentLearnTimesTable = game.firstTableNumber = game.CurrentTimeTableNumber = table;
  btnPlay->setInteractable(true);
}
