#pragma once

#include "playareas/garden/ICharacter.h"

/// What a friend does when nobody plays with him. He breathes, waves, shows how brave he is, and after a
/// while takes a walk before the child's eyes: he turns back at the edge of the view, and comes after a child
/// who has gone on without him. On his object.
class IdleWalkingActivity : public Component {
 public:
  /// The next walk is a merry one; every other one is.
  bool isHappyWalking = false;

  void begin();
  void end();

 protected:
  void onFrame() override;

 private:
  ICharacter& who() const;
  Sequence live();
  Sequence rest();
  Sequence walk();
  /// A walk's clip, its way now, as he does it.
  double step(const char* before, const char* after = "", bool loop = false) const;
  /// Has he come as far as he may go that way?
  bool isAtEnd() const;
  float speed() const;

  bool right_ = true, happy_ = false;
  /// His feet carry him on.
  bool moves_ = false;
};
