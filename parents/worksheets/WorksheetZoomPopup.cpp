#include "parents/worksheets/WorksheetZoomPopup.h"

#include "engine/render/Texture.h"
#include "engine/time/DelayedCalls.h"
#include "parents/panel/PanelPress.h"
#include "parents/worksheets/worksheetController.h"
#include "profiles/sharing/NativeShareController.h"

using namespace engine;

namespace {

const worksheetController& catalogue() { return *worksheetController::Instance(); }

}  // namespace

/// The small picture stands in until the large one has been read.
Sequence WorksheetZoomPopup::showSheet() {
  const int id = catalogue().currentlyZoomWorksheet;
  worksheet_Image->setPicture(resources().load<Picture>("sheets/worksheet_" + std::to_string(id)));
  const Asset<Picture> sheet = catalogue().getSpriteFromDownloadAsset(id);
  if (!sheet) co_return;
  while (!sheet->texture()->load()) co_await nextFrame();
  worksheet_Image->setPicture(sheet);
}

std::string WorksheetZoomPopup::storedSheet() {
  const int id = catalogue().currentlyZoomWorksheet;
  const Asset<BytesAsset> file = catalogue().getFile(id);
  if (!file) return "";
  return NativeShareController::StoreImageAndReturnFilePath(catalogue().getWorksheetName(id) + ".jpg",
                                                            file->bytes);
}

void WorksheetZoomPopup::onBackBtnClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.3f)) once(*this, "onClose", 0.3);
}

void WorksheetZoomPopup::onBtnPrintClick(Ref<Object> button) {
  if (!pressedInPanel(button, 0.9f)) return;
  // One sheet of paper is enough, however long the printer thinks about it.
  btnPrint->setInteractable(false);
  once(*this, "callPrint", 0.3);
}
void WorksheetZoomPopup::callPrint() {
  const std::string file = storedSheet();
  if (file.empty()) return onPrinted(false);
  NativeShareController::Instance()->PrintButtonClicked(
      "Portrait", "Worksheet", file, bind([this](bool isOnItsWay) { onPrinted(isOnItsWay); }));
}
void WorksheetZoomPopup::onPrinted(bool isOnItsWay) {
  btnPrint->setInteractable(true);
  btnPrint->object().setActive(!isOnItsWay);
  printing->setActive(isOnItsWay);
}

void WorksheetZoomPopup::onBtnShareClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.9f)) once(*this, "callShare", 0.3);
}
void WorksheetZoomPopup::callShare() {
  if (const std::string file = storedSheet(); !file.empty())
    NativeShareController::Instance()->onNativeShare("General", file);
}
