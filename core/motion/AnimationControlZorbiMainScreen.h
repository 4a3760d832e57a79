#pragma once

#include "core/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/object/Random.h"

/// Lets chance decide which of two things a figure does next. Its animation asks for the next one, and tells
/// when it has begun.
class AnimationControlZorbiMainScreen : public Component {
 public:
  Ref<engine::Animator> _currentAnimator;

  void setAnimVariable() { _currentAnimator->setNumber("AnimState", engine::random().whole(1, 3)); }
  void ResetAnimVariable() { _currentAnimator->setNumber("AnimState", 0); }

 protected:
  void onActive() override { setAnimVariable(); }
};
