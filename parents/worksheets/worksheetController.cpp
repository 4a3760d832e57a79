#include "parents/worksheets/worksheetController.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/GameUIController.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"

using namespace engine;

namespace {

constexpr int all = 10, builtIn = 1;
/// The ids of those that were taken, between commas.
constexpr const char* taken = "WorksheetBundleDownloadDataDetails";

bool isOnline() { return InternetConnectionController::Instance()->IsInternetAvailable(); }

}  // namespace

void worksheetController::onCreate() {
  Singleton::onCreate();
  for (int id = 1; id <= all; ++id)
    lstWorksheets.push_back(
        {id, "Worksheet " + std::to_string(id), "worksheet_" + std::to_string(id), id == builtIn});
  readTaken();
  AssetDeliveryGoogleController::OnWorksheetBundleDownload.add(
      this, &worksheetController::FillDownloadedWorksheetDataOnOtherScreen);
}

void worksheetController::onDestroy() {
  AssetDeliveryGoogleController::OnWorksheetBundleDownload.remove(
      this, &worksheetController::FillDownloadedWorksheetDataOnOtherScreen);
}

const worksheetController::Worksheets* worksheetController::find(int id) const {
  const auto found = std::find_if(lstWorksheets.begin(), lstWorksheets.end(),
                                  [id](const Worksheets& sheet) { return sheet.id == id; });
  return found == lstWorksheets.end() ? nullptr : &*found;
}

bool worksheetController::isWorksheetBundleDownloaded(int id) const {
  const Worksheets* sheet = find(id);
  return sheet && sheet->isBundleDownloaded &&
         std::find(lstManuallyDownloaded.begin(), lstManuallyDownloaded.end(), std::to_string(id)) !=
             lstManuallyDownloaded.end();
}

bool worksheetController::isWorksheetBundleDownloading(int id) const {
  const Worksheets* sheet = find(id);
  return sheet && sheet->isStartBundleDownload;
}

std::string worksheetController::getWorksheetName(int id) const {
  const Worksheets* sheet = find(id);
  return sheet ? sheet->WorksheetType : "";
}

// What was taken

void worksheetController::readTaken() {
  lstManuallyDownloaded.clear();
  const auto take = [this](const std::string& id) {
    const bool isNew = std::find(lstManuallyDownloaded.begin(), lstManuallyDownloaded.end(), id) ==
                       lstManuallyDownloaded.end();
    if (isNew && find(wholeNumber(id, 0))) lstManuallyDownloaded.push_back(id);
  };
  take(std::to_string(builtIn));
  for (const std::string& id : GameUIController::StringToListConvert(preferences().text(taken), ',', '0'))
    take(id);
}

void worksheetController::addValueInPref(int id) {
  preferences().set(
      taken, GameUIController::ListToStringConvert(lstManuallyDownloaded, ',') + "," + std::to_string(id));
  readTaken();
  preferences().set(taken, GameUIController::ListToStringConvert(lstManuallyDownloaded, ','));
}

// The pack

bool worksheetController::isPackHere() const {
  return AssetDeliveryGoogleController::Instance()->gameAssetManager->GetAssetBundleForName(pack) != nullptr;
}

void worksheetController::FillDownloadedWorksheetDataOnOtherScreen(std::string assetName) {
  if (assetName != pack) return;
  for (Worksheets& sheet : lstWorksheets) sheet.isBundleDownloaded = true;
}

Sequence worksheetController::FillWorksheetDownloadBundleFromCache() {
  co_await seconds(1.5);
  if (isPackHere()) {
    FillDownloadedWorksheetDataOnOtherScreen(pack);
  } else if (lstManuallyDownloaded.size() > 1 && isOnline()) {
    start(DownloadAssetFromServer(wholeNumber(lstManuallyDownloaded[1], 0), true));
  }
}

Sequence worksheetController::DownloadAssetFromServer(int assetBundleId, bool isFromPatch) {
  co_await nextFrame();
  Worksheets* const sheet = find(assetBundleId);
  if (sheet && !isPackHere()) {
    sheet->isStartBundleDownload = true;
    AssetDeliveryGoogleController& content = *AssetDeliveryGoogleController::Instance();
    const auto result = std::make_shared<PackError>(PackError::None);
    SequenceHandle fetching =
        content.start(isFromPatch ? content.fetchInBackground(pack, result) : content.fetch(pack, result));
    // The pack goes on by itself when the connection is back; nobody has to wait for that.
    const auto hasEnded = [fetching] { return !fetching.running() || !isOnline(); };
    co_await until(hasEnded);
    if (fetching.running()) {
      fetching.stop();
      *result = PackError::NetworkUnavailable;
    }
    sheet->isStartBundleDownload = false;
    if (!isFromPatch) AssetDeliveryGoogleController::explain(*result);
  }
  const bool isHere = sheet && isPackHere();
  if (isHere) {
    FillDownloadedWorksheetDataOnOtherScreen(pack);
    addValueInPref(assetBundleId);
  }
  OnWorksheetDownloadCompleted.raise(assetBundleId, isHere);
}

// The sheets

template <class T>
Asset<T> worksheetController::load(int id) const {
  const Worksheets* sheet = find(id);
  if (!sheet) return nullptr;
  const std::string name = sheet->assetBundleName + ".jpg";
  if (id == builtIn) return resources().load<T>(name);
  const std::shared_ptr<const Bundle> others =
      AssetDeliveryGoogleController::Instance()->gameAssetManager->GetAssetBundleForName(pack);
  return others ? others->load<T>(name) : nullptr;
}

Asset<Picture> worksheetController::getSpriteFromDownloadAsset(int id) const { return load<Picture>(id); }
Asset<BytesAsset> worksheetController::getFile(int id) const { return load<BytesAsset>(id); }
