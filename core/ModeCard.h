#pragma once

#include "core/Engine.h"

/// Can any mode be played to which a card of the menu leads? "Exam" asks first whether that shall be
/// "Exam_1" or another. A card that no mode knows is told as an error.
bool hasMode(std::string_view card);

/// "Alert" or another sign on a card. Throws what is missing when the card has no such sign.
Object& signOf(const Object& card, std::string_view name);
