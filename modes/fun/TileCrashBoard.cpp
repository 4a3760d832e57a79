#include "modes/fun/TileCrashBoard.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Log.h"
#include "engine/object/Random.h"

using namespace engine;

namespace {

constexpr TileToken sign{true, 0};
constexpr TileCell right{0, 1}, down{1, 0}, left{0, -1}, up{-1, 0};

TileCell operator+(TileCell cell, TileCell step) { return {cell.row + step.row, cell.column + step.column}; }
/// On a new board numbers and signs take turns.
bool IsNumberSlot(TileCell cell) { return (cell.row + cell.column) % 2 == 0; }

}  // namespace

TileCrashBoard::TileCrashBoard(Asset<TileCrashConfig> config)
    : config_(std::move(config)),
      size_(config_->GridCount()),
      tokens_(static_cast<std::size_t>(size_ * size_)) {}

bool TileCrashBoard::contains(TileCell cell) const {
  return cell.row >= 0 && cell.row < size_ && cell.column >= 0 && cell.column < size_;
}

const TileCrashBoard::Token& TileCrashBoard::at(TileCell cell) const {
  static const Token none;
  return contains(cell) ? tokens_[static_cast<std::size_t>(cell.row * size_ + cell.column)] : none;
}

void TileCrashBoard::SetCellToken(TileCell cell, Token token) {
  if (!contains(cell))
    return log::warning("TileCrash SetCellToken out of bounds: [", cell.row, ",", cell.column, "] for grid ",
                        size_);
  cellAt(cell) = token;
}

// A new board

int TileCrashBoard::GetMaxProductForCurrentLevel() const { return level <= 2 ? 20 : level <= 5 ? 60 : 144; }

TileToken TileCrashBoard::GetRandomTokenForSlot(TileCell cell) const {
  if (!IsNumberSlot(cell)) return sign;
  const int root = static_cast<int>(std::sqrt(GetMaxProductForCurrentLevel()));
  const int largest = std::max(config_->minMultiplier, std::min(config_->maxMultiplier, root));
  return {false, engine::random().whole(config_->minMultiplier, largest + 1)};
}

void TileCrashBoard::FillGridWithRandomTokens() {
  for (int row = 0; row < size_; ++row)
    for (int column = 0; column < size_; ++column)
      SetCellToken({row, column}, GetRandomTokenForSlot({row, column}));
  EnsureNoThreeNumbersInRow();
  CaptureInitialGridTokens();
}

std::pair<int, int> TileCrashBoard::GetMultipliersWithinMaxProduct(int maxProduct) const {
  const int smallest = config_->minMultiplier, largest = config_->maxMultiplier;
  for (int tries = 0; tries < 50; ++tries) {
    const int first = engine::random().whole(smallest, largest + 1);
    const int limit = maxProduct / std::max(first, 1);
    if (limit >= smallest) return {first, engine::random().whole(smallest, std::min(largest, limit) + 1)};
  }
  return {smallest, smallest};
}

std::vector<TileCrashBoard::Line> TileCrashBoard::lines() const {
  std::vector<Line> found;
  for (int row = 0; row < size_; ++row)
    for (int column = 0; column < size_; ++column)
      for (const TileCell step : {right, down})
        if (const TileCell start{row, column}, middle = start + step; contains(middle + step))
          found.push_back({start, middle, middle + step});
  return found;
}

void TileCrashBoard::StampGuaranteedSolution() {
  const auto [first, second] = GetMultipliersWithinMaxProduct(GetMaxProductForCurrentLevel());
  std::vector<Line> slots = lines();
  std::erase_if(slots, [](const Line& line) { return !IsNumberSlot(line.front()); });
  const Line& line =
      slots[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(slots.size())))];
  SetCellToken(line[0], TileToken{false, first});
  SetCellToken(line[1], sign);
  SetCellToken(line[2], TileToken{false, second});
}

void TileCrashBoard::EnsureNoThreeNumbersInRow() {
  // All rows come before all columns.
  for (const TileCell step : {right, down})
    for (int across = 0; across < size_; ++across)
      for (int along = 1; along < size_ - 1; ++along) {
        const TileCell middle = step == right ? TileCell{across, along} : TileCell{along, across};
        const TileCell before = middle + (step == right ? left : up);
        if (IsNumberAt(before) && IsNumberAt(middle) && IsNumberAt(middle + step)) SetCellToken(middle, sign);
      }
}

std::vector<PathCandidate> TileCrashBoard::CollectValidPathCandidates() const {
  std::vector<PathCandidate> found;
  for (const auto& [start, middle, end] : lines())
    if (IsNumberAt(start) && IsOperatorAt(middle) && IsNumberAt(end))
      found.push_back({start, middle, end, at(start)->Number * at(end)->Number});
  return found;
}

// After a line has gone

std::vector<CascadeMove> TileCrashBoard::ApplyGravityNoRefillToGrid() {
  std::vector<CascadeMove> moves;
  for (int column = 0; column < size_; ++column) {
    int ground = size_ - 1;
    for (int row = size_ - 1; row >= 0; --row) {
      const Token token = at({row, column});
      if (!token) continue;
      if (row != ground) {
        moves.push_back({row, ground, column, *token});
        cellAt({ground, column}) = token;
        cellAt({row, column}) = std::nullopt;
      }
      --ground;
    }
  }
  return moves;
}

bool TileCrashBoard::IsOperatorUsefulAt(TileCell cell) const {
  return (IsNumberAt(cell + left) && IsNumberAt(cell + right)) ||
         (IsNumberAt(cell + up) && IsNumberAt(cell + down));
}

bool TileCrashBoard::ShouldRemoveMovedOperator(TileCell cell) const {
  const TileCell around[] = {left, right, up, down};
  return !IsOperatorUsefulAt(cell) && std::any_of(std::begin(around), std::end(around),
                                                  [&](TileCell step) { return IsOperatorAt(cell + step); });
}

std::vector<TileCell> TileCrashBoard::StrandedOperators(const std::vector<CascadeMove>& moves) const {
  std::vector<TileCell> stranded;
  for (const CascadeMove& move : moves)
    if (const TileCell cell{move.ToRow, move.Column}; IsOperatorAt(cell) && ShouldRemoveMovedOperator(cell))
      stranded.push_back(cell);
  return stranded;
}
