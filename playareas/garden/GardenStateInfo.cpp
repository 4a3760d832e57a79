#include "playareas/garden/GardenStateInfo.h"

#include "engine/physics/Collider.h"
#include "engine/time/Pace.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/PointerBindings.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/Lawns.h"
#include "playareas/garden/SpawnPartilcleControl.h"
#include "playareas/garden/activities/IdleWalkingActivity.h"

using engine::seconds;

namespace {

/// How far a figure's hips are above his feet, on the canvas he is drawn on.
constexpr float hips = 130;
/// From the hand to the seat.
constexpr double settling = .16;

std::vector<Ref<GardenStateInfo>> toys;

}  // namespace

// All toys

Ref<GardenStateInfo> GardenStateInfo::under(Vec2 finger, Vec2 feet) {
  constexpr float unit = engine::Placement::unitsPerWorld;
  for (const Vec2 point : {finger, feet})
    for (const Ref<GardenStateInfo>& toy : toys)
      if (toy && toy->IsactivityFree() && toy->object().get<engine::Collider>()->contains(point * (1 / unit)))
        return toy;
  return nullptr;
}

void GardenStateInfo::takeAway(const ICharacter& character) {
  for (const Ref<GardenStateInfo>& toy : toys)
    if (toy && toy->rider_ == &character) toy->ExitState();
}

void GardenStateInfo::onActive() { toys.emplace_back(*this); }

void GardenStateInfo::onInactive() {
  letGo();
  std::erase_if(toys, [this](const auto& toy) { return !toy || toy == this; });
}

// A visit

void GardenStateInfo::EnterState(ICharacter& character) {
  rider_ = Ref<ICharacter>(character.CharacterTransform(), &character);
  character.CharacterTransform().get<IdleWalkingActivity>()->end();
  character.CharcterSkeleton().reached.add(this, &GardenStateInfo::hear);
  ignoreTouches();
  sitDown();
  // Some may still be growing from the last visit.
  if (hiddenSizes_.empty())
    for (const Ref<Object>& thing : hidden) hiddenSizes_.push_back(thing->placement().scale().x);
  for (std::size_t i = 0; i < hidden.size(); ++i) {
    engine::killTweens(hidden[i]);
    hidden[i]->placement().setScale(hiddenSizes_[i]);
    hidden[i]->setActive(false);
  }
  // Nobody touches the game now, and yet it has to glide.
  ride_ = Object::make("Ride", &object());
  ride_->add<engine::FullSpeed>();
  character.setCurrentStatus(status());
  character.SetRayCastStatus(true);
  if (hasMusic) letMusicRest();
  if (sings())
    for (const Ref<GardenStateInfo>& toy : toys)
      if (toy && toy != this && toy->rider_ && toy->sings()) toy->makeRoomForSong();
  start(host(visit()), "host");
}

/// Two songs at once are none.
void GardenStateInfo::makeRoomForSong() {
  if (std::exchange(leaves_, true)) return;
  stop("host");
  stop("visit");
  reset();
  start(host(leave()), "host");
}

Sequence GardenStateInfo::leave() { co_return; }

void GardenStateInfo::ignoreTouches() {
  const Ref<engine::Button> own = object().get<engine::Button>();
  for (const Ref<engine::Graphic>& part : object().getAllBelow<engine::Graphic>(engine::Inactive::Include))
    if (part->takesTouches() && part->object().getAbove<engine::Button>() == own &&
        !part->object().getAbove<engine::PointerBindings>()) {
      part->setTakesTouches(false);
      ignoring_.push_back(part);
    }
}

void GardenStateInfo::sitDown() {
  Object& body = rider_->CharacterTransform();
  const engine::Skeleton& skeleton = rider_->CharcterSkeleton();
  const Lawns& lawns = *Lawns::Instance();
  const float scale = lawns.scaleOf(lawns.of(object()));
  const float unit = skeleton.data()->size * skeleton.zoom() * scale;
  chooseSeat(placement().fromScreen(body.placement().toScreen().apply({})).x);
  const Vec2 place{0, sits ? -hips * unit : 0};
  if (rim > 0) {
    climbIn(place);
  } else {
    body.setParent(seat.get(), engine::Keep::PlaceOnScreen);
    engine::tweenLocalPosition(body, place, settling).ease(engine::Ease::OutQuad);
  }
  engine::tweenRotation(body, 0, settling);
  engine::tweenScale(body, scale, settling);
}

void GardenStateInfo::climbIn(Vec2 place) {
  Object& body = rider_->CharacterTransform();
  Object& line = Lawns::Instance()->of(object());
  body.setParent(&line, engine::Keep::PlaceOnScreen);
  const Vec2 above = line.placement().fromScreen(seat->placement().toScreen().apply({0, rim}));
  const auto slipIn = [this, place] {
    Object& rider = rider_->CharacterTransform();
    rider.setParent(seat.get(), engine::Keep::PlaceOnScreen);
    engine::tweenLocalPosition(rider, place, settling).ease(engine::Ease::InQuad);
  };
  engine::tweenLocalPosition(body, above, settling).ease(engine::Ease::OutQuad).onComplete(bind(slipIn));
}

void GardenStateInfo::chooseSeat(float x) {
  if (!eitherSide) return;
  const Vec3 place = seat->placement().localPosition();
  seat->placement().setLocalPosition({std::copysign(place.x, x), place.y});
}

Sequence GardenStateInfo::host(Sequence what) {
  // By itself: should it fail, he isn't left on the toy, nor the toy as it is.
  co_await start(toItsEnd(std::move(what)), "visit");
  const Ref<ICharacter> guest = rider_;
  if (hasEnded_)
    letGo();
  else
    ExitState();
  if (!guest) co_return;
  // Also who played beside it, a little above the line or below.
  guest->CharacterTransform().setParent(&Lawns::Instance()->of(object()), engine::Keep::PlaceOnScreen);
  guest->standInGarden();
}

Sequence GardenStateInfo::toItsEnd(Sequence what) {
  hasEnded_ = false;
  co_await std::move(what);
  hasEnded_ = true;
}

void GardenStateInfo::ExitState() {
  stop("host");
  stop("visit");
  if (!rider_) return;
  // Whatever the toy does to be in order again, he stays where he is.
  if (Object& body = rider_->CharacterTransform(); body.isBelow(*seat))
    body.setParent(&Lawns::Instance()->of(object()), engine::Keep::PlaceOnScreen);
  reset();
  letGo();
}

void GardenStateInfo::comeIntoView() {
  const bool isLeft = placement().worldPosition().x < 0;
  BackGroundMoving::Instance()->SnapObjectToScreenEdge(object(), isLeft, rider_->characterName());
}

void GardenStateInfo::letGo() {
  if (rider_) {
    engine::killTweens(rider_->CharacterTransform());
    rider_->CharcterSkeleton().reached.remove(this, &GardenStateInfo::hear);
  }
  if (ride_) engine::destroy(*ride_);
  for (const Ref<engine::Graphic>& part : std::exchange(ignoring_, {}))
    if (part) part->setTakesTouches(true);
  const bool wasHere = rider_ && active();
  rider_ = nullptr;
  leaves_ = false;
  if (!wasHere) return;
  ReSpawnObjects();
  if (hasMusic) letMusicRest();
}

void GardenStateInfo::letMusicRest() {
  const bool rests = std::any_of(toys.begin(), toys.end(), [](const auto& toy) {
    return toy && toy->hasMusic && toy->rider_ && toy->rider_->isInScreen();
  });
  if (rests)
    AudioControlNewCC::Instance()->StopContentBackgroundMusic();
  else
    AudioControlNewCC::Instance()->StartBackgroundAudioClip();
}

void GardenStateInfo::ReSpawnObjects() {
  for (std::size_t i = 0; i < hidden.size(); ++i) {
    if (hidden[i]->activeSelf()) continue;  // he hasn't taken it yet
    SpawnPartilcleControl::Instance()->OnActivityStart(status(), hidden[i], false);
    AudioControlNewCC::Instance()->SetSpicificAudio("Ball_Appear_1", 0, CharacterName::Zorbi);
    hidden[i]->setActive(true);
    hidden[i]->placement().setScale(0);
    engine::tweenScale(hidden[i], hiddenSizes_[i], .15);
  }
}

Sequence GardenStateInfo::play(std::string clip) { co_await seconds(rider_->play(clip)); }

Sequence GardenStateInfo::hopOff(std::string clip, float delay, float length, float way) {
  leaves_ = true;
  rider_->SetRayCastStatus(false);
  const double time = rider_->play(clip);
  if (delay > 0) co_await seconds(delay);
  Object& body = rider_->CharacterTransform();
  engine::killTweens(body);
  const Lawns& lawns = *Lawns::Instance();
  Object& line = lawns.of(object());
  body.setParent(&line, engine::Keep::PlaceOnScreen);
  const float x = freePlace(line, body.placement().localPosition().x, way);
  engine::tweenLocalPosition(body, {x, 0}, length);
  engine::tweenRotation(body, 0, length);
  engine::tweenScale(body, lawns.scaleOf(line), length);
  co_await seconds(length);
  rider_->SetRayCastStatus(true);
  co_await seconds(time - delay - length);
}

/// Rather a little short of his friend than past her.
float GardenStateInfo::freePlace(const Object& line, float from, float way) const {
  constexpr float furthest = 180;
  const auto isFree = [&](float place) { return (place - from) * way >= 0 && rider_->hasRoomAt(place); };
  return way == 0 ? from : Lawns::Instance()->clearPlace(line, from + way, furthest, &getsFree(), isFree);
}

float GardenStateInfo::aside() const {
  constexpr float characterActivityOffSet = 100;
  return rider_->characterName() == CharacterName::Pemmi ? characterActivityOffSet : -characterActivityOffSet;
}

void GardenStateInfo::say(const std::string& line) const {
  AudioControlNewCC::Instance()->SetSpicificAudio(rider_->GetActivitySongWithPrefix(line), 0,
                                                  rider_->characterName());
}

void GardenStateInfo::sayOneOf(const std::string& zorbis, const std::string& pemmis) const {
  const CharacterName name = rider_->characterName();
  AudioControlNewCC::Instance()->SetRandomAudioFromList(name == CharacterName::Pemmi ? pemmis : zorbis, 0,
                                                        name);
}

void GardenStateInfo::sound(const std::string& clip) const {
  if (rider_ && rider_->isInScreen()) AudioControlNewCC::Instance()->PlayClip(clip);
}

void GardenStateInfo::hear(const engine::AnimationEntry& /*entry*/, const std::string& event) {
  onEvent(event);
}

// Before it

void GardenStateInfo::beckon(bool on) {
  if (std::exchange(beckons_, on) == on) return;
  engine::killTweens(object());
  if (on)
    engine::tweenScale(object(), 1.05f, .3).endless();
  else
    engine::tweenScale(object(), 1, .2);
}
