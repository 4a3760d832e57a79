#include "engine/video/FFmpeg.h"

#include <dlfcn.h>

#include <string>

#include "engine/object/FieldType.h"

namespace engine {

namespace {

void* functionOf(const char* library, int version, const char* name) {
  const std::string file = std::string("lib") + library + ".so." + std::to_string(version);
  void* const loaded = dlopen(file.c_str(), RTLD_NOW);
  void* const function = loaded ? dlsym(loaded, name) : nullptr;
  if (!function) throw DataError(std::string("no videos on this device: ") + dlerror());
  return function;
}

constexpr int avutil = LIBAVUTIL_VERSION_MAJOR, avcodec = LIBAVCODEC_VERSION_MAJOR,
              avformat = LIBAVFORMAT_VERSION_MAJOR, swresample = LIBSWRESAMPLE_VERSION_MAJOR,
              swscale = LIBSWSCALE_VERSION_MAJOR;

}  // namespace

FFmpeg::FFmpeg() {
#define LOAD(library, function) \
  function = reinterpret_cast<decltype(function)>(functionOf(#library, library, #function));
  FFMPEG_FUNCTIONS(LOAD)
#undef LOAD
}

const FFmpeg& ffmpeg() {
  static const FFmpeg loaded;
  return loaded;
}

}  // namespace engine
