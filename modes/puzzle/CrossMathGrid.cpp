#include "modes/puzzle/CrossMathGrid.h"

#include <algorithm>

#include "core/ExtentionMenthods.h"

namespace {

using Direction = UsedAsDirection;

constexpr int attempts = 50, largest = 99;

/// One of them, by chance; 0 when there is none.
int oneOf(std::vector<int> numbers) {
  if (numbers.empty()) return 0;
  ExtentionMenthods::Shuffle(numbers);
  return numbers.front();
}

/// What divides it, but 1 and itself.
std::vector<int> divisors(int number) {
  std::vector<int> found;
  for (int i = 2; i < number; ++i)
    if (number % i == 0) found.push_back(i);
  return found;
}

/// The numbers of an equation; 0 is open.
struct Numbers {
  int a = 0, b = 0, product = 0;

  bool isTrue() const {
    return std::min({a, b, product}) > 0 && std::max({a, b, product}) <= largest && a * b == product;
  }
  /// Of a first equation, that stands alone.
  static Numbers fresh() {
    std::vector<Numbers> all;
    for (const int a : {4, 6, 8, 9, 10, 12, 14, 15}) {
      std::vector<int> others = divisors(a);
      std::erase_if(others, [a](int b) { return a * b >= 50; });
      const int b = oneOf(others);
      all.push_back({a, b, a * b});
    }
    ExtentionMenthods::Shuffle(all);
    return all.front();
  }
  void complete() {
    if (product == 0) {
      if (b == 0) b = partner(a);
      if (a == 0) a = partner(b);
      product = a * b;
    } else if (a == 0 && b == 0) {
      a = oneOf(divisors(product));
      // A prime is once itself.
      if (a == 0) a = engine::random().coin() ? 1 : product;
      b = product / a;
    } else if (a == 0) {
      a = product / b;
    } else if (b == 0) {
      b = product / a;
    }
  }
  static int partner(int factor) {
    std::vector<int> others;
    for (int other = 2; other <= (factor < 10 ? 9 : 10); ++other)
      if (factor * other <= largest) others.push_back(other);
    return oneOf(others);
  }
};

int numberOf(const GridInfo& cell) { return cell.txtNo.empty() ? 0 : std::stoi(cell.txtNo); }

}  // namespace

bool GridInfo::isNumber() const { return !txtNo.empty() && txtNo != "×" && txtNo != "="; }

CrossMathGrid::CrossMathGrid(int size, int equations) : size_(size) {
  for (int row = 0; row < size; ++row)
    for (int column = 0; column < size; ++column)
      cells_.push_back({.BlockId = row * size + column + 1, .RowId = row, .ColumnId = column});
  place(firstLine());
  for (int i = 0; i < attempts && std::ssize(equations_) < equations; ++i) placeCrossing();
  chooseBlanks();
}

// Where an equation may lie

CrossMathGrid::Line CrossMathGrid::firstLine() const {
  const bool isAcross = engine::random().coin();
  Line line{{}, isAcross ? Direction::Horizontal : Direction::Vertical};
  for (int i = 0; i < 5; ++i) line.run[static_cast<std::size_t>(i)] = isAcross ? i : i * size_;
  return line;
}

std::vector<CrossMathGrid::Line> CrossMathGrid::linesThrough(const GridInfo& anchor) const {
  const bool isAcross = anchor.isUsedAsDirection == Direction::Vertical;
  const Direction direction = isAcross ? Direction::Horizontal : Direction::Vertical;
  std::vector<Line> lines;
  if (anchor.isUsedAsDirection == Direction::Both || hasNeighbour(anchor, direction)) return lines;
  const int along = isAcross ? anchor.ColumnId : anchor.RowId;
  for (int start = std::max(0, along - 4); start <= std::min(along, size_ - 5); ++start) {
    Line line{{}, direction};
    for (int i = 0; i < 5; ++i)
      line.run[static_cast<std::size_t>(i)] =
          isAcross ? anchor.RowId * size_ + start + i : (start + i) * size_ + anchor.ColumnId;
    if (isFree(line)) lines.push_back(line);
  }
  return lines;
}

/// Beside it another equation runs the same way; the two would be read together.
bool CrossMathGrid::hasNeighbour(const GridInfo& anchor, Direction direction) const {
  return std::any_of(cells_.begin(), cells_.end(), [&](const GridInfo& cell) {
    const int distance =
        direction == Direction::Horizontal ? cell.RowId - anchor.RowId : cell.ColumnId - anchor.ColumnId;
    return std::abs(distance) == 1 &&
           (cell.isUsedAsDirection == direction || cell.isUsedAsDirection == Direction::Both);
  });
}

bool CrossMathGrid::isFree(const Line& line) const {
  for (std::size_t i = 0; i < line.run.size(); ++i) {
    const GridInfo& cell = at(line.run[i]);
    if (cell.isUsedAsDirection == line.direction || cell.isUsedAsDirection == Direction::Both) return false;
    const bool fits = i == 1 ? cell.txtNo == "×" : i == 3 ? cell.txtNo == "=" : cell.isNumber();
    if (!cell.txtNo.empty() && !fits) return false;
  }
  return true;
}

// What it says

bool CrossMathGrid::placeCrossing() {
  std::vector<int> anchors;
  for (const Run& run : equations_)
    for (const int place : run)
      if (at(place).txtNo != "×") anchors.push_back(place);
  ExtentionMenthods::Shuffle(anchors);
  for (const int place : anchors) {
    std::vector<Line> lines = linesThrough(at(place));
    ExtentionMenthods::Shuffle(lines);
    if (!lines.empty()) return this->place(lines.front());
  }
  return false;
}

bool CrossMathGrid::place(const Line& line) {
  const auto cell = [&](std::size_t position) -> GridInfo& { return at(line.run[position]); };
  Numbers numbers{numberOf(cell(0)), numberOf(cell(2)), numberOf(cell(4))};
  const bool isOpen = numbers.a + numbers.b + numbers.product == 0;
  if (isOpen && !equations_.empty()) return false;
  if (isOpen) numbers = Numbers::fresh();
  numbers.complete();
  if (!numbers.isTrue()) return false;
  // One that stands there twice would show what is missing in the other.
  const auto isSame = [&](const Run& run) {
    return std::minmax(numberOf(at(run[0])), numberOf(at(run[2]))) == std::minmax(numbers.a, numbers.b);
  };
  if (std::ranges::any_of(equations_, isSame)) return false;

  const std::string texts[] = {std::to_string(numbers.a), "×", std::to_string(numbers.b), "=",
                               std::to_string(numbers.product)};
  for (std::size_t i = 0; i < line.run.size(); ++i) {
    cell(i).txtNo = texts[i];
    Direction& used = cell(i).isUsedAsDirection;
    used = used == Direction::None ? line.direction : Direction::Both;
  }
  equations_.push_back(line.run);
  return true;
}

// What is hidden

void CrossMathGrid::chooseBlanks() {
  const auto hidden = [this](const Run& run) {
    return std::any_of(run.begin(), run.end(), [this](int place) { return at(place).isAnswerBlock; });
  };
  for (const Run& run : equations_) {
    if (hidden(run)) continue;
    std::vector<int> numbers = {run[0], run[2], run[4]};
    // One that stands in another equation too must be the only blank there.
    std::erase_if(numbers, [&](int place) {
      return std::any_of(equations_.begin(), equations_.end(), [&](const Run& other) {
        return std::find(other.begin(), other.end(), place) != other.end() && hidden(other);
      });
    });
    if (!numbers.empty()) {
      ExtentionMenthods::Shuffle(numbers);
      at(numbers.front()).isAnswerBlock = true;
    }
  }
}

std::vector<int> CrossMathGrid::blanks() const {
  std::vector<int> found;
  for (std::size_t i = 0; i < cells_.size(); ++i)
    if (cells_[i].isAnswerBlock) found.push_back(static_cast<int>(i));
  return found;
}
