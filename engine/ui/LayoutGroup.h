#pragma once

#include "engine/ui/Alignment.h"
#include "engine/ui/Layout.h"

namespace engine {

/// Base of groups, which place their active children in sibling order and never turn or scale them.
class LayoutGroup : public Layout {
 public:
  const Edges& padding() const { return padding_; }
  void setPadding(Edges padding);
  Alignment alignment() const { return alignment_; }
  void setAlignment(Alignment alignment);
  /// The last child comes first.
  bool reversed() const { return reversed_; }
  void setReversed(bool on);

  /// The room that children, spacing and padding take.
  virtual Vec2 contentSize() const = 0;

 protected:
  /// Those that take room, first to last as they are placed.
  std::vector<Object*> members() const;
  /// The rectangle inside the padding, seen from the pivot.
  Rect inside() const;
  Vec2 withPadding(Vec2 size) const;

 private:
  Edges padding_;
  Alignment alignment_ = Alignment::UpperLeft;
  bool reversed_ = false;
};

/// A row or a column: children keep their own sizes, or get those that their LayoutElement asks for.
class LineLayout : public LayoutGroup {
 public:
  /// Below 0 they overlap.
  float spacing() const { return spacing_; }
  void setSpacing(float spacing);

  void layOut() override;
  Vec2 contentSize() const override;

 protected:
  explicit LineLayout(bool upright) : upright_(upright) {}

 private:
  bool upright_;
  float spacing_ = 0;
};

class HorizontalLayout : public LineLayout {
 public:
  HorizontalLayout() : LineLayout(false) {}
};

class VerticalLayout : public LineLayout {
 public:
  VerticalLayout() : LineLayout(true) {}
};

/// Rows of equal cells. It sets its children's size, and their anchors to its upper left corner.
class GridLayout : public LayoutGroup {
 public:
  enum class Corner { UpperLeft, UpperRight, LowerLeft, LowerRight };

  Vec2 cell() const { return cell_; }
  void setCell(Vec2 size);
  Vec2 spacing() const { return spacing_; }
  void setSpacing(Vec2 spacing);
  /// 0: as many as fit.
  int columns() const { return columns_; }
  void setColumns(int count);
  /// Column after column instead, each of so many; 0: row after row.
  int rows() const { return rows_; }
  void setRows(int count);
  /// Where the first child stands.
  Corner start() const { return start_; }
  void setStart(Corner corner);

  void layOut() override;
  Vec2 contentSize() const override;

 private:
  /// Columns and rows.
  std::pair<int, int> shapeFor(int count, float width) const;

  Vec2 cell_{100, 100}, spacing_;
  int columns_ = 0, rows_ = 0;
  Corner start_ = Corner::UpperLeft;
};

}  // namespace engine
