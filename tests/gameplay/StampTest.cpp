// A child wins a stamp, which leaves its print in the book.
#include <set>

#include "engine/ui/Image.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

class StampTest : public RoundTest {
 protected:
  void earn() {
    ASSERT_TRUE(child.choose("Multiplication"));
    ASSERT_TRUE(child.earn("StampCollection"));
    driver.wait(5.5);
  }
  /// "7 Slot3, 12 Slot4"
  static std::string stored() {
    std::string all;
    for (const pugi::xml_node record : store().getCurrentChildData("StampsData").children())
      all += std::string(all.empty() ? "" : ", ") + record.attribute("StampName").value() + " " +
             record.attribute("StampParentName").value();
    return all;
  }
  std::string pictureOn(const std::string& part) { return driver.get(part).get<Image>()->picture()->name(); }
};

}  // namespace

TEST_F(StampTest, ThreeStandWhereTheOldestWereAndOneIsKept) {
  for (int i = 1; i <= 12; ++i) store().OnWriteStampData(std::to_string(i), "Slot" + std::to_string(i));
  const std::string before = stored();
  earn();
  std::set<std::string> places, pictures;
  for (const char* panel : {"MainPanel1", "MainPanel2", "MainPanel3"}) {
    places.insert(driver.get(panel).parent()->name());
    pictures.insert(pictureOn(std::string(panel) + "/stamp/top/stamp_sticker"));
  }
  EXPECT_EQ(places, (std::set<std::string>{"Slot1", "Slot2", "Slot3"}));
  EXPECT_EQ(pictures.size(), 3u);
  EXPECT_EQ(pictureOn("Slot4/StampImage"), "4");
  EXPECT_TRUE(driver.find("Hand_ClickParent"));

  const std::string place = driver.get("MainPanel2").parent()->name(),
                    picture = pictureOn("MainPanel2/stamp/top/stamp_sticker");
  driver.tap("MainPanel2");
  EXPECT_EQ(stored(), before + ", " + picture + " " + place);
  EXPECT_FALSE(driver.find("Hand_ClickParent"));
  // A second one, as soon as the gate is open
  InputController::Instance()->EnableInput();
  driver.tap("MainPanel1");
  ASSERT_TRUE(child.waitForNext());
  EXPECT_EQ(pictureOn(place + "/StampImage"), picture);
  EXPECT_EQ(stored(), before + ", " + picture + " " + place);
  ASSERT_TRUE(child.next());
}

TEST_F(StampTest, NextAndBackInOneFrameLoseNothing) {
  // Records that fit nothing
  store().OnWriteStampData("900", "Slot1");
  store().OnWriteStampData("3", "Slot2/StampImage");
  store().SetCurrentChildValue("isStampHelp", "1", true);
  const std::string before = stored();
  earn();
  EXPECT_FALSE(driver.find("Hand_ClickParent"));
  driver.tap("MainPanel3");
  const std::string after = stored();
  EXPECT_GT(after.size(), before.size());
  goHomeDuringNext();
  EXPECT_FALSE(driver.find("StampCollection"));
  EXPECT_EQ(stored(), after);
}
