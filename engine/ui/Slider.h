#pragma once

#include "engine/object/Bindings.h"
#include "engine/object/Event.h"
#include "engine/ui/Selectable.h"

namespace engine {

/// A handle on a track, from 0 to 1. A drag that begins anywhere on the slider moves the handle along with
/// the finger, so a tap alone changes nothing. Listeners hear of changes only; bound operations get the
/// value.
class Slider : public Selectable, public DragBeginHandler, public DragHandler {
 public:
  float value() const { return value_; }
  /// Clamped, so that the end is exactly 1.
  void setValue(float value);
  /// As a template has it, before anybody listens.
  void beginValue(float value) { value_ = value; }

  /// Runs along its parent, which is the track.
  Ref<Object> handle;
  /// Reaches from the track's beginning to the handle.
  Ref<Object> fill;
  /// From the bottom up.
  bool vertical = false;
  Bindings onChange;
  Event<float> changed;

  void onDragBegin(PointerEvent& event) override;
  void onDrag(PointerEvent& event) override;

 protected:
  void onActive() override;
  /// The part of the track that the handle takes up; 0 for a handle with a size of its own.
  void setHandlePart(float part);

 private:
  void show();
  /// How far along the track a point on the screen lies, in values.
  float along(Vec2 pixels) const;

  float value_ = 0, handlePart_ = 0;
  float grabbedAt_ = 0, grabbedValue_ = 0, draggedValue_ = 0;
};

/// The slider beside a scroll view, which sets the size of its handle. A vertical one has the top at 1.
class Scrollbar : public Slider {
 private:
  friend class ScrollView;
};

}  // namespace engine
