#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Action.h"
#include "engine/object/Resources.h"
#include "engine/platform/Http.h"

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
enum class PackError { None, UnknownPack, NetworkUnavailable, NoStorage, Damaged, Refused };
enum class MobileData { None, Accepted, Denied };
/// For the log.
std::string_view print(PackError error);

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

/// Brings packs to the device: content that isn't installed with the game. A pack is an archive with an
/// index, as the asset builder makes it; a catalogue beside the archives names each with its size and
/// checksum, and only an archive with the right one counts as downloaded. They come from a folder or an HTTPS
/// address. A bundle that lies unpacked beside the built-in resources is there from the start.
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
  /// One question answers all that wait.
  void askForMobileData(Action<PackError, MobileData> then);

  /// Once a frame, before the game's own steps.
  void step();

  static bool isPackName(std::string_view name);

 private:
  struct Entry {
    std::int64_t size = 0;
    std::string checksum;
  };
  /// One pack on its way to the device, whoever asked for it.
  struct Download {
    Http::Transfer transfer;
    bool started = false, ended = false;
    PackError error = PackError::None;
  };
  Request retrieve(std::string_view name, bool bundle);
  void advance(PackRequest& request);
  void finish(PackRequest& request, PackStatus status, PackError error);
  void start(const std::string& name, Download& download);
  void end(const std::string& name, PackError error);
  std::string archive(std::string_view name) const;
  /// Asks the source for its catalogue; true once there is an answer.
  bool catalogueRead();
  void takeCatalogue(std::string_view text);

  std::string installed_, source_, downloads_;
  std::map<std::string, Entry, std::less<>> catalogue_;
  enum class Catalogue { Unread, Asked, Read, Failed } catalogueState_ = Catalogue::Unread;
  std::vector<std::shared_ptr<PackRequest>> requests_;
  std::map<std::string, Download, std::less<>> running_;
  std::map<std::string, std::shared_ptr<const Bundle>, std::less<>> loaded_;
  std::vector<std::pair<std::string, Action<PackError, std::int64_t>>> sizeQuestions_;
  std::vector<Action<PackError, MobileData>> dataQuestions_;
  bool mobileDataAllowed_ = false;
};

Packs& packs();

}  // namespace engine
