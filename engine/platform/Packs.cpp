/*
 * Takes requests for packs through catalogue, download, check and loading, a little in each frame.
 * retrieve() only queues a request; step() calls advance() on it until it is done. Requests for
 * the same name share one Download in running_, and its end is seen in a later frame, when
 * advance() loads the archive or gives up. The version in catalogue_ decides whether a copy in the
 * cache is current, so takeOlder() settles for an old one by changing that entry. get() stands
 * apart: it needs no catalogue and is driven by callbacks alone.
 */
#include "engine/platform/Packs.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <fstream>

#include "engine/object/FieldType.h"
#include "engine/object/Log.h"
#include "engine/platform/Cipher.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Wording.h"
#include "engine/time/Clock.h"
#include "engine/time/Tasks.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// The slash joins it to the source's address; for a file in the cache's folder, `+ 1` skips it.
constexpr const char* catalogueName = "/packs.tsv";
/// The kind of packs that this game understands, and all before it.
constexpr int newestFormat = 1;
/// How long a child waits for a newer pack when there is an older one, in seconds.
constexpr double patience = 2;

std::string contentOf(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

/// For a worker: is an archive still what it was when it came?
auto wholeness(const std::string& place, const std::string& version) {
  // The version is the beginning of the archive's SHA-256, at most 32 characters when it comes
  // from the catalogue, so comparing the beginning is enough. Both strings are copied, as the
  // worker may run after the caller has returned.
  return [place, version] { return sha256OfFile(place).starts_with(version); };
}

}  // namespace

Packs::Packs(std::string installed, std::string source, std::string downloads)
    : installed_(std::move(installed)), source_(std::move(source)), cache_(std::move(downloads)) {
  while (source_.ends_with('/')) source_.pop_back();
  // What the source offered last: it may be out of reach now.
  const bool isFolder = !source_.starts_with("https://");
  takeCatalogue(isFolder ? contentOf(source_ + catalogueName)
                         : Folder(cache_.folder()).read(catalogueName + 1).value_or(""));
  // A folder's catalogue is read only here, and Done keeps catalogueRead() from asking for it over
  // HTTP. With an HTTPS source the state stays Not: the saved catalogue serves until a new one is
  // asked for.
  if (isFolder) reading_ = Reading::Done;
  for (const auto& [name, entry] : catalogue_)
    if (cache_.has(name, entry.version)) cache_.keepOnly(name, entry.version);
}

// What is on the device

bool Packs::isInstalled(std::string_view name) const {
  // With an error code, a folder that can't be looked at counts as not installed instead of
  // throwing.
  std::error_code failure;
  return BundleCache::isName(name) &&
         fs::is_regular_file(installed_ + "/" + std::string(name) + "/index.tsv", failure);
}

std::string Packs::versionHere(std::string_view name) const {
  // The catalogue's version comes first if it is in the cache; otherwise any older one that the
  // cache knows is used.
  const auto known = catalogue_.find(name);
  return known != catalogue_.end() && cache_.has(name, known->second.version) ? known->second.version
                                                                              : cache_.version(name);
}

bool Packs::isOutdated(const std::string& name) const {
  const auto known = catalogue_.find(name);
  // What is loaded or came with the game is never replaced, whatever version the catalogue names.
  return !loaded_.contains(name) && !isInstalled(name) && known != catalogue_.end() &&
         !cache_.has(name, known->second.version);
}

bool Packs::isDownloaded(std::string_view name) const {
  return loaded_.contains(name) || isInstalled(name) || !versionHere(name).empty();
}

bool Packs::isOffered(std::string_view name) {
  if (isDownloaded(name)) return true;
  if (device::isOnline()) {
    // One attempt that failed says nothing of the next.
    if (reading_ == Reading::Failed) reading_ = Reading::Not;
    (void)catalogueRead();
  }
  // While the answer is on its way, this looks in the catalogue known so far, which may be empty.
  return catalogue_.contains(name);
}

std::shared_ptr<const Bundle> Packs::open(const std::string& name, const std::string& place) {
  std::shared_ptr<const Bundle>& bundle = loaded_[name];
  if (!bundle) log::guarded("bundle", [&] { bundle = std::make_shared<Bundle>(name, place); });
  if (bundle) return bundle;
  // The empty place made above must go: loaded_ holds no null pointers, since load() in the header
  // follows each one, and a name in it counts as downloaded. The next call tries again.
  loaded_.erase(name);
  return nullptr;
}

std::shared_ptr<const Bundle> Packs::installedBundle(std::string_view name) {
  if (isInstalled(name)) return open(std::string(name), installed_ + "/" + std::string(name));
  log::warning("no bundle \"", name, "\" comes with the game");
  return nullptr;
}

// The catalogue

bool Packs::catalogueRead() {
  // Only Not leads to a question. After a failure the state stays Failed, and every asker gets the
  // same error, until someone sets it back to Not.
  if (reading_ == Reading::Not) {
    reading_ = Reading::Asked;
    http().get(source_ + catalogueName, unowned([this](const HttpAnswer& answer) {
                 noCatalogue_ = errorOf(answer);
                 // An answer without a single usable line is an error, and the catalogue known
                 // before stays in use. Only one that was accepted is saved for the next start.
                 if (answer.ok() && !takeCatalogue(answer.body)) noCatalogue_ = PackError::Damaged;
                 reading_ = noCatalogue_ == PackError::None ? Reading::Done : Reading::Failed;
                 if (reading_ == Reading::Done)
                   (void)Folder(cache_.folder()).write(catalogueName + 1, answer.body, {.lasting = false});
               }));
  }
  // True after a failure as well, so callers must look at reading_ before they trust that a name
  // is unknown.
  return reading_ != Reading::Asked;
}

bool Packs::takeCatalogue(std::string_view text) {
  Catalogue told;
  for (std::string_view line : lines(text)) {
    // A line holds name, size, checksum and perhaps a format, with tabs between. Lines that don't
    // fit are skipped, and of two with the same name the later one counts.
    const std::vector<std::string_view> cells = data::split(data::trim(line), '\t');
    if (cells.size() < 3 || !BundleCache::isName(cells[0])) continue;
    const std::string_view version = cells[2].substr(0, 32);
    // Stays -1 when the cell holds no number, and the line is then left out.
    std::int64_t size = -1;
    std::from_chars(cells[1].data(), cells[1].data() + cells[1].size(), size);
    if (size >= 0 && BundleCache::isVersion(version))
      told[std::string(cells[0])] = {
          size, std::string(version),
          cells.size() > 3 ? wholeNumber(std::string(cells[3]), newestFormat + 1) : 1};
  }
  if (told.empty()) return false;
  catalogue_ = std::move(told);
  return true;
}

void Packs::downloadSize(std::string_view name, Action<PackError, std::int64_t> then) {
  sizeQuestions_.emplace_back(name, std::move(then));
}

void Packs::answerSizes() {
  if (sizeQuestions_.empty()) return;
  const bool online = device::isOnline();
  // The list is taken out first: questions that must wait, and those asked from within an answer,
  // go into the new one for the next frame.
  for (auto& [name, then] : std::exchange(sizeQuestions_, {})) {
    // Nobody waits for a catalogue that can't come, or for one that tells nothing new.
    const bool isHere = isDownloaded(name);
    if (!isHere && online && !catalogueRead()) {
      sizeQuestions_.emplace_back(name, std::move(then));
      continue;
    }
    const auto known = catalogue_.find(name);
    PackError error = PackError::None;
    std::int64_t size = 0;
    if (isHere)
      size = 0;
    else if (!online)
      error = PackError::NetworkUnavailable;
    else if (reading_ == Reading::Failed)
      error = noCatalogue_;
    else if (known == catalogue_.end())
      error = PackError::UnknownPack;
    else if (known->second.format > newestFormat)
      error = PackError::TooNew;
    else
      size = known->second.size;
    log::guarded("pack size", then.whose(), [&] { then(error, size); });
  }
  // Only after the loop, so that one failure answers all who waited; the next question then asks
  // the source again.
  if (reading_ == Reading::Failed) reading_ = Reading::Not;
}

// Mobile data

void Packs::askForMobileData(Action<PackError, MobileData> then) {
  dataQuestions_.push_back(std::move(then));
}

void Packs::answerMobileData() {
  if (dataQuestions_.empty()) return;
  const std::string answer = settings().text("mobile data");
  // Any other text in the setting, even none, counts as consent. Once given, it holds as long as
  // this object lives.
  const MobileData choice = answer == "denied" ? MobileData::Denied
                            : answer == "none" ? MobileData::None
                                               : MobileData::Accepted;
  if (choice == MobileData::Accepted) mobileDataAllowed_ = true;
  for (const auto& then : std::exchange(dataQuestions_, {}))
    log::guarded("mobile data", then.whose(), [&] { then(PackError::None, choice); });
}

// Requests

Packs::Request Packs::retrieve(std::string_view name, bool bundle) {
  auto request = std::make_shared<PackRequest>();
  request->name_ = name;
  request->wantsBundle_ = bundle;
  requests_.push_back(request);
  return request;
}

void Packs::step() {
  answerSizes();
  answerMobileData();
  // A copy, so that requests_ may change meanwhile. `done_` is looked at in each turn because
  // giveUp() can finish requests that come later in the list.
  const auto now = requests_;
  for (const auto& request : now)
    if (!request->done_) advance(*request);
  std::erase_if(requests_, [](const auto& request) { return request->done_; });
}

void Packs::finish(PackRequest& request, PackStatus status, PackError error) {
  request.status_ = status;
  request.error_ = error;
  request.done_ = true;
  if (error != PackError::None) log::warning("pack ", request.name_, ": ", print(error));
}

void Packs::load(PackRequest& request) {
  request.progress_ = 1;
  if (!request.wantsBundle_) return finish(request, PackStatus::Available, PackError::None);
  // The first call only sets Loading and returns, so the asker can see that state for a frame; the
  // next call does the work.
  if (std::exchange(request.status_, PackStatus::Loading) != PackStatus::Loading) return;
  const std::string& name = request.name_;
  const std::string version = isInstalled(name) ? std::string() : versionHere(name);
  // A bundle that came with the game has no version and isn't checked, nor is one that is already
  // loaded.
  if (!version.empty() && !loaded_.contains(name)) {
    const Sum sum = sumOf(name, version);
    if (sum == Sum::Asked) return;
    if (sum == Sum::Wrong) {
      log::warning("pack ", name, " came to harm");
      cache_.remove(name, version);
      // The new archive may come to the same place, and would otherwise be judged by the old
      // result. Back at Pending, the request goes through advance() again in the next frame.
      sums_.erase(cache_.placeOf(name, version));
      request.status_ = PackStatus::Pending;
      return;
    }
  }
  request.bundle_ = open(name, version.empty() ? installed_ + "/" + name : cache_.file(name, version));
  if (request.bundle_) return finish(request, PackStatus::Loaded, PackError::None);
  // It can't be read after all, so it is fetched anew the next time.
  if (!version.empty()) cache_.remove(name, version);
  finish(request, PackStatus::Failed, PackError::Damaged);
}

Packs::Sum Packs::sumOf(const std::string& name, const std::string& version) {
  const std::string place = cache_.placeOf(name, version);
  const auto [known, isNew] = sums_.emplace(place, Sum::Asked);
  // Only the first question for a place starts the reading of the whole file; later ones find the
  // entry, whether it is still Asked or settled.
  if (isNew)
    tasks().run(wholeness(place, version), Action<bool>(unowned([this, place](bool isRight) {
                  sums_[place] = isRight ? Sum::Right : Sum::Wrong;
                })));
  return known->second;
}

void Packs::discard(const std::string& name) {
  // Its pictures may still be in sight, and are read anew when the window grows.
  if (const auto known = loaded_.extract(name)) discarded_.push_back(known.mapped());
  // Must be found before the archive is removed, since it comes from what the cache holds.
  const std::string version = versionHere(name);
  cache_.remove(name, version);
  sums_.erase(cache_.placeOf(name, version));
}

void Packs::advance(PackRequest& request) {
  const std::string& name = request.name_;
  if (!BundleCache::isName(name)) return finish(request, PackStatus::Failed, PackError::UnknownPack);
  const bool isHere = isDownloaded(name);
  if (isHere && !isOutdated(name)) return load(request);
  const double now = clock().realNow();
  // The first request makes the entry, and later ones share its transfer and its `since`. The
  // reference is good only until the entry is erased, so takeOlder() and giveUp() are followed by
  // a return.
  Download& download = running_.try_emplace(name, Download{.transfer = {}, .since = now}).first->second;
  const device::Network network = device::network();
  const bool mayFetch =
      network == device::Network::Wifi || (network == device::Network::Mobile && mobileDataAllowed_);
  // With an older pack here, waiting from second 100 ends after second 102, or at once if nothing
  // may be fetched. The next frame finds the pack no longer outdated and loads it.
  if (isHere && (!mayFetch || now - download.since > patience) && takeOlder(name)) return;
  if (download.ended) return giveUp(name, download.error);
  if (!download.started) {
    if (network == device::Network::None) return end(name, PackError::NetworkUnavailable);
    if (!catalogueRead()) return;
    // A name that the catalogue lacks goes on to start(), which ends it with an error instead of
    // letting it wait for Wi-Fi.
    if (!mayFetch && catalogue_.contains(name)) {
      request.status_ = PackStatus::WaitingForWifi;
      return;
    }
    start(name, download);
  }
  request.status_ = PackStatus::Retrieving;
  const auto known = catalogue_.find(name);
  // The size is tested because it is divided by: 512 of 2048 bytes give 0.25.
  if (download.transfer && known != catalogue_.end() && known->second.size > 0)
    request.progress_ = std::min(
        1.f, static_cast<float>(download.transfer->received()) / static_cast<float>(known->second.size));
}

void Packs::giveUp(const std::string& name, PackError error) {
  // With an older pack no request fails: they go on, and load that one in the next frame.
  if (takeOlder(name)) return;
  for (const auto& request : requests_)
    if (request->name_ == name && !request->done_) finish(*request, PackStatus::Failed, error);
  running_.erase(name);
}

/// When the newest version can't be had now, the one on the device is good enough until the next start. What
/// is on its way goes on.
bool Packs::takeOlder(const std::string& name) {
  const std::string here = cache_.version(name);
  if (here.empty()) return false;
  // Changed in memory only, so the saved catalogue still names the newer version.
  catalogue_[name].version = here;
  running_.erase(name);
  return true;
}

void Packs::end(const std::string& name, PackError error) {
  Download& download = running_[name];
  // Nobody is told here. The next advance() for this name sees the mark and gives up for all its
  // requests.
  download.ended = true;
  download.error = error;
}

void Packs::start(const std::string& name, Download& download) {
  download.started = true;
  const auto known = catalogue_.find(name);
  if (known == catalogue_.end()) {
    // A missing entry means an unknown pack only if the catalogue was read. After a failure its
    // error is passed on, and the state is set back so that a later request asks again.
    const bool unread = reading_ == Reading::Failed;
    if (unread) reading_ = Reading::Not;
    return end(name, unread ? noCatalogue_ : PackError::UnknownPack);
  }
  if (known->second.format > newestFormat) return end(name, PackError::TooNew);
  // The shift gives whole megabytes, rounded down, so more than that must be free: 5,500,000 bytes
  // give 5, and at least 6 free megabytes are needed.
  if (device::freeMegabytes() <= known->second.size >> 20) return end(name, PackError::NoStorage);
  const auto ended = [this, name](PackError error) {
    if (error == PackError::None)
      running_.erase(name);
    else if (running_.contains(name))
      end(name, error);
    // The source may have a newer version than its catalogue told.
    if (error == PackError::Damaged && source_.starts_with("https://")) reading_ = Reading::Not;
  };
  download.transfer = cache_.fetch(source_ + "/" + name + ".pack", name, known->second.version,
                                   known->second.size, unowned(ended));
}

std::shared_ptr<const BundleRequest> Packs::get(const std::string& address, const std::string& name,
                                                const std::string& version, std::int64_t size) {
  const auto request = std::make_shared<BundleRequest>();
  const auto take = [this, request, name, version](PackError error) {
    request->error_ = error;
    if (error == PackError::None) request->bundle_ = open(name, cache_.file(name, version));
    // An archive that arrived but can't be opened is reported as damaged, so a request done
    // without an error has a bundle.
    if (error == PackError::None && !request->bundle_) request->error_ = PackError::Damaged;
    request->done_ = true;
  };
  const auto fetch = [this, request, address, name, version, size, take] {
    request->transfer_ = cache_.fetch(address, name, version, size, unowned(take));
  };
  if (!cache_.has(name, version)) {
    fetch();
    return request;
  }
  const auto use = [this, take, fetch, name, version](bool isRight) {
    if (isRight) return take(PackError::None);
    // The harmed copy goes before the new one is fetched. Until then the request has no transfer,
    // and tells 0 bytes received.
    cache_.remove(name, version);
    fetch();
  };
  tasks().run(wholeness(cache_.placeOf(name, version), version), Action<bool>(unowned(use)));
  return request;
}

}  // namespace engine
