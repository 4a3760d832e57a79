#include "core/ModeCard.h"

#include "core/Modes.h"
#include "engine/object/DataError.h"
#include "engine/object/Log.h"

bool hasMode(std::string_view card) {
  bool isKnown = false;
  for (const Mode& mode : allModes()) {
    if (mode.cardName() != card) continue;
    if (mode.isThere()) return true;
    isKnown = true;
  }
  if (!isKnown)
    engine::log::error("the card \"", card, "\" leads nowhere: no row in core/Modes.cpp names it");
  return false;
}

Object& signOf(const Object& card, std::string_view name) {
  if (const Ref<Object> sign = card.descendant(name)) return *sign;
  throw engine::DataError(engine::log::join("the card \"", card.name(), "\" has no \"", name, '"'));
}
