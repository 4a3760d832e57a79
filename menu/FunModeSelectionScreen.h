#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/ScrollView.h"

/// The list of games behind the menu's last card. A mode that comes in a pack is fetched when its card is
/// tapped; the next tap starts it. Cards are named after their modes, and marked as new until they have been
/// played from here.
class FunModeSelectionScreen : public Popup {
 public:
  // Of the template
  /// In the order in which they are shown.
  std::vector<Ref<Object>> lstAllModeButtons;
  /// Shelves for up to ten cards.
  Ref<Object> Row_1, Row_2;
  /// For more.
  Ref<engine::ScrollView> ScrollRect;
  Ref<Object> ScrollBar;
  /// All of it, which is as wide as the cards need.
  Ref<Object> MainContent;

  /// Is there any card that the active child would find here?
  static bool hasCards();

  void SelectGameMode(Ref<Object> button);
  void onPackModeSelect(Ref<Object> button);
  void onMultiplicationChartModeSelect(Ref<Object> button);
  void onBackButtonClick(Ref<Object> button);

  // Called by name
  void StartGame_Chart();
  void leave() { close(true); }

 protected:
  void onActive() override;
  void onInactive() override;
  void onFrame() override;

 private:
  void openChart();
  void onPackResult(bool) { showStates(); }
  /// What is new, and what has to be fetched first.
  void showStates();
  void SetModeDisplayByRows();
  /// Shows that there is more than fits.
  Sequence ScrollViewUpdate();
};
