#pragma once

#include "engine/Runtime.h"
#include "engine/object/Object.h"
#include "engine/platform/Input.h"

/// A finger on the screen of a running engine, or the mouse: it moves like a child's, frame by frame.
class Finger {
 public:
  explicit Finger(engine::Runtime& runtime, int number = 0, double frame = 1 / 60.0)
      : runtime_(runtime), number_(number), frame_(frame) {}

  /// Where to touch an object: the middle of its rectangle, in pixels.
  static engine::Vec2 middle(const engine::Object& object);

  void press(engine::Vec2 pixels);
  void moveTo(engine::Vec2 pixels, double seconds = 0.3);
  void release();
  void tap(engine::Vec2 pixels);
  void drag(engine::Vec2 from, engine::Vec2 to, double seconds = 0.3);
  /// Turns the wheel by so many notches.
  void wheel(engine::Vec2 pixels, engine::Vec2 notches);

 private:
  void tell(engine::Input::PointerChange::What what, engine::Vec2 wheel = {});

  engine::Runtime& runtime_;
  int number_;
  double frame_;
  engine::Vec2 place_;
};
