/*
 * Kills the tweens of the object that watch has stored, at the moment this component goes
 * inactive.
 */
#include "core/motion/TweenObjectKill.h"

#include "engine/time/Tween.h"

void TweenObjectKill::onInactive() { engine::killTweens(obj); }
