#include "playareas/garden/GardenStateInfo.h"

#include "engine/time/Tween.h"
#include "playareas/garden/Lawns.h"

namespace {

/// How far a figure's hips are above his feet, on the canvas he is drawn on.
constexpr float hips = 130;

}  // namespace

void GardenStateInfo::EnterState(ICharacter& character) {
  Object& body = character.CharacterTransform();
  rider_ = Ref<ICharacter>(body, &character);
  clipEnded_ = false;
  engine::Skeleton& skeleton = character.CharcterSkeleton();
  skeleton.reached.add(this, &GardenStateInfo::hear);
  skeleton.completed.add(this, &GardenStateInfo::hearEnd);

  const Lawns& lawns = *Lawns::Instance();
  const float scale = lawns.scaleOf(lawns.of(object()));
  body.setParent(seat.get());
  body.placement().setRotation(0);
  body.placement().setScale(scale);
  const float unit = skeleton.data()->size * skeleton.zoom() * scale;
  body.placement().setLocalPosition({0, sits ? -hips * unit : 0});
  character.setCurrentStatus(status());
  character.SetRayCastStatus(true);
  start(host(), "host");
}

Sequence GardenStateInfo::host() {
  // By itself: should it fail, he isn't left on the toy.
  co_await start(visit(), "visit");
  const Ref<ICharacter> guest = rider_;
  letGo();
  if (guest) guest->standInGarden();
}

void GardenStateInfo::ExitState() {
  if (!rider_) return;
  stop("host");
  stop("visit");
  letGo();
  reset();
}

void GardenStateInfo::letGo() {
  if (rider_) {
    engine::killTweens(rider_->CharacterTransform());
    engine::Skeleton& skeleton = rider_->CharcterSkeleton();
    skeleton.reached.remove(this, &GardenStateInfo::hear);
    skeleton.completed.remove(this, &GardenStateInfo::hearEnd);
  }
  rider_ = nullptr;
}

void GardenStateInfo::onInactive() { letGo(); }

Sequence GardenStateInfo::play(std::string clip) {
  clipEnded_ = false;
  engine::Skeleton& skeleton = rider_->CharcterSkeleton();
  skeleton.clear();
  skeleton.set(0, rider_->GetActivityWithPrefix(clip), false);
  const auto over = [this] { return clipEnded_; };
  co_await engine::until(over);
}

Sequence GardenStateInfo::hopOff(std::string clip, float delay, float length, float aside) {
  Object& body = rider_->CharacterTransform();
  rider_->SetRayCastStatus(false);
  body.setParent(&Lawns::Instance()->of(object()), engine::Keep::PlaceOnScreen);
  const float side = rider_->characterName() == CharacterName::Pemmi ? aside : -aside;
  const Vec2 from = body.placement().localPosition().xy();
  engine::tweenLocalPosition(body, {from.x + side, 0}, length).after(delay);
  co_await play(clip);
}

void GardenStateInfo::hear(const engine::AnimationEntry& /*entry*/, const std::string& event) {
  onEvent(event);
}

void GardenStateInfo::hearEnd(const engine::AnimationEntry& /*entry*/) { clipEnded_ = true; }
