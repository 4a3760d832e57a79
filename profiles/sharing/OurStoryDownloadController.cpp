/*
 * Fetches the film's pack through the asset delivery and copies the film out of it into the data
 * folder. bringLater, started once the object is active, and DownloadVideoFromServer, called on
 * request, lead to the same fetch; IsrequestSendForVideoDownload keeps two of them from running at
 * once. The fetch lets ShowProgress report beside it, then hands the bundle to save, which waits
 * frame by frame for the copy. The outcome stays in failure, which decides what the closing event
 * says.
 */
#include "profiles/sharing/OurStoryDownloadController.h"

#include <filesystem>
#include <fstream>

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/Constants.h"
#include "engine/platform/Folder.h"
#include "engine/platform/LateWrites.h"
#include "engine/time/Tasks.h"
#include "profiles/sharing/NativeShareController.h"

using namespace engine;

namespace {

constexpr const char *film = "our-story.mp4", *nameInOlderGames = "videoFile.mp4";
/// Of the pack, and of the film in it.
constexpr const char* pack = "qneducation";

/// Bit by bit, since it is as large as a hundred other files. It has its name only once it is whole.
PackError copy(const Bundle& bundle, const std::string& file, const std::string& path) {
  std::shared_ptr<const BundleFile> source;
  if (!log::guarded("film", [&] { source = bundle.open(file); })) return PackError::Damaged;
  const std::string unfinished = path + ".part";
  std::ofstream target(unfinished, std::ios::binary);
  std::vector<std::byte> piece(1 << 18);
  std::size_t done = 0;
  // A target that couldn't be opened, or couldn't take a piece, turns false and ends the loop just
  // as the end of the source does. Which of the two it was is sorted out below.
  while (const std::size_t length = target ? source->read(done, piece) : 0) {
    target.write(reinterpret_cast<const char*>(piece.data()), static_cast<std::streamsize>(length));
    done += length;
  }
  target.close();
  std::error_code failed;
  // Closing comes first: it pushes out what the stream still buffers, and a failure there shows in
  // target too. The flush has to precede the rename, or the final name could stand for bytes that
  // never reached the disk.
  const bool isWritten = target && flushToDisk(unfinished);
  if (isWritten && done == source->size()) {
    std::filesystem::rename(unfinished, path, failed);
    if (!failed) return PackError::None;
  }
  std::filesystem::remove(unfinished, failed);
  // Of 1000 bytes, 600 copied without a write error mean that the source gave out: Damaged. A
  // failed write, flush or rename counts as NoStorage.
  return isWritten && done < source->size() ? PackError::Damaged : PackError::NoStorage;
}

}  // namespace

const char* OurStoryDownloadController::screenOfStory() {
  if (!Constants::IsOurstoryVideoEnable()) return "AboutUs_Popup";
  const bool canCome = InternetConnectionController::Instance()->IsInternetAvailable();
  // || binds tighter than ?:, so a connection or a film already here leads to the video.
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
  // The flag is set and its old value tested in one step. Later calls end here until a failed
  // fetch or discard() clears it.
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
  // A request refused before it began is never done, so ShowProgress would go on raising events if
  // it weren't stopped by name.
  stop("ShowProgress");
  if (failure == PackError::None) co_await save(request->bundle());
  IsrequestSendForVideoDownload = false;
  // Looked at only now, since save puts its own result into failure.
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
  // Stands until the copy reports back, so a pack without the film ends as Damaged.
  failure = PackError::Damaged;
  if (!entry) co_return;
  const auto isOver = std::make_shared<bool>(false);
  // The work holds its own copies of the bundle pointer, file name and path, so the bundle stays
  // alive while it is being read.
  tasks().run([bundle, file = entry->file, path = videopath] { return copy(*bundle, file, path); },
              Action<PackError>(bind([this, isOver](PackError end) {
                failure = end == PackError::None && !isVideoDownloadAtPath() ? PackError::NoStorage : end;
                *isOver = true;
              })));
  while (!*isOver) co_await nextFrame();
}
