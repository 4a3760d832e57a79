#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "modes/fun/TileCrashConfig.h"

/// What stands on a tile: a number, or the sign between two of them.
struct TileToken {
  bool IsOperator = false;
  int Number = 0;
};

/// Row 0 is the top one, column 0 the left one.
struct TileCell {
  int row = 0, column = 0;
  friend bool operator==(TileCell, TileCell) = default;
};

/// A number, a sign and a number in a line, from the left or from above.
struct PathCandidate {
  TileCell Start, Operator, End;
  int Product = 0;
};

struct CascadeMove {
  int FromRow = 0, ToRow = 0, Column = 0;
  TileToken Token;
};

/// The tiles of a tile crash and their rules: what lies where, which products can be found, and what falls
/// when a line is gone. Nothing comes in from above, so a board grows emptier until no line is left.
class TileCrashBoard {
 public:
  using Token = std::optional<TileToken>;

  explicit TileCrashBoard(Asset<TileCrashConfig> config);

  /// Tiles in a row, and rows.
  int size() const { return size_; }
  /// None where the cell is empty or beside the board.
  const Token& at(TileCell cell) const;
  bool IsNumberAt(TileCell cell) const { return at(cell) && !at(cell)->IsOperator; }
  bool IsOperatorAt(TileCell cell) const { return at(cell) && at(cell)->IsOperator; }
  void SetCellToken(TileCell cell, Token token);

  // A new board
  int GetMaxProductForCurrentLevel() const;
  void FillGridWithRandomTokens();
  /// The board as it is now comes back later.
  void CaptureInitialGridTokens() { initial_ = tokens_; }
  void RestoreInitialGridTokens() { tokens_ = initial_; }
  /// Writes a line with a product that suits the level somewhere on the board.
  void StampGuaranteedSolution();
  /// Of three numbers in a line, the middle one becomes a sign.
  void EnsureNoThreeNumbersInRow();

  std::vector<PathCandidate> CollectValidPathCandidates() const;

  // After a line has gone
  /// Tiles sink to the ground in their order; gives what fell, column by column and from below.
  std::vector<CascadeMove> ApplyGravityNoRefillToGrid();
  /// Of signs that have fallen: those beside another one that stand between no numbers.
  std::vector<TileCell> StrandedOperators(const std::vector<CascadeMove>& moves) const;

  int level = 1;

 private:
  using Line = std::array<TileCell, 3>;

  bool contains(TileCell cell) const;
  Token& cellAt(TileCell cell) { return tokens_[static_cast<std::size_t>(cell.row * size_ + cell.column)]; }
  TileToken GetRandomTokenForSlot(TileCell cell) const;
  std::pair<int, int> GetMultipliersWithinMaxProduct(int maxProduct) const;
  /// To the right and downwards from each cell, as far as the board goes.
  std::vector<Line> lines() const;
  bool IsOperatorUsefulAt(TileCell cell) const;
  bool ShouldRemoveMovedOperator(TileCell cell) const;

  Asset<TileCrashConfig> config_;
  int size_;
  std::vector<Token> tokens_, initial_;
};
