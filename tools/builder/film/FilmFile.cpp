#include "tools/builder/film/FilmFile.h"

extern "C" {
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

namespace builder {

namespace {

void check(int result, const char* what) {
  if (result >= 0) return;
  char reason[AV_ERROR_MAX_STRING_SIZE] = "";
  av_strerror(result, reason, sizeof reason);
  throw std::runtime_error(std::string(what) + ": " + reason);
}

Frame emptyFrame(const std::function<void(AVFrame&)>& set) {
  Frame frame(av_frame_alloc());
  set(*frame);
  check(av_frame_get_buffer(frame.get(), 0), "no room for a film");
  return frame;
}

}  // namespace

FilmFile::FilmFile(const Path& file, int width, int height, int picturesPerSecond, Samples sound)
    : sound_(std::move(sound)) {
  av_log_set_level(AV_LOG_ERROR);
  check(avformat_alloc_output_context2(&format_, nullptr, "mp4", file.c_str()), "no film");
  pictures_ = addStream("libx264", [&](AVCodecContext& codec) {
    codec.width = width;
    codec.height = height;
    codec.pix_fmt = AV_PIX_FMT_YUV420P;
    codec.time_base = {1, picturesPerSecond};
    codec.framerate = {picturesPerSecond, 1};
    codec.colorspace = AVCOL_SPC_BT709;
    codec.color_primaries = AVCOL_PRI_BT709;
    codec.color_trc = AVCOL_TRC_BT709;
    codec.color_range = AVCOL_RANGE_MPEG;
    av_opt_set(codec.priv_data, "preset", "medium", 0);
    av_opt_set(codec.priv_data, "tune", "animation", 0);
    av_opt_set(codec.priv_data, "crf", "25", 0);
  });
  sounds_ = addStream("aac", [&](AVCodecContext& codec) {
    codec.sample_rate = sound_.rate;
    codec.sample_fmt = AV_SAMPLE_FMT_FLTP;
    av_channel_layout_default(&codec.ch_layout, sound_.channels);
    codec.time_base = {1, sound_.rate};
    codec.bit_rate = 128000;
  });
  check(avio_open(&format_->pb, file.c_str(), AVIO_FLAG_WRITE), file.c_str());
  check(avformat_write_header(format_, nullptr), file.c_str());
}

FilmFile::~FilmFile() {
  for (Stream* one : {&pictures_, &sounds_}) avcodec_free_context(&one->codec);
  if (format_ && format_->pb) avio_closep(&format_->pb);
  avformat_free_context(format_);
}

FilmFile::Stream FilmFile::addStream(const char* name, const std::function<void(AVCodecContext&)>& set) {
  const AVCodec* encoder = avcodec_find_encoder_by_name(name);
  if (!encoder) throw std::runtime_error(std::string("FFmpeg comes without ") + name);
  Stream made{avformat_new_stream(format_, encoder), avcodec_alloc_context3(encoder)};
  set(*made.codec);
  made.codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
  check(avcodec_open2(made.codec, encoder, nullptr), name);
  check(avcodec_parameters_from_context(made.stream->codecpar, made.codec), name);
  made.stream->time_base = made.codec->time_base;
  return made;
}

Frame FilmFile::converted(const std::vector<std::uint32_t>& pixels, int width, int height) {
  Frame frame = emptyFrame([&](AVFrame& empty) {
    empty.width = width;
    empty.height = height;
    empty.format = AV_PIX_FMT_YUV420P;
  });
  const std::unique_ptr<SwsContext, void (*)(SwsContext*)> converter(
      sws_getContext(width, height, AV_PIX_FMT_BGRA, width, height, AV_PIX_FMT_YUV420P, SWS_BILINEAR, nullptr,
                     nullptr, nullptr),
      sws_freeContext);
  sws_setColorspaceDetails(converter.get(), sws_getCoefficients(SWS_CS_DEFAULT), 1,
                           sws_getCoefficients(SWS_CS_ITU709), 0, 0, 1 << 16, 1 << 16);
  const auto* from = reinterpret_cast<const std::uint8_t*>(pixels.data());
  const int row = width * 4;
  sws_scale(converter.get(), &from, &row, 0, height, frame->data, frame->linesize);
  return frame;
}

void FilmFile::add(Frame picture) {
  picture->pts = pictureNumber_++;
  encode(pictures_, picture.get());
  addSound(static_cast<double>(pictureNumber_) * av_q2d(pictures_.codec->time_base));
}

void FilmFile::addSound(double until) {
  const auto channels = static_cast<std::size_t>(sound_.channels);
  const auto size = static_cast<std::size_t>(sounds_.codec->frame_size);
  while (heard_ < sound_.frames() && static_cast<double>(heard_) / sound_.rate < until) {
    const std::size_t count = std::min(size, sound_.frames() - heard_);
    const Frame frame = emptyFrame([&](AVFrame& empty) {
      empty.nb_samples = static_cast<int>(count);
      empty.format = sounds_.codec->sample_fmt;
      av_channel_layout_copy(&empty.ch_layout, &sounds_.codec->ch_layout);
    });
    frame->pts = static_cast<std::int64_t>(heard_);
    for (std::size_t side = 0; side < channels; ++side) {
      auto* samples = reinterpret_cast<float*>(frame->extended_data[side]);
      for (std::size_t i = 0; i < count; ++i) samples[i] = sound_.data[(heard_ + i) * channels + side];
    }
    encode(sounds_, frame.get());
    heard_ += count;
  }
}

void FilmFile::encode(const Stream& to, AVFrame* frame) {
  check(avcodec_send_frame(to.codec, frame), "a picture or sound that can't be encoded");
  const std::unique_ptr<AVPacket, void (*)(AVPacket*)> packet(av_packet_alloc(),
                                                              [](AVPacket* p) { av_packet_free(&p); });
  while (avcodec_receive_packet(to.codec, packet.get()) >= 0) {
    packet->stream_index = to.stream->index;
    av_packet_rescale_ts(packet.get(), to.codec->time_base, to.stream->time_base);
    check(av_interleaved_write_frame(format_, packet.get()), "a film can't be written");
  }
}

void FilmFile::finish() {
  encode(pictures_, nullptr);
  encode(sounds_, nullptr);
  check(av_write_trailer(format_), "a film can't be written");
}

}  // namespace builder
