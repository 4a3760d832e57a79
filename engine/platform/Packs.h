#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Action.h"
#include "engine/object/Resources.h"
#include "engine/platform/BundleCache.h"

namespace engine {

enum class PackStatus {
  Pending,
  Retrieving,
  Available,
  Loading,
  Loaded,
  Failed,
  WaitingForWifi,
  RequiresConfirmation
};
enum class MobileData { None, Accepted, Denied };

/// One request for a pack, as its asker sees it. Dropping it doesn't end the transfer.
class PackRequest {
 public:
  /// Also after a failure.
  bool done() const { return done_; }
  PackError error() const { return error_; }
  PackStatus status() const { return status_; }
  /// Of the download, 0 to 1.
  float progress() const { return progress_; }
  const std::shared_ptr<const Bundle>& bundle() const { return bundle_; }

 private:
  friend class Packs;
  std::string name_;
  bool wantsBundle_ = true, done_ = false;
  PackError error_ = PackError::None;
  PackStatus status_ = PackStatus::Pending;
  float progress_ = 0;
  std::shared_ptr<const Bundle> bundle_;
};

/// A bundle that is fetched by its address and version instead of a pack's name.
class BundleRequest {
 public:
  bool done() const { return done_; }
  PackError error() const { return error_; }
  long long received() const { return transfer_ ? transfer_->received() : 0; }
  const std::shared_ptr<const Bundle>& bundle() const { return bundle_; }
  void abort() const {
    if (transfer_) transfer_->abort();
  }

 private:
  friend class Packs;
  bool done_ = false;
  PackError error_ = PackError::None;
  Http::Transfer transfer_;
  std::shared_ptr<const Bundle> bundle_;
};

/// Brings packs to the device: content that isn't installed with the game. A pack is an archive with an
/// index, as the asset builder makes it; a catalogue beside the archives names each with its size and
/// checksum, and only an archive with the right one counts as downloaded. They come from a folder or an HTTPS
/// address, and a download goes on where it broke off. A pack that has a newer version there is fetched anew;
/// the old one does when the new one can't be had at once, and that is used from the next start on. Whoever
/// opens an archive finds out first whether it is still whole; one that came to harm is fetched anew. A
/// bundle that lies unpacked beside the built-in resources is there from the start. What is loaded stays
/// loaded.
///
/// All answers come in a later frame. A name that isn't made of small letters, digits and "_" is an unknown
/// pack.
class Packs {
 public:
  /// `installed` holds the bundles that come with the game, `source` the catalogue and archives.
  Packs(std::string installed, std::string source, std::string downloads);

  using Request = std::shared_ptr<const PackRequest>;
  Request retrieveBundle(std::string_view name) { return retrieve(name, true); }
  /// Ends at "available", without a bundle.
  Request retrievePack(std::string_view name) { return retrieve(name, false); }
  void downloadSize(std::string_view name, Action<PackError, std::int64_t> then);
  /// At once, without network.
  bool isDownloaded(std::string_view name) const;
  /// On the device, or in the catalogue. One that hasn't been read yet is asked for, and counts the next
  /// time.
  bool isOffered(std::string_view name);
  /// One question answers all that wait.
  void askForMobileData(Action<PackError, MobileData> then);

  /// One of the bundles that come with the game; a missing one is logged and none.
  std::shared_ptr<const Bundle> installedBundle(std::string_view name);
  /// One that is loaded turns out to be damaged: it counts as missing from now on. What was made of it
  /// before stays.
  void discard(const std::string& name);
  /// The bundle at an address, unless this version of it is in the cache.
  std::shared_ptr<const BundleRequest> get(const std::string& address, const std::string& name,
                                           const std::string& version, std::int64_t size);
  const BundleCache& cache() const { return cache_; }
  /// From whichever loaded bundle has it: for what the whole game knows by its name alone.
  template <class T>
  Asset<T> load(std::string_view asset) const {
    for (const auto& [name, bundle] : loaded_)
      if (Asset<T> found = bundle->template load<T>(asset)) return found;
    return nullptr;
  }

  /// Once a frame, before the game's own steps.
  void step();

 private:
  struct Entry {
    std::int64_t size = 0;
    std::string version;
    int format = 1;
  };
  using Catalogue = std::map<std::string, Entry, std::less<>>;
  /// One pack on its way to the device, whoever asked for it.
  struct Download {
    Http::Transfer transfer;
    bool started = false, ended = false;
    PackError error = PackError::None;
    /// When somebody began to wait for it.
    double since = 0;
  };
  /// Is an archive still what it was when it came?
  enum class Sum { Asked, Right, Wrong };
  Request retrieve(std::string_view name, bool bundle);
  void advance(PackRequest& request);
  void load(PackRequest& request);
  Sum sumOf(const std::string& name, const std::string& version);
  void finish(PackRequest& request, PackStatus status, PackError error);
  void start(const std::string& name, Download& download);
  void end(const std::string& name, PackError error);
  /// Tells all that wait for it in the same frame, unless there is an older one.
  void giveUp(const std::string& name, PackError error);
  bool isOutdated(const std::string& name) const;
  bool takeOlder(const std::string& name);
  void answerSizes();
  void answerMobileData();

  bool isInstalled(std::string_view name) const;
  /// The version on the device that is used; empty when there is none.
  std::string versionHere(std::string_view name) const;
  /// The bundle in a folder or archive, loaded once; none when it can't be read.
  std::shared_ptr<const Bundle> open(const std::string& name, const std::string& place);

  /// Asks the source for its catalogue; true once there is an answer.
  bool catalogueRead();
  /// False, and nothing has changed, when the text is no catalogue.
  bool takeCatalogue(std::string_view text);

  std::string installed_, source_;
  BundleCache cache_;
  Catalogue catalogue_;
  enum class Reading { Not, Asked, Done, Failed } reading_ = Reading::Not;
  PackError noCatalogue_ = PackError::None;
  std::vector<std::shared_ptr<PackRequest>> requests_;
  std::map<std::string, Download, std::less<>> running_;
  /// By the archives' places.
  std::map<std::string, Sum> sums_;
  std::map<std::string, std::shared_ptr<const Bundle>, std::less<>> loaded_;
  std::vector<std::shared_ptr<const Bundle>> discarded_;
  std::vector<std::pair<std::string, Action<PackError, std::int64_t>>> sizeQuestions_;
  std::vector<Action<PackError, MobileData>> dataQuestions_;
  bool mobileDataAllowed_ = false;
};

Packs& packs();

}  // namespace engine
