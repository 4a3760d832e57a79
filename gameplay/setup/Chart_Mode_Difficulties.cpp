/*
 * Stores the chart's size in CurrentMode and begins the same mode for all three sizes. A button
 * with any name but the first two means 12x12.
 */
#include "gameplay/setup/Chart_Mode_Difficulties.h"

#include "core/CurrentMode.h"

std::string Chart_Mode_Difficulties::chosenMode(const Object& button) {
  using enum MultiplicationChart;
  CurrentMode::Instance()->selectedMultiplicationChart = button.name() == "Chart_5x5"     ? Chart_5x5
                                                         : button.name() == "Chart_10x10" ? Chart_10x10
                                                                                          : Chart_12x12;
  return "MultiplicationChart";
}

void Chart_Mode_Difficulties::StartGame() {
  if (!isOnTop()) return;
  StackManager& screens = *StackManager::Instance();
  close(true);
  // Looked up after close(true), when the list below has come to the top.
  if (screens.GetPeekScreenName() == "FunModeSelectionScreen") screens.OnBackButtonPressed(true);
  screens.SpawnUIScreen("GamePlay");
}
