// What skeletons tell while they play, and the poses they show.
#include "engine/animation/Skeleton.h"

#include "engine/time/Sequence.h"
#include "tests/Fixture.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

/// One part that turns by 100 degrees a second. "one" lasts 0.5 s and has events in its middle and on its
/// last frame, "two" lasts 0.3 s.
SkeletonData plainData() {
  // The motion and its phrase run for 10 s, longer than both clips, so it is the clip's own length
  // that ends a play. prepare() comes last, when parts, motions and clips are in place.
  SkeletonData data;
  data.parts = {{"all", -1, {300, 770}, 0, 1, {}}};
  const Curve turning({{0, 0, Ease::Linear}, {10, 1000}});
  data.motions = {{"turning", 10, false, {{0, SkeletonData::Turn, turning}}}};
  SkeletonData::Phrase whole;
  whole.length = 10;
  data.clips = {{"one", .5, {whole}, {{.2, "middle"}, {.5, "last"}}}, {"two", .3, {whole}, {}}};
  data.prepare();
  return data;
}

/// Writes down what it hears, and does what the case asks for at one of those lines, once.
class Listener : public Component {
 public:
  Ref<Skeleton> skeleton;
  Lines lines;
  std::map<std::string, std::function<void()>> reactions;

  // Needs `skeleton` to be set. Calling it twice adds each handler twice, which one of the cases
  // below uses.
  void listen() {
    skeleton->started.add(this, &Listener::started);
    skeleton->reached.add(this, &Listener::reached);
    skeleton->completed.add(this, &Listener::completed);
    skeleton->interrupted.add(this, &Listener::interrupted);
  }
  void write(std::string line) {
    lines.push_back(line);
    // Taken out before it runs, so a reaction that brings about the same line again doesn't run a
    // second time. The line is already noted by then, and what the reaction causes comes after it.
    if (const auto reaction = reactions.extract(line)) reaction.mapped()();
  }
  void started(const AnimationEntry& entry) { write("start " + entry.name); }
  void reached(const AnimationEntry& entry, const std::string& event) { write(entry.name + " " + event); }
  void completed(const AnimationEntry& entry) { write("end " + entry.name); }
  void interrupted(const AnimationEntry& entry) { write("stop " + entry.name); }
};

}  // namespace

class SkeletonTest : public EngineTest {
 protected:
  SkeletonTest() {
    listener = Object::make("Zorbi")->add<Listener>();
    skeleton = listener->object().add<Skeleton>();
    skeleton->setData(std::make_shared<SkeletonData>(plainData()));
    listener->skeleton = skeleton;
    listener->listen();
    frames(1);
  }
  float turn() const { return skeleton->pose().parts[0][SkeletonData::Turn]; }
  // Takes its Ref by value, so that it lives in the coroutine across the wait.
  static Sequence waitFor(Ref<Listener> listener, double length) {
    co_await seconds(length);
    listener->write("waited");
  }
  Ref<Listener> listener;
  Ref<Skeleton> skeleton;
};

TEST_F(SkeletonTest, WhatItTells) {
  struct Case {
    const char* what;
    std::function<void(Skeleton&)> act;
    /// What a handler does, at which line.
    std::string at;
    std::function<void(Skeleton&)> react;
    Lines told;
  };
  const auto nothing = [](Skeleton&) {};
  const auto one = [](Skeleton& s) { s.set(0, "one", false); };
  const auto oneAndTwo = [](Skeleton& s) {
    s.set(0, "one", false);
    s.add(0, "two", false);
  };
  // Each case is played for 1.3 s. A loop of "two" therefore ends at 0.3, 0.6, 0.9 and 1.2 s: four
  // times. "one" followed by "two" is over at 0.8 s, and the still pose of a second ends in time
  // as well.
  const Case cases[] = {
      {"a single play ends once, after the event on its last frame",
       one,
       "",
       nothing,
       {"start one", "one middle", "one last", "end one"}},
      {"a loop ends with every pass",
       [](Skeleton& s) { s.set(0, "two", true); },
       "",
       nothing,
       {"start two", "end two", "end two", "end two", "end two"}},
      {"what waits follows without an interruption",
       oneAndTwo,
       "",
       nothing,
       {"start one", "one middle", "one last", "end one", "start two", "end two"}},
      {"a loop gives way at the end of its pass",
       [](Skeleton& s) {
         // What is added waits for the end of the pass under way, so the loop ends once, at 0.3 s,
         // and not again.
         s.set(0, "two", true);
         s.add(0, "one", false);
       },
       "",
       nothing,
       {"start two", "end two", "start one", "one middle", "one last", "end one"}},
      {"set interrupts and drops what waits",
       oneAndTwo,
       "one middle",
       [](Skeleton& s) { s.set(0, "two", false); },
       {"start one", "one middle", "stop one", "start two", "end two"}},
      {"clear tells nothing, and nothing is interrupted after it",
       oneAndTwo,
       "one middle",
       [](Skeleton& s) {
         s.clear();
         s.set(0, "two", false);
       },
       {"start one", "one middle", "start two", "end two"}},
      {"one that has ended is interrupted too",
       one,
       "end one",
       [](Skeleton& s) { s.set(0, "two", false); },
       {"start one", "one middle", "one last", "end one", "stop one", "start two", "end two"}},
      {"a handler on the last frame keeps the end from coming",
       one,
       "one last",
       [](Skeleton& s) { s.clear(); },
       {"start one", "one middle", "one last"}},
      {"added by the handler of the end, it follows at once",
       one,
       "end one",
       [](Skeleton& s) { s.add(0, "two", false); },
       {"start one", "one middle", "one last", "end one", "start two", "end two"}},
      {"the handler of an interruption wins over what interrupts",
       [](Skeleton& s) {
         s.set(0, "one", false);
         // This second play of "one" never tells of its start: the reaction to "stop one" puts
         // "two" in its place first.
         s.set(0, "one", true);
       },
       "stop one",
       [](Skeleton& s) {
         // Cleared first, so that setting "two" has nothing left to interrupt and no second "stop
         // one" is told.
         s.clear();
         s.set(0, "two", false);
       },
       {"start one", "stop one", "start two", "end two"}},
      {"switched off by a handler, it is silent",
       oneAndTwo,
       "one middle",
       [](Skeleton& s) { s.object().setActive(false); },
       {"start one", "one middle"}},
      {"what doesn't exist is a still pose of a second",
       [](Skeleton& s) { s.set(0, "three", false); },
       "",
       nothing,
       {"start three", "end three"}},
  };
  for (const Case& tried : cases) {
    listener->lines.clear();
    // Replaces the reactions as a whole, so one that was never reached can't leak into the next
    // case.
    listener->reactions = {{tried.at, [&] { tried.react(*skeleton); }}};
    tried.act(*skeleton);
    frames(13, .1);
    EXPECT_EQ(listener->lines, tried.told) << tried.what;
    // One case leaves the object inactive and others leave entries playing. Both are undone, and a
    // frame runs, before the next case begins with an empty list.
    skeleton->object().setActive(true);
    skeleton->clear();
    frames(1);
  }
}

TEST_F(SkeletonTest, TheNewEntryStandsWhileTheOldOneIsInterrupted) {
  std::string during;
  listener->reactions["stop one"] = [&] { during = skeleton->current().name; };
  skeleton->set(0, "one", false);
  skeleton->set(0, "two", false);
  // By the time the interruption is told, current() already gives the entry that interrupts, with
  // its own length.
  EXPECT_EQ(during, "two");
  EXPECT_DOUBLE_EQ(skeleton->current().length, .3);
  skeleton->clear();
  EXPECT_EQ(skeleton->current().length, 0);
}

TEST_F(SkeletonTest, AllHandlersHearOfTheSameEndBeforeWhatItCauses) {
  listener->listen();  // everything twice
  // Runs inside the first of the two handlers of "end two". The second still has to hear that end
  // before anyone hears "stop two", so what set() causes is held until the round is finished.
  listener->reactions["end two"] = [&] { skeleton->set(0, "one", false); };
  skeleton->set(0, "two", false);
  frames(4, .1);
  EXPECT_EQ(listener->lines, (Lines{"start two", "start two", "end two", "end two", "stop two", "stop two",
                                    "start one", "start one"}));
}

TEST_F(SkeletonTest, AWaitOfTheSameLengthIsOverAfterTheEnd) {
  // 0.1 divides the half second evenly and 0.0173 doesn't, so the end falls both on a frame and
  // between two. The order has to be the same.
  for (const double frame : {1 / 60., .1, .0173}) {
    frames(1, frame);
    listener->lines.clear();
    skeleton->set(0, "one", false);
    listener->start(waitFor(listener, .5));
    while (listener->lines.empty() || listener->lines.back() != "waited") frames(1, frame);
    EXPECT_EQ(listener->lines, (Lines{"start one", "one middle", "one last", "end one", "waited"})) << frame;
    // Half a second at 100 degrees a second is 50. A frame that reaches past the end may not turn
    // the part any further.
    EXPECT_LT(turn(), 50.001f);
    skeleton->clear();
  }
}

TEST_F(SkeletonTest, ThePosesItShows) {
  skeleton->set(0, "one", false);
  EXPECT_EQ(turn(), 0);
  frames(1, .1);
  EXPECT_NEAR(turn(), 10, 1e-3);
  skeleton->setEnabled(false);
  frames(2, .1);
  EXPECT_NEAR(turn(), 10, 1e-3) << "inactive, it stands still";
  skeleton->setEnabled(true);
  // The 0.2 s spent switched off are not made up for: it goes on from 10 to 20.
  frames(1, .1);
  EXPECT_NEAR(turn(), 20, 1e-3);
  skeleton->clear();
  frames(1, .1);
  EXPECT_NEAR(turn(), 20, 1e-3) << "cleared, it keeps its pose";
  skeleton->set(0, "two", false);
  skeleton->add(0, "one", false);
  EXPECT_NEAR(turn(), 20, 1e-3) << "nobody jerks from one into the next,";
  frames(1, .05);
  // After 0.05 s "two" itself is at 5, and half of the old 20 is still mixed in.
  EXPECT_NEAR(turn(), 5 + 10, 1e-3);
  frames(1, .05);
  EXPECT_NEAR(turn(), 10, 1e-3) << "but it is there in a tenth of a second";
  // 0.35 s after the start, "two" ended 0.05 s ago. "one" is thus at 5 already, with half of the
  // 30 on which "two" ended.
  frames(5, .05);
  EXPECT_NEAR(turn(), 5 + 15, 1e-3) << "what is left over carries on into the next";
  skeleton->set(0, "unknown", true);
  frames(2, .05);
  EXPECT_NEAR(turn(), 0, 1e-3);
}

/// A body with a head above its joint, and a hat that is taken off at first.
TEST_F(SkeletonTest, WhatAFingerTouches) {
  // Parts are laid out with y down, while points asked for have y up from the body's joint. With
  // the zoom of a half, (0, 125) is (300, 770 - 250), or y = 520: inside the head's box. (0, 160)
  // is y = 450, inside the hat's.
  SkeletonData data;
  data.parts = {{"body", -1, {300, 770}, 0, 1, {{"", "body", {250, 570, 100, 200}}}},
                {"head", 0, {300, 570}, 1, 1, {{"", "head", {250, 470, 100, 100}}}},
                {"hat", 1, {300, 470}, 2, 1, {{"none", "", {}}, {"on", "hat", {250, 420, 100, 50}}}}};
  data.motions = {{"bow", 1, false, {{0, SkeletonData::Turn, Curve({{0, 90, Ease::Linear}})}}},
                  {"greet", 1, false, {{2, SkeletonData::Shape, Curve({{0, 1, Ease::Hold}})}}}};
  SkeletonData::Phrase bow, greet;
  // "bow" keeps the first motion, "greet" takes the second. Its curve sets the hat's shape to 1,
  // which is "on"; without it, shape 0 has no picture and can't be touched.
  bow.length = greet.length = 1;
  greet.motion = 1;
  data.clips = {{"bow", 1, {bow}, {}}, {"greet", 1, {greet}, {}}};
  data.prepare();
  skeleton->setData(std::make_shared<SkeletonData>(data));
  skeleton->setZoom(.5f);

  EXPECT_EQ(skeleton->partAt({0, 50}), "body");
  EXPECT_EQ(skeleton->partAt({0, 125}), "head");
  // With a list of names, a touch counts for the nearest one going up from the part to what it
  // hangs on. The hat hangs on the head, not the other way round, so the next line finds nothing.
  EXPECT_EQ(skeleton->partAt({0, 125}, {"body"}), "body") << "which the head hangs on";
  EXPECT_EQ(skeleton->partAt({0, 125}, {"hat"}), "");
  EXPECT_EQ(skeleton->partAt({0, 160}), "");
  // In the picture this is (348, 474), inside the head's box but near its corner, outside the oval
  // that counts.
  EXPECT_EQ(skeleton->partAt({24, 148}), "") << "heads have no corners";
  skeleton->set(0, "greet", true);
  EXPECT_EQ(skeleton->partAt({0, 160}), "hat");
  skeleton->set(0, "bow", true);
  // 0.2 s is beyond the tenth of a second in which poses are mixed, so the quarter turn is
  // complete and (0, 125) has gone to (125, 0).
  frames(10, .02);
  EXPECT_EQ(skeleton->partAt({0, 125}), "");
  EXPECT_EQ(skeleton->partAt({125, 0}), "head") << "where it is by now";
}
