#include "engine/video/VideoStream.h"

#include <algorithm>

#include "engine/video/VideoDecoder.h"

namespace engine {

namespace {

/// A picture that is later than this is left out.
constexpr double late = 0.1;

PixelImage leftPart(const PixelImage& image, int width) {
  PixelImage part(width, image.height);
  for (int y = 0; y < image.height; ++y)
    std::copy_n(&image.pixels[static_cast<std::size_t>(y) * image.width], width,
                &part.pixels[static_cast<std::size_t>(y) * width]);
  return part;
}

PixelImage imageOf(const AVFrame& frame) {
  // FFmpeg converts eight pixels at a time, and leaves out those at the right edge that have no room for it.
  PixelImage image((frame.width + 7) / 8 * 8, frame.height);
  const std::unique_ptr<SwsContext, void (*)(SwsContext*)> converter(
      ffmpeg<sws_getContext>(frame.width, frame.height, static_cast<AVPixelFormat>(frame.format), frame.width,
                             frame.height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr),
      ffmpeg<sws_freeContext, SwsContext*>);
  if (!converter) throw DataError("a video with pictures of an unknown kind");
  ffmpeg<sws_setColorspaceDetails>(converter.get(), ffmpeg<sws_getCoefficients>(frame.colorspace),
                                   frame.color_range == AVCOL_RANGE_JPEG,
                                   ffmpeg<sws_getCoefficients>(SWS_CS_DEFAULT), 1, 0, 1 << 16, 1 << 16);
  std::uint8_t* const rows[] = {reinterpret_cast<std::uint8_t*>(image.pixels.data())};
  const int widths[] = {image.width * 4};
  ffmpeg<sws_scale>(converter.get(), frame.data, frame.linesize, 0, frame.height, rows, widths);
  return image.width == frame.width ? image : leftPart(image, frame.width);
}

/// A video's sound for the mixer.
class VideoSound : public SoundStream {
 public:
  explicit VideoSound(std::unique_ptr<VideoDecoder> decoder)
      : SoundStream(2, decoder->codec().sample_rate), decoder_(std::move(decoder)) {
    AVCodecContext& codec = decoder_->codec();
    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
    SwrContext* converter = nullptr;
    ffmpeg<swr_alloc_set_opts2>(&converter, &stereo, AV_SAMPLE_FMT_S16, rate(), &codec.ch_layout,
                                codec.sample_fmt, codec.sample_rate, 0, nullptr);
    converter_.reset(converter);
    if (ffmpeg<swr_init>(converter) < 0) throw DataError("a video with sound of an unknown kind");
  }

  std::size_t read(std::span<std::int16_t> samples) override {
    std::size_t done = 0;
    while (done < samples.size()) {
      if (given_ == ready_.size() && !readFrame()) break;
      const std::size_t count = std::min(samples.size() - done, ready_.size() - given_);
      std::copy_n(ready_.begin() + static_cast<std::ptrdiff_t>(given_), count,
                  samples.begin() + static_cast<std::ptrdiff_t>(done));
      given_ += count;
      done += count;
    }
    return done;
  }

 private:
  bool readFrame() {
    if (!decoder_->next()) return false;
    const AVFrame& frame = decoder_->frame();
    ready_.resize(static_cast<std::size_t>(frame.nb_samples) * 2);
    auto* to = reinterpret_cast<std::uint8_t*>(ready_.data());
    const int count =
        ffmpeg<swr_convert>(converter_.get(), &to, frame.nb_samples,
                            const_cast<const std::uint8_t**>(frame.extended_data), frame.nb_samples);
    ready_.resize(static_cast<std::size_t>(std::max(count, 0)) * 2);
    given_ = 0;
    return true;
  }

  std::unique_ptr<VideoDecoder> decoder_;
  std::unique_ptr<SwrContext, Freeing<swr_free>> converter_;
  std::vector<std::int16_t> ready_;
  std::size_t given_ = 0;
};

}  // namespace

VideoStream::VideoStream(VideoSource source)
    : source_(std::move(source)), decoder_(std::make_unique<VideoDecoder>(source_, AVMEDIA_TYPE_VIDEO)) {}
VideoStream::~VideoStream() = default;

double VideoStream::length() const { return decoder_->length(); }

VideoStream::Shot VideoStream::next(double time) {
  while (decoder_->next())
    if (decoder_->time() >= time - late) return {decoder_->time(), imageOf(decoder_->frame())};
  return {};
}

std::unique_ptr<SoundStream> VideoStream::sound() const {
  if (!decoder_->has(AVMEDIA_TYPE_AUDIO)) return nullptr;
  return std::make_unique<VideoSound>(std::make_unique<VideoDecoder>(source_, AVMEDIA_TYPE_AUDIO));
}

}  // namespace engine
