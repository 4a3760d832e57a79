/*
 * Turns the places of a finger into up to three cells: a number, a sign next to it and a number
 * beyond, in one line. Each move is cut into short steps, and each step asks which cell is reached
 * and whether it fits. The direction is open until the second cell settles it.
 */
#include "modes/fun/TileCrashPath.h"

#include <algorithm>
#include <cmath>

namespace {
/// A finger may stray so far from the middle of its row.
constexpr float strays = 0.8f;
/// It is looked at as often on its way, so that it never jumps over a tile.
constexpr float stride = 0.25f;
}  // namespace

void TileCrashPath::clear() {
  cells_.clear();
  axis_ = DragAxis::None;
}

void TileCrashPath::begin(const TileCrashBoard& board, Vec2 finger) {
  clear();
  finger_ = finger;
  follow(board, finger);
}

bool TileCrashPath::follow(const TileCrashBoard& board, Vec2 finger) {
  const std::size_t before = cells_.size();
  const Vec2 way = finger - finger_;
  // A move of 1.1 tiles becomes 5 steps of 0.22. A finger that hasn't moved still gets one step,
  // which is how begin takes its first tile.
  const int steps = std::max(1, static_cast<int>(std::ceil(way.length() / stride)));
  for (int i = 0; i < steps; ++i) {
    finger_ += way * (1 / static_cast<float>(steps));
    if (const std::optional<TileCell> next = reached()) TryAppendTile(board, *next);
  }
  // Set exactly, so that rounding in the steps doesn't add up.
  finger_ = finger;
  return cells_.size() > before;
}

std::optional<TileCell> TileCrashPath::reached() const {
  if (cells_.empty())
    return TileCell{static_cast<int>(std::lround(finger_.y)), static_cast<int>(std::lround(finger_.x))};
  if (isWhole()) return std::nullopt;
  const Vec2 way = finger_ - begun_;
  const bool isUpright =
      axis_ == DragAxis::None ? std::abs(way.y) > std::abs(way.x) : axis_ == DragAxis::Vertical;
  const TileCell first = cells_.front();
  const float right = finger_.x - static_cast<float>(first.column),
              down = finger_.y - static_cast<float>(first.row);
  const float along = isUpright ? down : right, across = isUpright ? right : down;
  const int length = static_cast<int>(cells_.size());
  // The next cell counts from its near edge. With the first tile in column 2 and two cells taken,
  // a finger at 3.6 is 1.6 along, past 1.5, and reaches column 4.
  if (std::abs(across) > strays || std::abs(along) < static_cast<float>(length) - 0.5f) return std::nullopt;
  const int step = along < 0 ? -length : length;
  return isUpright ? TileCell{first.row + step, first.column} : TileCell{first.row, first.column + step};
}

bool TileCrashPath::TryAppendTile(const TileCrashBoard& board, TileCell cell) {
  if (cells_.size() == 1 ? !board.IsOperatorAt(cell) : !board.IsNumberAt(cell)) return false;
  if (cells_.empty()) {
    begun_ = finger_;
  } else {
    const TileCell last = cells_.back();
    // Also refuses a finger that turns back past the first tile: the third cell must touch the
    // second.
    if (std::abs(cell.row - last.row) + std::abs(cell.column - last.column) != 1) return false;
    axis_ = cell.row == last.row ? DragAxis::Horizontal : DragAxis::Vertical;
  }
  cells_.push_back(cell);
  return true;
}
