#pragma once

#include <string_view>
#include <vector>

namespace builder {

/// A tone of a tune: when and how long, in beats, and how high, as MIDI counts half-tones. It may glide.
struct Note {
  double at = 0, length = 1, pitch = 60, end = 60;
};

struct Tune {
  std::vector<Note> notes;
  double length = 0;
};

/// "c5" or "f#3".
double readPitch(std::string_view text);

/// Reads a tune:
///   c5:1.5 d5:.5 | e4+g4:2 - | c5>g5:1
/// A note is a letter, perhaps "#" or "b", and its octave; what follows ":" is its length in beats, which
/// holds until the next one. "+" joins notes that sound together, ">" glides, "-" is a rest. With
/// `beatsInBar`, "|" must stand where a bar ends. DataError tells what is wrong. Where notes are written
/// otherwise, `pitch` reads them.
Tune readTune(std::string_view text, double beatsInBar = 0, double (*pitch)(std::string_view) = readPitch);

}  // namespace builder
