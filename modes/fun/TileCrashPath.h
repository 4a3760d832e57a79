#pragma once

#include "modes/fun/TileCrashBoard.h"

/// The way of a finger across the board: a number, a sign and a number in a line. However quick the finger is
/// along a row or a column, and however slanting, no tile of its way is left out.
///
/// Places are counted in tiles, columns as x and rows as y; the middle of a tile is a whole number.
class TileCrashPath {
 public:
  enum class DragAxis { None, Horizontal, Vertical };

  const std::vector<TileCell>& cells() const { return cells_; }
  bool isWhole() const { return cells_.size() == 3; }
  /// The finger is put down there.
  void begin(const TileCrashBoard& board, Vec2 finger);
  /// The finger has got there; false when that added no tile.
  bool follow(const TileCrashBoard& board, Vec2 finger);
  void clear();

 private:
  /// The next tile that the finger is at, whatever lies there.
  std::optional<TileCell> reached() const;
  bool TryAppendTile(const TileCrashBoard& board, TileCell cell);

  std::vector<TileCell> cells_;
  DragAxis axis_ = DragAxis::None;
  /// Where the finger is, and where it was when it came upon the first tile.
  Vec2 finger_, begun_;
};
