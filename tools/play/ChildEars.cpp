#include "tools/play/ChildEars.h"

#include <algorithm>
#include <map>

#include "core/language/CurrentLanguage.h"
#include "engine/audio/AudioSource.h"
#include "engine/platform/Wording.h"
#include "tools/play/ChildMaths.h"

using namespace engine;

namespace {

std::string withoutLanguage(std::string clip) {
  const std::string ending = "_" + lowerCase(CurrentLanguage::code());
  if (clip.ends_with(ending)) clip.resize(clip.size() - ending.size());
  return clip;
}

bool isNumber(const std::string& word) {
  return !word.empty() && word.size() < 5 && word.find_first_not_of("0123456789") == word.npos;
}

}  // namespace

ChildEars::ChildEars()
    : listener_([this](const AudioSource& source, const AudioClip& clip) {
        if (source.volume() > 0) sounds_.push_back(withoutLanguage(clip.name()));
      }) {}

bool ChildEars::heard(const std::string& sound) const {
  return std::find(sounds_.begin(), sounds_.end(), sound) != sounds_.end();
}

std::vector<std::string> ChildEars::words() const {
  // "3 times 4 is just like 4 + 4 + 4 equals 12"; what is only announced is no part of it.
  static const std::map<std::string, std::string, std::less<>> signs = {
      {"times", "×"},        {"times_Start", "×"},          {"+", "+"}, {"equals", "="}, {"is", "="},
      {"is just like", "="}, {"is the same as adding", " "}};
  std::vector<std::string> words;
  for (std::string sound : sounds_) {
    // "hundred_plus" is "a hundred and".
    if (sound.starts_with("hundred_")) sound = "100";
    if (sound.starts_with("two_hundred_")) sound = "200";
    // "100" and "32" are one number.
    const bool isRest = isNumber(sound) && sound.size() < 3 && !words.empty() &&
                        (words.back() == "100" || words.back() == "200");
    if (isRest)
      words.back() = std::to_string(std::stoi(words.back()) + std::stoi(sound));
    else if (isNumber(sound))
      words.push_back(sound);
    else if (const auto sign = signs.find(sound); sign != signs.end())
      words.push_back(sign->second);
  }
  return words;
}

std::vector<int> ChildEars::numbers() const {
  std::vector<int> numbers;
  for (const std::string& word : words())
    if (isNumber(word)) numbers.push_back(std::stoi(word));
  return numbers;
}

std::vector<std::string> ChildEars::equations() const {
  std::vector<std::string> said(1);
  bool wasNumber = false;
  for (const std::string& word : words()) {
    // Of two numbers after each other, the second begins something new.
    if (word == " " || (isNumber(word) && wasNumber)) said.emplace_back();
    if (word != " ") said.back() += word;
    wasNumber = isNumber(word);
  }
  std::erase_if(said, [](const std::string& one) { return !maths::holds(one); });
  return said;
}
