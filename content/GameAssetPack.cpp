#include "content/GameAssetPack.h"

#include "content/AssetDeliveryGoogleController.h"
#include "engine/object/Log.h"

using namespace engine;

void GameAssetPack::InitializeAssetPack(const std::string& newAssetPackName, bool isSingleBundlePack) {
  ++request_;
  stopAll();
  assetBundleRequest = assetPackRequest = nullptr;
  isAssetPackSizeValid = isCellularConfirmationActive = didApproveCellularData = false;
  assetPackName = newAssetPackName;
  assetPackSize = 0;
  isSingleAssetBundlePack = isSingleBundlePack;
  StartAssetPackSizeQuery();
}

void GameAssetPack::StartAssetPackSizeQuery() {
  const auto take = [this, asked = request_](PackError error, std::int64_t size) {
    if (asked != request_) return;
    if (error != PackError::None) {
      log::trace("size of ", assetPackName, ": ", engine::print(error));
      AssetDeliveryGoogleController::Instance()->SetupErrorFromQuery(error);
      return;
    }
    isAssetPackSizeValid = true;
    assetPackSize = size;
  };
  packs().downloadSize(assetPackName, bind(take));
}

void GameAssetPack::StartDownload() {
  if (IsDownloadActive()) return;
  if (isSingleAssetBundlePack)
    assetBundleRequest = packs().retrieveBundle(assetPackName);
  else
    assetPackRequest = packs().retrievePack(assetPackName);
}

bool GameAssetPack::IsDownloaded() const {
  return assetBundleRequest ? assetBundleRequest->done() : packs().isDownloaded(assetPackName);
}

const PackRequest* GameAssetPack::live() const {
  return assetBundleRequest ? assetBundleRequest.get() : assetPackRequest.get();
}
PackStatus GameAssetPack::GetStatus() const { return live() ? live()->status() : PackStatus::Pending; }
PackError GameAssetPack::GetError() const { return live() ? live()->error() : PackError::None; }
float GameAssetPack::GetDownloadProgress() const { return live() ? live()->progress() : 0; }

std::shared_ptr<const Bundle> GameAssetPack::FinishBundleDownload() {
  const Packs::Request request = std::exchange(assetBundleRequest, nullptr);
  return request ? request->bundle() : nullptr;
}
Packs::Request GameAssetPack::FinishPackDownload() { return std::exchange(assetPackRequest, nullptr); }

void GameAssetPack::RequestCellularDataDownload() {
  if (isCellularConfirmationActive) return;
  isCellularConfirmationActive = true;
  didApproveCellularData = false;
  start(AskForCellularDataPermission());
}

Sequence GameAssetPack::AskForCellularDataPermission() {
  const auto answer = std::make_shared<std::optional<bool>>();
  packs().askForMobileData(bind([answer](PackError error, MobileData choice) {
    *answer = error == PackError::None && choice == MobileData::Accepted;
  }));
  const auto isAnswered = [answer] { return answer->has_value(); };
  co_await until(isAnswered);
  const bool consent = answer->value();
  while (consent && GetStatus() == PackStatus::WaitingForWifi) co_await nextFrame();
  isCellularConfirmationActive = false;
  didApproveCellularData = consent;
}
