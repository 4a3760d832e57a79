#pragma once

#include <memory>
#include <string>

#include "engine/object/Resources.h"

namespace engine {

/// A sound of the game, found by its exact name. It stays as small as it lies in its bundle and is decoded
/// while it is heard, so that a hundred clips are loaded at once in no time.
class AudioClip {
 public:
  /// An Ogg Vorbis file; DataError when it isn't one.
  AudioClip(std::string name, Bytes file);

  const std::string& name() const { return name_; }
  /// Exact, in seconds.
  double length() const { return static_cast<double>(frames_) / rate_; }
  int channels() const { return channels_; }
  int rate() const { return rate_; }
  const Bytes& file() const { return file_; }

 private:
  std::string name_;
  Bytes file_;
  int channels_ = 0, rate_ = 0;
  std::int64_t frames_ = 0;
};

/// An absent clip has no length.
inline double lengthOf(const Asset<AudioClip>& clip) { return clip ? clip->length() : 0; }

template <>
struct AssetLoader<AudioClip> {
  static constexpr std::string_view kind = "sound";
  static constexpr bool keep = false;
  static std::shared_ptr<const AudioClip> load(const Bundle& bundle, const AssetEntry& entry);
};

}  // namespace engine
