// Parents are asked for stars at a few moments, and never again once the store's page was offered. Five stars
// lead there, and fewer to a message that arrives or stays.
#include <fstream>

#include "engine/platform/Http.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/ui/InputField.h"
#include "localisation/LocaleManager.h"
#include "parents/stars/Rating.h"
#include "parents/stars/StarForRateUs.h"
#include "tests/GameTest.h"
#include "tests/HttpsServer.h"
#include "tests/PopupFixture.h"
#include "tests/Speech.h"

using namespace engine;
using rating::Occasion;

namespace {

void setAddresses() {
  settings().set("store page", "https://example.org/store");
  settings().set("translation feedback address", "https://example.org/words");
}

class StarRulesTest : public GameTest {
 protected:
  /// Somebody opens the panel, and is asked if it is time.
  static Occasion visit() {
    preferences().set("SettingPanelLaunchCount", preferences().number("SettingPanelLaunchCount", 0) + 1);
    const Occasion why = rating::occasion();
    rating::asked(why);
    return why;
  }
};

}  // namespace

TEST_F(StarRulesTest, TheQuestionComesAtItsVisitsOnly) {
  using enum Occasion;
  struct Family {
    const char* name;
    bool isNew;
    /// Given at a visit; the question comes back, or not.
    int atVisit, stars;
    std::vector<Occasion> visits;
  };
  const Family families[] = {
      {"new", true, 0, 0, {None, FirstVisits, None, None, None, FourVisitsLater, None, None, None, None}},
      {"old", false, 0, 0, {FirstVisits, None, None, None, FourVisitsLater, None, None, None, None, None}},
      {"few stars", true, 2, 3, {None, FirstVisits, None, None, None, AfterFewStars, None, None, None, None}},
      {"few stars late",
       true,
       6,
       1,
       {None, FirstVisits, None, None, None, FourVisitsLater, None, None, None, AfterFewStars}},
      {"five stars",
       true,
       2,
       5,
       {None, FirstVisits, StoreReview, None, None, FourVisitsLater, None, None, None, None}}};
  for (const Family& family : families) {
    SCOPED_TRACE(family.name);
    preferences().removeAll();
    setAddresses();
    preferences().set("IsNewUser", family.isNew ? 1 : 0);
    preferences().set("IsAndroidVersionAboveSix", 1);
    for (std::size_t i = 0; i < family.visits.size(); ++i) {
      EXPECT_EQ(visit(), family.visits[i]) << "visit " << i + 1;
      if (static_cast<int>(i) + 1 == family.atVisit) rating::given(family.stars);
    }
  }
}

TEST_F(StarRulesTest, NobodyIsAskedInVain) {
  preferences().set("IsAndroidVersionAboveSix", 1);
  EXPECT_EQ(rating::occasion(), Occasion::None) << "no addresses";
  setAddresses();
  EXPECT_EQ(rating::occasion(), Occasion::FirstVisits);
  preferences().set("IsReviewFlowCompleted", 1);
  EXPECT_EQ(rating::occasion(), Occasion::None) << "the store's page was offered";
}

namespace {

class StarsTest : public PopupFixture {
 protected:
  StarsTest() {
    setAddresses();
    settings().set("network", "wifi");
    preferences().set("IsReviewFlowCompleted", 0);
  }
  /// The panel asks at its second visit.
  void waitForQuestion() {
    preferences().set("SettingPanelLaunchCount", 1);
    open("Setting_Panel");
    ASSERT_TRUE(driver.waitForArrival([] { return top() == "StarForGame"; }));
    driver.wait(1);
  }
  static int stored(const char* key) { return preferences().number(key, 0); }
};

}  // namespace

TEST_F(StarsTest, FiveLeadToTheStoreAndNobodyAsksAgain) {
  waitForQuestion();
  driver.tap("star_2");
  driver.wait(1);
  driver.tap("star_5");
  driver.wait(1.5);
  EXPECT_FALSE(driver.find("StarForGame/MainContent/Stars/Thanks")) << "it can still be changed";
  driver.wait(1);
  EXPECT_TRUE(driver.find("StarForGame/MainContent/Stars/Thanks"));
  driver.wait(3);
  EXPECT_EQ(top(), "Setting_Panel");
  EXPECT_EQ(stored("GivenNumberOfStar"), 5);
  driver.wait(2.5);
  EXPECT_EQ(top(), "RateForGame") << "this store has no form of its own";
  EXPECT_EQ(rating::occasion(), Occasion::None);

  press("RateForGame/Panel/Close");
  open("StarForGame");
  driver.tap("star_5");
  driver.wait(8);
  EXPECT_EQ(top(), "RateForGame") << "for those who give some unasked";
}

TEST_F(StarsTest, ASlideGivesAsManyAsLieUnderIt) {
  for (const char* language : {"EN", "AR"}) {
    LocaleManager::Instance()->ChangeLocale(language);
    // Only then the row turns round.
    ASSERT_TRUE(driver.waitForArrival(hasTexts));
    open("StarForGame");
    driver.wait(2);
    driver.drag("star_1", "star_4");
    EXPECT_EQ(driver.get("StarForRateUs").get<StarForRateUs>()->curr_Star, 4) << language;
    StackManager::Instance()->OnBackButtonPressed(true);
    driver.wait(1);
  }
}

TEST_F(StarsTest, ThanksAreForMessagesThatArrive) {
  const TemporaryFolder folder;
  std::ofstream(folder.path + "/words") << "thanks";
  HttpsServer server(folder.path);
  settings().set("certificates", server.certificate());
  settings().set("translation feedback address", server.address() + "/words");
  waitForQuestion();
  driver.drag("star_1", "star_3");
  driver.wait(2.5);
  const std::string side = "StarForGame/MainContent/Message/Panel/Side/";
  ASSERT_TRUE(driver.find(side + "Field"));
  driver.tap(side + "Field");
  driver.type("More puzzles!");
  const auto send = [&] {
    driver.tap(side + "Buttons/Send");
    driver.wait(0.6);
  };
  server.fault = HttpsServer::Fault::Missing;
  send();
  ASSERT_TRUE(driver.waitForArrival([] { return top() == "NoInternetConnectionErrorPopup"; }));
  StackManager::Instance()->OnBackButtonPressed(true);
  EXPECT_EQ(driver.get(side + "Field").get<InputField>()->text(), "More puzzles!");
  server.fault = HttpsServer::Fault::None;
  driver.wait(0.5);
  send();
  EXPECT_TRUE(
      driver.waitForArrival([&] { return bool(driver.find("StarForGame/MainContent/Stars/Thanks")); }));
  driver.wait(2.5);
  EXPECT_EQ(top(), "Setting_Panel");
  EXPECT_EQ(stored("GivenNumberOfStar"), 3);
  EXPECT_EQ(stored("DisLikeCounter"), 1);
}

TEST_F(StarsTest, ClosedInTheMiddleTheyStillCount) {
  waitForQuestion();
  driver.tap("star_4");
  driver.wait(0.3);
  driver.key(Key::Escape);
  driver.wait(1);
  EXPECT_EQ(top(), "Setting_Panel");
  EXPECT_EQ(stored("GivenNumberOfStar"), 4);
  EXPECT_EQ(stored("NextAutoStarPopUpLaunchCount"), 6);
}
