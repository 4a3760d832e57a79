#pragma once

#include "playareas/garden/ICharacter.h"

/// What a friend does when nobody plays with him. He breathes, waves, shows how brave he is, and after a
/// while takes a walk through the garden, where he turns back before its ends. On his object.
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
  bool isAtEnd() const;
  float speed() const;

  bool right_ = true, happy_ = false;
  /// His feet carry him on.
  bool moves_ = false;
};
