#pragma once

#include <string_view>

#include "engine/ui/Text.h"

/// Texts by their id in the current language.
namespace LocalizationExtention {

/// A missing id leaves the text as it is; one that reads "@" empties it. A text with a LocaleText_uGUI
/// follows later changes of language too.
void setTextWithID(engine::Text& text, std::string_view id);

}  // namespace LocalizationExtention
