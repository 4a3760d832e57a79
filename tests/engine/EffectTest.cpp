// The effect pool, and particles as far as they can be counted.
#include "tests/Fixture.h"

#include "engine/animation/EffectPool.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/time/AuthoredTweens.h"

using namespace engine;

class EffectTest : public EngineTest {
 protected:
  // A template is given as its kind, its path and its XML. The pool is asked for "burst" and finds
  // "Effects/burst".
  EffectTest()
      : EngineTest({}, {{"template", "Effects/burst", R"(
          <object name="Burst" position="3 4">
            <ParticleSystem life="0.5"><burst count="20"/></ParticleSystem>
          </object>)"},
                        {"template", "Effects/rain", R"(
          <object name="Rain">
            <ParticleSystem destroyedAtEnd="true" length="1" life="0.5" rate="60"/>
            <object name="Child">
              <ParticleSystem loops="true" length="0.5" life="0.1"><burst count="3"/></ParticleSystem>
            </object>
          </object>)"}}) {}
  static std::size_t count(const Ref<Object>& object) { return object->get<ParticleSystem>()->count(); }

  Ref<Object> board = Object::make("board");
  EffectPool& pool = Object::make("ParticleSpawn")->add<EffectPool>();
};

TEST_F(EffectTest, AnEffectIsUsedAgainOnceItsDelayIsOver) {
  const Ref<Object> first = pool.spawn("burst", *board);
  EXPECT_EQ(first->name(), "burst");
  EXPECT_TRUE(first->activeInHierarchy());
  EXPECT_NE(pool.spawn("burst", *board), first) << "the same effect may live many times at once";
  // Moving the board shifts the effect's world position. That position has to stay when despawn
  // hands the effect to the pool's object, or it would jump while it still plays.
  board->placement().setAnchoredPosition({100, 0});
  const Vec3 seen = first->placement().worldPosition();
  first->setName("renamed");
  pool.despawn(first, 0.5);
  // A second call must not shorten the wait: if 0.1 were taken over, the effect would already be
  // off at 0.4.
  pool.despawn(first, 0.1);
  EXPECT_EQ(first->parent(), &pool.object());
  EXPECT_EQ(first->placement().worldPosition(), seen);
  play(0.4);
  EXPECT_TRUE(first->activeInHierarchy());
  play(0.2);
  EXPECT_FALSE(first->activeInHierarchy());
  // The same object comes back with the name and place of its template, whatever was done to it
  // while it was last in use.
  EXPECT_EQ(pool.spawn("burst", *board), first);
  EXPECT_EQ(first->name(), "burst");
  EXPECT_EQ(first->placement().anchoredPosition(), Vec2(3, 4));
  frames(1);
  EXPECT_EQ(count(first), 20u) << "it plays again";
}

TEST_F(EffectTest, OneThatIsDestroyedDropsOut) {
  const Ref<Object> first = pool.spawn("burst", *board);
  pool.despawn(first, 0.1);
  // Destroyed while its 0.1 seconds run. The next despawn and the end of the wait both meet an
  // object that is gone, and neither may report an error.
  destroyNow(*first);
  pool.despawn(first);
  play(0.5);
  EXPECT_TRUE(pool.spawn("burst", *board));
  EXPECT_TRUE(errors.empty());
  EXPECT_FALSE(pool.spawn("missing", *board));
}

TEST_F(EffectTest, OnlyThoseThatWaitAreLetGo) {
  const Ref<Object> shown = pool.spawn("burst", *board), leaving = pool.spawn("burst", *board);
  const Ref<Object> waiting = pool.spawn("burst", *board);
  pool.despawn(waiting);
  EXPECT_FALSE(waiting->activeInHierarchy()) << "not seen for one more frame, above everything";
  // By now one is in use, one has a second to go and one is off in the pool; clear() may take just
  // the last.
  pool.despawn(leaving, 1);
  pool.clear();
  frames(1);
  EXPECT_TRUE(shown && leaving);
  EXPECT_FALSE(waiting);
  EXPECT_TRUE(pool.spawn("burst", *board));
}

TEST_F(EffectTest, ParticlesComeLiveAndEnd) {
  const Ref<Object> rain = pool.spawn("rain", *board);
  ParticleSystem& drops = *rain->get<ParticleSystem>();
  ParticleSystem& child = *rain->child("Child")->get<ParticleSystem>();
  frames(1);
  EXPECT_EQ(child.count(), 3u);
  play(0.5);
  // 60 a second for half a second make 30, and with a life of 0.5 they have hardly begun to end.
  EXPECT_NEAR(static_cast<double>(drops.count()), 30, 2);
  EXPECT_EQ(child.count(), 3u) << "each loop has its burst";
  drops.setEmits(false);
  play(0.25);
  // No new ones come, and 0.25 of their 0.5 seconds has passed, so half of the 30 are left.
  EXPECT_NEAR(static_cast<double>(drops.count()), 15, 2) << "those that fly live on";
  play(2);
  EXPECT_TRUE(rain) << "the child still plays";
  // destroyedAtEnd waits for the child as well. Once stopped, its particles need at most 0.1
  // seconds to end.
  child.stop();
  play(0.5);
  EXPECT_FALSE(rain);
}

TEST_F(EffectTest, DrawnUpTweensPlayByIdAndBeginAnew) {
  AuthoredTweens& authored = board->add<AuthoredTweens>();
  // Entries with the same id start together. The move takes 1 second; the scale waits 0.5 and then
  // takes 0.5, so both are through at 1.1.
  authored.moves.push_back({.id = "up", .to = {0, 60}, .seconds = 1, .ease = Ease::Linear});
  authored.moves.push_back({.id = "down", .to = {0, 0}, .seconds = 1});
  authored.scales.push_back({.id = "up", .to = 2, .seconds = 0.5, .delay = 0.5});
  const Ref<Object> strip = Object::make("strip", board.get());
  const Placement& placement = board->placement();
  // The strip has no tweens of its own; those of its parent play.
  playTweens(*strip, "up");
  play(1.1);
  EXPECT_EQ(placement.anchoredPosition(), Vec2(0, 60));
  EXPECT_EQ(placement.scale().x, 2);
  // Begins from the start values: halfway, y is 60 * 0.5 = 30, and the scale is back at 1 because
  // its delay has to pass again.
  playTweens(*strip, "up");
  play(0.5);
  EXPECT_NEAR(placement.anchoredPosition().y, 30, 1.1);
  EXPECT_EQ(placement.scale().x, 1);
  playTweens(*strip, "down");
  play(1.1);
  EXPECT_EQ(placement.anchoredPosition(), Vec2(0, 0));
}
