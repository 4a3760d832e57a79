#include "playareas/garden/characters/CharacterDragControl.h"

#include "core/effects/ParticleSpawner.h"
#include "core/screens/InputController.h"
#include "core/storage/ChildValues.h"
#include "engine/object/Random.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvases.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/GardenStateInfo.h"
#include "playareas/garden/Lawns.h"
#include "playareas/garden/SpawnPartilcleControl.h"
#include "playareas/garden/activities/IdleWalkingActivity.h"
#include "playareas/garden/characters/FriendVoice.h"
#include "playareas/garden/characters/GrabArea.h"

using engine::Affine;
using engine::canvases;
using engine::PointerEvent;

namespace {

/// From his feet to the place by which he is held best, on the canvas that he is drawn on; and to his middle,
/// about which he turns in the air.
constexpr float tummy = 200, crown = 455, middle = 260;
/// Nobody comes closer to the garden's ends than this; and who is on a lawn, to the house.
constexpr float margin = 60, house = 345;

/// Of a way that is left: how much he makes in this time, so that it ends softly.
float softly(float rate, float time) { return 1 - std::exp(-rate * time); }

Lawns& lawns() { return *Lawns::Instance(); }

}  // namespace

float CharacterDragControl::unit() const {
  const engine::Skeleton& skeleton = CharcterSkeleton();
  return skeleton.data()->size * skeleton.zoom();
}

Vec2 CharacterDragControl::feet() const { return lawns().fromScreen(placement().toScreen().apply({})); }

void CharacterDragControl::setCurrentStatus(Status status) {
  status_ = status;
  if (status <= Status::HappyIdleWalkingLeft) return;
  // In a hand and on a toy he does nothing by himself.
  stop("intro");
  stop("landing");
  setDizzy(false);
  object().get<IdleWalkingActivity>()->end();
}

void CharacterDragControl::SetRayCastStatus(bool on) { object().get<GrabArea>()->setTakesTouches(on); }

bool CharacterDragControl::isInScreen() const {
  const Lawns::Span seen = lawns().seen();
  const float x = feet().x;
  return x > seen.left - margin && x < seen.right + margin;
}

bool CharacterDragControl::hasTheWord() const {
  return !object().get<IdleWalkingActivity>()->isQuiet() || object().get<FriendVoice>()->source().isPlaying();
}

void CharacterDragControl::onFirstFrame() { start(intro(), "intro"); }

void CharacterDragControl::onFrame() {
  const float time = engine::clock().frameLength();
  if (dangling_) hang(time);
  if (flight_) fly(time);
  // Out of sight he goes on with what he does, but nobody draws him.
  lawns().drawNearby(CharcterSkeleton());
}

void CharacterDragControl::onInactive() {
  if (inHand_ == this) inHand_ = nullptr;
  dangling_.reset();
  flight_.reset();
  toy_ = nullptr;
}

// In the hand

void CharacterDragControl::onPointerDown(PointerEvent& event) {
  if (inHand_) return;
  pressed_ = InputController::canInput() ? event.pointer : nobody;
  if (pressed_ == nobody) return;
  const Vec2 at = placement().fromScreen(canvases().toUnits(event.position));
  byHead_ = object().get<GrabArea>()->partAt(at) == "head";
  // He feels it at once.
  if (status_ <= Status::HappyIdleWalkingLeft && !flight_) {
    // Not from the size that a tap just before has left him for a moment.
    engine::killTweens(object());
    const float size = lawns().scaleOf(lawns().of(object()));
    placement().setScale(size);
    engine::punchScale(object(), Vec3{.05f, -.06f, 0} * size, .35, 3);
  }
}

void CharacterDragControl::onPointerClick(PointerEvent& event) {
  if (event.pointer == pressed_ && status_ <= Status::HappyIdleWalkingLeft && !flight_)
    object().get<FriendVoice>()->isTapped();
}

void CharacterDragControl::onDragBegin(PointerEvent& event) {
  if (!InputController::canInput() || inHand_ || event.pointer != pressed_) return;
  inHand_ = this;
  GardenStateInfo::takeAway(*this);
  setCurrentStatus(byHead_ ? Status::FaceDragActivity : Status::TummyDragActivity);
  engine::killTweens(object());
  flight_.reset();
  hideShadow();
  engine::killTweens(BackGroundMoving::scrollHandler);
  BackGroundMoving::scrollHandler->stopMotion();
  BackGroundMoving::EnableDisbaleScrollHandle(false);
  if (ChildValues::current->GetCurrentChildValueInt("IsIntroHandhelp") == 0)
    ChildValues::current->SetCurrentChildValue("IsIntroHandhelp", "1", true);

  finger_ = canvases().toUnits(event.position);
  grip_ = placement().fromScreen(canvases().toUnits(event.pressPosition));
  goodGrip_ = {0, (byHead_ ? crown : tummy) * unit()};
  object().setParent(hand.get(), engine::Keep::PlaceOnScreen);
  dangling_.emplace(finger_);
  play("Toy_Garden/Zo_Hanging_P");
  CharcterSkeleton().add(
      0, GetActivityWithPrefix(byHead_ ? "Toy_Garden/Zo_Hanging_2" : "Toy_Garden/Zo_Hanging"), true);
  object().get<FriendVoice>()->isGrabbed();
}

void CharacterDragControl::onDrag(PointerEvent& event) {
  if (dangling_ && event.pointer == pressed_) finger_ = canvases().toUnits(event.position);
}

void CharacterDragControl::hang(float time) {
  const float wind = time > 0 ? scrollAtEdge(time) / time : 0;
  dangling_->follow(finger_, time, wind);
  grip_ = engine::mix(grip_, goodGrip_, softly(11, time));

  const Object& line = lawns().inSight(lineFor(feet(), {}), feet().x);
  const float scale = engine::mix(placement().scale().x, lawns().scaleOf(line), softly(10, time));
  // The path holds him, however low the finger goes: there he stands.
  constexpr float soft = 50;
  const float path = lawns().toScreen({0, lawns().heightOf(*lawns().BGLayer)}).y;
  const auto hanging = [&](float angle) { return finger_ - Affine::turn(angle).apply(grip_ * scale); };
  const float below = path - hanging(dangling_->angle()).y;
  const float angle = dangling_->angle() * (1 - std::clamp(below / soft, 0.f, 1.f));
  Vec2 place = hanging(angle);
  // Nor does he leave the screen at its top or its sides.
  constexpr float tall = 245, wide = 64;
  const engine::Rect view = hand->placement().rect();
  const Vec2 low = hand->placement().toScreen().apply(view.min());
  const Vec2 high = hand->placement().toScreen().apply({view.right(), view.top()});
  place = {std::clamp(place.x, low.x + wide, high.x - wide),
           std::clamp(place.y, path, std::max(path, high.y - tall * scale))};
  placement().setScale(scale);
  placement().setRotation(angle);
  placement().setLocalPosition(hand->placement().fromScreen(place));
  object().get<FriendVoice>()->swings(angle);
  lookForToy();
  if (toy_)
    hideShadow();
  else
    showShadow(line, feet());
}

/// Carried to the edge of the screen, he takes the garden along. Returns its way.
float CharacterDragControl::scrollAtEdge(float time) const {
  constexpr float zone = 150, fastest = 850;
  const engine::Rect view = hand->placement().rect();
  const float x = hand->placement().fromScreen(finger_).x;
  const float right = x - (view.right() - zone), left = view.x + zone - x;
  const float depth = std::clamp(std::max(right, left) / zone, 0.f, 1.f);
  // Close to the edge, so that he can be put down on what stands there.
  return lawns().scroll((right > left ? fastest : -fastest) * depth * depth * time);
}

void CharacterDragControl::lookForToy() {
  constexpr float aboveFeet = 25;
  const Vec2 low = placement().toScreen().apply({0, aboveFeet});
  const Ref<GardenStateInfo> toy = GardenStateInfo::under(finger_, low);
  if (toy == toy_) return;
  if (toy_) toy_->beckon(false);
  if (toy) toy->beckon(true);
  toy_ = toy;
}

void CharacterDragControl::onDragEnd(PointerEvent& event) {
  if (!dangling_ || event.pointer != pressed_) return;
  inHand_ = nullptr;
  BackGroundMoving::EnableDisbaleScrollHandle(true);
  const Vec2 speed = event.lost ? Vec2{} : Flight::thrown(dangling_->speed());
  const Ref<GardenStateInfo> toy = std::exchange(toy_, nullptr);
  if (toy) toy->beckon(false);
  // Who is flung across a toy flies on: a garden full of toys would catch every other throw.
  constexpr float flung = 1200;
  const bool isFlung = dangling_->speed().length() > flung;
  if (!toy || !toy->IsactivityFree() || event.lost || isFlung) return letFly(speed);
  dangling_.reset();
  hideShadow();
  toy->EnterState(*this);
  toy->comeIntoView();
}

// In the air

/// Where he comes down who is let go here: the line below his feet, or the one he is thrown at.
Object& CharacterDragControl::lineFor(Vec2 feet, Vec2 speed) const {
  /// Whose feet are a little below a line is meant to stand on it.
  constexpr float below = 24, ahead = .09f, most = 70;
  return lawns().below(feet + Vec2{0, below + std::clamp(speed.y * ahead, -most, most)});
}

void CharacterDragControl::letFly(Vec2 speed) {
  dangling_.reset();
  const float turned = placement().rotation().z;
  // He turns about his middle: his feet are where they would be if he hung straight.
  const Vec2 heart = lawns().fromScreen(placement().toScreen().apply({0, middle * unit()}));
  const Vec2 from = heart - Vec2{0, middle * unit() * placement().scale().x};
  landing_ = lineFor(from, speed);
  Vec2 ends;
  for (Ref<Object> wanted; wanted != landing_;) {
    wanted = landing_;
    ends = {lawns().BGLayer == wanted ? margin : house, lawns().width() - margin};
    flight_.emplace(from, speed, lawns().heightOf(*wanted), ends, turned);
    // He comes down where the child sees him.
    landing_ = lawns().inSight(*wanted, flight_->end().x);
  }
  // Near where he was meant to, or beside his friend: at an end of the garden that may be further.
  constexpr float near = 60, thrown = 120, besideFriend = 200;
  const float x = flight_->end().x;
  const float furthest = !hasRoomAt(x) ? besideFriend : flight_->isThrown() ? thrown : near;
  const auto isFree = [&](float place) { return hasRoomAt(place) && place >= ends.x && place <= ends.y; };
  flight_->aimAt(lawns().clearPlace(*landing_, x, furthest, nullptr, isFree));
  showShadow(*landing_, from);
  // Before everything until he lands: who flies behind a tree is gone.
  object().setParent(lawns().BGLayer.get(), engine::Keep::PlaceOnScreen);
  status_ = Status::Idle;
  SetRayCastStatus(true);
  play(flight_->isThrown() ? "Toy_Garden/Zo_Flying" : "Toy_Garden/Zo_Falling", true);
  if (flight_->isThrown()) object().get<FriendVoice>()->isThrown();
  beFollowed();
}

void CharacterDragControl::fly(float time) {
  const Flight before = *flight_;
  const bool landed = flight_->go(time);
  const float scale = engine::mix(placement().scale().x, lawns().scaleOf(*landing_), softly(12, time));
  const Vec2 heart{0, middle * unit() * scale};
  const Vec2 place = flight_->feet() + heart - Affine::turn(flight_->turned()).apply(heart);
  placement().setScale(scale);
  placement().setRotation(flight_->turned());
  placement().setLocalPosition(place - Vec2{0, lawns().heightOf(*object().parent())});
  showShadow(*landing_, flight_->feet());
  keepInSight(time);
  if (landed) land(before);
}

/// Who is thrown out of the picture takes the child's eyes along.
void CharacterDragControl::keepInSight(float time) const {
  constexpr float edge = 260;
  const Lawns::Span seen = lawns().seen();
  const float x = feet().x;
  const float beyond = std::max(0.f, x - (seen.right - edge)) - std::max(0.f, seen.left + edge - x);
  takeEyesAlong(beyond * softly(7, time));
}

void CharacterDragControl::beFollowed() {
  followed_ = this;
  followedTo_ = lawns().seen().left;
}

void CharacterDragControl::takeEyesAlong(float way) const {
  const bool goesElsewhere = std::abs(lawns().seen().left - followedTo_) > 1;
  if (followed_ != this || inHand_ || goesElsewhere) return;
  lawns().scroll(way);
  followedTo_ = lawns().seen().left;
}

/// `flight`: just before he touched the ground.
void CharacterDragControl::land(const Flight& flight) {
  constexpr float hard = 420;
  const float x = flight_->feet().x;
  flight_.reset();
  hideShadow();
  object().setParent(landing_.get());
  placement().setLocalPosition({x, 0});
  placement().setRotation(0);
  placement().setScale(lawns().scaleOf(*landing_));
  if (flight.isThrown()) skid(flight.sideways());
  start(comeToRest(flight.isThrown() || flight.impact() > hard, flight.somersaults()), "landing");
}

/// Who comes in fast doesn't stop at once.
void CharacterDragControl::skid(float way) {
  constexpr float further = .085f;
  const float x = placement().localPosition().x, end = x + way * further;
  const bool isFree = end > house && end < lawns().width() - margin && hasRoomAt(end);
  if (isFree && lawns().showsWhole(*object().parent(), end))
    engine::tweenLocalPosition(object(), {end, 0}, .35).ease(engine::Ease::OutCubic);
}

Sequence CharacterDragControl::comeToRest(bool heavily, int somersaults) {
  if (heavily) {
    effect("Landing", *object().parent(), placement().localPosition().xy());
    AudioControlNewCC::Instance()->PlayClip("Landing_" + std::to_string(engine::random().whole(1, 4)));
  }
  const std::string clip = heavily ? landingClip(somersaults) : "Toy_Garden/Zo_Hanging_R";
  const double length = play(clip), down = std::min(.8, length);
  co_await engine::seconds(down);
  setDizzy(somersaults > 1);
  co_await engine::seconds(length - down);
  standInGarden();
}

/// After a somersault he is amused, wants it again, or has seen it all before.
std::string CharacterDragControl::landingClip(int somersaults) {
  const std::string landing = "Toy_Garden/Zo_Landing";
  if (somersaults > 1) return landing + "_Dizzy";
  return somersaults > 0 ? landing + moods_.draw() : landing;
}

void CharacterDragControl::setDizzy(bool on) {
  if (std::exchange(isDizzy_, on) == on) return;
  SpawnPartilcleControl& effects = *SpawnPartilcleControl::Instance();
  if (on)
    effects.OnActivityStart(Status::WoobleToyActivity, object(), false);
  else
    effects.SetInActiveParticle("ZorbiDizziness");
}

void CharacterDragControl::standInGarden() {
  const std::initializer_list<Ref<Object>> lines = {lawns().Layer4, lawns().Layer2, lawns().Layer1,
                                                    lawns().BGLayer};
  if (std::find(lines.begin(), lines.end(), object().parent()) == lines.end())
    object().setParent(&lineFor(feet(), {}), engine::Keep::PlaceOnScreen);
  const Object& line = *object().parent();
  const float x = std::clamp(placement().localPosition().x, margin, lawns().width() - margin);
  setDizzy(false);
  engine::killTweens(object());
  placement().setLocalPosition({x, 0});
  placement().setRotation(0);
  placement().setScale(lawns().scaleOf(line));
  status_ = Status::Idle;
  SetRayCastStatus(true);
  object().get<IdleWalkingActivity>()->begin();
}

// His shadow

void CharacterDragControl::showShadow(const Object& line, Vec2 feet) {
  constexpr float high = 500;
  const float height = std::max(0.f, feet.y - lawns().heightOf(line));
  shadow->setActive(true);
  if (shadow->parent() != &line) shadow->setParent(const_cast<Object*>(&line));
  shadow->placement().setLocalPosition({feet.x, 0});
  shadow->placement().setScale(lawns().scaleOf(line) * (1 - .5f * std::min(1.f, height / high)));
}

void CharacterDragControl::hideShadow() { shadow->setActive(false); }
