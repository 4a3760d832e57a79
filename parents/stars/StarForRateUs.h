#pragma once

#include "core/Engine.h"
#include "engine/ui/PointerEvent.h"

/// Five stars to choose by a tap, or by sliding over them. The choice can be changed until it has been left
/// alone for a while; then it is told.
class StarForRateUs : public Component,
                      public engine::DragBeginHandler,
                      public engine::DragHandler,
                      public engine::DragEndHandler {
 public:
  static inline Event<int> OnClickEvent;

  // Of the template
  /// In a row; the first child of each is its lit picture.
  std::vector<Ref<Object>> starContainer;
  /// Marks the last one, as part of the hint.
  Ref<Object> tick;

  /// Those that are lit now.
  int curr_Star = 0;
  /// By the star's number, from 1 on.
  void onStarClick(int star);
  /// The stars swell one after another, for those who wonder what to do.
  void showHint();

  void onDragBegin(engine::PointerEvent& event) override { onDrag(event); }
  void onDrag(engine::PointerEvent& event) override;
  void onDragEnd(engine::PointerEvent& event) override;
  void report() { OnClickEvent.raise(curr_Star); }  // called by name

 private:
  void light(int stars);
};
