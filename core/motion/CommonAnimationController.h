#pragma once

#include "core/Singleton.h"

/// The animations that all screens share. Each call returns at once and lets its tweens run.
class CommonAnimationController : public Singleton<CommonAnimationController> {
 public:
  /// The squash of a pressed button; 0.3 s after its delay it is over. None does nothing.
  void Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay);
  /// Calls back after the delay and 0.35 s, when the squash has been seen, whatever becomes of the target.
  void Popup_Open_Delay(const Ref<Object>& thisTransform, float SetDelay, Action<bool> callback);
  /// A hop with a wobble, a wobble, and a longer one with a small hop: for what asks for attention.
  void Object_Shake_Move_Rotate_Animation(Object& thisTransform);
  void Object_Shake_Rotate_Animation(Object& thisTransform);
  void Object_Question_Shake_Animation(Object& thisTransform, float SetDelay);
  /// Fades the object's image or text in while it swells and settles.
  void Text_Object_Scale_Fading_Animation(Object& thisTransform, bool isImage);
};
