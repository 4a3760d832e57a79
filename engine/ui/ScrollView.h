#pragma once

#include "engine/object/Bindings.h"
#include "engine/object/Event.h"
#include "engine/ui/Slider.h"

namespace engine {

/// A view on content that is larger than itself. The content follows the finger, glides on when it is let go
/// until it is touched again, and springs back from beyond its ends. A drag along an axis that can't scroll
/// goes to the scroll view above.
///
/// Switched off it stops, and what lies on it can still be touched. Children may hand drags on to it by
/// calling its handlers, with events of their own as well.
class ScrollView : public Component,
                   public PotentialDragHandler,
                   public DragBeginHandler,
                   public DragHandler,
                   public DragEndHandler,
                   public WheelHandler {
 public:
  /// From 0 to 1; 0 is the left end, and the bottom. Where nothing can scroll, requests change nothing.
  Vec2 position() const;
  float horizontalPosition() const { return position().x; }
  float verticalPosition() const { return position().y; }
  void setHorizontalPosition(float x) { place(&Vec2::x, x); }
  void setVerticalPosition(float y) { place(&Vec2::y, y); }
  /// Brings a part of the content to the middle, as far as the ends allow.
  void centre(const Object& part);
  void stopMotion() { velocity_ = {}; }

  bool horizontal = true, vertical = true;
  /// Off, the content stops hard at its ends.
  bool elastic = true;
  /// Layout units for a notch of the wheel.
  float wheelSensitivity = 30;
  /// What the content is seen through; without one, the view's own rectangle.
  Ref<Object> viewport;
  Ref<Object> content;
  Ref<Scrollbar> horizontalBar, verticalBar;
  /// Whenever the content has moved, by whatever, in the same frame.
  Bindings onChange;
  Event<Vec2> changed;

  void onPotentialDrag(PointerEvent& event) override;
  void onDragBegin(PointerEvent& event) override;
  void onDrag(PointerEvent& event) override;
  void onDragEnd(PointerEvent& event) override;
  void onWheel(PointerEvent& event) override;

  /// Once a frame, after all that may have moved the content.
  static void settleAll();

 protected:
  void onActive() override;
  void onInactive() override;
  /// A finger stops the content; one that stops it in full run presses nothing.
  void halt(PointerEvent& event);

 private:
  using Axis = float Vec2::*;

  const Placement& view() const;
  /// How much longer the content is than the view.
  Vec2 hidden() const;
  bool scrolls(Axis axis) const;
  /// The way from where the content lies to where it may lie.
  Vec2 gap() const;
  void place(Axis axis, float position);
  void move(Axis axis, float way);
  bool isOther(const PointerEvent& event) const;
  void settle();
  void glide(Axis axis, float seconds);
  void keepBar(const Ref<Scrollbar>& bar, Axis axis);

  bool dragging_ = false;
  int pointer_ = Input::mouse;
  Vec2 grabbedAt_, grabbedPlace_;
  Ref<Object> passedTo_;  // above, where this drag has gone
  Vec2 velocity_;
  // As listeners and bars know it.
  Vec2 lastPlace_, lastPosition_, lastBars_;
};

}  // namespace engine
