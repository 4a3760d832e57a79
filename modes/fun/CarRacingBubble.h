#pragma once

#include "core/Engine.h"
#include "engine/physics/Collider.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

/// A bubble with a product to think of, such as 4 × 6. It bobs above the road until the car touches it.
/// Whoever is done with one destroys its parent, which the race has placed.
class CarRacingBubble : public Component {
 public:
  int A = 0, B = 0;
  /// It makes the wanted number.
  bool IsCorrect = false;

  void Initialize(int a, int b, bool isCorrect);
  void StartFloating(float amplitude, double seconds);
  /// Nobody touches it any more.
  void SetColliderEnabled(bool on) { object().get<engine::Collider>()->setEnabled(on); }
  /// Not this one: it shakes its head, blushes and flies away.
  Sequence PlayWrongBlowUpAndDestroy(float flyUp, double seconds, float shake);
  /// The car has jumped over it, and leaves it behind.
  Sequence passBehind(Ref<Object> farSide, float speed);

 protected:
  void onInactive() override;

 private:
  engine::Tween floatTween;
};
