#pragma once

#include "core/Engine.h"

/// On a tile's text: how large it is with 3, 4 or 5 answers on the board.
class setAnswerFontSize : public Component {
 public:
  int fontSizeDisplay3Answer = 0, fontSizeDisplay4Answer = 0, fontSizeDisplay5Answer = 0;

 protected:
  void onFirstFrame() override;
};

/// The same for the tile itself.
class setAnswerSizeDelta : public Component {
 public:
  Vec2 fontSizeDisplay3Answer{1, 1}, fontSizeDisplay4Answer{1, 1}, fontSizeDisplay5Answer{1, 1};
  void IncreaseSize();

 protected:
  void onFirstFrame() override { IncreaseSize(); }
};
