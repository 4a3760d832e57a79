#include "playareas/garden/characters/HandHelpNewCC.h"

#include "core/storage/ChildValues.h"
#include "engine/animation/Animator.h"
#include "engine/time/Tween.h"
#include "playareas/garden/GardenStateInfo.h"
#include "playareas/garden/Lawns.h"

using engine::seconds;

namespace {

/// From his feet to where the hand holds him.
constexpr Vec2 tummy{0, 72};

bool isNeeded() { return ChildValues::current->GetCurrentChildValueInt("IsIntroHandhelp") == 0; }

}  // namespace

void HandHelpNewCC::onActive() {
  mover->setActive(false);
  if (isNeeded()) start(demonstrate());
}

Sequence HandHelpNewCC::demonstrate() {
  constexpr int longest = 65;  // tenths of a second
  while (isNeeded()) {
    co_await seconds(1);
    const Ref<ICharacter> zorbi = ICharacter::find(CharacterName::Zorbi);
    if (!isNeeded() || !zorbi || zorbi->CurrentStatus() != Status::Idle || !zorbi->isInScreen()) continue;
    const Ref<GardenStateInfo> toy = toyFor(*zorbi);
    if (!toy) continue;
    const engine::SequenceHandle carrying =
        start(carry(zorbi->CharacterTransform().placement().localPosition().xy(), toy), "carry");
    for (int tenths = 0; tenths < longest && carrying.running() && isNeeded() && !isOverPemmi(*zorbi);
         ++tenths)
      co_await seconds(.1);
    stop("carry");
    engine::killTweens(mover);
    engine::killTweens(Zorbi);
    mover->setActive(false);
    toy->beckon(false);
  }
}

Vec2 HandHelpNewCC::placeOf(const GardenStateInfo& toy) const {
  return placement().fromScreen(toy.seat->placement().toScreen().apply({}));
}

Ref<GardenStateInfo> HandHelpNewCC::toyFor(const ICharacter& zorbi) const {
  constexpr float fromEdge = 60;
  const Lawns::Span seen = Lawns::Instance()->seen();
  const float from = zorbi.CharacterTransform().placement().localPosition().x;
  const auto isFree = [&](const GardenStateInfo& toy) {
    const float to = placeOf(toy).x;
    if (!toy.IsactivityFree() || to < seen.left + fromEdge || to > seen.right - fromEdge) return false;
    const auto parts = {0.f, .25f, .5f, .75f, 1.f};
    return std::all_of(parts.begin(), parts.end(),
                       [&](float part) { return zorbi.hasRoomAt(engine::mix(from, to, part)); });
  };
  if (isFree(*bench)) return bench;
  if (isFree(*radio)) return radio;
  if (!radio->IsactivityFree()) return nullptr;
  // One can dance on its other side, too.
  radio->chooseSeat(-radio->seat->placement().localPosition().x);
  return isFree(*radio) ? radio : nullptr;
}

bool HandHelpNewCC::isOverPemmi(const ICharacter& zorbi) const {
  return mover->activeSelf() && !zorbi.hasRoomAt(mover->placement().localPosition().x);
}

void HandHelpNewCC::play(const char* clip) {
  engine::Skeleton& skeleton = *Zorbi->get<engine::Skeleton>();
  skeleton.clear();
  skeleton.set(0, clip, true);
}

Sequence HandHelpNewCC::carry(Vec2 from, Ref<GardenStateInfo> toy) {
  constexpr Vec2 above{0, 35};
  const float size = Lawns::Instance()->scaleOf(Lawns::Instance()->of(toy->object()));
  mover->placement().setLocalPosition(from + tummy);
  Zorbi->placement().setLocalPosition(tummy * -1);
  Zorbi->placement().setScale(1);
  Zorbi->setActive(false);
  hand->setActive(true);
  mover->setActive(true);
  co_await seconds(.5);
  hand->get<engine::Animator>()->play("Hold");
  co_await seconds(.2);
  Zorbi->setActive(true);
  play("Toy_Garden/Zo_Hanging");
  engine::tweenScale(Zorbi, size, 1.5);
  co_await engine::tweenLocalPosition(mover, placeOf(*toy) + above + tummy, 1.5)
      .ease(engine::Ease::InOutQuad)
      .end();
  toy->beckon(true);
  co_await seconds(.6);
  toy->beckon(false);
  hand->get<engine::Animator>()->play("LetGo");
  play(toy == bench ? "Toy_Garden/Zo_Seat_Idle" : "Toy_Garden/1_Zo_Dance_Put_Your_Hands_To_Roll_Over");
  engine::tweenLocalPosition(Zorbi, (tummy + above) * -1, .16).ease(engine::Ease::InQuad);
  // An open hand that stays would point at whatever is there.
  co_await seconds(.35);
  hand->setActive(false);
  co_await seconds(1.8);
}
