#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

/// One worksheet on a desk, as large as the screen allows, to be printed or sent.
class WorksheetZoomPopup : public Popup {
 public:
  // Of the template
  Ref<engine::Image> worksheet_Image;
  Ref<engine::Button> btnPrint;
  /// Takes the button's place once the sheet is on its way to the printer.
  Ref<Object> printing;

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
  void onPrinted(bool isOnItsWay);
  /// Where other programs find the sheet; empty when there is no room for it.
  static std::string storedSheet();
};
