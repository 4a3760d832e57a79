/*
 * Turns a clip's Ogg Vorbis bytes into 16-bit samples, a piece at a time. The decoder pulls those
 * bytes through three C callbacks, which get the stream object as their handle and move its own
 * place in the clip's file. The first read opens the decoder; later reads, rewinding and the
 * destructor go by whether that worked, so a broken clip ends at once without a sample.
 */
#include "engine/audio/SoundStream.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstdio>

#include "engine/object/Log.h"

namespace engine {

namespace {

/// Decodes a clip's file. It is opened on first need, on the mixer's thread.
class ClipStream : public SoundStream {
 public:
  // The base is initialised before the member, so the clip is still there to be asked when it is
  // moved afterwards.
  explicit ClipStream(std::shared_ptr<const AudioClip> clip)
      : SoundStream(clip->channels(), clip->rate()), clip_(std::move(clip)) {}
  ~ClipStream() override {
    if (open_) ov_clear(&decoder_);
  }

  std::size_t read(std::span<std::int16_t> samples) override {
    // Opening is tried once, so a broken clip is logged a single time.
    if (!std::exchange(asked_, true)) open();
    const std::span<std::byte> bytes = std::as_writable_bytes(samples);
    std::size_t got = 0;
    while (open_ && got < bytes.size()) {
      int part = 0;
      // One call may give fewer bytes than asked for, hence the loop. The last numbers ask for
      // little-endian, two-byte, signed samples.
      const long more = ov_read(&decoder_, reinterpret_cast<char*>(bytes.data()) + got,
                                static_cast<int>(bytes.size() - got), 0, sizeof samples[0], 1, &part);
      if (more == OV_HOLE) continue;  // a damaged place is skipped
      if (more <= 0 || part > 0) break;
      got += static_cast<std::size_t>(more);
    }
    return got / sizeof samples[0];
  }
  bool rewind() override { return open_ && ov_pcm_seek(&decoder_, 0) == 0; }

 private:
  void open() {
    static constexpr ov_callbacks file{read, seek, nullptr, tell};
    open_ = ov_open_callbacks(this, &decoder_, nullptr, 0, file) == 0;
    // The mixer was promised the clip's channel count, so a file with another one counts as
    // broken.
    if (open_ && ov_info(&decoder_, 0)->channels == channels()) return;
    log::error("the sound \"", clip_->name(), "\" is broken");
    if (std::exchange(open_, false)) ov_clear(&decoder_);
  }

  static std::size_t read(void* to, std::size_t size, std::size_t count, void* stream) {
    ClipStream& self = *static_cast<ClipStream*>(stream);
    const std::size_t got = self.clip_->read(self.place_, {static_cast<std::byte*>(to), count * size});
    self.place_ += got;
    return got / size;
  }
  static int seek(void* stream, ogg_int64_t offset, int from) {
    ClipStream& self = *static_cast<ClipStream*>(stream);
    const auto size = static_cast<ogg_int64_t>(self.clip_->fileSize());
    const auto start = from == SEEK_SET ? 0 : from == SEEK_END ? size : static_cast<ogg_int64_t>(self.place_);
    // The very end is a valid place, anything beyond it is not; when refused, the place stays as
    // it was.
    if (start + offset < 0 || start + offset > size) return -1;
    self.place_ = static_cast<std::size_t>(start + offset);
    return 0;
  }
  static long tell(void* stream) { return static_cast<long>(static_cast<ClipStream*>(stream)->place_); }

  std::shared_ptr<const AudioClip> clip_;
  std::size_t place_ = 0;
  bool asked_ = false, open_ = false;
  OggVorbis_File decoder_{};
};

}  // namespace

std::unique_ptr<SoundStream> decode(std::shared_ptr<const AudioClip> clip) {
  return std::make_unique<ClipStream>(std::move(clip));
}

}  // namespace engine
