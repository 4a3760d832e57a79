#include "profiles/sharing/OurStoryDownloadController.h"

#include <filesystem>

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/Constants.h"
#include "engine/platform/Folder.h"
#include "engine/time/Tasks.h"
#include "profiles/sharing/NativeShareController.h"

using namespace engine;

namespace {

constexpr const char *film = "our-story.mp4", *nameInOlderGames = "videoFile.mp4";
/// Of the pack, and of the film in it.
constexpr const char* pack = "qneducation";

}  // namespace

const char* OurStoryDownloadController::screenOfStory() {
  if (!Constants::IsOurstoryVideoEnable()) return "AboutUs_Popup";
  const bool canCome = InternetConnectionController::Instance()->IsInternetAvailable();
  return canCome || Instance()->isVideoDownloadAtPath() ? "OurStory_Video" : "NoInternetConnectionErrorPopup";
}

void OurStoryDownloadController::onCreate() {
  Singleton::onCreate();
  videopath = dataFolder().pathOf(film);
}

Sequence OurStoryDownloadController::bringLater() {
  co_await nextFrame();
  if (dataFolder().exists(nameInOlderGames) && !dataFolder().exists(film) &&
      !dataFolder().move(nameInOlderGames, film))
    log::warning("the film can't get its new name");
  NativeShareController::Instance()->videopath = videopath;
  co_await seconds(15);
  // Whoever waits for voices or a game comes first.
  const Ref<AssetDeliveryGoogleController> delivery = AssetDeliveryGoogleController::Instance();
  while (delivery->gameAssetPack && delivery->infoStatus < AssetPackInfoStatus::PACKSTATUS_READY)
    co_await nextFrame();
  co_await AsyncDownloadVideoFromAssetDelivery();
}

/// A film that is still on its way to the disk can't be played yet.
bool OurStoryDownloadController::isVideoDownloadAtPath() const {
  std::error_code failure;
  return std::filesystem::is_regular_file(videopath, failure);
}

void OurStoryDownloadController::DownloadVideoFromServer() {
  if (std::exchange(IsCalledFromDownload, true)) return;
  AssetDeliveryGoogleController& delivery = *AssetDeliveryGoogleController::Instance();
  if (isVideoDownloadAtPath())
    delivery.start(delivery.LoadSpeechBundle());
  else
    start(AsyncDownloadVideoFromAssetDelivery());
}

void OurStoryDownloadController::discard() {
  dataFolder().remove(film);
  IsCalledFromDownload = false;
}

Sequence OurStoryDownloadController::AsyncDownloadVideoFromAssetDelivery() {
  if (isVideoDownloadAtPath() || std::exchange(IsrequestSendForVideoDownload, true)) co_return;
  const Ref<AssetDeliveryGoogleController> delivery = AssetDeliveryGoogleController::Instance();
  const Packs::Request request = packs().retrieveBundle(pack);
  start(ShowProgress(request), "ShowProgress");
  const Action<Packs::Request, bool> take = bind([this](const Packs::Request& ended, bool) {
    // Mobile data can be refused before it has begun.
    failure = ended->done() ? ended->error() : PackError::Unwanted;
  });
  co_await delivery->LoadAssetBundleCoroutine(request, pack, take);
  stop("ShowProgress");
  if (failure == PackError::None) co_await save(request->bundle());
  IsrequestSendForVideoDownload = false;
  const bool isHere = failure == PackError::None;
  if (!isHere) IsCalledFromDownload = false;
  OnVideoDownloadCompleted.raise(isHere);
  delivery->start(delivery->LoadSpeechBundle());
}

Sequence OurStoryDownloadController::ShowProgress(Packs::Request request) {
  while (!request->done()) {
    OnVideoDownloadProcess.raise(request->progress());
    co_await seconds(0.1);
  }
}

Sequence OurStoryDownloadController::save(std::shared_ptr<const Bundle> bundle) {
  const AssetEntry* const entry = bundle ? bundle->entry(AssetLoader<BytesAsset>::kind, pack) : nullptr;
  failure = PackError::Damaged;
  if (!entry) co_return;
  // It is as large as a hundred other files, and no frame waits for the disk or for so much memory.
  const auto isOver = std::make_shared<bool>(false);
  tasks().run(
      [bundle, file = entry->file] {
        Bytes bytes;
        if (!log::guarded("film", [&] { bytes = bundle->read(file); })) return PackError::Damaged;
        const bool isWritten =
            dataFolder().write(film, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
        return isWritten ? PackError::None : PackError::NoStorage;
      },
      Action<PackError>(bind([this, isOver](PackError end) {
        failure = end == PackError::None && !isVideoDownloadAtPath() ? PackError::NoStorage : end;
        *isOver = true;
      })));
  while (!*isOver) co_await nextFrame();
}
