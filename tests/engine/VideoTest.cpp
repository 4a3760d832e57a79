// Videos, with a clip that the test makes itself: half a second of red, half a second of blue, and a
// tone.
#include "tests/Fixture.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <cmath>
#include <thread>

#include "engine/audio/Mixer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/video/VideoPlayer.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

/// Writes an MP4 file, one stream after the other.
class VideoFile {
 public:
  explicit VideoFile(const std::string& path) {
    avformat_alloc_output_context2(&format_, nullptr, "mp4", path.c_str());
    avio_open(&format_->pb, path.c_str(), AVIO_FLAG_WRITE);
    pictures_ = addStream(AV_CODEC_ID_MPEG4, [](AVCodecContext& codec) {
      codec.width = 60;  // decoded by eights
      codec.height = 32;
      codec.pix_fmt = AV_PIX_FMT_YUV420P;
      codec.time_base = {1, 24};
    });
    sound_ = addStream(AV_CODEC_ID_AAC, [](AVCodecContext& codec) {
      codec.sample_rate = rate;
      codec.sample_fmt = AV_SAMPLE_FMT_FLTP;
      codec.ch_layout = AV_CHANNEL_LAYOUT_MONO;
      codec.time_base = {1, rate};
    });
    EXPECT_GE(avformat_write_header(format_, nullptr), 0);
    for (int i = 0; i < 24; ++i) addPicture(i);
    encode(pictures_, nullptr);
    for (int i = 0; i < rate; i += sound_.codec->frame_size) addSound(i);
    encode(sound_, nullptr);
    av_write_trailer(format_);
    avio_closep(&format_->pb);
    for (Stream* one : {&pictures_, &sound_}) avcodec_free_context(&one->codec);
    avformat_free_context(format_);
  }

 private:
  static constexpr int rate = 48000;
  struct Stream {
    AVStream* stream = nullptr;
    AVCodecContext* codec = nullptr;
  };

  template <class Set>
  Stream addStream(AVCodecID id, Set set) {
    const AVCodec* encoder = avcodec_find_encoder(id);
    Stream made{avformat_new_stream(format_, encoder), avcodec_alloc_context3(encoder)};
    set(*made.codec);
    made.codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    EXPECT_GE(avcodec_open2(made.codec, encoder, nullptr), 0);
    avcodec_parameters_from_context(made.stream->codecpar, made.codec);
    made.stream->time_base = made.codec->time_base;
    return made;
  }

  void addPicture(int number) {
    AVFrame* frame = av_frame_alloc();
    frame->width = 60;
    frame->height = 32;
    frame->format = AV_PIX_FMT_YUV420P;
    frame->pts = number;
    av_frame_get_buffer(frame, 0);
    const std::uint8_t red[] = {82, 90, 240}, blue[] = {41, 240, 110};
    for (int plane = 0; plane < 3; ++plane)
      std::memset(frame->data[plane], (number < 12 ? red : blue)[plane],
                  static_cast<std::size_t>(frame->linesize[plane]) * (plane ? 16 : 32));
    encode(pictures_, frame);
    av_frame_free(&frame);
  }

  void addSound(int first) {
    AVFrame* frame = av_frame_alloc();
    frame->nb_samples = sound_.codec->frame_size;
    frame->format = AV_SAMPLE_FMT_FLTP;
    frame->ch_layout = sound_.codec->ch_layout;
    frame->pts = first;
    av_frame_get_buffer(frame, 0);
    auto* samples = reinterpret_cast<float*>(frame->data[0]);
    for (int i = 0; i < frame->nb_samples; ++i)
      samples[i] = .5f * std::sin(static_cast<float>(first + i) * 440 * 2 * 3.14159265f / rate);
    encode(sound_, frame);
    av_frame_free(&frame);
  }

  void encode(const Stream& to, AVFrame* frame) {
    AVPacket* packet = av_packet_alloc();
    avcodec_send_frame(to.codec, frame);
    while (avcodec_receive_packet(to.codec, packet) >= 0) {
      packet->stream_index = to.stream->index;
      av_packet_rescale_ts(packet, to.codec->time_base, to.stream->time_base);
      av_interleaved_write_frame(format_, packet);
    }
    av_packet_free(&packet);
  }

  AVFormatContext* format_ = nullptr;
  Stream pictures_, sound_;
};

class VideoTest : public EngineTest {
 protected:
  VideoTest() {
    VideoFile{path};
    const Ref<Object> screen = make(
        "<object><Canvas/><CanvasScaler/>"
        "<object name='video' size='400 400'><VideoPlayer/></object></object>");
    video = screen->child("video")->get<VideoPlayer>();
    video->prepared.add(video->bind([this] { told.push_back("prepared"); }));
    video->started.add(video->bind([this] { told.push_back("started"); }));
    video->ended.add(video->bind([this] { told.push_back("ended"); }));
    video->failed.add(video->bind([this](const std::string&) { told.push_back("failed"); }));
    video->setFile(path);
  }
  /// Frames in real time, since the decoder has a thread of its own.
  void waitFor(const std::function<bool()>& condition) {
    for (int i = 0; i < 1000 && !condition(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
      frames(1, 0.005);
    }
    EXPECT_TRUE(condition());
  }
  /// What is seen at a point, seen from the middle.
  static char seen(Vec2 at) {
    const PixelImage picture = canvases().capture();
    const Vec2 pixel = canvases().toPixels(at);
    const std::uint32_t colour =
        picture.at(static_cast<int>(pixel.x), picture.height - 1 - static_cast<int>(pixel.y));
    const int red = colour & 255, blue = colour >> 16 & 255;
    return red > 200 && blue < 50 ? 'r' : blue > 200 && red < 50 ? 'b' : red + blue == 0 ? '.' : '?';
  }

  const std::string path = folder.path + "/clip.mp4";
  Ref<VideoPlayer> video;
  Lines told;
};

}  // namespace

TEST_F(VideoTest, PlaysPicturesAndSoundToTheEnd) {
  mixer().listen();
  video->prepare();
  EXPECT_EQ(told, Lines{}) << "it reads in the background";
  waitFor([&] { return video->isPrepared(); });
  EXPECT_NEAR(video->length(), 1, 0.05);
  EXPECT_EQ(seen({0, 0}), '.');
  video->play();
  waitFor([&] { return video->time() > 0.2; });
  EXPECT_EQ(seen({0, 0}), 'r');
  EXPECT_EQ(seen({-195, 0}), 'r') << "to the left edge";
  EXPECT_EQ(seen({195, 0}), 'r') << "to the right edge";
  EXPECT_EQ(seen({0, 150}), '.') << "twice as wide as it is high";
  float loudest = 0;
  for (const float sample : mixer().hear(0.3)) loudest = std::max(loudest, std::abs(sample));
  EXPECT_GT(loudest, 0.2f);

  video->pause();
  const double held = video->time();
  frames(10);
  EXPECT_EQ(video->time(), held);
  video->resume();
  runtime.setPaused(true);
  frames(100);
  runtime.setPaused(false);
  EXPECT_NEAR(video->time(), held, 1e-6) << "the app was paused";

  waitFor([&] { return video->time() > 0.75; });
  EXPECT_EQ(seen({0, 0}), 'b');
  video->setShown(false);
  video->setShown(true);
  EXPECT_EQ(seen({0, 0}), '.') << "the last picture doesn't come back";
  waitFor([&] { return !video->isPlaying(); });
  EXPECT_EQ(told, (Lines{"prepared", "started", "ended"}));
  EXPECT_EQ(video->time(), video->length());

  video->play();
  waitFor([&] { return video->time() > 0.2; });
  EXPECT_EQ(seen({0, 0}), 'r') << "once more from the start";
  video->object().setActive(false);
  EXPECT_FALSE(video->isPlaying());
}

TEST_F(VideoTest, PlaysFromABundleAndSaysWhatItCant) {
  std::ifstream file(path, std::ios::binary);
  const std::string whole{std::istreambuf_iterator<char>(file), {}};
  const auto clip = [&](std::size_t size) {
    const auto* bytes = reinterpret_cast<const std::byte*>(whole.data());
    return std::make_shared<const BytesAsset>(BytesAsset{{bytes, bytes + size}});
  };
  struct Case {
    const char* what;
    std::function<void()> source;
    Lines told;
  };
  const Case cases[] = {
      {"a clip", [&] { video->setClip(clip(whole.size())); }, {"prepared", "started"}},
      {"a file that isn't there", [&] { video->setFile(folder.path + "/none.mp4"); }, {"failed"}},
      {"nothing", [&] { video->setFile(""); }, {"failed"}},
      {"a file cut in half", [&] { video->setClip(clip(whole.size() / 2)); }, {"failed"}},
      {"another kind of file", [&] { video->setFile(folder.path + "/resources/index.tsv"); }, {"failed"}},
  };
  for (const Case& one : cases) {
    told.clear();
    one.source();
    video->play();
    waitFor([&] { return told.size() == one.told.size(); });
    EXPECT_EQ(told, one.told) << one.what;
    EXPECT_EQ(video->isPlaying(), one.told.size() == 2) << one.what;
  }
}
