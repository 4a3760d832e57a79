#pragma once

#include <string_view>

/// Can any mode be played to which a card of the menu leads? "Exam" asks first whether that shall be
/// "Exam_1" or another. A card that no mode knows is told as an error.
bool hasMode(std::string_view card);
