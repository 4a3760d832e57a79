#include "core/ModeCard.h"

#include <algorithm>

#include "core/Modes.h"

bool hasMode(std::string_view card) {
  return std::any_of(allModes().begin(), allModes().end(), [&](const Mode& mode) {
    return (mode.name == card || mode.name.starts_with(std::string(card) + "_")) && mode.isThere();
  });
}
