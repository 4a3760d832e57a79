/*
 * Solves the gate's question on behalf of a test: the question is read off the screen, worked out
 * into a string of digits, and a digit is then turned into the name of its key.
 */
#pragma once

#include <map>
#include <sstream>
#include <string>

#include "engine/ui/Text.h"
#include "tools/play/Driver.h"

/// Somebody who can read, and calculate.
inline std::string answerTo(const std::string& question) {
  static const std::map<std::string, int> words = {{"zero", 0},  {"one", 1},  {"two", 2}, {"three", 3},
                                                   {"four", 4},  {"five", 5}, {"six", 6}, {"seven", 7},
                                                   {"eight", 8}, {"nine", 9}};
  std::istringstream parts(question);
  std::string first, sign, second;
  parts >> first >> sign >> second;
  if (second != "=" && sign == "+") return std::to_string(std::stoi(first) + std::stoi(second));
  // The signs for minus and times are those of print, not a hyphen or the letter x. A question
  // without any of the three signs is read below as a list of words.
  if (sign == "−") return std::to_string(std::stoi(first) - std::stoi(second));
  if (sign == "×") return std::to_string(std::stoi(first) * std::stoi(second));
  std::string digits;
  std::istringstream list(question);
  // "one, two, three, four" gives "1234": std::ws drops the space after a comma, which would
  // otherwise belong to the next word. A word the map doesn't hold throws.
  for (std::string word; std::getline(list >> std::ws, word, ',');) digits += std::to_string(words.at(word));
  return digits;
}

/// What the grown-up gate asks.
inline std::string questionAtGate(const Driver& driver) {
  const char* place =
      driver.find("Question/RandomPassword") ? "Question/RandomPassword" : "Password/NewInput";
  return driver.get(place).get<engine::Text>()->string();
}

inline std::string keyOf(char digit) { return digit == '0' ? "NumZero" : std::string("Num") + digit; }
