#include "parents/worksheets/Setting_Worksheet.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/ExtentionMenthods.h"
#include "core/GameUIController.h"
#include "core/screens/ScreenPreparation.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "parents/ShopController.h"
#include "parents/panel/PanelPress.h"
#include "parents/worksheets/worksheetController.h"

using namespace engine;

namespace {

worksheetController& catalogue() { return *worksheetController::Instance(); }

int idOf(const Object& sheet) {
  const std::string& name = sheet.name();
  return ExtentionMenthods::TryParseInt(name.substr(name.rfind('_') + 1), 0);
}

bool isOnline() { return InternetConnectionController::Instance()->IsInternetAvailable(); }

void open(const char* screen) { StackManager::Instance()->SpawnUIScreen(screen); }

}  // namespace

void Setting_Worksheet::onActive() {
  preferences().set("IsWorksheetScreenOpen", 1);
  downloading_ = 0;
  for (const Ref<Object>& sheet : sheets()) showState(*sheet);
  btnPinboard->setActive(!ShopController::linkOf(btnPinboard->name()).empty());
  const std::string asked = std::exchange(wanted, "");
  openList(asked.empty() ? currentActive : asked);
  worksheetController::OnWorksheetDownloadCompleted.add(
      this, &Setting_Worksheet::OnworksheetBundleDownloadCompletedEvent);
  const bool isNewToVideos = preferences().number("IsYouTubeVideoWatched", 0) == 0 &&
                             preferences().number("CurrentLaunchCountForInitalHelp", 0) > 1;
  if (isCalledWorkSheetFromPopup && isNewToVideos && !GameUIController::youTubeURL().empty())
    once(*this, "ShowYoutubeWatchVideoScreen", 0.5);
}

void Setting_Worksheet::onInactive() {
  worksheetController::OnWorksheetDownloadCompleted.remove(
      this, &Setting_Worksheet::OnworksheetBundleDownloadCompletedEvent);
  cancel(*this, "showProgress");
}

// The two lists

void Setting_Worksheet::onTopPanelButtonClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) openList(button->name());
}

void Setting_Worksheet::openList(const std::string& name) {
  currentActive = name;
  const bool isColouring = name != "WorkSheet";
  const auto show = [](const Ref<GridLayout>& list, const Ref<Object>& button, bool shown) {
    list->object().setActive(shown);
    button->child("Enable")->setActive(shown);
    button->child("Disable")->setActive(!shown);
  };
  show(tran_WorkSheet, tran_TopWorkSheet, !isColouring);
  show(tran_ColoringPage, tran_TopColoringPage, isColouring);
}

void Setting_Worksheet::fitSheets() {
  constexpr float paper = 1240 / 1754.f;
  const auto fit = [](GridLayout& list, int rows, float highest) {
    const Vec2 room = list.placement().size();
    const float columns = static_cast<float>(list.columns()), spaces = static_cast<float>(rows + 1) * 14;
    const float height =
        std::min({(room.y - spaces) / static_cast<float>(rows), (room.x / columns - 30) / paper, highest});
    if (height <= 0) return;
    const Vec2 cell{height * paper, height};
    list.setCell(cell);
    list.setSpacing({(room.x - cell.x * columns) / (columns + 1),
                     (room.y - height * static_cast<float>(rows)) / static_cast<float>(rows + 1)});
  };
  fit(*tran_WorkSheet, 2, 272);
  fit(*tran_ColoringPage, 1, 448);
}

std::vector<Ref<Object>> Setting_Worksheet::sheets() const {
  std::vector<Ref<Object>> all = tran_WorkSheet->object().children();
  for (const Ref<Object>& sheet : tran_ColoringPage->object().children()) all.push_back(sheet);
  return all;
}

void Setting_Worksheet::showState(Object& sheet) {
  const int id = idOf(sheet);
  const bool isHere = catalogue().isWorksheetBundleDownloaded(id),
             isComing = !isHere && catalogue().isWorksheetBundleDownloading(id);
  sheet.child("worksheetImage")->get<Image>()->setAlpha(isHere ? 1 : 0.8f);
  sheet.child("Btn_Download")->setActive(!isHere && !isComing);
  sheet.child("DownlodingProgress")->setActive(isComing);
  if (!isComing) return;
  downloading_ = id;
  cancel(*this, "showProgress");
  repeat(*this, "showProgress", 0, 0.25);
}

// Downloads

void Setting_Worksheet::onDownloadButtonClick(Ref<Object> button) {
  if (downloading_ || !pressedInPanel(button, 0)) return;
  if (!isOnline() && !catalogue().isPackHere()) return open("NoInternetConnectionErrorPopup");
  downloading_ = idOf(*button->parent());
  catalogue().start(catalogue().DownloadAssetFromServer(downloading_, false));
  button->setActive(false);
  button->parent()->child("DownlodingProgress")->setActive(true);
  cancel(*this, "showProgress");
  repeat(*this, "showProgress", 0, 0.25);
}

void Setting_Worksheet::showProgress() {
  const int percent = AssetDeliveryGoogleController::Instance()->downloadingProgress;
  for (const Ref<Object>& sheet : sheets()) {
    if (idOf(*sheet) != downloading_) continue;
    const Ref<Object> progress = sheet->child("DownlodingProgress");
    progress->child("DownloadPer")->get<Text>()->setString(std::to_string(percent) + "%");
    const std::string ring = "icons/progress-ring-" + std::to_string(std::clamp(percent * 8 / 100, 0, 8));
    progress->child("Ring")->get<Image>()->setPicture(resources().load<Picture>(ring));
  }
}

void Setting_Worksheet::OnworksheetBundleDownloadCompletedEvent(int id, bool success) {
  cancel(*this, "showProgress");
  downloading_ = 0;
  for (const Ref<Object>& sheet : sheets()) showState(*sheet);
  if (success) start(openSheet(id));
}

// Ways on

bool Setting_Worksheet::isInFront() const {
  const char* const screen = isCalledWorkSheetFromPopup ? "workSheetPopup" : "Setting_Panel";
  return StackManager::Instance()->GetPeekScreenName() == screen;
}

Sequence Setting_Worksheet::openSheet(int id) {
  co_await prepareScreen("worksheetZoomPopup", 0);
  if (!isInFront()) co_return;
  open("worksheetZoomPopup");
  catalogue().currentlyZoomWorksheet = id;
}

void Setting_Worksheet::onZoomButtonClick(Ref<Object> button) {
  const Ref<Object> sheet = button->parent();
  if (!catalogue().isWorksheetBundleDownloaded(idOf(*sheet)))
    onDownloadButtonClick(sheet->child("Btn_Download"));
  else if (pressedInPanel(button, 0.5f))
    start(openSheet(idOf(*sheet)));
}

void Setting_Worksheet::onPintrestButtonClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) once(*this, "RedirectToPintrestSite", 0.5);
}

void Setting_Worksheet::RedirectToPintrestSite() {
  if (!isInFront()) return;
  if (!isOnline())
    open("NoInternetConnectionErrorPopup");
  else if (isCalledWorkSheetFromPopup)
    open("PintrestConformationPopup");
  else
    ShopController::OpenExternalURL(ShopController::linkOf(btnPinboard->name()));
}

void Setting_Worksheet::ShowYoutubeWatchVideoScreen() {
  if (isInFront()) open("YoutubeWatchVideoScreen");
}

void Setting_Worksheet::onCloseClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) once(*this, "onClose", 0.4);
}
void Setting_Worksheet::onClose() {
  if (isInFront()) StackManager::Instance()->OnBackButtonPressed(true);
}
