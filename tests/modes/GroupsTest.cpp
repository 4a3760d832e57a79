// Counting groups: a child counts thing by thing, group by group, and finds the answer, counted or not.
#include <set>

#include "engine/platform/Preferences.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "modes/learning/Learning_Mode.h"
#include "modes/learning/Learning_Mode_Main_Object.h"
#include "tests/RoundTest.h"
#include "tools/play/Answers.h"
#include "tools/play/ChildEyes.h"
#include "tools/play/Finger.h"

using namespace engine;

namespace {

// Drives rounds of Learning_Mode with a simulated finger and checks the count, the helping hand,
// the tiles and what is stored afterwards. A test enters the mode either as a new child or through
// begin(), then reads the round's numbers from mode() and the progress of the count from host().
// deal() swaps the picture under a running round, but the host's counters still belong to the old
// one, so a test that goes on counting has to set them itself.
class GroupsTest : public RoundTest {
 protected:
  /// A round that isn't the first of this child.
  void begin() {
    // The flag has to be stored before the mode is chosen. Without it the round is the guided one,
    // with 2 x 3 and a hand, as in the first test.
    store().SetCurrentChildValue("isModeLearningHelp", "1", true);
    ASSERT_TRUE(child.choose("Learning"));
  }
  static Learning_Mode& mode() { return *host().currentGameMode->get<Learning_Mode>(); }
  static Object& bottom() { return *host().currentGameMode->child("ModeGameplay/Main-Board/Bottom-Panel"); }
  // The number is read from the first child of the thing, so that child must carry a Text.
  std::string label(const std::string& thing) { return driver.get(thing).child(0)->get<Text>()->string(); }
  bool isHandSeen() { return bool(driver.find("Hand_ClickParent")); }

  /// Another picture takes the place of the round's.
  Ref<Learning_Mode_Main_Object> deal(const std::string& name, int groups, int things) {
    // The old picture has to be gone before the new one is spawned: tests read the new one as
    // bottom().child(0), and paths such as Object_1/Grey_Body/Object_1 would otherwise fit both.
    for (const Ref<Object>& old : bottom().children()) destroyNow(*old);
    const Ref<Object> made = StackManager::Instance()->SpawnPrefabFromResources(
        "Prefabs/LearningMode_Object/" + name, true, bottom(), true);
    const Ref<Learning_Mode_Main_Object> picture = made->get<Learning_Mode_Main_Object>();
    // Groups come first, then the things in each: 5 and 3 give 15 things to count.
    picture->Object_Instantiate(groups, things);
    picture->Object_Starting_Animation();
    // The starting animation gets its time here, so that callers don't tap or measure a picture
    // that has only begun to move.
    driver.wait(0.6);
    return picture;
  }
};

}  // namespace

// Follows the guided round in the order a child meets it: tiles are locked until the things are
// counted, then the hand points to the answer, and solving the round stores the flag that begin()
// sets by hand.
TEST_F(GroupsTest, InTheFirstRoundAHandShowsHowToCountAndWhatToAnswer) {
  ASSERT_TRUE(child.choose("Learning"));
  EXPECT_EQ(mode().First_Number, 2);
  EXPECT_EQ(mode().Second_Number, 3);
  ASSERT_TRUE(driver.find("Candy_Plate"));
  driver.press(driver.middle("Answer-Board/Option_1"));
  EXPECT_FALSE(host().isDragObject) << "first count";
  driver.release();

  ASSERT_TRUE(driver.waitUntil([&] { return isHandSeen(); }, 3));
  // One of the three things in the first group is counted, which sends the hand away. It has to
  // come back by itself for the two that are left.
  driver.tap("Object_1/Grey_Body/Object_1");
  EXPECT_FALSE(isHandSeen());
  EXPECT_TRUE(driver.waitUntil([&] { return isHandSeen(); }, 8)) << "two are left to count";
  // Six is the whole round, 2 x 3, including the thing that was tapped above.
  countThings(driver, 6);
  ASSERT_TRUE(driver.waitUntil([&] { return isHandSeen() && InputController::canInput(); }, 5));
  // This drop doesn't answer the round. The same tile is pressed again below, and the answer is
  // given only at the end.
  driver.drag(tile(true), "Zorbi", 0.2);
  driver.press(driver.middle(tile(true)));
  EXPECT_FALSE(isHandSeen()) << "a tile is held";
  driver.release();
  EXPECT_TRUE(driver.waitUntil([&] { return isHandSeen(); }, 1));
  child.answer(true);

  ASSERT_TRUE(child.next());
  EXPECT_EQ(store().GetCurrentChildValueString("isModeLearningHelp"), "1");
  EXPECT_EQ(store().GetCurrentChildValueString("isModeLearningFixEquation"), "");
  const pugi::xml_node line = store().getCurrentChildData("ReportData").first_child();
  EXPECT_STREQ(line.attribute("Equation").value(), "2 x 3 = 6");
  EXPECT_STREQ(line.attribute("ModeName").value(), "txt_learning");
  EXPECT_FALSE(driver.find("Candy_Plate")) << "never the same picture twice";
  EXPECT_FALSE(driver.find("Hand_ClickParent"));
}

// Taps are refused for three different reasons here: too soon after the last one, on a thing
// already counted, or in a group whose turn hasn't come.
TEST_F(GroupsTest, TheCountGoesOnFromGroupToGroupAndEachThingCountsOnce) {
  begin();
  countThings(driver, 1);
  EXPECT_EQ(label("Object_1/Grey_Body/Object_1"), "1");
  driver.tap("Object_1/Grey_Body/Object_2");
  EXPECT_EQ(host().tapObjectCount, 1) << "too quick";
  // With the pause over, the next tap can't be refused for being too quick, so it proves that a
  // counted thing isn't counted again.
  driver.wait(0.6);
  driver.tap("Object_1/Grey_Body/Object_1");
  EXPECT_EQ(host().tapObjectCount, 1) << "counted already";
  EXPECT_FALSE(driver.get("Object_2/Grey_Body/Object_1").get<Image>()->takesTouches()) << "not its turn";
  const int all = mode().Final_Result, inGroup = mode().Second_Number;
  countThings(driver, all);
  EXPECT_EQ(host().tapObjectCount, all);
  // The count doesn't start anew in the second group: with 3 things in each, its first thing is
  // labelled 4.
  EXPECT_EQ(label("Object_2/Grey_Body/Object_1"), std::to_string(inGroup + 1));
  driver.wait(4);
  child.answer(true);
  EXPECT_TRUE(child.waitForNext());
}

// Answers after a single thing has been counted. Later taps must leave the count at 1, the group
// has to shrink back, and the label of the counted thing has to stay readable.
TEST_F(GroupsTest, TheAnswerEndsTheCounting) {
  begin();
  countThings(driver, 1);
  child.answer(true);
  driver.wait(1);
  driver.tap("Object_1/Grey_Body/Object_2");
  EXPECT_EQ(host().tapObjectCount, 1);
  const Ref<Object> group = bottom().child(0)->descendant("Object_1");
  EXPECT_LT(group->placement().scale().x, 1) << "it goes back to its place";
  driver.wait(1);
  EXPECT_EQ(eyes::joined(eyes::readNumbers(bottom())), "1") << "what was counted can still be seen";
  EXPECT_TRUE(child.waitForNext());
  EXPECT_EQ(preferences().number("Mode_2_Display_Session", 0), 1);
}

// With one group there is no other to make room for, so it has to keep its full scale of 1 even
// after everything in it is counted.
TEST_F(GroupsTest, ASingleGroupStaysInTheMiddle) {
  begin();
  const Ref<Learning_Mode_Main_Object> picture = deal("Fish_Bowl", 1, 2);
  // The counters still describe the picture that was replaced. One group of 2 makes a total of 2,
  // so that the second tap completes the count.
  host().isLearingObjectTap = false;
  host().totalObjectCount = 2;
  picture->ObjectVisiable(false);
  for (const char* thing : {"Object_1/Grey_Body/Object_1", "Object_1/Grey_Body/Object_2"}) {
    // A tap that follows the last one too quickly is ignored, so the pause has to come before each
    // of them.
    driver.wait(0.6);
    driver.tap(thing);
  }
  EXPECT_EQ(host().tapObjectCount, 2);
  driver.wait(4);
  EXPECT_EQ(driver.get("Fish_Bowl/Object_1").placement().scale().x, 1);
  child.answer(true);
  EXPECT_TRUE(child.waitForNext());
}

TEST_F(GroupsTest, WhileOneFingerHoldsATileAnotherDoesNoHarm) {
  begin();
  driver.press(driver.middle(tile(true)));
  Finger other(runtime(), 1);
  other.tap(driver.middle("Object_1/Grey_Body/Object_1"));
  // The touches are taken away before the finger is lifted, so the release below belongs to a
  // press that no longer exists. Counting and answering must still work afterwards.
  eventSystem().loseAll();
  driver.release();
  driver.wait(1);
  countThings(driver, mode().Second_Number);
  child.answer(true);
  EXPECT_TRUE(child.next());
}

// Checks the lists of pictures as data, then deals each name once to see that the picture has room
// for its things in all five groups.
TEST_F(GroupsTest, EverySizeOfGroupHasSixPicturesThatHoldIt) {
  begin();
  std::set<std::string> seen;
  const auto& rows = mode().learingModeScriptableData->lstLearningObjectName;
  ASSERT_EQ(rows.size(), 5u);
  // The largest size comes first because a name listed in several rows is dealt only the first
  // time. Going down, it is tried with the most things it has to hold. Row 4 holds the names for 5
  // things.
  for (int things = 5; things > 0; --things) {
    const auto& names = rows[static_cast<std::size_t>(things - 1)].lstObjectDisplayName;
    EXPECT_GE(names.size(), 6u);
    // Each ground needs two fitting names of its own, so that one is left when the other was shown
    // last.
    for (const auto& ground : mode().learingModeScriptableData->lstGround) {
      const auto isHere = [&](const auto& name) {
        return std::ranges::count(ground.lstObjectDisplayName, name);
      };
      EXPECT_GE(std::ranges::count_if(names, isHere), 2) << "the last picture doesn't come again";
    }
    for (const std::string& name : names) {
      if (!seen.insert(name).second) continue;
      SCOPED_TRACE(name);
      deal(name, 5, things);
      int shown = 0;
      // Only active things in active groups are added up. With 3 things in each of 5 groups the
      // sum has to be 15, so both a missing and a surplus thing show.
      for (const Ref<Object>& body : bottom().child(0)->children())
        for (int k = 1; body->activeSelf() && k <= 5; ++k)
          shown += body->child("Grey_Body/Object_" + std::to_string(k))->activeSelf();
      EXPECT_EQ(shown, 5 * things);
    }
  }
}
