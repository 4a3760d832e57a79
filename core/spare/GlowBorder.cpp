/*
 * Tweens the border's alpha towards 0.7 in endless half-second runs.
 */
#include "core/spare/GlowBorder.h"

#include "engine/time/Tween.h"

void GlowBorder::onFirstFrame() { engine::tweenAlpha(borderImage, 0.7f, 0.5).endless(); }
