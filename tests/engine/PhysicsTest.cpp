// Bodies and colliders: who hears of which meeting, and where what is thrown comes to rest.
#include "tests/Fixture.h"

#include "engine/physics/Physics.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

// Builds rectangles with colliders, lets frames pass, and compares who wrote down which meeting
// and where things ended up. Objects from make() all carry a listener, so a meeting is expected
// from both sides, in one static log that taken() hands over and empties. Places are in screen
// units with y upwards, 64 to a world unit, while velocities and the points given to physics() are
// in world units.
class Listener : public Component,
                 public OverlapBeginHandler,
                 public OverlapStayHandler,
                 public OverlapEndHandler,
                 public ContactHandler {
 public:
  static inline Lines lines;
  static Lines taken() { return std::exchange(lines, {}); }
  // Runs after the line is written, so a test can change the world in the middle of a report.
  std::function<void()> onMeeting;

  void onOverlapBegin(Collider& other) override { write("begin", other); }
  void onOverlapStay(Collider& other) override { write("stay", other); }
  void onOverlapEnd(Collider& other) override { write("end", other); }
  void onContact(Collider& other) override { write("contact", other); }

 private:
  void write(const std::string& what, Collider& other) {
    lines.push_back(object().name() + " " + what + " " + other.object().name());
    if (onMeeting) onMeeting();
  }
};

}  // namespace

class PhysicsTest : public EngineTest {
 protected:
  PhysicsTest() { Listener::taken(); }

  // The rectangle gives the lower left corner and the size, while the placement holds the centre:
  // {0, 0, 100, 100} ends up at (50, 50).
  static Collider& make(const std::string& name, Rect place, bool sensor) {
    Ref<Object> object = Object::make(name);
    object->placement().setAnchoredPosition(place.center());
    object->placement().setSizeDelta(place.size());
    object->add<Listener>();
    Collider& collider = object->add<BoxCollider>();
    collider.setSensor(sensor);
    return collider;
  }
  static void moveTo(Collider& collider, Vec2 place) { collider.placement().setAnchoredPosition(place); }
};

TEST_F(PhysicsTest, BothSidesHearOfAnOverlapOnceAsItBeginsAndEnds) {
  struct {
    const char* what;
    bool sensorA, sensorB;
  } const cases[] = {{"two sensors", true, true},
                     {"a sensor and a solid one", true, false},
                     {"a solid one and a sensor", false, true}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    Collider& hand = make("hand", {0, 0, 100, 100}, c.sensorA);
    Collider& toy = make("toy", {300, 0, 100, 100}, c.sensorB);
    // One body is enough for both sides to hear. It is frozen, so only moveTo() moves it.
    hand.object().add<Body>().setFrozen(true);
    frames(2);
    EXPECT_EQ(Listener::taken(), Lines{});
    // The hand now spans 290 to 390 across and the toy 300 to 400, so they overlap.
    moveTo(hand, {340, 20});
    frames(1);
    EXPECT_EQ(Listener::taken(), (Lines{"hand begin toy", "toy begin hand"}));
    frames(2);
    EXPECT_EQ(Listener::taken(), (Lines{"hand stay toy", "toy stay hand", "hand stay toy", "toy stay hand"}))
        << "also at rest";
    moveTo(hand, {0, 0});
    frames(2);
    EXPECT_EQ(Listener::taken(), (Lines{"hand end toy", "toy end hand"}));
    destroyNow(hand.object());
    destroyNow(toy.object());
  }
}

TEST_F(PhysicsTest, ACollidersSwitchSilencesIt) {
  Collider& hand = make("hand", {0, 0, 100, 100}, true);
  Collider& toy = make("toy", {20, 0, 100, 100}, true);
  hand.object().add<Body>().setFrozen(true);
  frames(1);
  Listener::taken();
  // Ends the overlap without an end line on either side.
  toy.setEnabled(false);
  frames(3);
  EXPECT_EQ(Listener::taken(), Lines{});
  toy.setEnabled(true);
  frames(1);
  EXPECT_EQ(Listener::taken(), (Lines{"hand begin toy", "toy begin hand"})) << "an entry of its own";
  // The hand is told first and destroys the toy, whose own stay line must then not come, neither
  // in this frame nor in the next.
  hand.object().get<Listener>()->onMeeting = [&] { destroyNow(toy.object()); };
  frames(2);
  EXPECT_EQ(Listener::taken(), Lines{"hand stay toy"});
  EXPECT_TRUE(errors.empty());
}

TEST_F(PhysicsTest, WithoutABodyNobodyHears) {
  make("a", {0, 0, 100, 100}, true);
  make("b", {0, 0, 100, 100}, true);
  // The only body is far from the other two, which overlap fully but have none.
  make("far", {900, 0, 10, 10}, true).object().add<Body>();
  frames(2);
  EXPECT_EQ(Listener::taken(), Lines{});
}

TEST_F(PhysicsTest, AContactExistsWhenAColliderBecomesSolidInsideAnother) {
  Collider& lion = make("lion", {0, 0, 100, 100}, true);
  // The top of the ground is at -300 + 330 = 30, so it reaches 30 units into the lion from the
  // start.
  Collider& ground = make("ground", {-500, -300, 1000, 330}, false);
  Body& body = lion.object().add<Body>();
  frames(1);
  Listener::taken();
  // The sensor's overlap ends before the contact begins, and both sides hear of both.
  lion.setSensor(false);
  frames(5);
  EXPECT_EQ(Listener::taken(),
            (Lines{"lion end ground", "ground end lion", "lion contact ground", "ground contact lion"}));
  EXPECT_EQ(lion.placement().anchoredPosition(), Vec2(50, 50)) << "without gravity nothing drifts";
  // The other way round: the ground becomes solid under him.
  ground.setSensor(true);
  frames(1);
  Listener::taken();
  body.setGravityScale(1.5f);
  // Gravity stops at the first contact, so the height below shows where he landed. He is not
  // pushed out of the ground, though it reaches into him.
  lion.object().get<Listener>()->onMeeting = [&] { body.setGravityScale(0); };
  ground.setSensor(false);
  frames(2);
  EXPECT_EQ(Listener::taken().back(), "ground contact lion");
  EXPECT_NEAR(lion.placement().anchoredPosition().y, 50, 0.5f) << "he lands at once";
}

TEST_F(PhysicsTest, WhatIsThrownFliesAndComesToRestOnTheGround) {
  Collider& lion = make("lion", {0, 200, 100, 100}, false);
  make("ground", {-500, -300, 1600, 200}, false);
  make("wall", {400, -300, 100, 1000}, false);
  // Lies across the way down and must not hold him up.
  make("sensor", {-500, 0, 1000, 10}, true);
  Body& body = lion.object().add<Body>();
  body.setGravityScale(1.5f);
  body.setVelocity({4, 2});
  play(0.5);
  // 4 world units a second, and up and down again under 1.5 times the earth's pull.
  EXPECT_NEAR(lion.placement().anchoredPosition().x, 50 + 2 * 64, 1);
  // In half a second he rises 2 * 0.5 = 1 and falls 14.715 * 0.25 / 2 = 1.84 world units, which
  // gives 250 - 0.84 * 64, about 196.
  EXPECT_NEAR(lion.placement().anchoredPosition().y, 250 + (1 - 14.715f / 8) * 64, 10);
  play(2.5);
  // The wall begins at 400 and half of the lion is 50, so his centre stops at 350. The ground's
  // top at -100 gives -50 in the same way.
  EXPECT_NEAR(lion.placement().anchoredPosition().x, 350, 1) << "stopped by the wall";
  EXPECT_NEAR(lion.placement().anchoredPosition().y, -50, 1) << "on the ground";
  const Vec2 rest = lion.placement().anchoredPosition();
  const Lines told = Listener::taken();
  // Lying there for long brings no further line: a contact is told when it begins.
  EXPECT_EQ(std::count(told.begin(), told.end(), "lion contact ground"), 1);
  play(1);
  EXPECT_EQ(lion.placement().anchoredPosition(), rest);
  // Placed by code in flight, it goes on from there.
  lion.placement().setAnchoredPosition({0, 300});
  frames(1);
  EXPECT_NEAR(lion.placement().anchoredPosition().y, 300, 1);
  frames(10);
  EXPECT_LT(lion.placement().anchoredPosition().y, 295);
}

TEST_F(PhysicsTest, FollowsPlacementAndScale) {
  Collider& lion = make("lion", {0, 0, 100, 100}, true);
  lion.object().add<Body>();
  Ref<Object> garden = Object::make("garden");
  Collider& capsule = Object::make("car", garden.get())->add<CapsuleCollider>();
  capsule.setSize({315, 130});
  capsule.setOffset({-5, -20});
  garden->placement().setScale(2);
  // Doubled by the garden, the capsule has its centre at (-10, -40) and reaches 315 to each side
  // and 130 up and down, so its top is at 90 and its right end at 305. The point (295, 80) is
  // within that box but outside the rounded end: it lies about 170 from the arc's centre at (175,
  // -40), and the radius is 130.
  struct {
    Vec2 point;
    bool inside;
  } const cases[] = {{{-10, -40}, true}, {{300, -40}, true}, {{310, -40}, false}, {{-10, 89}, true},
                     {{-10, 91}, false}, {{295, 80}, false}, {{-320, -40}, true}};
  for (const auto& c : cases)
    EXPECT_EQ(capsule.contains(c.point * (1 / 64.f)), c.inside) << c.point.x << " " << c.point.y;
}

TEST_F(PhysicsTest, FindsWhatLiesBelow) {
  Collider& prop = make("prop", {0, 0, 50, 50}, true);
  Collider& bench = make("bench", {-100, -300, 200, 50}, true);
  make("ground", {-500, -600, 1000, 100}, false);
  const Vec2 at = prop.placement().worldPosition().xy();
  // The point lies inside the prop itself, which is left out because its object is passed along.
  // Of the two beneath, the bench is nearer.
  EXPECT_EQ(physics().below(at, prop.object()), &bench);
  bench.setEnabled(false);
  EXPECT_EQ(physics().below(at, prop.object())->object().name(), "ground");
  // 20 world units are 1280 on screen, far beyond the ground's right end at 500, so nothing lies
  // below.
  EXPECT_FALSE(physics().below({20, 0}, prop.object()));
  EXPECT_EQ(physics().at(at), &prop);
}
