#pragma once

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace engine {

/// The functions of FFmpeg that videos need, by their own names. It brings seventy libraries and 12 MB along,
/// so it is loaded with the first video, and not with the game.
struct FFmpeg {
  /// DataError when it can't be loaded.
  FFmpeg();

#define FFMPEG_FUNCTIONS(of)                                                                                 \
  of(avutil, av_frame_alloc) of(avutil, av_frame_free) of(avutil, av_freep) of(avutil, av_log_set_level)     \
      of(avutil, av_malloc) of(avutil, av_strerror) of(avcodec, av_packet_alloc) of(avcodec, av_packet_free) \
          of(avcodec, av_packet_unref) of(avcodec, avcodec_alloc_context3) of(avcodec, avcodec_free_context) \
              of(avcodec, avcodec_open2) of(avcodec, avcodec_parameters_to_context)                          \
                  of(avcodec, avcodec_receive_frame) of(avcodec, avcodec_send_packet)                        \
                      of(avformat, av_find_best_stream) of(avformat, av_find_input_format)                   \
                          of(avformat, av_read_frame) of(avformat, avformat_alloc_context)                   \
                              of(avformat, avformat_close_input) of(avformat, avformat_find_stream_info)     \
                                  of(avformat, avformat_open_input) of(avformat, avio_alloc_context)         \
                                      of(avformat, avio_context_free) of(swresample, swr_alloc_set_opts2)    \
                                          of(swresample, swr_convert) of(swresample, swr_free)               \
                                              of(swresample, swr_init) of(swscale, sws_freeContext)          \
                                                  of(swscale, sws_getCoefficients)                           \
                                                      of(swscale, sws_getContext) of(swscale, sws_scale)     \
                                                          of(swscale, sws_setColorspaceDetails)

#define MEMBER(library, function) decltype(&::function) function = nullptr;
  FFMPEG_FUNCTIONS(MEMBER)
#undef MEMBER
};

/// Loaded at the first call.
const FFmpeg& ffmpeg();

/// Lets go of what FFmpeg has made.
template <auto free>
struct Freeing {
  template <class T>
  void operator()(T* thing) const {
    (ffmpeg().*free)(&thing);
  }
};

}  // namespace engine
