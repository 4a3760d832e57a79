#pragma once

#include "core/Engine.h"
#include "engine/ui/PointerEvent.h"

class StickerDropZone;

/// A picture that a child takes from a row and lets go on a StickerDropZone. It leaves its gap open, and a
/// copy goes along with the finger, a little above it. Whoever shows the row hears of it by the events, and
/// decides what becomes of an item that has found a target; any other flies home. Only one can be held at a
/// time.
class StickerDraggable : public Component,
                         public engine::PointerDownHandler,
                         public engine::PointerUpHandler,
                         public engine::DragHandler {
 public:
  /// Taken (true), or let go where it doesn't belong; the last one tells whether that was on a target.
  static inline Event<Ref<Object>, bool, bool> OnObjectTouchStartEndEvent;

  std::string dragStartValue;
  /// The copy, until it has come home.
  Ref<Object> SelectedObj;

  void onPointerDown(engine::PointerEvent& event) override;
  void onPointerUp(engine::PointerEvent& event) override;
  void onDrag(engine::PointerEvent& event) override;

 protected:
  void onInactive() override;

 private:
  bool isHeldBy(const engine::PointerEvent& event) const { return isDragBegin && event.pointer == finger_; }
  void hold(engine::Vec2 pixels);
  Ref<StickerDropZone> target() const;
  void flyHome();
  void putBack();

  bool isDragBegin = false;
  int finger_ = 0;
};
