#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "engine/audio/AudioClip.h"

namespace engine {

/// Samples for the mixer, which asks for them bit by bit on its own thread.
class SoundStream {
 public:
  SoundStream(int channels, int rate) : channels_(channels), rate_(rate) {}
  virtual ~SoundStream() = default;

  /// 1 or 2.
  int channels() const { return channels_; }
  int rate() const { return rate_; }
  /// Fills in samples, the channels' in turn, and returns how many there were. Fewer than wanted: the end.
  virtual std::size_t read(std::span<std::int16_t> samples) = 0;
  /// Back to the start; false when that can't be.
  virtual bool rewind() { return false; }

 private:
  int channels_, rate_;
};

std::unique_ptr<SoundStream> decode(std::shared_ptr<const AudioClip> clip);

}  // namespace engine
