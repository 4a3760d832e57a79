#pragma once

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include "tools/builder/Samples.h"

namespace builder {

struct FreeFrame {
  void operator()(AVFrame* frame) const { av_frame_free(&frame); }
};
using Frame = std::unique_ptr<AVFrame, FreeFrame>;

/// An MP4 file in the making, which every device and every mail program can play. Its sound is put between
/// the pictures as they come.
class FilmFile {
 public:
  FilmFile(const Path& file, int width, int height, int picturesPerSecond, Samples sound);
  ~FilmFile();

  /// Of 32 bits, blue first, rows without gaps, as it is to be added. Can be called by several threads.
  static Frame converted(const std::vector<std::uint32_t>& pixels, int width, int height);
  void add(Frame picture);
  /// Nothing can be added any more.
  void finish();

 private:
  struct Stream {
    AVStream* stream = nullptr;
    AVCodecContext* codec = nullptr;
  };
  Stream addStream(const char* encoder, const std::function<void(AVCodecContext&)>& set);
  void encode(const Stream& stream, AVFrame* frame);
  void addSound(double until);

  AVFormatContext* format_ = nullptr;
  Stream pictures_, sounds_;
  Samples sound_;
  std::int64_t pictureNumber_ = 0;
  std::size_t heard_ = 0;  // frames of the sound
};

}  // namespace builder
