#pragma once

#include "core/Singleton.h"
#include "engine/platform/Packs.h"

/// Brings the film of our story to the device. It isn't installed with the game: its pack is fetched once,
/// some time after the start or when somebody wants to see it, and then it stays as a file that can be played
/// and sent to others.
class OurStoryDownloadController : public Singleton<OurStoryDownloadController> {
 public:
  /// A fetch has ended; did the film come?
  static inline Event<bool> OnVideoDownloadCompleted;
  /// How much of it has come, 0 to 1.
  static inline Event<float> OnVideoDownloadProcess;

  /// Where the film lies, or will lie.
  std::string videopath;
  /// Somebody has asked for it; once is enough, unless it doesn't come.
  bool IsCalledFromDownload = false;
  bool IsrequestSendForVideoDownload = false;
  /// Why it didn't come the last time.
  engine::PackError failure = engine::PackError::None;

  bool isVideoDownloadAtPath() const;
  void DownloadVideoFromServer();
  /// What lies there can't be played; it can be fetched anew.
  void discard();

  /// The screen that tells our story to whoever asks for the film. The narrator speaks English only, and not
  /// every device plays films: others read it. Without film and connection, it is the popup that says so.
  static const char* screenOfStory();

 protected:
  void onCreate() override;
  void onActive() override { start(bringLater()); }

 private:
  Sequence bringLater();
  Sequence AsyncDownloadVideoFromAssetDelivery();
  Sequence ShowProgress(engine::Packs::Request request);
  /// Ends once the disk has it, whole, or has no room for it.
  Sequence save(std::shared_ptr<const engine::Bundle> pack);
};
