#include "playareas/garden/characters/HandHelpNewCC.h"

#include "core/storage/ChildValues.h"
#include "engine/animation/Animator.h"
#include "engine/time/Tween.h"
#include "playareas/garden/ICharacter.h"
#include "playareas/garden/Lawns.h"

using engine::seconds;

namespace {

bool isNeeded() { return ChildValues::current->GetCurrentChildValueInt("IsIntroHandhelp") == 0; }

/// How far to the right the copy is carried from here: to the left if Pemmi stands on that side, and not out
/// of the picture.
float wayFor(const ICharacter& zorbi, float x) {
  constexpr float furthest = 330, fromEdge = 60;
  const Lawns::Span seen = Lawns::Instance()->seen();
  const float right = std::min(furthest, seen.right - fromEdge - x);
  const float left = std::max(-furthest, seen.left + fromEdge - x);
  const auto isFree = [&](float way) {
    return zorbi.hasRoomAt(x + way / 3) && zorbi.hasRoomAt(x + way * 2 / 3) && zorbi.hasRoomAt(x + way);
  };
  return isFree(right) || !isFree(left) ? right : left;
}

}  // namespace

void HandHelpNewCC::onActive() {
  mover->setActive(false);
  if (isNeeded()) start(demonstrate());
}

Sequence HandHelpNewCC::demonstrate() {
  while (isNeeded()) {
    co_await seconds(1);
    const Ref<ICharacter> zorbi = ICharacter::find(CharacterName::Zorbi);
    if (!isNeeded() || !zorbi || zorbi->CurrentStatus() != Status::Idle || !zorbi->isInScreen()) continue;
    const Vec2 from = zorbi->CharacterTransform().placement().localPosition().xy();
    if (!zorbi->hasRoomAt(from.x)) continue;
    start(carry(from, wayFor(*zorbi, from.x)), "carry");
    for (int tenths = 0; tenths < 45 && isNeeded() && !isOverPemmi(*zorbi); ++tenths) co_await seconds(.1);
    stop("carry");
    engine::killTweens(mover);
    mover->setActive(false);
  }
}

bool HandHelpNewCC::isOverPemmi(const ICharacter& zorbi) const {
  return mover->activeSelf() && !zorbi.hasRoomAt(mover->placement().localPosition().x);
}

Sequence HandHelpNewCC::carry(Vec2 from, float aside) {
  constexpr Vec2 tummy{0, 75};
  const Vec2 way{aside, 150};
  mover->placement().setLocalPosition(from + tummy);
  Zorbi->setActive(false);
  mover->setActive(true);
  co_await seconds(.5);
  hand->get<engine::Animator>()->play("Hold");
  co_await seconds(.2);
  Zorbi->setActive(true);
  co_await engine::tweenLocalPosition(mover, from + tummy + way, 1.5).ease(engine::Ease::InOutQuad).end();
  co_await seconds(.6);
  hand->get<engine::Animator>()->play("LetGo");
  Zorbi->setActive(false);
  // An open hand that stays would point at whatever is there.
  co_await seconds(.35);
  mover->setActive(false);
}
