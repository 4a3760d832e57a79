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

// The length stands in the last page's head. Reading just that is some hundred times quicker than opening a
// decoder, which matters where many clips are loaded at once.
AudioClip::AudioClip(std::string name, Bytes file) : name_(std::move(name)), file_(std::move(file)) {
  const std::string_view text(reinterpret_cast<const char*>(file_.data()), file_.size());
  const std::size_t lastPage = text.rfind("OggS");
  if (!text.starts_with("OggS") || text.substr(0, 64).find("\x01vorbis") != 28)
    throw DataError("not a sound file");
  channels_ = static_cast<int>(numberAt(file_, 39, 1));
  rate_ = static_cast<int>(std::min<std::uint64_t>(numberAt(file_, 40, 4), 1 << 20));
  const std::uint64_t frames = numberAt(file_, lastPage + 6, 8);
  // A packet has at least one byte and at most 8192 frames.
  if (channels_ < 1 || channels_ > 2 || rate_ < 1000 || frames > file_.size() * 8192)
    throw DataError("a broken sound file");
  frames_ = static_cast<std::int64_t>(frames);
}

std::shared_ptr<const AudioClip> AssetLoader<AudioClip>::load(const Bundle& bundle, const AssetEntry& entry) {
  return std::make_shared<AudioClip>(entry.name, bundle.read(entry.file));
}

}  // namespace engine
