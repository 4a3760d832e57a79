#pragma once

#include "core/Engine.h"

/// On a pointing hand that taps a button again and again: the button gives at each tap.
class HandClickReviewAnimation : public Component {
 public:
  Ref<Object> ButtonClick;

  /// The hand's animation calls it in the moment of the tap.
  void onEventTriggerCalled() { Object_Scale_Animation(ButtonClick, 0); }
  void Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay);

 protected:
  void onInactive() override;
};
