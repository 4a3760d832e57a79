#include "tools/builder/Notes.h"

#include <cmath>
#include <sstream>
#include <string>

#include "engine/object/FieldType.h"

namespace builder {

using engine::DataError;

double readPitch(std::string_view text) {
  constexpr std::string_view letters = "c d ef g a b";
  const std::size_t step = text.empty() ? std::string_view::npos : letters.find(text[0]);
  if (step == std::string_view::npos || text[0] == ' ')
    throw DataError("no note: \"" + std::string(text) + "\"");
  text.remove_prefix(1);
  double pitch = static_cast<double>(step) + 12;
  for (; !text.empty() && (text[0] == '#' || text[0] == 'b'); text.remove_prefix(1))
    pitch += text[0] == '#' ? 1 : -1;
  return pitch + 12 * engine::data::number(text);
}

Tune readTune(std::string_view text, double beatsInBar, double (*pitch)(std::string_view)) {
  Tune tune;
  double length = 1;
  std::istringstream words{std::string(text)};
  for (std::string word; words >> word;) {
    if (word == "|") {
      if (beatsInBar > 0 && std::abs(std::remainder(tune.length, beatsInBar)) > 1e-6)
        throw DataError("a bar ends after " + std::to_string(tune.length) + " beats");
      continue;
    }
    std::string_view pitches = word;
    if (const std::size_t colon = word.find(':'); colon != std::string::npos) {
      length = engine::data::number(pitches.substr(colon + 1));
      pitches = pitches.substr(0, colon);
    }
    if (pitches != "-") {
      for (std::string_view one : engine::data::split(pitches, '+')) {
        const std::size_t glide = one.find('>');
        const double start = pitch(one.substr(0, glide));
        const double end = glide == std::string_view::npos ? start : pitch(one.substr(glide + 1));
        tune.notes.push_back({tune.length, length, start, end});
      }
    }
    tune.length += length;
  }
  return tune;
}

}  // namespace builder
