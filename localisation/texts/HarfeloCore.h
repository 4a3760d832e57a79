#pragma once

#include <string>
#include <string_view>

#include "engine/ui/Text.h"

/// Turns Arabic, Persian and Urdu texts into what they look like on a line that is drawn from left to right:
/// letters joined, words and letters in reverse, tags around what they were around. Texts draw the result as
/// it stands. Plain texts need none of this, since the drawer joins and turns them by itself.
class HarfeloCore {
 public:
  /// How the digits 0 to 9 are written.
  enum numCase { LATIN = 0, ARABIC = 1, PERSIAN = 2, URDU = 3 };

  /// A tag that is opened but not closed is a failure.
  static std::string CorrectString(std::string_view text, int numsFormat = LATIN);
  static std::string CorrectStringCustom(std::string_view text, int numsFormat = LATIN) {
    return CorrectString(text, numsFormat);
  }
  /// Line by line, as the component lays the text out now.
  static std::string CorrectWithLineWrapping(std::string_view text, engine::Text& textComponent,
                                             int numsFormat = LATIN);
};
