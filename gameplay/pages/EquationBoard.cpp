#include "gameplay/pages/EquationBoard.h"

#include <algorithm>

#include "core/effects/ParticleSpawner.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "gameplay/LineUp.h"
#include "gameplay/Round.h"
#include "gameplay/pages/EquationGap.h"

using namespace engine;

namespace {

/// Between the parts of a row, and the longest that a row may be.
constexpr float spacing = 15, room = 350;

}  // namespace

Round& EquationBoard::round() const { return *object().getAbove<Round>(); }

std::vector<Ref<Object>> EquationBoard::partsOf(const Object& row) {
  std::vector<Ref<Object>> parts;
  for (const char* name : {"First_Number", "Multiple_Sign", "Second_Number", "Equal_Sign", "Result_Number"}) {
    const Ref<Object> part = row.child(name);
    parts.push_back(part->activeSelf() ? part : row.child("Result"));
  }
  return parts;
}

void EquationBoard::writeRow(Object& row, int first, int second, int answer) const {
  Round::showNumber(*row.child("First_Number"), first);
  Round::showNumber(*row.child("Second_Number"), second);
  Round::showNumber(*row.child("Result_Number"), answer);
  closeUp(row, 0);
}

void EquationBoard::closeUp(Object& row, double seconds) const {
  const float width = lineUp(partsOf(row), spacing, seconds);
  row.placement().setScale(std::min(1.f, room / width));
}

void EquationBoard::showRow(Object& row) const { EquationGap::showAll(partsOf(row)); }

Sequence EquationBoard::wipe(double stroke) {
  constexpr float reach = 110;
  const Wait pause = seconds(stroke);
  float side = -1;
  EraserBoard->placement().setAnchoredPosition(rows().front()->placement().localPosition().xy() +
                                               Vec2{reach * side, 0});
  EraserBoard->setActive(true);
  round().play(EraserBoardClip);
  for (const Ref<Object>& row : rows()) {
    side = -side;
    const Vec2 middle = row->placement().localPosition().xy();
    tweenPosition(EraserBoard, middle + Vec2{reach * side, 0}, stroke).ease(Ease::InOutSine);
    tweenRotation(EraserBoard, -12 * side, stroke);
    tweenAlpha(row->get<CanvasGroup>(), 0, stroke * 1.1);
    if (const Ref<Object> dust = ParticleSpawner::ParticlePool->spawn("board_dust", object()))
      dust->placement().setAnchoredPosition(middle);
    co_await pause;
  }
  tweenScale(EraserBoard, 0, 0.3);
}
