#pragma once

#include "tools/builder/Samples.h"

namespace builder {

/// How somebody talks, beside a calm grown-up woman: higher by so many half-tones, with a mouth of that size,
/// that much quicker, and with that much more up and down.
struct Speaker {
  double pitch = 0, size = 1, pace = 1, lively = 1;
};

/// Words to be spoken. Languages other than English are named as espeak-ng names its voices.
struct Speech {
  std::string text, language = "en";
  Speaker speaker;
  /// The English voice swallows the t at the end of "eight", which then sounds like "ay": it gets another
  /// one.
  bool endsOnEight() const { return language == "en" && text.ends_with('8') && !text.ends_with("18"); }
};

/// Speaks everything, in order: English with Festival, the others with espeak-ng. A text always sounds the
/// same, whatever is spoken with it.
std::vector<Samples> speak(const std::vector<Speech>& speeches);

}  // namespace builder
