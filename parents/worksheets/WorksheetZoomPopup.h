#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Image.h"

/// One worksheet on a desk, as large as the screen allows, to be printed or sent.
class WorksheetZoomPopup : public Popup {
 public:
  // Of the template
  Ref<engine::Image> worksheet_Image;

  void onBackBtnClick(Ref<Object> button);
  void onBtnPrintClick(Ref<Object> button);
  void onBtnShareClick(Ref<Object> button);
  // Called by name
  void onClose() { close(true); }
  void callPrint();
  void callShare();

 protected:
  void onFirstFrame() override { start(showSheet()); }

 private:
  Sequence showSheet();
  /// Where other programs find the sheet; empty when there is no room for it.
  static std::string storedSheet();
};
