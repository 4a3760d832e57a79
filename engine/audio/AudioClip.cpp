#include "engine/audio/AudioClip.h"

#include <algorithm>
#include <string_view>

namespace engine {

namespace {

/// A whole number of `size` bytes, the lowest first; what lies beyond the end counts as 0.
std::uint64_t numberAt(const Bytes& file, std::size_t place, int size) {
  std::uint64_t number = 0;
  for (int i = size - 1; i >= 0; --i) {
    const std::size_t at = place + static_cast<std::size_t>(i);
    number = number << 8 | (at < file.size() ? std::to_integer<std::uint64_t>(file[at]) : 0);
  }
  return number;
}

}  // namespace

AudioClip::AudioClip(std::string name, Bytes file) : name_(std::move(name)), file_(std::move(file)) {
  readFormat();
}

AudioClip::AudioClip(std::string name, std::shared_ptr<const BundleFile> file)
    : name_(std::move(name)), stays_(std::move(file)) {
  readFormat();
}

std::size_t AudioClip::read(std::size_t place, std::span<std::byte> to) const {
  if (stays_) return stays_->read(place, to);
  const std::size_t count = place < file_.size() ? std::min(to.size(), file_.size() - place) : 0;
  std::copy_n(file_.begin() + static_cast<std::ptrdiff_t>(place), count, to.begin());
  return count;
}

// The length stands in the last page's head. Reading just that is some hundred times quicker than opening a
// decoder, which matters where many clips are loaded at once.
void AudioClip::readFormat() {
  constexpr std::size_t longestPage = 1 << 16;
  const auto part = [this](std::size_t place, std::size_t length) {
    Bytes bytes(length);
    bytes.resize(read(place, bytes));
    return bytes;
  };
  const auto textOf = [](const Bytes& bytes) {
    return std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size());
  };
  const Bytes head = part(0, 64), end = part(fileSize() - std::min(fileSize(), longestPage), longestPage);
  const std::size_t lastPage = textOf(end).rfind("OggS");
  if (!textOf(head).starts_with("OggS") || textOf(head).find("\x01vorbis") != 28 ||
      lastPage == std::string::npos)
    throw DataError("not a sound file");
  channels_ = static_cast<int>(numberAt(head, 39, 1));
  rate_ = static_cast<int>(std::min<std::uint64_t>(numberAt(head, 40, 4), 1 << 20));
  const std::uint64_t frames = numberAt(end, lastPage + 6, 8);
  // A packet has at least one byte and at most 8192 frames.
  if (channels_ < 1 || channels_ > 2 || rate_ < 1000 || frames > fileSize() * 8192)
    throw DataError("a broken sound file");
  frames_ = static_cast<std::int64_t>(frames);
}

std::shared_ptr<const AudioClip> AssetLoader<AudioClip>::load(const Bundle& bundle, const AssetEntry& entry) {
  // Effects and voices are far smaller, and have to be there at once.
  constexpr std::size_t largest = 256 << 10;
  std::shared_ptr<const BundleFile> file = bundle.open(entry.file);
  if (file->size() > largest) return std::make_shared<AudioClip>(entry.name, std::move(file));
  return std::make_shared<AudioClip>(entry.name, bundle.read(entry.file));
}

}  // namespace engine
