// Order and lifetime: creation, activity, first frames, destruction, references and look-ups.
#include "tests/Fixture.h"

#include <gmock/gmock.h>

#include "engine/object/Event.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Sequence.h"
#include "engine/time/Tasks.h"

using namespace engine;
using Lines = std::vector<std::string>;

// Checks when steps run and how long objects last. Recorders write a line for each step into one
// static log, which Recorder::taken() hands over and empties, so an expectation covers just what
// has happened since the last call. Time stands still until a test calls frames(), which separates
// what happens inside a call from what waits for a later frame. The tests of sequences and delayed
// calls, further down, use Timed instead, which keeps its lines in the component itself. Faults
// thrown in handlers end up in errors, where the tests read them.
class LifecycleTest : public EngineTest {
 protected:
  // The log is static and outlives a test, so whatever an earlier one left in it is dropped first.
  LifecycleTest() { Recorder::taken(); }
  // Under an active parent the create and active steps run inside this call, so reactions set on
  // the result come too late for them. A test that wants to react to these steps makes the parent
  // inactive first.
  static Recorder& record(const std::string& name, Object* parent = nullptr) {
    return Object::make(name, parent)->add<Recorder>();
  }
};

TEST_F(LifecycleTest, StepsComeInOrderAndTheFirstFrameNeverInsideTheCall) {
  Recorder& a = record("a");
  EXPECT_EQ(Recorder::taken(), (Lines{"a:create", "a:active"}));
  frames(2);
  EXPECT_EQ(Recorder::taken(), (Lines{"a:first", "a:frame", "a:frame"}));
  a.object().setActive(false);
  frames(1);
  a.object().setActive(true);
  frames(1);
  EXPECT_EQ(Recorder::taken(), (Lines{"a:inactive", "a:active", "a:frame"}));
  // destroy() only announces the end: the log stays empty until the next frame, in which the
  // object still gets its frame step before inactive and destroy.
  destroy(a.object());
  EXPECT_EQ(Recorder::taken(), Lines{});
  frames(1);
  EXPECT_EQ(Recorder::taken(), (Lines{"a:frame", "a:inactive", "a:destroy"}));
}

TEST_F(LifecycleTest, AnObjectSavedInactiveIsCreatedAtItsFirstActivation) {
  Ref<Object> parent = Object::make("parent");
  parent->setActive(false);
  Recorder& child = record("child", parent.get());
  frames(1);
  EXPECT_EQ(Recorder::taken(), Lines{});
  // Creation itself was put off while the parent slept, so create and active come together here.
  parent->setActive(true);
  EXPECT_EQ(Recorder::taken(), (Lines{"child:create", "child:active"}));
  // The one inactive line comes from this switch. The parent going off and on afterwards adds
  // nothing, because the component is off by then.
  child.setEnabled(false);
  parent->setActive(false);
  parent->setActive(true);
  EXPECT_EQ(Recorder::taken(), Lines{"child:inactive"}) << "a component that is off hears of no activity";
}

TEST_F(LifecycleTest, WhatIsMadeDuringPerFrameStepsWaitsForTheNextFrame) {
  Recorder& a = record("a");
  a.reactions["frame"] = [&] {
    // Without this, the next frame step of a would make another b.
    a.reactions.clear();
    record("b");
  };
  frames(1);
  EXPECT_EQ(Recorder::taken(), (Lines{"a:create", "a:active", "a:first", "a:frame", "b:create", "b:active"}));
  frames(1);
  // The first step of b comes even before the frame step of a, which is older. After that the
  // frame steps follow the order of creation.
  EXPECT_EQ(Recorder::taken(), (Lines{"b:first", "a:frame", "b:frame"}));
}

TEST_F(LifecycleTest, AnObjectMaySwitchItselfOffInItsOwnStep) {
  Ref<Object> parent = Object::make("parent");
  // The parent sleeps while the children are made, so that the reaction is in place before a gets
  // its active step.
  parent->setActive(false);
  Recorder& a = record("a", parent.get());
  record("b", parent.get());
  // Runs in the middle of waking the children: a is awake and hears of the end at once, while b
  // has not had its turn and is not even created.
  a.reactions["active"] = [&] { parent->setActive(false); };
  parent->setActive(true);
  EXPECT_EQ(Recorder::taken(), (Lines{"a:create", "a:active", "a:inactive"})) << "b was never active";
}

TEST_F(LifecycleTest, DestroyedObjectsFinishTheirFrameButAreNotFound) {
  Ref<Object> board = Object::make("board");
  Ref<Object> tile = Object::make("tile", board.get());
  Recorder& on = tile->add<Recorder>();
  // From here on the tile is gone for its parent and for look-ups, but references to it hold until
  // the frame has run.
  destroy(*tile);
  EXPECT_TRUE(tile);
  EXPECT_EQ(board->childCount(), 0);
  // The new child gets index 0 although the tile still exists, since a tile about to go no longer
  // counts among its siblings.
  EXPECT_EQ(Object::make("next", board.get())->siblingIndex(), 0);
  EXPECT_FALSE(board->child("tile"));
  EXPECT_FALSE(world().find("tile"));
  EXPECT_FALSE(world().first<Recorder>());
  EXPECT_EQ(tile->get<Recorder>(), &on) << "its own handlers still reach their neighbours";
  frames(1);
  EXPECT_FALSE(tile);
  EXPECT_THROW(tile->name(), AbsentReference);
}

TEST_F(LifecycleTest, DestroyedAtOnceInsideItsOwnHandler) {
  Recorder& a = record("a");
  // Kept apart from the recorder, to ask after the frames whether the object is still there.
  const Ref<Object> object = a.object();
  std::string after;
  a.reactions["frame"] = [&] {
    destroyNow(a.object());
    after = a.object().name();  // the handler still stands on solid ground
  };
  // The second frame would show up in the log if the destroyed component were still given frame
  // steps.
  frames(2);
  EXPECT_EQ(after, "a");
  EXPECT_FALSE(object);
  EXPECT_EQ(Recorder::taken(),
            (Lines{"a:create", "a:active", "a:first", "a:frame", "a:inactive", "a:destroy"}));
}

TEST_F(LifecycleTest, AnInactiveStepMayMakeObjectsWhileItsSceneEnds) {
  Recorder& a = record("a");
  Ref<Object> made;
  // b is made while a is on its way out. It must not be swept away with a, and ends only at the
  // shutdown below.
  a.reactions["inactive"] = [&] { made = record("b").object(); };
  destroy(a.object());
  frames(1);
  EXPECT_TRUE(made);
  Recorder::taken();
  world().shutDown();
  EXPECT_EQ(Recorder::taken(), (Lines{"b:inactive", "b:destroy"}));
}

TEST_F(LifecycleTest, LastStepsComeOnceWhateverTheyDo) {
  // Static, so that the lambda can name it without a capture and hand it on to each object it
  // makes.
  static std::function<void()> another;
  another = [] { record("next").reactions["inactive"] = another; };
  // The recorder of the object named by in runs act on the parent during the given step.
  struct Case {
    const char *what, *in, *step;
    std::function<void(Object& parent)> act;
  };
  // All are told inactive before the first is told destroy, and a parent comes ahead of its
  // children. Whatever the act does, these six lines must come out once and in this order.
  const Lines told{"parent:inactive", "a:inactive", "b:inactive", "parent:destroy", "a:destroy", "b:destroy"};
  const Case cases[] = {
      {"asks for its end once more", "parent", "inactive", [](Object& p) { destroyNow(p); }},
      {"shows itself again", "parent", "inactive", [](Object& p) { p.setActive(true); }},
      {"ends a neighbour that was told already", "b", "destroy",
       [](Object& p) { destroyNow(*p.child("a")); }},
      {"ends its parent", "a", "destroy", [](Object& p) { destroyNow(p); }},
      {"switches off and on", "a", "destroy",
       [](Object& p) {
         p.setActive(false);
         p.setActive(true);
       }},
  };
  for (const Case& one : cases) {
    const Ref<Object> parent = record("parent").object();
    record("a", parent.get());
    record("b", parent.get());
    // For the case "parent" the search has to find the object it starts from as well.
    const Ref<Recorder> acting = parent->descendant(one.in)->get<Recorder>();
    acting->reactions[one.step] = [&] { one.act(*parent); };
    Recorder::taken();
    destroyNow(*parent);
    // One more frame, so that a step which the act merely put off would be noticed too.
    frames(1);
    EXPECT_EQ(Recorder::taken(), told) << one.what;
  }
  another();
  Recorder::taken();
  world().shutDown();
  // The first adds inactive and destroy, the second create, active, inactive and destroy, which
  // makes 2 + 4 = 6. The third would add more if it were woken.
  EXPECT_EQ(Recorder::taken().size(), 6u) << "each makes another at its end: the third never wakes";
}

TEST_F(LifecycleTest, WhatIsDestroyedWhileItsParentGoesToSleepIsToldToo) {
  Recorder& parent = record("parent");
  Recorder& hand = record("hand", &parent.object());
  int steps = 0;
  // The closure has a name because the coroutine reads its capture from it whenever it resumes. A
  // temporary closure would be gone by then.
  const auto work = [&steps]() -> Sequence {
    for (;; ++steps) co_await nextFrame();
  };
  hand.start(work());
  // The parent has been told and hand has not, so destroying it here must still bring its inactive
  // line before destroy. Its sequence ends too: steps stays 0 because the wait never returns.
  parent.reactions["inactive"] = [&] { destroyNow(hand.object()); };
  Recorder::taken();
  parent.object().setActive(false);
  EXPECT_EQ(Recorder::taken(), (Lines{"parent:inactive", "hand:inactive", "hand:destroy"}));
  frames(2);
  EXPECT_EQ(steps, 0);
}

TEST_F(LifecycleTest, WhatIsKeptLeavesItsSceneAlone) {
  const Ref<Object> scene = Object::make("Scene"), manager = Object::make("Manager", scene.get()),
                    rest = Object::make("Rest", scene.get());
  // Moves the manager from under the scene to the kept roots, so that it survives the scene while
  // its sibling goes.
  world().keep(*manager);
  destroyNow(*scene);
  EXPECT_FALSE(rest);
  ASSERT_TRUE(manager);
  EXPECT_TRUE(manager->activeInHierarchy());
  EXPECT_EQ(world().kept().roots().size(), 1u);
}

TEST_F(LifecycleTest, AFailingHandlerEndsOnlyItself) {
  Recorder& a = record("a");
  record("b");
  // Using an empty reference throws. The fault is caught around this one handler and noted in
  // errors, so b still gets its step in the same frame.
  a.reactions["frame"] = [] { Ref<Object>()->name(); };
  frames(1);
  EXPECT_EQ(Recorder::lines.back(), "b:frame");
  EXPECT_EQ(errors, Lines{"frame step of a (Recorder): no Object where one was expected"});
}

TEST_F(LifecycleTest, ACopyPointsIntoItselfAndIsNamedAfterItsOriginal) {
  struct Pointer : Component {
    Ref<Object> inside, outside;
    Ref<Recorder> recorder;
  };
  types().add<Pointer>().fields<&Pointer::inside, &Pointer::outside, &Pointer::recorder>();
  Ref<Object> outside = Object::make("outside");
  Ref<Object> original = Object::make("tile");
  Recorder& inner = record("inner", original.get());
  Pointer& pointer = original->add<Pointer>();
  pointer.inside = inner.object();
  pointer.outside = outside;
  pointer.recorder = inner;
  const Ref<Object> twin = copy(*original);
  EXPECT_EQ(twin->name(), "tile(Clone)");
  const Ref<Pointer> copied = twin->get<Pointer>();
  // The inner child belongs to the copied tree, so the reference is turned to the twin's own
  // child. The one to outside leads out of the tree and stays as it was.
  EXPECT_EQ(copied->inside, twin->child("inner"));
  EXPECT_EQ(copied->outside, outside);
  EXPECT_EQ(copied->recorder, twin->child("inner")->get<Recorder>());
}

TEST_F(LifecycleTest, ReparentingKeepsValuesOrThePlaceOnScreen) {
  Ref<Object> left = Object::make("left"), right = Object::make("right");
  left->placement().setAnchoredPosition({-100, 0});
  right->placement().setAnchoredPosition({200, 64});
  right->placement().setScale(2);
  right->placement().setRotation(90);
  Ref<Object> tile = Object::make("tile", left.get());
  tile->placement().setAnchoredPosition({10, 20});
  const Vec3 before = tile->placement().worldPosition();
  // The tile's own values have to make up for the new parent's scale of 2 and rotation of 90
  // degrees, so that on screen it still has scale 1 and rotation 0.
  tile->setParent(right.get(), Keep::PlaceOnScreen);
  const Vec3 after = tile->placement().worldPosition();
  EXPECT_NEAR(after.x, before.x, 1e-4);
  EXPECT_NEAR(after.y, before.y, 1e-4);
  EXPECT_NEAR(tile->placement().worldScale().x, 1, 1e-4);
  EXPECT_NEAR(tile->placement().worldRotation(), 0, 1e-3);
  tile->placement().setAnchoredPosition({10, 20});
  // Without the second argument the tile keeps its numbers, not its place on screen.
  tile->setParent(left.get());
  EXPECT_EQ(tile->placement().anchoredPosition(), (Vec2{10, 20}));
}

// Sequences and delayed calls

class Timed : public Component {
 public:
  std::vector<std::string> lines;
  void call() { lines.push_back("call"); }
  // The name is taken by value because it is used again after the wait, when an argument of the
  // caller may be gone.
  Sequence tick(std::string name, double length) {
    lines.push_back(name + " begins");
    co_await seconds(length);
    lines.push_back(name + " ends");
  }
  Sequence outer() {
    // The inner sequence runs up to its own wait at once, and this one goes on in the frame in
    // which it ends.
    co_await tick("inner", 0.1);
    lines.push_back("outer ends");
  }
  Sequence fails() {
    co_await nextFrame();
    Ref<Object>()->name();
  }
  Sequence restarts(int round) {
    lines.push_back("round " + std::to_string(round));
    if (round < 3) {
      // Stopping itself does not cut the running code short: it still starts its successor and
      // reaches the wait below, which then never returns. So rounds 1 and 2 write no end, and only
      // round 3 does.
      stop("restarts");
      start(restarts(round + 1), "restarts");
    }
    co_await nextFrame();
    lines.push_back("end " + std::to_string(round));
  }
};

class TimeTest : public EngineTest {
 protected:
  TimeTest() {
    // Delayed calls name their operation by text, so call has to be registered under its name.
    types().add<Timed>().operations<&Timed::call>();
    timed = Object::make("timed")->add<Timed>();
  }
  // The flag belongs to the test and not to the component, so it can be read after the component
  // is destroyed.
  static Sequence resumeLater(bool* resumed) {
    co_await seconds(0.05);
    *resumed = true;
  }
  Ref<Timed> timed;
};

TEST_F(TimeTest, ASequenceRunsAtOnceAndResumesAfterDueCalls) {
  frames(1);
  timed->start(timed->tick("a", 0.1));
  once(*timed, "call", 0.1);
  EXPECT_EQ(timed->lines, Lines{"a begins"});
  frames(5);
  EXPECT_EQ(timed->lines.size(), 1u);
  // Both fall due in this sixth frame. The call comes first although it was asked for after the
  // sequence was started.
  frames(1);
  EXPECT_EQ(timed->lines, (Lines{"a begins", "call", "a ends"}));
}

TEST_F(TimeTest, HowSequencesEnd) {
  struct Case {
    const char* what;
    std::function<void(Timed&)> act;
    bool resumes;
  };
  const Case cases[] = {
      {"left alone", [](Timed&) {}, true},
      {"component switched off", [](Timed& t) { t.setEnabled(false); }, true},
      {"object inactive and active again",
       [](Timed& t) {
         // Going inactive ends the sequence for good, and waking up does not bring it back.
         // Switching off just the component leaves it running.
         t.object().setActive(false);
         t.object().setActive(true);
       },
       false},
      {"stopped by name", [](Timed& t) { t.stop("tick"); }, false},
      {"another name stopped", [](Timed& t) { t.stop("tock"); }, true},
      {"component destroyed", [](Timed& t) { destroy(t); }, false},
  };
  for (const Case& one : cases) {
    const Ref<Timed> t = Object::make("t")->add<Timed>();
    bool resumed = false;
    t->start(resumeLater(&resumed), "tick");
    one.act(*t);
    // Far longer than the wait of 0.05 seconds, so a flag still unset means that the sequence has
    // ended and is not merely late.
    frames(10);
    EXPECT_EQ(resumed, one.resumes) << one.what;
  }
}

TEST_F(TimeTest, PartsStopWithTheWholeAndGoOnInTheSameFrame) {
  timed->start(timed->outer(), "outer");
  frames(7);
  EXPECT_EQ(timed->lines, (Lines{"inner begins", "inner ends", "outer ends"}));
  timed->lines.clear();
  timed->start(timed->outer(), "outer");
  // The inner part was started without a name of its own, yet it ends with the sequence that waits
  // for it.
  timed->stop("outer");
  frames(10);
  EXPECT_EQ(timed->lines, Lines{"inner begins"});
}

TEST_F(TimeTest, ASequenceMayRestartItself) {
  timed->start(timed->restarts(1), "restarts");
  frames(3);
  EXPECT_EQ(timed->lines, (Lines{"round 1", "round 2", "round 3", "end 3"}));
}

TEST_F(TimeTest, AFailingSequenceEndsAndARepeatingCallGoesOn) {
  const SequenceHandle handle = timed->start(timed->fails());
  // start() only runs up to the first wait, so the fault arises inside a frame, where it is caught
  // and noted.
  frames(2);
  EXPECT_FALSE(handle.running());
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_THAT(errors.front(),
              testing::MatchesRegex("sequence of timed \\(Timed\\), LifecycleTest.cpp:[0-9]+: "
                                    "no Object where one was expected"));
  // First in the next frame, then every 0.05 seconds: the six frames below bring two more calls, 1
  // + 2 = 3.
  repeat(*timed, "call", 0, 0.05);
  frames(1);
  EXPECT_EQ(timed->lines.size(), 1u) << "a delay of 0 is the next frame";
  timed->object().setActive(false);
  frames(6);
  EXPECT_EQ(timed->lines.size(), 3u) << "calls survive deactivation";
  cancel(*timed, "call");
  frames(6);
  EXPECT_EQ(timed->lines.size(), 3u);
}

TEST_F(TimeTest, AFaultNamesTheLineOfAHandlerWithoutAName) {
  Ref<Object> gone = Object::make("gone");
  destroyNow(*gone);
  frames(1);
  // The bind() below must stay on the very next line, since the fault names the line where it was
  // called.
  const int line = __LINE__ + 1;
  delayedCalls().once(0, timed->bind([gone] { gone->setActive(true); }));
  frames(2);
  EXPECT_EQ(errors, Lines{log::join("delayed call of timed (Timed), LifecycleTest.cpp:", line,
                                    ": the Object that was expected has gone")});
}

TEST_F(TimeTest, TwoDueCallsBothRunWhenTheFirstDestroysTheirObject) {
  static int calls;
  struct Counter : Component {
    void call() {
      ++calls;
      // Only announces the end, so the second call, due in the same frame, still finds its
      // component.
      destroy(object());
    }
  };
  // A static keeps its value if the test is repeated in the same process.
  calls = 0;
  types().add<Counter>().operations<&Counter::call>();
  Counter& counter = Object::make("counter")->add<Counter>();
  once(counter, "call", 0);
  once(counter, "call", 0);
  frames(1);
  EXPECT_EQ(calls, 2);
}

TEST_F(TimeTest, ALongFrameCountsAsATenthOfASecond) {
  frames(1);
  once(*timed, "call", 0.25);
  // Each frame of 5 seconds counts as 0.1, so 0.2 of the 0.25 seconds are over here and 0.3 after
  // the third.
  frames(2, 5.0);
  EXPECT_TRUE(timed->lines.empty());
  frames(1, 5.0);
  EXPECT_EQ(timed->lines.size(), 1u);
}

TEST_F(TimeTest, AnEventGoesOverItsListenersAsTheyWere) {
  struct Listener : Component {
    Event<int>* event;
    std::string* heard;
    std::function<void()> then = [] {};
    void hear(int n) {
      *heard += object().name() + std::to_string(n) + " ";
      then();
    }
  };
  Event<int> event;
  std::string heard;
  std::vector<Ref<Listener>> all;
  for (const char* name : {"a", "b", "c", "d"}) {
    Listener& one = Object::make(name)->add<Listener>();
    one.event = &event;
    one.heard = &heard;
    all.push_back(one);
    // d is left out and joins only during the first raise.
    if (*name != 'd') event.add(&one, &Listener::hear);
  }
  all[0]->then = [&] {
    event.remove(all[1].get(), &Listener::hear);  // still called this time
    destroyNow(all[2]->object());                 // not any more
    event.add(all[3].get(), &Listener::hear);     // from the next raise on
    // Comes last because it replaces the function that is running. Otherwise the second raise
    // would make the same changes again.
    all[0]->then = [] {};
  };
  event.raise(1);
  event.raise(2);
  // The first raise reaches a and b, the second a and d. c was destroyed before its turn and is
  // never heard.
  EXPECT_EQ(heard, "a1 b1 a2 d2 ");
}

TEST_F(TimeTest, AWorkersResultArrivesInALaterFrameUnlessItsOwnerIsGone) {
  int answers = 0;
  const Ref<Timed> gone = Object::make("gone")->add<Timed>();
  // The work runs on another thread, but its answer is delivered within a frame, so the sum needs
  // no lock.
  tasks().run([] { return 7; }, Action<int>(timed->bind([&](int n) { answers += n; })));
  tasks().run([] { return 100; }, Action<int>(gone->bind([&](int n) { answers += n; })));
  destroyNow(gone->object());
  EXPECT_EQ(answers, 0);
  // Gives the worker up to 200 pauses of 5 ms, about a second, and stops at the first answer. An
  // answer for the destroyed owner would add 100.
  for (int i = 0; i < 200 && answers == 0; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    frames(1);
  }
  EXPECT_EQ(answers, 7);
}
