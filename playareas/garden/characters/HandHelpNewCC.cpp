#include "playareas/garden/characters/HandHelpNewCC.h"

#include "engine/animation/Animator.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "playareas/garden/ICharacter.h"

using engine::seconds;

namespace {

bool isNeeded() { return engine::preferences().number("IsIntroHandhelp") == 0; }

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
    start(carry(zorbi->CharacterTransform().placement().localPosition().xy()), "carry");
    for (int tenths = 0; tenths < 45 && isNeeded(); ++tenths) co_await seconds(.1);
    stop("carry");
    engine::killTweens(mover);
    mover->setActive(false);
  }
}

Sequence HandHelpNewCC::carry(Vec2 from) {
  constexpr Vec2 tummy{0, 75}, way{330, 150};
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
