#pragma once

#include "engine/object/Object.h"
#include "engine/platform/Input.h"

namespace engine {

/// What a finger or the mouse does, as the components under it are told. The event system makes these; code
/// may make one of its own and hand it to a handler, as a tile does that ends the scrolling of its list.
struct PointerEvent {
  /// A finger's number, or Input::mouse.
  int pointer = Input::mouse;
  /// In screen pixels from the lower left corner, and the way from the last notification's.
  Vec2 position, movement;
  Vec2 pressPosition;
  Vec2 wheel;
  /// A drag is going on; before, the press may still become a click.
  bool dragging = false;
  /// A handler of the press may rule a click out, as a list does that the finger only stops.
  bool mayClick = true;
  /// The pointer was taken away (the app was paused or lost the focus) and didn't let go by itself.
  bool lost = false;
  /// The topmost object under the pointer where the press began.
  Ref<Object> pressed;
  /// The object that gets the drag notifications, known from the press on.
  Ref<Object> dragged;
  /// The topmost object under the pointer now; at a release, taken before any handler runs.
  Ref<Object> over;
  /// The object whose components are being told.
  Ref<Object> receiver;
};

// One interface a notification; a component implements those it cares for. The nearest object with such a
// component, from the one under the pointer upwards, is told, on all its components that handle it.

struct PointerEnterHandler {
  virtual void onPointerEnter(PointerEvent& event) = 0;
};
struct PointerExitHandler {
  virtual void onPointerExit(PointerEvent& event) = 0;
};
struct PointerDownHandler {
  virtual void onPointerDown(PointerEvent& event) = 0;
};
/// Told to the pressed object, wherever the pointer is by then.
struct PointerUpHandler {
  virtual void onPointerUp(PointerEvent& event) = 0;
};
/// Press and release on the same object, without a drag between.
struct PointerClickHandler {
  virtual void onPointerClick(PointerEvent& event) = 0;
};
/// A press that may become a drag.
struct PotentialDragHandler {
  virtual void onPotentialDrag(PointerEvent& event) = 0;
};
struct DragBeginHandler {
  virtual void onDragBegin(PointerEvent& event) = 0;
};
/// Comes every frame while a drag is held, moved or not. Only what handles this can be dragged.
struct DragHandler {
  virtual void onDrag(PointerEvent& event) = 0;
};
struct DragEndHandler {
  virtual void onDragEnd(PointerEvent& event) = 0;
};
/// Something was let go over this object.
struct DropHandler {
  virtual void onDrop(PointerEvent& event) = 0;
};
struct WheelHandler {
  virtual void onWheel(PointerEvent& event) = 0;
};

// What the selected control is told.

struct SelectHandler {
  virtual void onSelect() = 0;
};
struct DeselectHandler {
  virtual void onDeselect() = 0;
};
/// An enter key on the selected control.
struct SubmitHandler {
  virtual void onSubmit() = 0;
};

}  // namespace engine
