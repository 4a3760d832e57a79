#include "parents/home/ShareButtonAnimation.h"

#include "core/motion/CommonAnimationController.h"
#include "core/motion/Squash.h"

Sequence ShareButtonAnimation::ShareAnimationHightlight() {
  co_await engine::seconds(4);
  while (true) {
    CommonAnimationController::Instance()->Object_Shake_Rotate_Animation(object());
    co_await engine::seconds(5);
    squashRound(object());
    co_await engine::seconds(11);
  }
}
