#pragma once

#include <numbers>

#include "tools/builder/film/FilmFile.h"

/// Writes a film of so many seconds: half of it red, half of it blue, and a tone.
inline void writeSmallFilm(const std::string& path, double seconds = 1) {
  constexpr int width = 60, height = 32, rate = 24;  // decoded by eights
  builder::Samples tone;
  tone.rate = 48000;
  tone.data.resize(static_cast<std::size_t>(seconds * tone.rate));
  for (std::size_t i = 0; i < tone.data.size(); ++i)
    tone.data[i] = .5f * std::sin(static_cast<float>(i) * 440 * 2 * std::numbers::pi_v<float> / 48000);
  builder::FilmFile film(path, width, height, rate, std::move(tone));
  const int count = static_cast<int>(seconds * rate);
  for (int i = 0; i < count; ++i) {
    const std::vector<std::uint32_t> colour(width * height, i < count / 2 ? 0xffff0000 : 0xff0000ff);
    film.add(builder::FilmFile::converted(colour, width, height));
  }
  film.finish();
}
