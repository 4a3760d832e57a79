#include "modes/learning/MultiplyByLines_HorizontalLine.h"

#include "gameplay/GamePlayUI.h"

using namespace engine;

namespace {
int numberOf(const Object& stick) { return std::stoi(stick.name().substr(stick.name().find('_') + 1)); }
}  // namespace

void MultiplyByLines_HorizontalLine::meet(const Object& VerticalLine) const {
  const Affine &mine = placement().toScreen(), &other = VerticalLine.placement().toScreen();
  // Both lie along their own x: mine from its middle to `way`, the other one from its middle to `along`.
  const Vec2 way = mine.applyToDirection({1, 0}), along = other.applyToDirection({1, 0});
  const Vec2 between = other.apply({}) - mine.apply({});
  const float steps = (between.x * along.y - between.y * along.x) / (way.x * along.y - way.y * along.x);
  const Vec2 point = mine.apply({steps, 0});
  GamePlayUI::Instance()->SetDotPostion(point * (1 / Placement::unitsPerWorld), numberOf(object()),
                                        numberOf(VerticalLine));
}
