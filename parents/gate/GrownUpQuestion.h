#pragma once

#include <string>

#include "engine/ui/Text.h"

/// What a child can't answer yet: four digits written in words, or a small sum. Grown-ups choose the kind for
/// the whole device.
class GrownUpQuestion {
 public:
  enum Kind { Words = 1, Addition, Subtraction, Multiplication };
  static Kind chosen();
  static void choose(Kind kind);

  static GrownUpQuestion drawn(Kind kind);
  /// Always the same one, to show what is asked.
  static GrownUpQuestion example(Kind kind);

  /// In Western digits.
  const std::string& answer() const { return answer_; }
  /// In the game's language; and once more as the device writes, where that is different, for parents who
  /// don't read what their child reads.
  void write(engine::Text& inGame, engine::Text& onDevice) const;

 private:
  GrownUpQuestion(Kind kind, std::string text, std::string answer)
      : kind_(kind), text_(std::move(text)), answer_(std::move(answer)) {}
  static GrownUpQuestion sum(Kind kind, int a, int b);
  std::string in(const std::string& language) const;

  Kind kind_;
  std::string text_, answer_;
};
