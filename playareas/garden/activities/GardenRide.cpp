/*
 * Carries a rider along the path while three things run side by side: ride plays his clips, drive
 * moves vehicle and garden each frame, and vanish later brings the vehicle home. For the ride the
 * vehicle is hung beside its stand instead of under it, and its parent is what tells visit and
 * reset whether it is out. Input and scrolling are taken from the child at the start and given
 * back by letChildPlay, after the ride or on an interruption. drive never ends by itself; vanish
 * or goHome must stop it.
 */
#include "playareas/garden/activities/GardenRide.h"

#include "core/effects/ParticleSpawner.h"
#include "core/screens/InputController.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/Lawns.h"
#include "playareas/garden/SpawnPartilcleControl.h"

using engine::seconds;

namespace {

/// What moves in the wind, and how it answers.
struct Answer {
  // Compared with the whole name of the object.
  std::string_view plant;
  void (SpawnPartilcleControl::*answer)(Ref<Object>);
};
constexpr Answer answers[] = {
    {"FrontTree", &SpawnPartilcleControl::OnFrontTreeAnimation},
    {"Bushes", &SpawnPartilcleControl::OnBushesScaleAnimation},
    {"BackTree", &SpawnPartilcleControl::OnleafButtonClick},
    {"Leaves", &SpawnPartilcleControl::OnleafButtonClick},
    {"MushRoom", &SpawnPartilcleControl::OnleafButtonClick},
    {"Flower", &SpawnPartilcleControl::OnleafButtonClick},
};

/// Off it, in seconds.
constexpr float leap = .3f;

// Null means that the thing doesn't move in the wind. drive uses this to choose its plants, so
// stir can follow the result without asking again.
const Answer* answerOf(const Object& thing) {
  const auto* const found = std::find_if(std::begin(answers), std::end(answers),
                                         [&](const Answer& one) { return one.plant == thing.name(); });
  return found == std::end(answers) ? nullptr : found;
}

// Goes by way of the screen, so that plants under different parents get an x in the one measure of
// the lawns.
float placeOf(const Object& thing) {
  return Lawns::Instance()->fromScreen(thing.placement().toScreen().apply({})).x;
}

/// Of a way that is left: how much is made in this time, so that it ends softly.
float softly(float rate, float time) { return 1 - std::exp(-rate * time); }

}  // namespace

Sequence GardenRide::visit() {
  // At most: the way, its last clip and the leap.
  constexpr float besides = 5;
  // Only an upper limit; letChildPlay normally gives the input back sooner.
  InputController::Instance()->DisableInputForDelay(duration + besides);
  arrived_ = false;
  start(drive(), "drive");
  co_await ride();
  start(vanish(), "vanish");
  co_await hopOff("Toy_Garden/Happy_Jumping_Half_2", 0, leap, aside());
  // The visit lasts until goHome has hung the vehicle under its stand again, even if he has landed
  // before.
  const auto isHome = [this] { return vehicle->parent() == &object(); };
  co_await engine::until(isHome);
}

void GardenRide::letChildPlay() {
  BackGroundMoving::EnableDisbaleScrollHandle(true);
  InputController::Instance()->EnableInput();
}

// The way

Sequence GardenRide::drive() {
  const Lawns& lawns = *Lawns::Instance();
  BackGroundMoving::EnableDisbaleScrollHandle(false);
  BackGroundMoving::scrollHandler->stopMotion();
  // From here on follow scrolls the garden, and an old scrolling tween would pull against it.
  engine::killTweens(BackGroundMoving::scrollHandler);
  plants_.clear();
  for (const Ref<Object>& line : lawns.object().children())
    for (const Ref<Object>& thing : line->children())
      if (answerOf(*thing)) plants_.push_back({thing, placeOf(*thing)});

  // Before everybody who stands on the path
  const Vec2 from = placement().localPosition().xy();
  // In the parent's space the stand's own position is the starting point, so the vehicle doesn't
  // jump when it changes over.
  vehicle->setParent(object().parent().get());
  vehicle->placement().setLocalPosition(from);
  engine::tweenScale(vehicle, 1, .2);
  speed_ = scrolling_ = lean_ = leaning_ = 0;
  dust->play();
  float way = 0;
  // Also when it has arrived: it comes to rest softly.
  for (const double begin = engine::clock().now();;) {
    co_await engine::nextFrame();
    const float time = engine::clock().frameLength();
    // roll divides by the frame's length.
    if (time <= 0) continue;
    const auto share = static_cast<float>((engine::clock().now() - begin) / duration);
    // The whole way made so far, not a step: from 500 to a goal of 3000, a curve value of .4 gives
    // 1000. roll gets only the difference from the frame before, so rounding and uneven frames
    // don't add up.
    const float made = (goal - from.x) * curve.at(share);
    roll(made - std::exchange(way, made), time);
    follow(time);
    arrived_ = share >= 1;
  }
}

void GardenRide::roll(float way, float time) {
  /// It leans back when it sets off and nods when it brakes, on soft springs. The path isn't quite even.
  constexpr float leans = .006f, most = 4, spring = 80, damping = 5, stone = 95, bump = 2, dusty = 130;
  const float before = speed_;
  // Smooths the speed before the lean is taken from it: in a frame of 1/60 second it closes about
  // .18 of the gap.
  speed_ = engine::mix(speed_, way / time, softly(12, time));
  // Speeding up by 300 units a second in each second asks for 1.8 degrees; beyond about 667 the
  // limit of 4 holds.
  const float pushed = std::clamp((speed_ - before) / time * leans, -most, most);
  leaning_ += ((pushed - lean_) * spring - leaning_ * damping) * time;
  lean_ += leaning_ * time;

  engine::Placement& place = vehicle->placement();
  const float x = place.localPosition().x + way;
  const float wheelbase =
      wheels.front()->placement().localPosition().x - wheels.back()->placement().localPosition().x;
  // One wheel stays on the ground.
  const float lift = std::abs(std::sin(lean_ * std::numbers::pi_v<float> / 180) * wheelbase / 2);
  const float jump = std::abs(std::sin(x / stone * std::numbers::pi_v<float>)) * bump;
  // The height is counted from the stand each time, so lift and jump never pile up.
  place.setLocalPosition({x, placement().localPosition().y + lift + jump});
  place.setRotation(lean_);
  for (const Ref<Object>& wheel : wheels)
    wheel->placement().setRotation(std::fmod(wheel->placement().rotation().z - way * wheelTurn, 360.f));
  dust->setEmits(std::abs(speed_) > dusty);
  stir(x - way, x);
}

void GardenRide::follow(float time) {
  /// Like a spring that doesn't swing.
  constexpr float stiffness = 6, lookAhead = .45f;
  Lawns& lawns = *Lawns::Instance();
  const Lawns::Span seen = lawns.seen();
  const float view = seen.right - seen.left;
  // At speed 400 it looks 180 units ahead, but never more than a quarter of the view, which keeps
  // the vehicle on the screen.
  const float ahead = std::clamp(speed_ * lookAhead, -view / 4, view / 4);
  const float left = vehicle->placement().localPosition().x + ahead - view / 2;
  // Stays within the garden's ends. The inner maximum keeps the range valid when the garden is
  // narrower than the view.
  const float wanted = std::clamp(left, 0.f, std::max(0.f, lawns.width() - view));
  // Damping is twice the stiffness factor, the exact amount at which a spring settles without
  // overshooting.
  scrolling_ += ((wanted - seen.left) * stiffness - 2 * scrolling_) * stiffness * time;
  lawns.scroll(scrolling_ * time);
}

// The start of the stretch is left out and its end included, so a plant on the border between two
// frames is shaken once, not twice.
void GardenRide::stir(float from, float to) const {
  for (const Plant& plant : plants_)
    if (plant.thing && plant.x > std::min(from, to) && plant.x <= std::max(from, to))
      (*SpawnPartilcleControl::Instance().*answerOf(*plant.thing)->answer)(plant.thing);
}

// Here every plant gets the same answer, whatever the table says for it.
void GardenRide::jolt() const {
  engine::punchScale(vehicle, Vec3{.08f, -.14f, 0}, .6, 5);
  const Lawns::Span seen = Lawns::Instance()->seen();
  for (const Plant& plant : plants_)
    if (plant.thing && plant.x > seen.left && plant.x < seen.right)
      SpawnPartilcleControl::Instance()->OnleafButtonClick(plant.thing);
}

// Home again

Sequence GardenRide::vanish() {
  // As long as the leap in visit, so the seat goes on moving under him until he is off.
  co_await seconds(leap);
  // Stopped before the shrinking, since drive would go on placing the vehicle.
  stop("drive");
  letChildPlay();
  // He looks round.
  co_await seconds(.5);
  puff();
  engine::tweenScale(vehicle, 0, .3).ease(engine::Ease::InBack);
  co_await seconds(.3);
  goHome();
}

// Needs the vehicle where the ride left it, so it has to come before goHome.
void GardenRide::puff() const {
  constexpr Vec2 middle{0, 80};
  const Ref<Object> cloud =
      effect("CarParticle", *vehicle->parent(), vehicle->placement().localPosition().xy() + middle);
  // Behind who has just left it
  if (cloud) cloud->setSiblingIndex(vehicle->siblingIndex() + 1);
  sound("Car_Change");
}

void GardenRide::goHome() {
  // vanish has done this already, but a reset can come in the middle of the drive.
  stop("drive");
  // Ends the shrinking from vanish or a punch from jolt, either of which would disturb the scale
  // set below.
  engine::killTweens(vehicle);
  vehicle->setParent(&object());
  Lawns::Instance()->rearrange();
  vehicle->placement().setLocalPosition({});
  vehicle->placement().setRotation(0);
  vehicle->placement().setScale(0);
  engine::tweenScale(vehicle, 1, .3).ease(engine::Ease::OutBack);
  dust->stop();
}

void GardenRide::reset() {
  // Otherwise it could wake later and send the vehicle home a second time.
  stop("vanish");
  AudioControlNewCC::Instance()->StopCharacterAudioLoop(rider());
  // Already home means no puff, only the input and scrolling given back.
  if (vehicle->parent() != &object()) {
    puff();
    goHome();
  }
  letChildPlay();
}

void GardenRide::onInactive() {
  // An unfinished visit may still hold the input. The controller is asked for only if there is
  // one.
  if (!IsactivityFree() && InputController::HasInstance()) InputController::Instance()->EnableInput();
  GardenStateInfo::onInactive();
}
