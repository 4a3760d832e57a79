// Tweens and timelines: when they begin and end, what they write, and what ends them.
#include "tests/Fixture.h"

#include "engine/animation/Curve.h"
#include "engine/animation/Skeleton.h"
#include "engine/audio/AudioSource.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Timeline.h"
#include "engine/time/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

/// Waits for things to end and writes down in which frame, and in which order, they do.
class Waiter : public Component {
 public:
  // Gathers the notes of the test, each with its frame number, so that one comparison checks both
  // the order and the moment of what ended.
  Lines lines;
  void write(const std::string& what) {
    lines.push_back(what + "@" + std::to_string(engine::clock().frameNumber()));
  }
  // The parameters are taken by value on purpose: the coroutine keeps them while it is suspended,
  // whereas a reference to a caller's temporary would dangle by the time the wait is over.
  Sequence wait(Wait wait, std::string name) {
    co_await wait;
    write(name);
  }
};

}  // namespace

class TweenTest : public EngineTest {
 protected:
  Ref<Object> box = Object::make("box");
  Waiter& waiter = Object::make("waiter")->add<Waiter>();
  // Initialised from box, so it has to be declared after it.
  Placement& placement = box->placement();

  // Makes a callback that notes the given word. The word is captured by copy, as the callback runs
  // long after this call has returned.
  Bound<std::function<void()>> write(const std::string& what) {
    return waiter.bind(std::function<void()>([this, what] { waiter.write(what); }));
  }
  float x() const { return placement.anchoredPosition().x; }
  float y() const { return placement.anchoredPosition().y; }
};

// Four kinds of waiting, each of 1 s, are begun in one frame and have to end in one frame too.
// They are started as wait, call, animation, tween but end as tween, animation, call, wait, so the
// order of ending doesn't follow the order of starting.
TEST_F(TweenTest, EqualLengthsBegunTogetherEndInOneFrameInTheirOrder) {
  // Without an animation it plays a still pose of 1 s.
  Skeleton& lion = box->add<Skeleton>();
  // Added once before the loop, since it serves the animation of every pass.
  lion.completed.add(waiter.bind([&](const AnimationEntry&) { waiter.write("animation"); }));
  // Lengths that divide the second evenly and lengths that don't, because the end then falls
  // between two frames.
  for (const double frame : {1 / 60.0, 1 / 50.0, 0.0123, 0.07}) {
    waiter.lines.clear();
    // Starting from within a delayed call puts all four beginnings into the same frame, the next
    // one.
    delayedCalls().once(0, waiter.bind([&] {
      waiter.start(waiter.wait(engine::seconds(1), "wait"));
      delayedCalls().once(1, write("call"));
      lion.set(0, "", false);
      tweenX(box, 10, 1).onComplete(write("tween"));
    }));
    // The delayed call runs in the frame after this one, hence the 1.
    const long begun = engine::clock().frameNumber() + 1;
    play(1.2, frame);
    // The end is seen in the first frame at or past 1 s: 60 frames at 1/60 s, but 82 at 0.0123 s
    // (81.3 rounded up) and 15 at 0.07 s (14.3 rounded up). The small deduction keeps a rounding
    // error just above a whole number from adding a frame.
    const std::string end = "@" + std::to_string(begun + static_cast<long>(std::ceil(1 / frame - 1e-4)));
    EXPECT_EQ(waiter.lines, (Lines{"tween" + end, "animation" + end, "call" + end, "wait" + end})) << frame;
  }
}

// All these components sit on the box, yet ending the tweens of the box stops only its movement.
// The group's fade ends because the group is named itself, and the others run on to their ends.
TEST_F(TweenTest, LooksAndSoundsAreTargetsOfTheirOwn) {
  Image& image = box->add<Image>();
  CanvasGroup& group = box->add<CanvasGroup>();
  AudioSource& source = box->add<AudioSource>();
  Slider& slider = box->add<Slider>();
  // Starts with an alpha of 0, so that the fade has somewhere to go and the colour can be compared
  // afterwards.
  image.setColour(Colour::hex(0x70BE47, 0));
  tweenAlpha(image, 1, 0.5);
  tweenFill(image, 0.25f, 0.5);
  tweenMaterial(image, "_FlashAmount", 0.8f, 0.5);
  tweenAlpha(group, 0.5f, 0.5);
  tweenVolume(source, 0, 0.5);
  tweenValue(slider, 1, 0.5);
  tweenX(box, 10, 0.5);
  // A third of the way at 60 frames a second, so whatever is killed now is stuck short of its end.
  frames(10);
  killTweens(box);
  killTweens(group);
  play(0.5);
  EXPECT_EQ(image.colour(), Colour::hex(0x70BE47)) << "a fade leaves the colour alone";
  EXPECT_EQ(image.fillAmount(), 0.25f);
  EXPECT_EQ(image.material()->flashAmount, 0.8f);
  EXPECT_EQ(source.volume(), 0);
  EXPECT_EQ(slider.value(), 1);
  EXPECT_NE(group.alpha(), 0.5f);
  EXPECT_NE(x(), 10);
}

// A whole chain fits into frame 1: the delayed call starts the first tween, its completion starts
// the second, and that one's completion writes the note.
TEST_F(TweenTest, OneOfNoLengthIsAppliedBeforeTheFrameIsDrawn) {
  delayedCalls().once(0, waiter.bind([&] {
    tweenX(box, 700, 0).onComplete(waiter.bind([&] { tweenY(box, 5, 0).onComplete(write("done")); }));
  }));
  frames(1);
  EXPECT_EQ(x(), 700);
  EXPECT_EQ(y(), 5);
  EXPECT_EQ(waiter.lines, Lines{"done@1"});
}

// The start value is read when the delay is over, not when the tween is made. The box is moved
// during the delay, so the way leads from 50.1 to 100.1 and is at 75.1 after half of it.
TEST_F(TweenTest, ReadsItsStartAfterTheDelayAndReachesItsEndExactly) {
  tweenX(box, 100.1f, 0.5).after(0.5).ease(Ease::Linear).onBegin(write("begun"));
  // 20 frames are a third of a second, still within the delay of 0.5 s.
  frames(20);
  placement.setAnchoredPosition({50.1f, 7});
  // Brings the total to 0.75 s, which is 0.25 s into the 0.5 s of the tween.
  play(0.75 - 20 / 60.0);
  EXPECT_NEAR(x(), 75.1f, 0.01);
  // The delay of 0.5 s is over after 30 frames of 1/60 s.
  EXPECT_EQ(waiter.lines, Lines{"begun@30"});
  play(0.5);
  // Compared without tolerance: the last step has to write the given end itself, not a value
  // computed close to it.
  EXPECT_EQ(x(), 100.1f);
  EXPECT_EQ(y(), 7) << "a tween of one axis leaves the other alone";
}

// Two tweens of one value overlap. The older stands at 10 after 6 frames, where the newer takes
// over and leads back to 0 within 12 frames.
TEST_F(TweenTest, TheNewestOnAValueIsSeenAndAnOlderLongerOneShowsAgain) {
  tweenX(box, 100, 1).ease(Ease::Linear);
  frames(6);
  tweenX(box, 0, 0.2).ease(Ease::Linear);
  frames(6);
  // The older one alone would be at 20 by now.
  EXPECT_LT(x(), 10);
  frames(8);
  // 14 frames after its beginning the shorter one is over, and the older one is seen where it
  // would have been anyway: 20 of its 60 frames, about 33.3.
  EXPECT_NEAR(x(), 100 * 20 / 60.f, 2);
}

// Overlapping relative tweens each add their own share instead of hiding one another: 2 + 0.5 +
// 0.25 - 0.1 = 2.65. The last to end does so at 0.4 s.
TEST_F(TweenTest, RelativeOnesAddUp) {
  placement.setScale(2);
  tweenScale(box, 0.5f, 0.4).relative();
  tweenScale(box, 0.25f, 0.2).relative();
  tweenScale(box, -0.1f, 0.3).relative().after(0.1);
  play(0.5);
  EXPECT_NEAR(placement.scale().x, 2.65f, 1e-5);
}

TEST_F(TweenTest, Loops) {
  struct {
    Loop loop;
    int count;
    float atThreeHalves, end;
  } const cases[] = {{Loop::Restart, 2, 5, 10},
                     {Loop::ThereAndBack, 2, 5, 0},
                     {Loop::ThereAndBack, 3, 5, 10},
                     {Loop::AddingUp, 2, 15, 20}};
  // Each loop takes 0.2 s after a delay of 0.1 s, so 0.4 s are one and a half loops. There and
  // back is then on its way home at 5, while adding up has 10 behind it and stands at 15.
  for (const auto& c : cases) {
    placement.setAnchoredPosition({});
    tweenX(box, 10, 0.2).ease(Ease::Linear).loops(c.count, c.loop).after(0.1).onComplete(write("end"));
    play(0.4);
    EXPECT_NEAR(x(), c.atThreeHalves, 0.01);
    // Carries on to 0.9 s, past the longest case, whose three loops end at 0.7 s. An even number
    // of loops there and back ends at 0, an odd one at 10.
    play(0.5);
    EXPECT_EQ(x(), c.end);
  }
  EXPECT_EQ(waiter.lines.size(), std::size(cases)) << "the end comes once, after the last loop";
  // 1.25 s are two and a half turns of -180, which makes -450: the angle is not brought back into
  // one circle.
  tweenRotation(box, -180, 0.5).ease(Ease::Linear).endless(Loop::AddingUp);
  play(1.25);
  EXPECT_NEAR(placement.rotation().z, -450, 0.1);
}

// The short way from 350 to 10 leads up through 360, and from 0 to 270 down through -45. At
// exactly half a circle both ways are equally short, and the sign that was written decides.
TEST_F(TweenTest, Turns) {
  struct {
    float from, to;
    Turn turn;
    float half;
  } const cases[] = {{350, 10, Turn::ShortWay, 360},
                     {0, 270, Turn::ShortWay, -45},
                     {0, 360, Turn::AsWritten, 180},
                     {0, -180, Turn::ShortWay, -90}};
  for (const auto& c : cases) {
    placement.setRotation(c.from);
    tweenRotation(box, c.to, 1, c.turn).ease(Ease::Linear);
    play(0.5);
    EXPECT_NEAR(placement.rotation().z, c.half, 0.01);
    play(0.6);
    // The end is the angle as it was given: 10, although the way there led towards 370.
    EXPECT_EQ(placement.rotation().z, c.to);
  }
}

TEST_F(TweenTest, PunchAndShakeSwingAroundTheirStartAndEndThere) {
  placement.setScale({1, 2, 1});
  placement.setAnchoredPosition({100, 30});
  punchScale(box, {0.3f, 0.15f, 0}, 0.2, 3, 0.2f);
  shakePosition(box, {16, 0, 0}, 0.6, 18);
  // The extremes begin at the resting values, so they change only when the box really leaves them.
  float widest = 1, left = 0, right = 0;
  // 60 frames are a second, enough for the punch of 0.2 s and the shake of 0.6 s to end.
  for (int i = 0; i < 60; ++i) {
    frames(1);
    widest = std::max(widest, placement.scale().x);
    left = std::min(left, x() - 100);
    right = std::max(right, x() - 100);
    EXPECT_EQ(y(), 30) << "without strength on an axis nothing moves there";
  }
  EXPECT_NEAR(widest, 1.3f, 0.05);
  EXPECT_LT(left, -4);
  EXPECT_GT(right, 4);
  // Both have to restore the start exactly, or repeated punches would let the box drift.
  EXPECT_EQ(placement.scale(), Vec3(1, 2, 1));
  EXPECT_EQ(x(), 100);
}

// However a tween is killed, by itself, by its target or by its id, the value stays, the
// completion is not called, and whoever waits for the end is nevertheless let go.
TEST_F(TweenTest, KillingKeepsTheValueAndCallsNothing) {
  const auto run = [&](const std::function<void(Tween&)>& kill) {
    // The run before left the box where its tween was killed.
    placement.setAnchoredPosition({});
    Tween tween = tweenX(box, 100, 1).id("slide").onComplete(write("end"));
    waiter.start(waiter.wait(tween.end(), "waited"));
    frames(10);
    const float before = x();
    EXPECT_GT(before, 0);
    kill(tween);
    EXPECT_FALSE(tween.running());
    play(1.5);
    EXPECT_EQ(x(), before);
  };
  run([](Tween& tween) { tween.kill(); });
  run([&](Tween&) { killTweens(box); });
  run([](Tween&) { killTweens("slide"); });
  ASSERT_EQ(waiter.lines.size(), 3u);
  // Only the word is compared, not the frame. An "end" among the lines would mean that a killed
  // tween had called its completion.
  for (const std::string& line : waiter.lines) EXPECT_EQ(line.substr(0, 7), "waited@");
}

TEST_F(TweenTest, CallbacksMayKillDestroyAndStart) {
  // Declared first because the callback of the first tween refers to it before it is assigned.
  Tween second;
  tweenX(box, 100, 1).onStep(waiter.bind([&] {
    // This comes again in each later step, so killing a tween that has already ended has to be
    // harmless.
    if (x() > 50) second.kill();
  }));
  second = tweenY(box, 100, 1).onComplete(write("killed"));
  const Ref<Object> other = Object::make("other");
  // The target disappears in the very callback that announces the beginning, and the completion
  // must then stay out.
  tweenScale(other, 3, 1).onBegin(waiter.bind([&] { destroyNow(*other); })).onComplete(write("destroyed"));
  // Two timers of 0.1 s in a row are 6 and 6 frames, hence the note in frame 12.
  tweenTimer(box, 0.1).onComplete(waiter.bind([&] { tweenTimer(box, 0.1).onComplete(write("chained")); }));
  play(2);
  EXPECT_LT(y(), 100);
  EXPECT_EQ(waiter.lines, Lines{"chained@12"});
  EXPECT_TRUE(errors.empty());
  EXPECT_EQ(tweens().count(), 0u);
}

TEST_F(TweenTest, OneThatFailsEndsAlone) {
  // Reading the start value throws. This has to be reported once, not in every frame, and must not
  // keep the tween beside it from arriving.
  tweenNumber([]() -> float { throw std::runtime_error("gone"); }, 5, 1, waiter.bind([](float) {}));
  tweenX(box, 100, 1);
  play(2);
  EXPECT_EQ(errors.size(), 1u);
  EXPECT_EQ(x(), 100);
  EXPECT_EQ(tweens().count(), 0u);
}

TEST_F(TweenTest, GoesOnWhileInactiveAndEndsWithItsTarget) {
  // The object is woken by the completion of its own tween, which works only if tweens don't stop
  // with an inactive target.
  tweenX(box, 100, 0.5).onComplete(waiter.bind([&] { box->setActive(true); }));
  box->setActive(false);
  play(0.6);
  EXPECT_TRUE(box->activeInHierarchy());
  Tween tween = tweenX(box, 0, 0.5).onComplete(write("end"));
  destroy(*box);
  frames(2);
  EXPECT_FALSE(tween.running());
  play(1);
  EXPECT_EQ(waiter.lines, Lines{});
}

TEST_F(TweenTest, TimelineCarriesOvershootOver) {
  // Ten steps of 0.025 s each: by frames they would take 20 frames, together they take 15.
  Timeline line = timeline();
  for (int i = 1; i <= 10; ++i) line.append(tweenX(box, static_cast<float>(i), 0.025));
  // The delay belongs to the whole line: 30 frames of waiting and 15 of steps make 45, for the
  // call as well as for the end.
  line.call(write("called")).after(0.5).onComplete(write("end"));
  play(1);
  EXPECT_EQ(waiter.lines, (Lines{"called@45", "end@45"}));
  EXPECT_EQ(x(), 10);
}

TEST_F(TweenTest, TimelineStepsStandWhereTheyWerePut) {
  // A joined step begins together with the one before it, and an inserted one at the time given.
  // So x moves from 0 to 0.2 s and from 0.3 to 0.4 s, y from 0 to 0.1 s and from 0.15 to 0.25 s.
  Tween line = timeline()
                   .append(tweenX(box, 10, 0.2).ease(Ease::Linear))
                   .join(tweenY(box, 10, 0.1).ease(Ease::Linear))
                   .pause(0.1)
                   .append(tweenX(box, 0, 0.1).ease(Ease::Linear))
                   .insert(0.15, tweenY(box, 0, 0.1).ease(Ease::Linear))
                   .call(write("call"));
  struct {
    double at;
    float x, y;
  } const cases[] = {{0.1, 5, 10}, {0.2, 10, 5}, {0.3, 10, 0}, {0.35, 5, 0}, {0.4, 0, 0}};
  double at = 0;
  for (const auto& c : cases) {
    // The times in the table count from the beginning, so only the difference is played.
    play(c.at - at);
    at = c.at;
    EXPECT_NEAR(x(), c.x, 0.01) << at;
    EXPECT_NEAR(y(), c.y, 0.01) << at;
  }
  EXPECT_EQ(waiter.lines.size(), 1u);
  EXPECT_FALSE(line.running());
}

TEST_F(TweenTest, TimelineGrowsWhileItRuns) {
  Timeline line = timeline();
  const auto append = [&] {
    for (int i = 1; i <= 20; ++i) line.append(tweenX(box, static_cast<float>(i), 0.02));
    line.call(write("end"));
  };
  // The line is extended from within its own first step, when nothing else is left in it. It must
  // not count as finished then, and the step must not run a second time.
  line.call(unowned(append));
  play(1);
  EXPECT_EQ(x(), 20);
  EXPECT_EQ(waiter.lines.size(), 1u);
  EXPECT_FALSE(line.running());
}

// At its fastest the sway from 3 to -3 within 0.2 s turns by about 0.8 a frame, so the limit of 1
// lets it pass, whereas a leap from -3 back to 0 would be noticed.
TEST_F(TweenTest, TimelineLoopsSwayWithoutJumping) {
  for (const Loop loop : {Loop::Restart, Loop::ThereAndBack}) {
    placement.setRotation(0.f);
    Tween sway = timeline()
                     .append(tweenRotation(box, 3, 0.2).ease(Ease::InOutSine))
                     .append(tweenRotation(box, -3, 0.2).ease(Ease::InOutSine))
                     .endless(loop);
    float before = 0;
    for (int i = 0; i < 200; ++i) {
      frames(1);
      const float now = placement.rotation().z;
      EXPECT_LT(std::abs(now - before), 1) << "frame " << i;
      before = now;
    }
    // An endless one would otherwise still turn the box in the next pass.
    sway.kill();
  }
}

// A line with several targets outlives the loss of one. When the last is gone it ends like a
// killed tween, without its completion.
TEST_F(TweenTest, TimelineEndsWithTheLastOfItsTargets) {
  const Ref<Object> other = Object::make("other");
  Tween line = timeline()
                   .append(tweenX(box, 10, 0.2))
                   .join(tweenX(other, 10, 0.4))
                   .append(tweenY(other, 10, 0.2))
                   .onComplete(write("end"));
  frames(3);
  killTweens(box);
  frames(1);
  EXPECT_TRUE(line.running()) << "the other one's steps go on";
  destroyNow(*other);
  frames(1);
  EXPECT_FALSE(line.running());
  play(1);
  EXPECT_EQ(waiter.lines, Lines{});
}

// The values at a quarter and at half tell the curves apart, as all of them share the ends 0 and
// 1. The two with Back leave that range: one dips below 0, the other rises to 1.0877.
TEST_F(TweenTest, EasingsKeepToTheirNames) {
  struct {
    Ease ease;
    float quarter, half;
  } const cases[] = {
      {Ease::Linear, .25f, .5f},       {Ease::InSine, .0761f, .2929f},  {Ease::OutSine, .3827f, .7071f},
      {Ease::InOutSine, .1464f, .5f},  {Ease::InQuad, .0625f, .25f},    {Ease::OutQuad, .4375f, .75f},
      {Ease::InOutQuad, .125f, .5f},   {Ease::InCubic, .0156f, .125f},  {Ease::OutCubic, .5781f, .875f},
      {Ease::InOutCubic, .0625f, .5f}, {Ease::InOutQuart, .0313f, .5f}, {Ease::InBack, -.0641f, -.0877f},
      {Ease::OutBack, .8174f, 1.0877f}};
  for (const auto& c : cases) {
    EXPECT_NEAR(eased(c.ease, .25f), c.quarter, 1e-3) << static_cast<int>(c.ease);
    EXPECT_NEAR(eased(c.ease, .5f), c.half, 1e-3) << static_cast<int>(c.ease);
    EXPECT_NEAR(eased(c.ease, 0), 0, 1e-6);
    EXPECT_NEAR(eased(c.ease, 1), 1, 1e-6);
  }
  // Before the first key and after the last the curve holds their values. Halfway between two keys
  // it gives their mean here: 0.65 from 0.2 and 1.1, 1.05 from 1.1 and 1.
  const Curve curve = FieldType<Curve>::read("0 0.2; 0.5 1.1 Linear; 1 1", {});
  EXPECT_FLOAT_EQ(curve.at(-1), .2f);
  EXPECT_FLOAT_EQ(curve.at(.25f), .65f);
  EXPECT_FLOAT_EQ(curve.at(.75f), 1.05f);
  EXPECT_FLOAT_EQ(curve.at(2), 1);
  EXPECT_THROW(FieldType<Curve>::read("0 1 2 3", {}), DataError);
}
