#pragma once

#include "engine/object/Record.h"

/// How many tiles a board of the tile crash has in a row.
enum class GridSize { Grid4x4 = 4, Grid5x5 = 5, Grid6x6 = 6 };

/// How the tile crash is tuned. Times are in seconds.
struct TileCrashConfig : engine::Record {
  GridSize gridSize = GridSize::Grid5x5;
  /// Between two tiles, where the layout isn't the template's.
  float tileSpacing = 8;
  int questionsPerSet = 3;
  float correctDelaySeconds = 0.8f, wrongDelaySeconds = 0.5f;
  /// For each row that a tile falls.
  float gravityFallDurationSeconds = 0.35f;
  /// What stands on the tiles; low levels keep to smaller numbers.
  int minMultiplier = 2, maxMultiplier = 12;
  float idleHintDelaySeconds = 15;
  int mistakesBeforeSecondHint = 2, mistakesBeforeHandHelp = 3;

  int GridCount() const { return static_cast<int>(gridSize); }
};
