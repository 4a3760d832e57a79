#pragma once

#include "core/Engine.h"

namespace engine {
class Canvas;
}

/// For a screen that darkens the menu to explain it: Zorbi stands above the veil, and so does the button that
/// he speaks of, with a frame round it. They are there to be looked at; no touch gets through to them.
class Spotlight {
 public:
  /// Where the screen itself asks something, Zorbi stays behind: he would hide an answer.
  enum class Speaker { Zorbi, Screen };

  explicit Spotlight(const Component& screen, Speaker speaker = Speaker::Zorbi)
      : screen_(screen), speaker_(speaker) {}
  Spotlight(const Spotlight&) = delete;
  ~Spotlight() { off(); }

  /// The frame goes where the button stands; without a button to be seen there is none.
  void on(const Ref<Object>& frame, const Ref<Object>& button);
  void off();

 private:
  void lift(Object& element);

  const Component& screen_;
  Speaker speaker_;
  Ref<Object> frame_;
  std::vector<Ref<engine::Canvas>> lifted_;
};
