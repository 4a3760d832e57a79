#pragma once

#include "core/Engine.h"

/// On the effect "balloon", which comes together with "balloon-test": it ends the other one's stream of
/// balloons and lets single ones follow.
class EnableBalloonParticle : public Component {
 protected:
  void onActive() override { start(BalloonEnable()); }
  void onInactive() override { object().child("balloon")->setActive(false); }

 private:
  Sequence BalloonEnable();
};

/// On the effect "balloon-test": it goes back to the pool by itself, and is ready for the next time.
class EnableBalloonTestParticle : public Component {
 public:
  /// Of the whole effect.
  static void setEmits(const Object& effect, bool emits);

 protected:
  void onActive() override { start(BalloonDisable()); }
  void onInactive() override { setEmits(object(), true); }

 private:
  Sequence BalloonDisable();
};
