// Clips as they are written, composed of motions.
#include "tools/builder/CharacterClips.h"

#include <gtest/gtest.h>

#include "tools/play/TemporaryFolder.h"

using namespace builder;
using engine::SkeletonData;

namespace {

/// In one second "raise" turns the arm to 90 degrees and "swing" there and back; "show" can wait at 0.5 s.
constexpr const char* motions = R"(<motions>
  <motion id="idle" length="2" loop="yes"><part id="arm"><key t="0" r="0"/><key t="1" r="1"/><key t="2" r="0"/></part></motion>
  <motion id="raise" length="1" loop="no" next="raised">
    <event t="0.5" name="half"/><part id="arm"><key t="0" r="0" ease="linear"/><key t="1" r="90"/></part></motion>
  <motion id="raised" length="1" loop="yes"><part id="arm"><key t="0" r="90"/></part></motion>
  <motion id="swing" length="1" loop="yes"><event t="0.5" name="top"/>
    <part id="arm"><key t="0" r="0" ease="linear"/><key t="0.5" r="40" ease="linear"/><key t="1" r="0"/></part></motion>
  <motion id="show" length="1" loop="no" hold="0.5">
    <part id="arm"><key t="0" r="0" ease="linear"/><key t="0.5" r="60" ease="linear"/><key t="1" r="0"/></part></motion>
  <motion id="talk" length="1" loop="yes"><part id="mouth"><key t="0" shape="open"/></part><part id="arm"><key t="0" r="5"/></part></motion>
</motions>)";

// The constructor writes the motions once; each test then hands compose() the text of its clips
// and examines the skeleton that comes back.
class ClipsTest : public testing::Test {
 protected:
  ClipsTest() { writeFile(path("motions.xml"), motions); }
  Path path(const std::string& name) const { return Path(folder.path) / name; }

  SkeletonData compose(const std::string& clips) {
    SkeletonData data;
    data.parts = {{"arm", -1, {}, 0, 1, {}}, {"mouth", -1, {}, 1, 1, {{"smile", "", {}}, {"open", "", {}}}}};
    data.prepare();
    writeFile(path("clips.xml"), "<all>\n<clips for='zorbi pemmi=PM_'>\n" + clips + "</clips></all>");
    addClips(XmlFile(path("clips.xml")), MotionBook({path("motions.xml")}), "pemmi", data);
    data.prepare();
    return data;
  }
  TemporaryFolder folder;
};

}  // namespace

TEST_F(ClipsTest, WhatTheyShow) {
  struct Case {
    const char* clip;
    double length;
    /// How far the arm is turned at these moments.
    std::vector<std::pair<double, double>> turns;
  };
  // Half of raise at double speed lasts 0.25 s. At 1.25 s the looping swing is 0.25 s into its
  // second round: 40 * 0.25 / 0.5 = 20. A longer raise goes on as raised, at 90. In the middle of
  // a blend, at 1.1 s, 90 from raise and 8 from swing make 49; with blend 0 the 8 is there at
  // once. Swing ends at 0, where show begins, and show's 12 comes out unmixed. A join of 0.2 leads
  // from 90 back to the first pose.
  const Case cases[] = {
      {"<clip name='a' motion='raise'/>", 1, {{0, 0}, {.5, 45}, {1, 90}}},
      {"<clip name='a' motion='raise' from='0.5' speed='2'/>", .25, {{0, 45}, {.25, 90}}},
      {"<clip name='a' motion='swing' length='2.5'/>", 2.5, {{1.25, 20}, {2.5, 40}}},
      {"<clip name='a' motion='raise' length='2.5'/>", 2.5, {{.5, 45}, {2, 90}}},
      {"<clip name='a'><play motion='raise'/><play motion='swing'/></clip>",
       2,
       {{1, 90}, {1.1, 49}, {1.3, 24}}},
      {"<clip name='a'><play motion='raise'/><play motion='swing' blend='0'/></clip>", 2, {{1.1, 8}}},
      {"<clip name='a'><play motion='swing'/><play motion='show'/></clip>", 2, {{1.1, 12}, {1.5, 60}}},
      {"<clip name='a' motion='raise' length='1.2' join='0.2'/>", 1.2, {{1, 90}, {1.1, 45}, {1.2, 0}}},
      {"<clip name='a' motion='raise'><talk/></clip>", 1, {{.5, 45}}},
  };
  for (const Case& one : cases) {
    const SkeletonData data = compose(one.clip);
    const SkeletonData::Clip* clip = data.clip("a");
    ASSERT_TRUE(clip);
    EXPECT_NEAR(clip->length, one.length, 1e-4) << one.clip;
    for (const auto& [time, turn] : one.turns)
      EXPECT_NEAR(data.pose(clip, time).parts[0][SkeletonData::Turn], turn, .01)
          << one.clip << " at " << time;
  }
}

TEST_F(ClipsTest, AMotionWaitsWhereItCanAndBreathes) {
  // Show itself takes 1 s, so it waits the other 4 s at its hold, from 0.5 to 4.5 s. At 4.75 s it
  // is halfway back from 60, at 30.
  const SkeletonData data = compose("<clip name='a' motion='show' length='5'/>");
  const auto turn = [&](double time) { return data.pose(data.clip("a"), time).parts[0][SkeletonData::Turn]; };
  EXPECT_NEAR(turn(.5), 60, .01);
  // While it waits, the arm may sway by about a degree.
  EXPECT_NEAR(turn(2.5), 60, 1.01);
  EXPECT_NE(turn(2.5), turn(3)) << "he isn't frozen";
  EXPECT_NEAR(turn(4.75), 30, .01);
}

TEST_F(ClipsTest, SpeechMovesTheMouthAlone) {
  // The talk runs from 0.2 to 0.7 s; before and after it the mouth has shape 0.
  const SkeletonData data = compose("<clip name='a' motion='raised'><talk at='0.2' length='0.5'/></clip>");
  const auto mouth = [&](double time) {
    return data.pose(data.clip("a"), time).parts[1][SkeletonData::Shape];
  };
  EXPECT_EQ(mouth(.1), 0);
  EXPECT_EQ(mouth(.4), 1);
  EXPECT_EQ(mouth(.8), 0);
  // Talk has a key of 5 degrees for the arm too, which must not replace the 90 of raised.
  EXPECT_EQ(data.pose(data.clip("a"), .4).parts[0][SkeletonData::Turn], 90);
}

TEST_F(ClipsTest, NamesAndEvents) {
  // At speed 0.8 a round of swing takes 1.25 s, with its top after 0.625 s. Behind the 1 s of
  // raise that gives 1.625 and 2.875. An event at 3 s, the very end, still lies within the clip;
  // raise's own event "half" isn't asked for and doesn't appear.
  const SkeletonData data = compose(
      "<clip name='Walk/Zo_Walk'><play motion='raise'/><play motion='swing' length='2' speed='0.8'/>"
      "<event each='top' name='Play_Audio'/><event t='3' name='last'/></clip>");
  const SkeletonData::Clip* clip = data.clip("Walk/PM_Walk");
  ASSERT_TRUE(clip);
  std::string events;
  for (const engine::KeyedEvent& event : clip->events)
    events += event.name + " " + std::to_string(event.time).substr(0, 5) + " ";
  EXPECT_EQ(events, "Play_Audio 1.625 Play_Audio 2.875 last 3.000 ");
}

TEST_F(ClipsTest, FaultsSayWhereTheyAre) {
  // An event at a wrong time is reported on the line of its clip, an unmatched "each" on the line
  // of the event.
  const std::pair<const char*, const char*> cases[] = {
      {"<clip name='a' motion='jump'/>", "clips.xml:3: no motion \"jump\""},
      {"\n<clip name='a' motion='talk' sped='2'/>", "clips.xml:4: clip has no \"sped\""},
      {"<clip name='a' motion='talk'>\n<event t='9' name='x'/></clip>",
       "clips.xml:3: an event outside the clip"},
      {"<clip name='a' motion='talk'>\n<event each='top' name='x'/></clip>",
       "clips.xml:4: its motions bring no such event"},
      {"<clip name='a' length='1'><play motion='raise'/><play motion='raise'/></clip>",
       "clips.xml:3: its motions last 2 s"},
      {"<clip name='a' motion='talk' only='wing'/>", "clips.xml:3: no motion moves \"wing\""},
      {"<clip name='a' motion='talk'/>\n<clip name='a' motion='talk'/>",
       "clips.xml:4: there is another clip of this name"},
  };
  // The try is the whole body of the loop, so a case that fails doesn't keep the later ones from
  // being checked.
  for (const auto& [clips, fault] : cases) try {
      compose(clips);
      ADD_FAILURE() << clips;
    } catch (const engine::DataError& failure) {
      EXPECT_EQ(failure.what(), folder.path + "/" + fault);
    }
}
