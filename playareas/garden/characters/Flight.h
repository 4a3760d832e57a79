#pragma once

#include "engine/object/Geometry.h"

/// The way of somebody who was let go in the air, down to the line on which he comes to stand. Whoever is
/// really thrown turns over, also close to the ground, and always arrives on his feet. In the garden's
/// coordinates.
class Flight {
 public:
  /// From where his feet are, as fast as the finger went, down to this height; `ends` are the places beyond
  /// which he can't go. He is let go turned by so many degrees.
  Flight(engine::Vec2 feet, engine::Vec2 speed, float ground, engine::Vec2 ends, float turned);

  /// After some more seconds; true when he has landed.
  bool go(float seconds);
  engine::Vec2 feet() const { return feet_; }
  float turned() const { return turned_; }
  /// He will come down there instead; close to where he would have.
  void aimAt(float x);
  /// Where he will come down, and how fast.
  engine::Vec2 end() const;
  float impact() const;
  /// How fast he goes to the side, to the right above 0.
  float sideways() const { return speed_.x; }
  /// Not just let go: his finger was fast.
  bool isThrown() const { return isThrown_; }
  /// How often he turns head over heels.
  int somersaults() const { return somersaults_; }

  /// What is left of a finger's speed when it lets go: a throw that a small child can follow with the eyes.
  static engine::Vec2 thrown(engine::Vec2 finger);

 private:
  float timeLeft() const;

  engine::Vec2 feet_, speed_;
  float ground_;
  engine::Vec2 ends_;
  float turned_, turnSpeed_ = 0;
  int somersaults_ = 0;
  bool isThrown_ = false;
};
