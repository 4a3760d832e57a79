/*
 * Shows the wanted product on a sign that slides in and out. The two labels swap their parts in
 * languages read from the right, so code that touches the number goes through number(). Number and
 * sign are animated apart, each ending its own earlier tweens first.
 */
#include "modes/fun/TileCrashTarget.h"

#include "core/effects/ParticleSpawner.h"
#include "core/language/LanguageFeatures.h"
#include "engine/time/Tween.h"
#include "gameplay/Round.h"
#include "localisation/LocaleManager.h"

using namespace engine;

Object& TileCrashTarget::number() const {
  return (LanguageFeatures::IsRTLlangugaes() ? targetLabel : targetNumberLabel)->object();
}

void TileCrashTarget::writeWord() {
  Text& word = LanguageFeatures::IsRTLlangugaes() ? *targetNumberLabel : *targetLabel;
  LocaleManager::Instance()->ChangeFontForText(word);
  word.setString(LocaleManager::Instance()->GetTextFromID("Target"));
}

void TileCrashTarget::show(int target) {
  writeWord();
  killTweens(number());
  // A change of number that was cut short may have left the label at scale 0, where the new number
  // would not be seen.
  number().placement().setScale(1);
  Round::showNumber(number(), target);
}

void TileCrashTarget::showNone() { number().get<Text>()->setString("-"); }

Sequence TileCrashTarget::AnimateTargetNumberChange(int newTarget) {
  killTweens(number());
  sparkle();
  co_await tweenScale(number(), 0, 0.12).ease(Ease::InQuad).end();
  // Swapped at scale 0, so the change itself isn't seen.
  Round::showNumber(number(), newTarget);
  sparkle();
  co_await tweenScale(number(), 1.15f, 0.1).ease(Ease::OutQuad).end();
  co_await tweenScale(number(), 1, 0.1).ease(Ease::OutQuad).end();
}

void TileCrashTarget::sparkle() const {
  effect("crash-sparkle", object())->placement().setWorldPosition(number().placement().worldPosition());
}

void TileCrashTarget::slide(bool isVisible) {
  killTweens(object());
  tweenY(object(), isVisible ? targetPosYVisible : targetPosYHidden, targetSlideDuration)
      .ease(isVisible ? Ease::OutCubic : Ease::InCubic);
}

// Puts the sign away without a movement, so that a later slide comes in from outside.
void TileCrashTarget::hide() {
  killTweens(object());
  placement().setAnchoredPosition({placement().anchoredPosition().x, targetPosYHidden});
}
