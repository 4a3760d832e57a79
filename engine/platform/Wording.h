#pragma once

#include <ctime>
#include <string>
#include <string_view>
#include <vector>

// Numbers, dates and letter case as stored files and screens have them, whatever the device's language:
// Western digits, the Gregorian calendar, AM and PM.
namespace engine {

/// A whole number of 32 bits, with an optional sign and white space around it; anything else gives
/// `otherwise`.
int wholeNumber(std::string_view text, int otherwise);
/// With at least `digits` digits, rounded to the nearest whole number ("00": 59.6 gives "60").
std::string padded(double value, int digits);
/// Local time by a pattern of dd, MM, yyyy, hh (12 hours), HH, mm, ss, fff and tt; anything else stands for
/// itself.
std::string dateText(std::time_t time, std::string_view pattern, int milliseconds = 0);
/// A length of time by the same pattern, as "mm:ss:fff".
std::string durationText(double seconds, std::string_view pattern);
/// Of the letters A to Z; others stay.
std::string lowerCase(std::string_view text);
std::string upperCase(std::string_view text);
/// In any letter case and any script, however the accents are written down.
bool isSameName(std::string_view one, std::string_view other);
std::vector<std::string_view> lines(std::string_view text);

}  // namespace engine
