/*
 * Opens an MP4 from a path or from bytes in memory, picks one stream of the wanted kind and
 * decodes it frame by frame. The constructor runs open, the stream search and the codec's setup in
 * that order, with check throwing at the first failure. Afterwards each call of next replaces the
 * frame that frame() and time() speak of, so both need a next that returned true.
 */
#include "engine/video/VideoDecoder.h"

#include <algorithm>
#include <cstring>

namespace engine {

namespace {

void check(int result, const char* what) {
  if (result >= 0) return;
  char reason[AV_ERROR_MAX_STRING_SIZE] = "";
  ffmpeg<av_strerror>(result, reason, sizeof reason);
  throw DataError(std::string(what) + ": " + reason);
}

}  // namespace

VideoDecoder::VideoDecoder(const VideoSource& source, AVMediaType kind)
    : frame_(ffmpeg<av_frame_alloc>()), packet_(ffmpeg<av_packet_alloc>()) {
  ffmpeg<av_log_set_level>(AV_LOG_QUIET);  // what is wrong is thrown
  open(source);
  check(ffmpeg<avformat_find_stream_info>(format_.get(), nullptr), "a broken video");
  const AVCodec* codec = nullptr;
  stream_ = ffmpeg<av_find_best_stream>(format_.get(), kind, -1, -1, &codec, 0);
  // A negative index is FFmpeg's error code, so check serves here as well.
  check(stream_, "a video without pictures or sound");
  if (format_->duration <= 0) throw DataError("a video without end");
  // Lets the demuxer drop the packets of the other streams.
  for (unsigned i = 0; i < format_->nb_streams; ++i)
    if (static_cast<int>(i) != stream_) format_->streams[i]->discard = AVDISCARD_ALL;
  codec_.reset(ffmpeg<avcodec_alloc_context3>(codec));
  check(ffmpeg<avcodec_parameters_to_context>(codec_.get(), format_->streams[stream_]->codecpar),
        "a broken video");
  check(ffmpeg<avcodec_open2>(codec_.get(), codec, nullptr), "a video that can't be decoded");
}

void VideoDecoder::open(const VideoSource& source) {
  AVFormatContext* format = ffmpeg<avformat_alloc_context>();
  if ((clip_ = source.clip)) {
    constexpr int bufferSize = 1 << 15;
    auto* buffer = static_cast<unsigned char*>(ffmpeg<av_malloc>(bufferSize));
    // FFmpeg keeps this as a bare pointer for read and seek, so the decoder must stay where it is
    // in memory.
    input_.reset(ffmpeg<avio_alloc_context>(buffer, bufferSize, 0, this, read, nullptr, seek));
    format->pb = input_.get();
  }
  // Nothing but an MP4 file, whatever its name says.
  const std::string address = "file:" + source.file;
  // On failure FFmpeg frees the context itself, so format_ takes it only after check.
  check(ffmpeg<avformat_open_input>(&format, address.c_str(), ffmpeg<av_find_input_format>("mp4"), nullptr),
        "no video");
  format_.reset(format);
}

int VideoDecoder::read(void* decoder, std::uint8_t* to, int size) {
  auto& self = *static_cast<VideoDecoder*>(decoder);
  const Bytes& file = self.clip_->bytes;
  // With 100 bytes left, a request for 32768 gets 100, and the next one the end of file.
  const std::int64_t count = std::min<std::int64_t>(size, std::ssize(file) - self.place_);
  if (count <= 0) return AVERROR_EOF;
  std::memcpy(to, file.data() + self.place_, static_cast<std::size_t>(count));
  self.place_ += count;
  return static_cast<int>(count);
}

std::int64_t VideoDecoder::seek(void* decoder, std::int64_t offset, int whence) {
  auto& self = *static_cast<VideoDecoder*>(decoder);
  const std::int64_t size = std::ssize(self.clip_->bytes);
  // A question for the size only, which leaves the place alone.
  if (whence & AVSEEK_SIZE) return size;
  const std::int64_t place = offset + (whence == SEEK_CUR ? self.place_ : whence == SEEK_END ? size : 0);
  if (place < 0 || place > size) return AVERROR(EINVAL);
  return self.place_ = place;
}

/// With its buffer, which FFmpeg may have exchanged meanwhile.
void VideoDecoder::freeInput(AVIOContext* input) {
  ffmpeg<av_freep>(&input->buffer);
  ffmpeg<avio_context_free>(&input);
}

bool VideoDecoder::has(AVMediaType kind) const {
  return ffmpeg<av_find_best_stream>(format_.get(), kind, -1, -1, nullptr, 0) >= 0;
}

bool VideoDecoder::next() {
  for (;;) {
    const int decoded = ffmpeg<avcodec_receive_frame>(codec_.get(), frame_.get());
    // EAGAIN alone means that the decoder wants another packet; anything else ends the loop.
    if (decoded != AVERROR(EAGAIN)) return decoded >= 0;
    int read = 0;
    do {
      ffmpeg<av_packet_unref>(packet_.get());
      read = ffmpeg<av_read_frame>(format_.get(), packet_.get());
    } while (read >= 0 && packet_->stream_index != stream_);
    // At the end the decoder gives out what it still holds. A broken piece is left out.
    ffmpeg<avcodec_send_packet>(codec_.get(), read >= 0 ? packet_.get() : nullptr);
  }
}

double VideoDecoder::time() const {
  const AVStream& stream = *format_->streams[stream_];
  const std::int64_t start = stream.start_time == AV_NOPTS_VALUE ? 0 : stream.start_time;
  // From 1000 to 4000 in a time base of 1/1000 are 3 seconds.
  return static_cast<double>(frame_->best_effort_timestamp - start) * av_q2d(stream.time_base);
}

}  // namespace engine
