#pragma once

#include <memory>
#include <string>

#include "engine/audio/SoundStream.h"
#include "engine/render/PixelImage.h"

namespace engine {

/// What a video is read from: an MP4 file on disk, or one that lies in a bundle.
struct VideoSource {
  std::string file;
  Asset<BytesAsset> clip;
  friend bool operator==(const VideoSource&, const VideoSource&) = default;
};

/// The pictures of a video, decoded one after another by one thread at a time.
class VideoStream {
 public:
  /// Reads the beginning; DataError when it is no video.
  explicit VideoStream(VideoSource source);
  ~VideoStream();

  /// Exact, in seconds.
  double length() const;
  struct Shot {
    double time = 0;
    PixelImage image;
  };
  /// The next picture that isn't long over at that time; its image is empty when there is none.
  Shot next(double time);
  /// Read and decoded by itself; none for a silent video.
  std::unique_ptr<SoundStream> sound() const;

 private:
  VideoSource source_;
  std::unique_ptr<class VideoDecoder> decoder_;
};

}  // namespace engine
