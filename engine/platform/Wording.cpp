#include "engine/platform/Wording.h"

#include <unicode/unistr.h>
#include <unicode/unorm2.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>

#include "engine/object/FieldType.h"

namespace engine {

int wholeNumber(std::string_view text, int otherwise) {
  text = data::trim(text);
  if (text.starts_with('+') && text.size() > 1 && text[1] != '-') text.remove_prefix(1);
  int value = 0;
  const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), value);
  return failure == std::errc() && end == text.data() + text.size() ? value : otherwise;
}

std::string padded(double value, int digits) {
  char text[64];
  std::snprintf(text, sizeof text, "%0*lld", digits, std::llround(value));
  return text;
}

namespace {

std::string timeText(const std::tm& time, int milliseconds, std::string_view pattern) {
  std::string result;
  for (std::size_t at = 0; at < pattern.size();) {
    const std::size_t end = std::min(pattern.find_first_not_of(pattern[at], at), pattern.size());
    const std::string_view part = pattern.substr(at, end - at);
    at = end;
    if (part == "dd")
      result += padded(time.tm_mday, 2);
    else if (part == "MM")
      result += padded(time.tm_mon + 1, 2);
    else if (part == "yyyy")
      result += padded(time.tm_year + 1900, 4);
    else if (part == "hh")
      result += padded((time.tm_hour + 11) % 12 + 1, 2);
    else if (part == "HH")
      result += padded(time.tm_hour, 2);
    else if (part == "mm")
      result += padded(time.tm_min, 2);
    else if (part == "ss")
      result += padded(time.tm_sec, 2);
    else if (part == "fff")
      result += padded(milliseconds, 3);
    else if (part == "tt")
      result += time.tm_hour < 12 ? "AM" : "PM";
    else
      result += part;
  }
  return result;
}

template <class Change>
std::string changed(std::string_view text, Change change) {
  std::string result(text);
  std::transform(result.begin(), result.end(), result.begin(), change);
  return result;
}

}  // namespace

std::string dateText(std::time_t time, std::string_view pattern, int milliseconds) {
  std::tm parts{};
  tzset();  // a laptop may have travelled since the game was started
  localtime_r(&time, &parts);
  return timeText(parts, milliseconds, pattern);
}

std::string durationText(double seconds, std::string_view pattern) {
  const long long whole = static_cast<long long>(std::max(seconds, 0.0) * 1000);
  std::tm parts{};
  parts.tm_sec = static_cast<int>(whole / 1000 % 60);
  parts.tm_min = static_cast<int>(whole / 60000 % 60);
  parts.tm_hour = static_cast<int>(whole / 3600000 % 24);
  return timeText(parts, static_cast<int>(whole % 1000), pattern);
}

std::string lowerCase(std::string_view text) {
  return changed(text, [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; });
}
std::string upperCase(std::string_view text) {
  return changed(text, [](char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c; });
}

bool isSameName(std::string_view one, std::string_view other) {
  const auto text = [](std::string_view name) {
    return icu::UnicodeString::fromUTF8({name.data(), static_cast<std::int32_t>(name.size())});
  };
  const icu::UnicodeString a = text(one), b = text(other);
  UErrorCode failure = U_ZERO_ERROR;
  return unorm_compare(a.getBuffer(), a.length(), b.getBuffer(), b.length(), U_COMPARE_IGNORE_CASE,
                       &failure) == 0;
}

std::vector<std::string_view> lines(std::string_view text) {
  std::vector<std::string_view> all;
  while (!text.empty()) {
    const std::size_t end = std::min(text.find('\n'), text.size());
    all.push_back(text.substr(0, end));
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return all;
}

}  // namespace engine
