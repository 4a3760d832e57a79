#include "parents/stars/StarForRateUs.h"

#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvases.h"
#include "localisation/sound/AudioManager.h"

using namespace engine;

namespace {
constexpr double untilTold = 2;
}

void StarForRateUs::onStarClick(int star) {
  light(star);
  once(*this, "report", untilTold);
}

void StarForRateUs::onDrag(PointerEvent& event) {
  const std::optional<Vec2> finger = canvases().toLocal(event.position, placement());
  if (!finger) return;
  // In Arabic the row runs the other way.
  const auto distance = [&](const Ref<Object>& star) {
    return std::abs(star->placement().localPosition().x - finger->x);
  };
  const auto nearest =
      std::min_element(starContainer.begin(), starContainer.end(),
                       [&](const auto& one, const auto& other) { return distance(one) < distance(other); });
  light(static_cast<int>(nearest - starContainer.begin()) + 1);
}

void StarForRateUs::onDragEnd(PointerEvent&) { once(*this, "report", untilTold); }

void StarForRateUs::light(int stars) {
  cancel(*this, "report");
  tick->setActive(false);
  if (std::exchange(curr_Star, stars) == stars) return;
  AudioManager::Instance()->PlayButtonClickSound();
  for (int i = 0; i < static_cast<int>(starContainer.size()); ++i) {
    Object& star = *starContainer[static_cast<std::size_t>(i)];
    const bool isLit = i < stars, wasLit = star.child(0)->activeSelf();
    star.child(0)->setActive(isLit);
    if (!isLit || wasLit) continue;
    killTweens(star);
    star.placement().setScale(0.8f);
    tweenScale(star, 1, 0.25).ease(Ease::OutBack);
  }
}

void StarForRateUs::showHint() {
  double delay = 0;
  for (const Ref<Object>& star : starContainer) {
    tweenScale(star, 1.15f, 0.2).after(delay).loops(2, Loop::ThereAndBack).ease(Ease::InOutSine);
    delay += 0.12;
  }
  tick->setActive(true);
}
