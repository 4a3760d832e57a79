#pragma once

#include <algorithm>
#include <cmath>
#include <vector>

#include "tools/builder/Build.h"

namespace builder {

/// A sound while it is made: what every clip is put together from. Volumes and loudness are in decibels, 0
/// being the loudest that a file can hold.
struct Samples {
  int rate = 32000, channels = 1;
  std::vector<float> data;  // the channels in turn

  std::size_t frames() const { return data.size() / static_cast<std::size_t>(channels); }
  double length() const { return static_cast<double>(frames()) / rate; }
};

/// A recording or an interim file, both sides mixed into one.
Samples readSound(const Path& file);
/// With as many sides as it has.
Samples readSides(const Path& file);
/// As the game reads it: Ogg Vorbis. Quality goes from 0 to 1.
void writeSound(const Path& file, const Samples& sound, double quality);

/// Played so many times as fast, hence higher, and brought to the rate that all clips have.
Samples atSpeed(const Samples& sound, double speed);
void mixIn(Samples& into, const Samples& sound, double at, double decibels = 0);
/// Cuts off the silence at both ends, or at the end alone.
void trim(Samples& sound, bool start = true);
/// How loud the loudest third of a second is to the ear.
double loudness(const Samples& sound);
/// Brings it to that loudness; single peaks that would go beyond the file's range are rounded off.
void setLoudness(Samples& sound, double decibels);
/// 4 decibels more above 2 kHz, where consonants are.
void brighten(Samples& sound);
/// The sound of a small wooden room around it; `share` tells how much.
void addRoom(Samples& sound, double share);

inline double decibels(double factor) { return 20 * std::log10(std::max(factor, 1e-9)); }
inline double factor(double decibels) { return std::pow(10, decibels / 20); }

}  // namespace builder
