#pragma once

#include <optional>

#include "core/Engine.h"
#include "engine/ui/PointerEvent.h"

/// An answer in the column beside the puzzle. A finger that moves sideways takes it along; one that moves up
/// or down scrolls the column.
class PuzzleDraggable : public Component,
                        public engine::PointerDownHandler,
                        public engine::PotentialDragHandler,
                        public engine::DragBeginHandler,
                        public engine::DragHandler,
                        public engine::DragEndHandler {
 public:
  static inline Event<Ref<Object>> OnPuzzleDraggableTouchStart;
  /// It leaves the column in the child's hand.
  static inline Event<> OnPuzzleTaken;
  /// Let go; the copy lies where it was dropped. Whoever takes it clears `carried`, else it flies home.
  static inline Event<Ref<Object>> OnPuzzleDropped;

  int optionValue = 0;
  /// The copy that goes with the finger.
  Ref<Object> carried;

  void onPointerDown(engine::PointerEvent& event) override;
  void onPotentialDrag(engine::PointerEvent& event) override;
  void onDragBegin(engine::PointerEvent& event) override;
  void onDrag(engine::PointerEvent& event) override;
  void onDragEnd(engine::PointerEvent& event) override;

 protected:
  void onInactive() override;

 private:
  /// A second one has no say.
  std::optional<int> finger_;
  enum class Means { Unclear, Scroll, Take } gesture_ = Means::Unclear;
  void take(engine::PointerEvent& event);
  void flyHome();
  void putBack();
};
