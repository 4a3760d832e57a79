#pragma once

#include "engine/video/FFmpeg.h"
#include "engine/video/VideoStream.h"

namespace engine {

/// The pictures or the sound of an MP4 file, as FFmpeg decodes them.
class VideoDecoder {
 public:
  /// DataError when the file is none, is broken, or holds nothing of that kind.
  VideoDecoder(const VideoSource& source, AVMediaType kind);

  /// Goes on to the next frame; false at the end.
  bool next();
  const AVFrame& frame() const { return *frame_; }
  /// Of the present frame, in seconds.
  double time() const;
  double length() const { return static_cast<double>(format_->duration) / AV_TIME_BASE; }
  bool has(AVMediaType kind) const;
  AVCodecContext& codec() { return *codec_; }

 private:
  void open(const VideoSource& source);
  // Of the clip, as FFmpeg asks for it.
  static int read(void* decoder, std::uint8_t* to, int size);
  static void freeInput(AVIOContext* input);
  static std::int64_t seek(void* decoder, std::int64_t offset, int whence);

  Asset<BytesAsset> clip_;
  std::int64_t place_ = 0;  // in the clip
  std::unique_ptr<AVIOContext, void (*)(AVIOContext*)> input_{nullptr, freeInput};
  std::unique_ptr<AVFormatContext, Freeing<avformat_close_input>> format_;
  std::unique_ptr<AVCodecContext, Freeing<avcodec_free_context>> codec_;
  std::unique_ptr<AVFrame, Freeing<av_frame_free>> frame_;
  std::unique_ptr<AVPacket, Freeing<av_packet_free>> packet_;
  int stream_ = -1;
};

}  // namespace engine
