#pragma once

#include "core/Engine.h"
#include "engine/ui/Text.h"

/// The sign that hangs above the tile crash and shows which product is wanted. It comes down when a board
/// begins and goes up when it is done.
class TileCrashTarget : public Component {
 public:
  // Of the template
  Ref<engine::Text> targetLabel, targetNumberLabel;
  float targetSlideDuration = 0.35f, targetPosYVisible = -50, targetPosYHidden = 50;

  void show(int number);
  void showNone();
  /// The number shrinks away, and the new one takes its place.
  Sequence AnimateTargetNumberChange(int newTarget);
  void slide(bool isVisible);
  void hide();
  /// The label with the number: in languages that are read from the right it is the other one.
  Object& number() const;

 private:
  void writeWord();
  void sparkle() const;
};
