#pragma once

#include <string>
#include <string_view>

#include "engine/ui/Text.h"

/// A word of a text that the game fills in: "###" and a child's name.
struct TextFormation {
  std::string Key, Value;
};

/// Texts by their id in the current language.
namespace LocalizationExtention {

/// A missing id leaves the text as it is; one that reads "@" empties it. A text with a LocaleText_uGUI
/// follows later changes of language too.
void setTextWithID(engine::Text& text, std::string_view id);
void setFormattedTextWithID(engine::Text& text, std::string_view id, const TextFormation& formation);

}  // namespace LocalizationExtention
