// A child wins a sticker and puts it on the board.
#include "engine/platform/Input.h"
#include "gameplay/GamePlayClose.h"
#include "gameplay/rewards/StickerDraggable.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

class StickerTest : public RoundTest {
 protected:
  static constexpr const char* tray = "StickerBottomScroll/StickerParent";

  void earn() {
    ASSERT_TRUE(child.choose("Multiplication"));
    ASSERT_TRUE(child.earn("CollectSticker"));
    driver.wait(6.2);
  }
  static void won(int sticker, int slot) {
    store().OnWriteStickersData(std::to_string(sticker), "Block" + std::to_string(slot));
  }
  /// "7 Block3, 51 Block4"
  static std::string stored() {
    std::string all;
    for (const pugi::xml_node record : store().getCurrentChildData("StickersData").children())
      all += std::string(all.empty() ? "" : ", ") + record.attribute("StickerName").value() + " " +
             record.attribute("StickerParentName").value();
    return all;
  }
  std::string sticker(int place) { return driver.get(tray).child(place)->name(); }
  Vec2 at(int place) { return Finger::middle(*driver.get(tray).child(place)); }
  Vec2 slot(int number) { return driver.middle("ParentObject/Block" + std::to_string(number)); }
  bool isNextShown() { return driver.find("Next/NextButton") && driver.get("Next").activeInHierarchy(); }
};

}  // namespace

TEST_F(StickerTest, OneGoesToTheNearestFreePlaceAndIsKept) {
  for (int i = 1; i <= 14; ++i) won(i, i);
  // No picture, no place, one that is taken by now, and what can't be either
  won(500, 16);
  won(80, 99);
  won(81, 14);
  store().OnWriteStickersData("../Stickers/1", "Block17/Bubble");
  store().OnWriteStickersData("", "");
  earn();
  // The newest 13 count, and all stay stored.
  EXPECT_EQ(driver.get(tray).childCount(), 91 - 10);
  EXPECT_TRUE(driver.find("Block7/7"));
  EXPECT_TRUE(driver.find("Block14/81"));
  EXPECT_FALSE(driver.find("Block14/14"));
  EXPECT_FALSE(driver.find("Block6/6"));
  EXPECT_EQ(stored().substr(0, 17), "1 Block1, 2 Block");

  const std::string taken = sticker(2), before = stored();
  driver.press(at(2));
  // Over a place that is taken, nearer to 16 than to 18
  driver.moveTo(slot(17) - Vec2{0, 30});
  driver.moveTo(slot(16) + Vec2{40, 0});
  driver.release();
  EXPECT_EQ(stored(), before + ", " + taken + " Block16");
  EXPECT_TRUE(driver.find("Block16/" + taken));
  EXPECT_EQ(store().GetCurrentChildValueString("isStickerHint"), "1");
  ASSERT_TRUE(child.next());
}

TEST_F(StickerTest, LetGoBesideTheBoardItComesHome) {
  earn();
  EXPECT_TRUE(driver.find("Hand_ClickParent"));
  const std::string taken = sticker(1);
  const Vec2 home = at(1);
  driver.press(home);
  driver.moveTo({home.x, 20});
  EXPECT_FALSE(driver.find("Hand_ClickParent"));
  driver.release();
  driver.wait(1);
  EXPECT_EQ(stored(), "");
  EXPECT_EQ(at(1), home);
  EXPECT_FALSE(isNextShown());
  // It can be taken again, also when the game was hidden meanwhile.
  driver.press(home);
  driver.moveTo(slot(9));
  runtime().setPaused(true);
  runtime().setPaused(false);
  driver.release();
  driver.wait(1);
  EXPECT_EQ(stored(), "");
  driver.drag(std::string(tray) + "/" + taken, "ParentObject/Block9");
  EXPECT_EQ(stored(), taken + " Block9");
}

TEST_F(StickerTest, ASecondFingerTakesNothingAlong) {
  earn();
  const std::string first = sticker(0);
  driver.press(at(0));
  driver.moveTo(slot(8));
  const Vec2 held = driver.middle(first + "_1");
  // The gap of the one that is held, another sticker, and the arrow
  for (const Vec2 from : {at(0), at(3), driver.middle("Bottom-Board/Next")}) {
    Finger(runtime(), 1).drag(from, slot(1));
    driver.wait(0.5);
    EXPECT_EQ(driver.middle(first + "_1"), held);
  }
  EXPECT_EQ(stored(), "");
  driver.release();
  EXPECT_EQ(stored(), first + " Block8");
}

TEST_F(StickerTest, LeftWithAStickerInHandNoneIsLostNorStuck) {
  earn();
  driver.press(at(0));
  driver.moveTo(slot(8));
  host().IsSliderCall = true;
  StackManager::Instance()->OnBackButtonPressed(true);
  ASSERT_TRUE(child.waitForMenu());
  driver.release();
  EXPECT_FALSE(GamePlayClose::isDragObject);
  EXPECT_EQ(stored(), "");
}

TEST_F(StickerTest, TheArrowsLeadThroughTheTrayWhichNeverCutsASticker) {
  ASSERT_TRUE(child.choose("Multiplication"));
  ASSERT_TRUE(child.earn("CollectSticker"));
  driver.wait(5);  // the row is still coming
  const Selectable& back = *driver.get("Bottom-Board/Previous").get<Selectable>();
  const Selectable& on = *driver.get("Bottom-Board/Next").get<Selectable>();
  EXPECT_FALSE(back.interactable());
  std::set<std::string> seen;
  const auto look = [&] {
    const Placement& view = driver.get("StickerBottomScroll").placement();
    int whole = 0;
    for (const Ref<Object>& sticker : driver.get(tray).children()) {
      const Rect place = sticker->placement().boundsIn(view), window = view.rect();
      if (place.right() <= window.x || place.x >= window.right()) continue;
      EXPECT_TRUE(place.x >= window.x && place.right() <= window.right()) << sticker->name() << " is cut";
      seen.insert(sticker->name());
      ++whole;
    }
    EXPECT_EQ(whole, 6);
  };
  const auto press = [&](const char* arrow) {
    driver.tap(std::string("Bottom-Board/") + arrow);
    driver.wait(1.2);
    look();
  };
  press("Next");
  press("Previous");
  EXPECT_FALSE(back.interactable());
  int steps = 0;
  for (; on.interactable() && steps < 30; ++steps) press("Next");
  EXPECT_EQ(steps, 15);
  EXPECT_EQ(seen.size(), 91u);
  press("Previous");
  EXPECT_TRUE(on.interactable());
}
