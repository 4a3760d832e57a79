/*
 * Finds an FFmpeg function by name, opening the libraries one after another and asking each for
 * it.
 */
#include "engine/video/FFmpeg.h"

#include <dlfcn.h>

#include <string>

#include "engine/object/DataError.h"

namespace engine {

void* ffmpegFunction(std::string_view name) {
  const std::pair<const char*, int> libraries[] = {{"avformat", LIBAVFORMAT_VERSION_MAJOR},
                                                   {"avcodec", LIBAVCODEC_VERSION_MAJOR},
                                                   {"avutil", LIBAVUTIL_VERSION_MAJOR},
                                                   {"swresample", LIBSWRESAMPLE_VERSION_MAJOR},
                                                   {"swscale", LIBSWSCALE_VERSION_MAJOR}};
  for (const auto& [library, version] : libraries) {
    // With major version 60, avcodec becomes libavcodec.so.60, to match the headers this was built
    // with.
    const std::string file = std::string("lib") + library + ".so." + std::to_string(version);
    void* const loaded = dlopen(file.c_str(), RTLD_NOW);
    // Stops here so that dlerror below still tells why the library didn't load.
    if (!loaded) break;
    if (void* const function = dlsym(loaded, std::string(name).c_str())) return function;
  }
  throw DataError(std::string("no videos on this device: ") + dlerror());
}

}  // namespace engine
