#include "engine/platform/Packs.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/object/Log.h"
#include "engine/platform/Cipher.h"
#include "engine/platform/Device.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Wording.h"
#include "engine/time/Tasks.h"

namespace engine {

namespace fs = std::filesystem;

std::string_view print(PackError error) {
  switch (error) {
    case PackError::None:
      return "no error";
    case PackError::UnknownPack:
      return "unknown pack";
    case PackError::NetworkUnavailable:
      return "network unavailable";
    case PackError::NoStorage:
      return "not enough storage";
    case PackError::Damaged:
      return "damaged pack";
    case PackError::Refused:
      return "refused by the server";
  }
  return "unknown error";
}

Packs::Packs(std::string installed, std::string source, std::string downloads)
    : installed_(std::move(installed)), source_(std::move(source)), downloads_(std::move(downloads)) {
  std::error_code failure;
  fs::create_directories(downloads_, failure);
}

bool Packs::isPackName(std::string_view name) {
  const auto fits = [](char c) { return (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '_'; };
  return !name.empty() && std::all_of(name.begin(), name.end(), fits);
}

std::string Packs::archive(std::string_view name) const {
  if (!isPackName(name)) return {};
  const std::string plain(name);
  for (const std::string& place : {installed_ + "/" + plain, downloads_ + "/" + plain + ".pack"})
    if (std::error_code failure; fs::exists(place, failure)) return place;
  return {};
}

bool Packs::isDownloaded(std::string_view name) const { return !archive(name).empty(); }

// The catalogue

bool Packs::catalogueRead() {
  if (catalogueState_ == Catalogue::Unread) {
    catalogueState_ = Catalogue::Asked;
    const auto take = [this](const HttpAnswer& answer) {
      catalogueState_ = answer.ok() ? Catalogue::Read : Catalogue::Failed;
      takeCatalogue(answer.body);
    };
    if (source_.starts_with("https://")) {
      http().get(source_ + "/packs.tsv", unowned(take));
    } else {
      std::ifstream file(source_ + "/packs.tsv");
      takeCatalogue(std::string(std::istreambuf_iterator<char>(file), {}));
      catalogueState_ = Catalogue::Read;
    }
  }
  return catalogueState_ != Catalogue::Asked;
}

void Packs::takeCatalogue(std::string_view text) {
  for (std::string_view line : lines(text)) {
    const std::size_t first = line.find('\t'), second = line.find('\t', first + 1);
    if (second == line.npos || !isPackName(line.substr(0, first))) continue;
    Entry& entry = catalogue_[std::string(line.substr(0, first))];
    log::guarded("pack catalogue", [&] {
      entry.size = static_cast<std::int64_t>(data::number(line.substr(first + 1, second - first - 1)));
    });
    entry.checksum = data::trim(line.substr(second + 1));
  }
}

void Packs::downloadSize(std::string_view name, Action<PackError, std::int64_t> then) {
  sizeQuestions_.emplace_back(name, std::move(then));
}

// Mobile data

void Packs::askForMobileData(Action<PackError, MobileData> then) {
  dataQuestions_.push_back(std::move(then));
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
  if (!sizeQuestions_.empty() && catalogueRead()) {
    for (const auto& [name, then] : std::exchange(sizeQuestions_, {})) {
      const auto known = catalogue_.find(name);
      const bool there = isDownloaded(name);
      const PackError missing =
          catalogueState_ == Catalogue::Failed ? PackError::NetworkUnavailable : PackError::UnknownPack;
      const bool found = there || known != catalogue_.end();
      log::guarded("pack size", [&] {
        then(found ? PackError::None : missing, there || !found ? 0 : known->second.size);
      });
    }
    if (catalogueState_ == Catalogue::Failed) catalogueState_ = Catalogue::Unread;
  }
  if (!dataQuestions_.empty()) {
    const std::string answer = settings().text("mobile data");
    const MobileData choice = answer == "denied" ? MobileData::Denied
                              : answer == "none" ? MobileData::None
                                                 : MobileData::Accepted;
    if (choice == MobileData::Accepted) mobileDataAllowed_ = true;
    for (const auto& then : std::exchange(dataQuestions_, {}))
      log::guarded("mobile data", [&] { then(PackError::None, choice); });
  }
  const auto now = requests_;
  for (const auto& request : now) advance(*request);
  std::erase_if(requests_, [](const auto& request) { return request->done_; });
}

void Packs::finish(PackRequest& request, PackStatus status, PackError error) {
  request.status_ = status;
  request.error_ = error;
  request.done_ = true;
  if (error != PackError::None) log::warning("pack ", request.name_, ": ", print(error));
}

void Packs::advance(PackRequest& request) {
  if (!isPackName(request.name_)) return finish(request, PackStatus::Failed, PackError::UnknownPack);
  if (const std::string file = archive(request.name_); !file.empty()) {
    request.progress_ = 1;
    if (!request.wantsBundle_) return finish(request, PackStatus::Available, PackError::None);
    if (request.status_ != PackStatus::Loading) {
      request.status_ = PackStatus::Loading;
      return;
    }
    std::shared_ptr<const Bundle>& bundle = loaded_[request.name_];
    if (!bundle && !log::guarded("pack", [&] { bundle = std::make_shared<Bundle>(request.name_, file); })) {
      // It can't be read after all, so it is fetched anew the next time.
      std::error_code failure;
      if (file.starts_with(downloads_)) fs::remove(file, failure);
      return finish(request, PackStatus::Failed, PackError::Damaged);
    }
    request.bundle_ = bundle;
    return finish(request, PackStatus::Loaded, PackError::None);
  }
  Download& download = running_[request.name_];
  if (download.ended) {
    const PackError error = download.error;
    // Others that wait for the same pack are told in this frame too.
    for (const auto& other : requests_)
      if (other->name_ == request.name_ && !other->done_) finish(*other, PackStatus::Failed, error);
    running_.erase(request.name_);
    return;
  }
  if (!download.started) {
    const device::Network network = device::network();
    if (network == device::Network::None) return end(request.name_, PackError::NetworkUnavailable);
    if (!catalogueRead()) return;
    if (network == device::Network::Mobile && !mobileDataAllowed_ && catalogue_.contains(request.name_)) {
      request.status_ = PackStatus::WaitingForWifi;
      return;
    }
    start(request.name_, download);
  }
  request.status_ = PackStatus::Retrieving;
  const auto known = catalogue_.find(request.name_);
  if (download.transfer && known != catalogue_.end() && known->second.size > 0)
    request.progress_ = std::min(
        1.f, static_cast<float>(download.transfer->received()) / static_cast<float>(known->second.size));
}

void Packs::end(const std::string& name, PackError error) {
  Download& download = running_[name];
  download.ended = true;
  download.error = error;
}

namespace {

/// Moves the archive to its place when it is what the catalogue says.
PackError accept(const std::string& partial, const std::string& place, const std::string& checksum) {
  std::ifstream file(partial, std::ios::binary);
  const std::string bytes{std::istreambuf_iterator<char>(file), {}};
  std::error_code failure;
  if (!file.is_open() || sha256(bytes) != checksum) {
    fs::remove(partial, failure);
    return PackError::Damaged;
  }
  fs::rename(partial, place, failure);
  return failure ? PackError::NoStorage : PackError::None;
}

}  // namespace

void Packs::start(const std::string& name, Download& download) {
  download.started = true;
  const auto known = catalogue_.find(name);
  if (known == catalogue_.end()) {
    const bool unread = catalogueState_ == Catalogue::Failed;
    if (unread) catalogueState_ = Catalogue::Unread;
    return end(name, unread ? PackError::NetworkUnavailable : PackError::UnknownPack);
  }
  if (device::freeMegabytes() <= known->second.size >> 20) return end(name, PackError::NoStorage);
  const std::string partial = downloads_ + "/" + name + ".part", place = downloads_ + "/" + name + ".pack";
  const std::string from = source_ + "/" + name + ".pack", checksum = known->second.checksum;
  const auto ended = unowned([this, name](PackError error) {
    if (error != PackError::None) end(name, error);
  });
  if (!source_.starts_with("https://")) {
    tasks().run(
        [from, partial, place, checksum] {
          std::error_code failure;
          if (!fs::copy_file(from, partial, fs::copy_options::overwrite_existing, failure)) {
            fs::remove(partial, failure);
            return fs::exists(from, failure) ? PackError::NoStorage : PackError::UnknownPack;
          }
          return accept(partial, place, checksum);
        },
        Action<PackError>(ended));
    return;
  }
  download.transfer = http().download(from, partial, unowned([=](const HttpAnswer& answer) {
                                        if (!answer.ok()) {
                                          const bool full = !answer.connectionFailed && !answer.refused;
                                          return ended.run(full             ? PackError::NoStorage
                                                           : answer.refused ? PackError::Refused
                                                                            : PackError::NetworkUnavailable);
                                        }
                                        tasks().run([=] { return accept(partial, place, checksum); },
                                                    Action<PackError>(ended));
                                      }));
}

}  // namespace engine
