#include "playareas/garden/FriendFinder.h"

#include "core/screens/PressedButton.h"
#include "engine/time/Tween.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/Lawns.h"

using namespace engine;

namespace {

float placeOf(const ICharacter& character) {
  return Lawns::Instance()->fromScreen(character.CharacterTransform().placement().toScreen().apply({})).x;
}

bool strolls(const ICharacter& character) {
  const Status status = character.CurrentStatus();
  return status >= Status::IdleWalkingLeft && status <= Status::HappyIdleWalkingLeft;
}

}  // namespace

void FriendFinder::onFrame() {
  show(Zorbi, isBeyond(CharacterName::Zorbi));
  show(Pemmi, isBeyond(CharacterName::Pemmi));
}

bool FriendFinder::isBeyond(CharacterName whom) const {
  /// About as wide as he is.
  constexpr float beside = 60;
  const Ref<ICharacter> character = ICharacter::find(whom);
  // At first he waits beyond the house.
  if (!character || placeOf(*character) <= 0) return false;
  const Lawns::Span seen = Lawns::Instance()->seen();
  return isRight ? placeOf(*character) > seen.right + beside : placeOf(*character) < seen.left - beside;
}

void FriendFinder::show(const Ref<Object>& sign, bool on) {
  if (sign->activeSelf() == on) return;
  sign->setActive(on);
  if (!on) return;
  sign->placement().setScale(0);
  tweenScale(sign, 1, .3).ease(Ease::OutBack);
}

void FriendFinder::ArrowButtonClicked(Ref<Object> sign) {
  const Ref<ICharacter> character =
      ICharacter::find(sign == Zorbi ? CharacterName::Zorbi : CharacterName::Pemmi);
  if (!character || !pressedLightly(sign)) return;
  BackGroundMoving::Instance()->bringToMiddle(placeOf(*character));
  if (strolls(*character)) character->standInGarden();
}
