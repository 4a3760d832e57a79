#include "modes/learning/MultiplyByLines_Sticks.h"

#include <algorithm>
#include <cmath>

#include "engine/time/Timeline.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "gameplay/Round.h"
#include "modes/learning/MultiplyByLines_HorizontalLine.h"

using namespace engine;

namespace {

/// How far a stick reaches beyond its outer crossings.
constexpr float overhang = 64;

/// Few of them are drawn larger, up to this.
constexpr float largest = 1.35f;

/// The more sticks, the closer they lie.
float lineIntervalSpacing(int count) { return count < 4 ? 100 : count == 4 ? 85 : count == 5 ? 75 : 65; }

/// Along the sticks of a panel, as seen from outside it.
Vec2 directionOf(const Object& panel) {
  return Affine::turn(panel.placement().rotation().z).applyToDirection({1, 0});
}

}  // namespace

void MultiplyByLines_Sticks::lay(int First_Number, int Second_Number) {
  const Vec2 across = directionOf(*HorizontalLine->parent()), along = directionOf(*VerticalLine->parent());
  // Sticks that lie so far apart are crossed in longer steps, since they are crossed at a slant.
  const float slant = std::abs(across.x * along.y - across.y * along.x);
  const float stepAlong = lineIntervalSpacing(First_Number) / slant;
  const float stepAcross = lineIntervalSpacing(Second_Number) / slant;
  layFamily(*HorizontalLine, First_Number, along * stepAlong,
            stepAcross * static_cast<float>(Second_Number - 1));
  layFamily(*VerticalLine, Second_Number, across * stepAcross,
            stepAlong * static_cast<float>(First_Number - 1));
  closest_ = fit() * std::min(stepAlong, stepAcross);
}

void MultiplyByLines_Sticks::layFamily(Object& pattern, int count, Vec2 step, float length) {
  Object& panel = *pattern.parent();
  const Vec2 stepInside = Affine::turn(-panel.placement().rotation().z).applyToDirection(step);
  for (int k = 1; k <= count; ++k) {
    const Ref<Object> stick = copy(pattern, &panel);
    stick->setName(pattern.name() + "_" + std::to_string(k));
    stick->placement().setAnchoredPosition(stepInside *
                                           (static_cast<float>(k) - static_cast<float>(count + 1) / 2));
    stick->placement().setSizeDelta({length + 2 * overhang, stick->placement().sizeDelta().y});
    Round::showNumber(*stick->child("End/Number/Text"), k);
    stick->setActive(true);
  }
}

float MultiplyByLines_Sticks::fit() {
  Vec2 reach{1, 1};
  for (const Ref<Object>& pattern : {HorizontalLine, VerticalLine}) {
    pattern->parent()->placement().setScale(1);
    for (const Ref<Object>& stick : sticksLike(*pattern)) {
      const Rect place = stick->placement().boundsIn(placement());
      reach = {std::max({reach.x, -place.x, place.right()}), std::max({reach.y, -place.y, place.top()})};
    }
  }
  const Vec2 room = placement().size();
  const float scale = std::min({largest, room.x / 2 / reach.x, room.y / 2 / reach.y});
  for (const Ref<Object>& pattern : {HorizontalLine, VerticalLine}) {
    pattern->parent()->placement().setScale(scale);
    // Their numbers stay as large as they are.
    for (const Ref<Object>& stick : sticksLike(*pattern))
      stick->child("End")->placement().setScale(1 / scale);
  }
  return scale;
}

std::vector<Ref<Object>> MultiplyByLines_Sticks::sticksLike(const Object& pattern) {
  std::vector<Ref<Object>> sticks = pattern.parent()->children();
  std::erase_if(sticks, [](const Ref<Object>& stick) { return !stick->activeSelf(); });
  return sticks;
}

Sequence MultiplyByLines_Sticks::findCrossings() {
  for (const Ref<Object>& across : sticksLike(*HorizontalLine)) {
    for (const Ref<Object>& along : sticksLike(*VerticalLine))
      across->get<MultiplyByLines_HorizontalLine>()->meet(*along);
    co_await nextFrame();
  }
}

void MultiplyByLines_Sticks::grow(const Object& pattern) {
  double start = 0.1;
  for (const Ref<Object>& stick : sticksLike(pattern)) {
    const Ref<Object> number = stick->child("End/Number");
    const Ref<CanvasGroup> look = number->get<CanvasGroup>();
    tweenFill(stick->child("Line")->get<Image>(), 1, 0.5).after(start).onComplete(look->bind([number, look] {
      tweenAlpha(look, 1, 0.3);
      timeline()
          .append(tweenScale(number, 1.2f, 0.11))
          .append(tweenScale(number, 0.9f, 0.12))
          .append(tweenScale(number, 1, 0.11));
    }));
    start += 0.1;
  }
}
