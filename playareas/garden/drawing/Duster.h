#pragma once

#include "core/Engine.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/ui/PointerEvent.h"

class TexturePainter;

/// The drawing board's duster is a sheep. It stands on its stump, until a finger takes it over the painting:
/// there it grazes, mouth at the finger, and is proud when nothing is left. Let go, it leaps back home.
///
/// Its object has its feet at its pivot.
class Duster : public Component,
               public engine::PointerDownHandler,
               public engine::PointerUpHandler,
               public engine::DragHandler {
 public:
  // Of the template
  Ref<TexturePainter> painter;
  /// At home, with an Animator; and in the hand, with its mouth open or shut.
  Ref<Object> atHome, DusterMoving, mouthOpen, mouthShut;
  /// No finger leads it out of this rectangle.
  Ref<Object> pasture;
  Ref<engine::ParticleSystem> crumbs, puffs;

  /// "Try me."
  void beckon();

  void onPointerDown(engine::PointerEvent& event) override;
  void onPointerUp(engine::PointerEvent& event) override;
  /// Who carries it doesn't scroll the garden.
  void onDrag(engine::PointerEvent&) override {}

 protected:
  void onCreate() override;
  void onActive() override;
  void onFrame() override;
  void onInactive() override;

 private:
  Vec2 withinPasture(Vec2 place) const;
  void graze(Vec2 place);
  void eat(std::uint32_t colour);
  void walk(Vec2 way, float time);
  void chew();
  Sequence ResetDusterDefaultPoisition();
  void stand();
  Sequence idle();

  static constexpr int nobody = -2;  // the mouse is -1
  int finger_ = nobody;
  Vec2 home_;
  /// Where its mouth is, on the screen, and how far the rest of it still has to go there.
  Vec2 mouth_, behind_;
  float lean_ = 0, steps_ = 0;
  /// What it eats, and until when it chews.
  double chewsUntil_ = 0, nextBite_ = 0;
  bool hasEaten_ = false;
};
