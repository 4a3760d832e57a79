#pragma once

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include "engine/object/Names.h"

namespace engine {

/// DataError when this device hasn't got it.
void* ffmpegFunction(std::string_view name);

/// Calls a function of FFmpeg: `ffmpeg<av_read_frame>(format, packet)`. It brings seventy libraries and 12 MB
/// along, so it is loaded with the first video, and not with the game.
template <auto function, class... A>
decltype(auto) ffmpeg(A... arguments) {
  static const auto loaded = reinterpret_cast<decltype(function)>(ffmpegFunction(memberName<function>()));
  return loaded(arguments...);
}

/// Lets go of what FFmpeg has made.
template <auto free>
struct Freeing {
  template <class T>
  void operator()(T* thing) const {
    ffmpeg<free>(&thing);
  }
};

}  // namespace engine
