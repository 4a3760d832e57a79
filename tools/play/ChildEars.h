#pragma once

#include <string>
#include <vector>

#include "engine/audio/Listener.h"

/// What somebody hears from the moment on at which these are pricked up.
class ChildEars {
 public:
  ChildEars();

  /// By the names of their clips, without that of the language.
  const std::vector<std::string>& sounds() const { return sounds_; }
  bool heard(const std::string& sound) const;
  /// The numbers that were said. One that is put together from two clips is one.
  std::vector<int> numbers() const;
  /// The whole equations that were read out: "3×4=12".
  std::vector<std::string> equations() const;
  void forget() { sounds_.clear(); }

 private:
  /// Numbers and signs, as they are written.
  std::vector<std::string> words() const;

  std::vector<std::string> sounds_;
  engine::Listener listener_;
};
