#pragma once

#include <array>
#include <string>
#include <vector>

/// How equations run through a cell.
enum class UsedAsDirection { None, Horizontal, Vertical, Both };

struct GridInfo {
  /// From 1, row by row.
  int BlockId = 0;
  int RowId = 0, ColumnId = 0;
  /// A number, "×", "=", or nothing.
  std::string txtNo = {};
  UsedAsDirection isUsedAsDirection = UsedAsDirection::None;
  /// The child finds this number.
  bool isAnswerBlock = false;
  /// Below 0 until it is answered, then 0 for wrong and 1 for right.
  int ansStatus = -1;

  bool isNumber() const;
};

/// Equations that cross like the words of a crossword: five cells each, a × b = c, across or down. Each hides
/// at most one of its numbers, so that every blank can be worked out from what stands there, and in one way.
class CrossMathGrid {
 public:
  /// Places as many of these equations as fit.
  CrossMathGrid(int size, int equations);

  using Run = std::array<int, 5>;
  int size() const { return size_; }
  const std::vector<GridInfo>& cells() const { return cells_; }
  const GridInfo& at(int place) const { return cells_[static_cast<std::size_t>(place)]; }
  GridInfo& at(int place) { return cells_[static_cast<std::size_t>(place)]; }
  /// By the places of their cells.
  const std::vector<Run>& equations() const { return equations_; }
  /// In reading order.
  std::vector<int> blanks() const;

 private:
  struct Line {
    Run run;
    UsedAsDirection direction;
  };
  Line firstLine() const;
  /// Lines that cross what stands there; one of them may fit.
  std::vector<Line> linesThrough(const GridInfo& anchor) const;
  bool hasNeighbour(const GridInfo& anchor, UsedAsDirection direction) const;
  bool isFree(const Line& line) const;
  bool place(const Line& line);
  bool placeCrossing();
  void chooseBlanks();

  int size_;
  std::vector<GridInfo> cells_;
  std::vector<Run> equations_;
};
