#pragma once

#include "playareas/garden/ICharacter.h"
#include "playareas/garden/Lawns.h"

/// What a friend does when nobody plays with him. He breathes, waves, shows how brave he is, and after a
/// while takes a walk before the child's eyes: he turns back at the edge of the view, ends it where he hides
/// nothing, and comes after a child who has gone on without him. He doesn't stand before the drawing board,
/// nor walk there while the child looks on, and makes room for who plays behind him. On his object.
class IdleWalkingActivity : public Component {
 public:
  /// The next walk is a merry one; every other one is.
  bool isHappyWalking = false;

  void begin();
  void end();
  /// He does, and says nothing.
  bool isQuiet() const { return isQuiet_; }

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
  Lawns::Span ends() const;
  /// Where he stands before nothing and nobody, near him; where he is, if that is such a place.
  float restingPlace() const;
  /// Out of the child's picture, from where he would be so much further on; 0 if he isn't in it.
  float wayAside(float further = 0) const;
  float speed() const;

  bool isQuiet_ = false;
  bool right_ = true, happy_ = false;
  /// His feet carry him on.
  bool moves_ = false;
};
