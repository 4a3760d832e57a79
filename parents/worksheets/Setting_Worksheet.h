#pragma once

#include "core/Engine.h"
#include "engine/ui/LayoutGroup.h"

/// The list of worksheets, on two pages: those to calculate on, and those to colour. It stands on a tab of
/// the parents' panel, and on a screen of its own.
///
/// The name of a sheet's object ends in "_" and its number. Below it lie "worksheetImage", "Btn_Download" and
/// "DownlodingProgress".
class Setting_Worksheet : public Component {
 public:
  // Of the template
  /// It stands on the screen of its own.
  bool isCalledWorkSheetFromPopup = false;
  /// The two lists, and the buttons that lead to them, named "WorkSheet" and "ColoringPage".
  Ref<engine::GridLayout> tran_WorkSheet, tran_ColoringPage;
  Ref<Object> tran_TopWorkSheet, tran_TopColoringPage;
  /// Leads out of the game.
  Ref<Object> btnPinboard;

  /// The list that is open.
  std::string currentActive = "WorkSheet";
  /// For who leads to a certain one: it is open when the page comes next.
  static inline PerGame<std::string> wanted;

  void onTopPanelButtonClick(Ref<Object> button);
  void onDownloadButtonClick(Ref<Object> button);
  void onZoomButtonClick(Ref<Object> button);
  void onPintrestButtonClick(Ref<Object> button);
  void onCloseClick(Ref<Object> button);
  // Called by name
  void ShowYoutubeWatchVideoScreen();
  void RedirectToPintrestSite();
  void onClose();
  void showProgress();

 protected:
  void onActive() override;
  void onInactive() override;
  void onFirstFrame() override { fitSheets(); }
  void onSizeChange() override { fitSheets(); }

 private:
  void OnworksheetBundleDownloadCompletedEvent(int id, bool success);
  void openList(const std::string& name);
  /// As large as the room allows, four or two beside each other.
  void fitSheets();
  std::vector<Ref<Object>> sheets() const;
  void showState(Object& sheet);
  /// Something else may have come up since a press, or a download's begin.
  bool isInFront() const;
  /// The desk below it is large: it is read bit by bit before.
  Sequence openSheet(int id);

  /// On its way for this page; 0 for none.
  int downloading_ = 0;
};
