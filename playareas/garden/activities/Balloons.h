#pragma once

#include "core/Engine.h"
#include "engine/ui/PointerEvent.h"

/// The balloons of the stand. They sway in the wind, and when one bangs, the others feel it. Somebody's pin
/// begins; from then on a finger pops them, until none is left and, after a while, the next ones grow. On the
/// stand.
class Balloons : public Component {
 public:
  // Of the template
  /// All of them stand in the one, called by their colours, and their strings in the other, in the same
  /// order. The first is for the pin.
  Ref<Object> Ballons, Ropes;

  /// How many there are still.
  int left() const;
  /// Seconds since the last bang.
  double sinceLastPop() const;

  /// The pin has touched the first one.
  void popFirst();
  /// The child may help.
  void SetBallonsAndRaycasting() { areTouched_ = true; }
  void OnBallonButtonClicked(engine::PointerEvent& press);
  /// Nobody waits for them any more: one bangs after another.
  void PopBallonsInBetween();

 protected:
  void onCreate() override;
  void onActive() override;
  void onFrame() override;

 private:
  struct Swing {
    float angle = 0, speed = 0;
  };
  bool isThere(std::size_t number) const { return balloons_[number]->activeSelf(); }
  void pop(std::size_t number);
  /// Those near the place get out of the way.
  void shake(Vec2 place, float strength);
  void offerLast();
  Sequence AutopopUpballoonWithDelay();
  Sequence SpawnBallonsAgain();
  void growAll();

  std::vector<Ref<Object>> balloons_, strings_;
  /// For each balloon: how it moves, and where it hangs in calm air.
  std::vector<Swing> swings_;
  std::vector<Vec2> knots_;
  double LastballonPopTime = 0;
  bool areTouched_ = false;
};
