#pragma once

#include <string_view>

/// Can any mode be played to which a card of the menu leads? "Exam" asks first whether that shall be
/// "Exam_1" or another.
bool hasMode(std::string_view card);
