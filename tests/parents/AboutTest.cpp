// The makers' own page: a picture book that fits in every language, a rail that leads through it, and small
// pages whose buttons ask children to fetch a grown-up.
#include "engine/platform/Settings.h"
#include "engine/ui/Canvases.h"
#include "localisation/LocaleManager.h"
#include "parents/about/AboutusNew.h"
#include "tests/OtherPrograms.h"
#include "tests/PopupFixture.h"
#include "tests/Speech.h"
#include "tests/parents/Answer.h"
#include "tools/play/ChildEyes.h"

using namespace engine;

namespace {

class AboutTest : public PopupFixture {
 protected:
  void openPage() {
    open("AboutUs_Popup");
    driver.wait(1);
  }
  void tap(const std::string& button) {
    ASSERT_TRUE(driver.waitUntil([] { return InputController::canInput(); }));
    driver.tap(button);
    driver.wait(1.2);
  }
  static AboutusNew& page() { return *AboutusNew::Instance(); }
};

/// How far up the screen something reaches.
float topOf(const Object& object) { return eyes::roomOf(object).top(); }

}  // namespace

TEST_F(AboutTest, TheRailLeadsToEachChapter) {
  openPage();
  const Object& view = driver.get("OurStory/View");
  for (const int chapter : {4, 2, 6, 1}) {
    SCOPED_TRACE(chapter);
    const std::string number = std::to_string(chapter);
    tap("Marks/Dot" + number);
    const Object& picture = driver.get("Chapter" + number + "/Picture");
    EXPECT_LE(topOf(picture), topOf(view));
    EXPECT_GE(eyes::roomOf(picture).y, eyes::roomOf(view).y - 1) << "all of it is seen";
    EXPECT_NEAR(eyes::roomOf(driver.get("Marks/Leaf")).center().y,
                eyes::roomOf(driver.get("Marks/Dot" + number)).center().y, 3);
  }
}

TEST_F(AboutTest, ItFitsInLongLanguages) {
  for (const char* language : {"EN", "DE", "TA", "AR", "HI", "ML"}) {
    SCOPED_TRACE(language);
    LocaleManager::Instance()->ChangeLocale(language);
    ASSERT_TRUE(driver.waitForArrival(hasTexts));
    openPage();
    const auto smallest = [](const Object& place) {
      float size = 100;
      const std::function<void(const Object&)> look = [&](const Object& object) {
        if (const Ref<Text> text = object.get<Text>(); text && !text->string().empty())
          size = std::min(size, text->shownSize());
        for (const Ref<Object>& child : object.children())
          if (child->activeSelf()) look(*child);
      };
      look(place);
      return size;
    };
    EXPECT_GE(smallest(*page().scroll->content), 17);
    page().showLetter();
    driver.wait(0.2);
    EXPECT_GE(smallest(*page().ForParentContent), 13);
    StackManager::Instance()->OnBackButtonPressed(true);
    driver.wait(0.5);
  }
}

TEST_F(AboutTest, FactsAreSwipedFromFirstToLast) {
  openPage();
  tap("Btn_ForParents");
  const Rect view = eyes::roomOf(driver.get("ForParents/Facts"));
  for (int fact = 1; fact <= 5; ++fact) {
    const std::string page = "Fact" + std::to_string(fact) + "/Picture";
    EXPECT_TRUE(view.contains(eyes::roomOf(driver.get(page)).center())) << fact;
    driver.drag(page, "ForParents/Letter");
    driver.wait(0.6);
  }
}

TEST_F(AboutTest, APressedButtonStaysReadableInArabic) {
  LocaleManager::Instance()->ChangeLocale("AR");
  ASSERT_TRUE(driver.waitForArrival(hasTexts));
  openPage();
  tap("Btn_ForParents");
  // It is turned round like the row in which it stands.
  const float turned = driver.get("ForParents/More/WhyItsFree").placement().scale().x;
  tap("WhyItsFree");
  EXPECT_EQ(top(), "WhyItsFree");
  StackManager::Instance()->OnBackButtonPressed(true);
  EXPECT_EQ(driver.get("ForParents/More/WhyItsFree").placement().scale().x, turned);
}

TEST_F(AboutTest, ChildrenFetchAGrownUpToShare) {
  OtherPrograms programs(driver);
  openPage();
  tap("Chapter1/Words/Share");
  ASSERT_EQ(top(), "ParentSectionPopUp");
  EXPECT_FALSE(programs.wasAsked("xdg-email"));
  for (const char digit : answerTo(questionAtGate(driver))) driver.tap(keyOf(digit));
  EXPECT_NE(programs.asked("xdg-email"), "");
  EXPECT_EQ(top(), "AboutUs_Popup");
  tap("Btn_ForParents");
  for (const char* name : {"OurMissionPrefab", "WhyItsFree", "ShareKidsEdu", "WayToSupportShare"}) {
    tap(name);
    ASSERT_EQ(top(), name);
    tap(std::string(name) + "/Panel/General");
    EXPECT_EQ(top(), "ParentSectionPopUp");
    StackManager::Instance()->OnBackButtonPressed(true);
    driver.wait(0.5);
    tap(std::string(name) + "/Panel/Close");
    EXPECT_EQ(top(), "AboutUs_Popup");
  }
  tap("AboutUs_Popup/Content/Close");
  EXPECT_EQ(top(), "MainScreen");
}
