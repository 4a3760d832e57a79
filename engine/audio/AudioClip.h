#pragma once

#include <memory>
#include <string>

#include "engine/object/Resources.h"

namespace engine {

/// A sound of the game, found by its exact name. It stays as small as it lies in its bundle and is decoded
/// while it is heard, so that a hundred clips are loaded at once in no time. Music stays on the disk, and is
/// read while it is heard as well.
class AudioClip {
 public:
  /// An Ogg Vorbis file; DataError when it isn't one.
  AudioClip(std::string name, Bytes file);
  AudioClip(std::string name, std::shared_ptr<const BundleFile> file);

  const std::string& name() const { return name_; }
  /// Exact, in seconds.
  double length() const { return static_cast<double>(frames_) / rate_; }
  int channels() const { return channels_; }
  int rate() const { return rate_; }

  // For the decoder
  std::size_t fileSize() const { return stays_ ? stays_->size() : file_.size(); }
  /// Copies what stands from `place` on in the file, and returns how much there was.
  std::size_t read(std::size_t place, std::span<std::byte> to) const;

 private:
  void readFormat();

  std::string name_;
  Bytes file_;
  std::shared_ptr<const BundleFile> stays_;  // on the disk
  int channels_ = 0, rate_ = 0;
  std::int64_t frames_ = 0;
};

/// An absent clip has no length.
inline double lengthOf(const Asset<AudioClip>& clip) { return clip ? clip->length() : 0; }

template <>
struct AssetLoader<AudioClip> {
  static constexpr std::string_view kind = "sound";
  static constexpr Kept kept = Kept::WhileUsed;
  static std::shared_ptr<const AudioClip> load(const Bundle& bundle, const AssetEntry& entry);
};

}  // namespace engine
