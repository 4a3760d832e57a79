#include "engine/audio/SoundStream.h"

#include <sndfile.h>

#include <algorithm>
#include <cstdio>
#include <cstring>

#include "engine/object/Log.h"

namespace engine {

namespace {

/// Decodes a clip's file from memory. It is opened on first need, on the mixer's thread.
class ClipStream : public SoundStream {
 public:
  explicit ClipStream(std::shared_ptr<const AudioClip> clip)
      : SoundStream(clip->channels(), clip->rate()), clip_(std::move(clip)) {}

  std::size_t read(std::span<std::int16_t> samples) override {
    if (!opened_) open();
    if (!decoder_) return 0;
    const sf_count_t got =
        sf_read_short(decoder_.get(), samples.data(), static_cast<sf_count_t>(samples.size()));
    return static_cast<std::size_t>(std::max<sf_count_t>(got, 0));
  }
  bool rewind() override { return decoder_ && sf_seek(decoder_.get(), 0, SEEK_SET) == 0; }

 private:
  void open() {
    opened_ = true;
    SF_VIRTUAL_IO memory{size, seek, read, nullptr, tell};
    SF_INFO info{};
    decoder_.reset(sf_open_virtual(&memory, SFM_READ, &info, this));
    if (decoder_ && info.channels != channels()) decoder_.reset();
    if (!decoder_) log::error("the sound \"", clip_->name(), "\" is broken");
  }

  static ClipStream& self(void* stream) { return *static_cast<ClipStream*>(stream); }
  static sf_count_t size(void* stream) { return static_cast<sf_count_t>(self(stream).clip_->file().size()); }
  static sf_count_t tell(void* stream) { return self(stream).place_; }
  static sf_count_t seek(sf_count_t offset, int from, void* stream) {
    sf_count_t& place = self(stream).place_;
    const sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? place : size(stream);
    return place = std::clamp<sf_count_t>(start + offset, 0, size(stream));
  }
  static sf_count_t read(void* to, sf_count_t count, void* stream) {
    sf_count_t& place = self(stream).place_;
    count = std::clamp<sf_count_t>(count, 0, size(stream) - place);
    std::memcpy(to, self(stream).clip_->file().data() + place, static_cast<std::size_t>(count));
    place += count;
    return count;
  }

  struct Close {
    void operator()(SNDFILE* decoder) const { sf_close(decoder); }
  };
  std::shared_ptr<const AudioClip> clip_;
  sf_count_t place_ = 0;
  bool opened_ = false;
  std::unique_ptr<SNDFILE, Close> decoder_;
};

}  // namespace

std::unique_ptr<SoundStream> decode(std::shared_ptr<const AudioClip> clip) {
  return std::make_unique<ClipStream>(std::move(clip));
}

}  // namespace engine
