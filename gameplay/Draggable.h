#pragma once

#include "core/Engine.h"
#include "engine/ui/PointerEvent.h"

/// An answer tile that a child drags to where it belongs. While it is held it lies above the others, and an
/// empty place keeps its gap open; let go, it jumps back or stays in the DropZone that it fits. Modes hear of
/// it by the events and do all that moves and sounds.
class Draggable : public Component,
                  public engine::PointerDownHandler,
                  public engine::PointerUpHandler,
                  public engine::DragBeginHandler,
                  public engine::DragHandler,
                  public engine::DragEndHandler {
 public:
  static inline Event<Ref<Object>> OnObjectTouchStartEvent;
  /// Let go without having found its place; true when it had been moved.
  static inline Event<Ref<Object>, bool> OnObjectTouchEndEvent;

  int optionValue = 0;
  /// It lies where it belongs and can't be taken again.
  bool isResultRight = false;
  bool isDragBegin = false;
  /// Where it goes when the drag ends, and where its gap is kept meanwhile.
  Ref<Object> parentToReturnTo, placeHolderParent;
  Vec2 currentLocalPosition;

  void onPointerDown(engine::PointerEvent& event) override;
  void onPointerUp(engine::PointerEvent& event) override;
  void onDragBegin(engine::PointerEvent& event) override;
  void onDrag(engine::PointerEvent& event) override;
  void onDragEnd(engine::PointerEvent& event) override;

 protected:
  void onInactive() override;

 private:
  void makePlaceHolder();
  void movePlaceHolder();
  void land();

  bool isPointDownClick = false;
  Ref<Object> placeHolder;
  int homeIndex = 0;  // its place among its neighbours
  Vec2 dummyVector;   // where the drag began, in pixels
};
