// Frame animators: how states lead on to each other, and what they move.
#include "engine/animation/Animator.h"

#include "engine/ui/Image.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

// A small animator as XML, and tests that play it in steps of 0.1 seconds. The fixture offers this
// text under the name "lid" and builds an object whose Animator uses it, with a Receiver for its
// event and a child called Light for it to switch. Triggers, switches and numbers only note a
// wish; the state changes when the next frames run. The last test reads faulty files without any
// object.
constexpr const char* lid = R"(
  <animator triggers="Open Shake" numbers="Mood" switches="Waving">
    <state name="Rest"/>
    <state name="Open" next="Opened">
      <part><key t="0" rotation="0" y="0" ease="Linear"/><key t="0.4" rotation="40" y="10"/></part>
      <event t="0.4" name="onOpen"/>
    </state>
    <state name="Opened">
      <part><key t="0" rotation="40"/></part>
      <part path="Light"><key t="0" active="true" Image.takesTouches="false"/></part>
    </state>
    <state name="Shake" next="Rest"><part><key t="0" scale="1.5"/><key t="0.2" scale="2"/></part></state>
    <state name="Wave" length="0.3" loop="true"><go to="Rest" when="not Waving" atEnd="true"/></state>
    <state name="Sulk"/>
    <go to="Open" when="Open"/> <go to="Shake" when="Shake"/> <go to="Wave" when="Waving"/>
    <go to="Sulk" when="Mood = 3 and not Waving"/>
  </animator>)";

class Receiver : public Component {
 public:
  int opened = 0;
  // If set, onOpen() puts it in place of the data whose event is just being reported.
  Asset<AnimatorData> next;
  void onOpen() {
    ++opened;
    if (next) object().get<Animator>()->setData(next);
  }
};

}  // namespace

class AnimatorTest : public EngineTest {
 protected:
  AnimatorTest() : EngineTest({}, {{"animator", "lid", lid}}) {
    // Both names have to be known before they are used: the type for the XML below, the operation
    // for the event "onOpen" in the lid.
    types().add<Receiver>().operations<&Receiver::onOpen>();
    object = make(R"(<object name="Lid" position="0 100"><Receiver/><Animator data="lid"/>
                       <object name="Light" active="false"><Image/></object></object>)");
    object->setName("Lid");
    animator = object->get<Animator>();
    // The first frame brings the animator into Rest, where every test begins.
    frames(1, .1);
  }
  float turn() const { return object->placement().rotation().z; }
  float y() const { return object->placement().anchoredPosition().y; }
  float scale() const { return object->placement().scale().x; }

  Ref<Object> object;
  Ref<Animator> animator;
};

TEST_F(AnimatorTest, WhatLeadsToWhichState) {
  struct Case {
    const char* what;
    std::function<void(Animator&)> act;
    int frames;
    const char* state;
  };
  // All cases share one animator, and its switches and numbers outlast a case. Mood is still 3
  // after "a number", for instance, which is why "a name" first sets it to 0: otherwise the way to
  // Sulk would stay open.
  const Case cases[] = {
      {"nothing", [](Animator&) {}, 3, "Rest"},
      {"a trigger", [](Animator& a) { a.setTrigger("Open"); }, 2, "Open"},
      {"the end of a state", [](Animator& a) { a.setTrigger("Open"); }, 6, "Opened"},
      {"a trigger taken back",
       [](Animator& a) {
         a.setTrigger("Open");
         a.resetTrigger("Open");
       },
       2, "Rest"},
      {"a trigger while it is off",
       [](Animator& a) {
         // A trigger set while the animator is off isn't kept for later, so it is still at rest
         // two frames after being switched on.
         a.setEnabled(false);
         a.setTrigger("Open");
         a.setEnabled(true);
       },
       2, "Rest"},
      {"a switch, for as long as it is on", [](Animator& a) { a.setSwitch("Waving", true); }, 9, "Wave"},
      {"a switch going off, at the end of the pass",
       [&](Animator& a) {
         a.setSwitch("Waving", true);
         frames(2, .1);
         // The switch goes off in the middle of a pass of 0.3 seconds. The way to Rest asks for
         // the end of the pass, so one frame later it still waves; the next case watches it leave.
         a.setSwitch("Waving", false);
       },
       1, "Wave"},
      {"after that pass", [](Animator&) {}, 2, "Rest"},
      {"a number", [](Animator& a) { a.setNumber("Mood", 3); }, 1, "Sulk"},
      {"a name",
       [](Animator& a) {
         a.setNumber("Mood", 0);
         a.play("Opened");
       },
       1, "Opened"},
      {"the number of a name", [](Animator& a) { a.play(Animator::hash("Shake")); }, 1, "Shake"},
      {"switched off and on, it begins anew",
       [&](Animator& a) {
         a.play("Opened");
         frames(1, .1);
         a.setEnabled(false);
         a.setEnabled(true);
       },
       1, "Rest"},
  };
  for (const Case& one : cases) {
    one.act(*animator);
    frames(one.frames, .1);
    EXPECT_EQ(animator->state(), one.state) << one.what;
    // Cases with "pass" in their name aren't put back to Rest, because "after that pass" carries
    // on where the one before it stopped. Renaming a case can therefore change what is tested.
    if (std::string(one.what).find("pass") == std::string::npos) animator->play("Rest");
  }
}

TEST_F(AnimatorTest, AStateMovesCallsAndSwitches) {
  animator->setTrigger("Open");
  EXPECT_EQ(turn(), 0) << "not before its next update";
  // The first frame enters Open at 0 seconds and the next two lead to 0.2, half of its 0.4. Half
  // of the turn is 20 degrees, and half of the rise of 10 is added to the 100 where the lid
  // stands.
  frames(3, .1);
  EXPECT_NEAR(turn(), 20, .01);
  EXPECT_NEAR(y(), 105, .01) << "away from where it stands";
  EXPECT_FALSE(object->child("Light")->activeSelf());
  // These frames reach 0.3 and 0.4 seconds, where the event fires, and then Opened. That state has
  // keys for the rotation but none for y, so y falls back from 110 to 100.
  frames(3, .1);
  EXPECT_EQ(object->get<Receiver>()->opened, 1);
  EXPECT_NEAR(turn(), 40, .01);
  EXPECT_NEAR(y(), 100, .01) << "what this state leaves out is as before";
  EXPECT_TRUE(object->child("Light")->activeSelf());
  EXPECT_FALSE(object->child("Light")->get<Image>()->takesTouches());
}

TEST_F(AnimatorTest, ItOverrulesCodeOnlyWhileItIsOn) {
  animator->play("Shake");
  frames(1, .1);
  EXPECT_EQ(scale(), 1.5f);
  // Set while Shake is playing, the 7 is written over by the next frame and isn't remembered
  // either: Rest gives back the 1 from before.
  object->placement().setScale(7);
  frames(3, .1);
  EXPECT_EQ(scale(), 1) << "back in its first state";
  animator->play("Shake");
  frames(1, .1);
  animator->setEnabled(false);
  frames(3, .1);
  EXPECT_EQ(scale(), 1.5f) << "off, it leaves the last value";
  animator->setEnabled(true);
  frames(1, .1);
  EXPECT_EQ(scale(), 1) << "its own value is not what the thing was like";
  animator->setEnabled(false);
  // Here the scale no longer is the 1.5 that the animator left behind, so it counts as the thing's
  // new own value. Above, the untouched 1.5 was known as the animator's and gave way to 1.
  object->placement().setScale(3);
  animator->setEnabled(true);
  frames(1, .1);
  EXPECT_EQ(scale(), 3) << "what code has set is";
}

TEST_F(AnimatorTest, TheDefaultPoseCanBeHadAtOnce) {
  animator->play("Shake");
  frames(2, .1);
  animator->rebind();
  // No frame runs in this test after rebind(); advancing by no time at all must be enough to write
  // the pose.
  animator->advance(0);
  EXPECT_EQ(scale(), 1);
}

TEST_F(AnimatorTest, AnEventMayExchangeTheStates) {
  const XmlFile file("other.xml", "<animator><state name='Alone'/></animator>");
  // The event at 0.4 seconds replaces the data while the animator is still busy with the old one.
  // It must neither report the event twice nor go on to Opened.
  object->get<Receiver>()->next = std::make_shared<AnimatorData>(file);
  animator->setTrigger("Open");
  frames(8, .1);
  EXPECT_EQ(object->get<Receiver>()->opened, 1);
  EXPECT_EQ(animator->state(), "Alone");
}

TEST_F(AnimatorTest, AFaultyFileIsRefusedWithItsLine) {
  const std::pair<const char*, const char*> cases[] = {
      {"<animator/>", "animators.xml:1: an animator without states"},
      {"<animator>\n<state name='A' next='B'/></animator>", "animators.xml:2: no state \"B\""},
      {"<animator><state name='A'/>\n<go to='A' when='Tap'/></animator>",
       "animators.xml:2: no trigger, number or switch \"Tap\""},
      {"<animator><state name='A'><part>\n\n<key t='0' colour='1'/></part></state></animator>",
       "animators.xml:3: no \"colour\" to set"},
      {"<animator><state name='A'><part><key t='0' Image.size='1'/></part></state></animator>",
       "animators.xml:1: no field \"Image.size\""},
      {"<animator><state name='A' lenght='2'/></animator>", "animators.xml:1: state has no \"lenght\""},
  };
  // Each case has its own try, so one that is wrongly accepted or gives another message doesn't
  // keep the rest from being checked.
  for (const auto& [xml, fault] : cases) try {
      const AnimatorData data(XmlFile("animators.xml", xml));
      ADD_FAILURE() << xml;
    } catch (const DataError& failure) {
      EXPECT_STREQ(failure.what(), fault);
    }
}
