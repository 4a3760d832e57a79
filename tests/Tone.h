/*
 * Encodes a sine at half volume as mono Ogg Vorbis in a temporary folder and returns the file's
 * bytes, so callers never handle a path.
 */
#pragma once

#include <sndfile.h>

#include <cmath>
#include <fstream>
#include <iterator>
#include <numbers>
#include <string>
#include <vector>

#include "tools/play/TemporaryFolder.h"

/// A sound file with a steady tone, as the asset builder writes them.
inline std::string toneFile(double seconds, double hertz = 400, int rate = 32000) {
  const TemporaryFolder folder;
  const std::string path = folder.path + "/tone.ogg";
  SF_INFO info{};
  info.samplerate = rate;
  info.channels = 1;
  info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  // Rounded, so that a product just below a whole number doesn't lose a sample.
  std::vector<float> samples(static_cast<std::size_t>(std::lround(seconds * rate)));
  for (std::size_t i = 0; i < samples.size(); ++i)
    samples[i] =
        .5f * static_cast<float>(std::sin(2 * std::numbers::pi * hertz * static_cast<double>(i) / rate));
  sf_writef_float(file, samples.data(), static_cast<sf_count_t>(samples.size()));
  // Closing writes out what the encoder still holds; read earlier, the file would be incomplete.
  sf_close(file);
  std::ifstream in(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}
