// The first page of the parents' panel shows what leads somewhere, and nothing else.
#include "core/screens/ParentsRoute.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "parents/ShopController.h"
#include "parents/panel/Setting_Panel_New.h"
#include "tests/OtherPrograms.h"
#include "tests/PopupFixture.h"

using namespace engine;

namespace {

class HomeTest : public PopupFixture {
 protected:
  HomeTest() { settings().set("network", "wifi"); }
  void openPanel() {
    open("Setting_Panel");
    ASSERT_TRUE(driver.waitForArrival([this] { return bool(driver.find("HomeTab")); }));
    driver.wait(1);
  }
  void tap(const std::string& button) {
    ASSERT_TRUE(driver.waitUntil([] { return InputController::canInput(); })) << button;
    driver.tap(button);
    driver.wait(1.2);
  }
  void goBack() {
    StackManager::Instance()->OnBackButtonPressed(true);
    driver.wait(0.5);
  }
};

}  // namespace

TEST_F(HomeTest, MostFamiliesFindTheWaysInside) {
  openPanel();
  EXPECT_FALSE(driver.find("Plain/Last")) << "no stars, no messages";
  EXPECT_FALSE(driver.find("Right/Full"));
  tap("Plain/Others/Letter");
  EXPECT_EQ(top(), "AboutUs_Popup");
  EXPECT_TRUE(driver.find("AboutUs_Popup/Content/Pages/ForParents/Letter"));
  goBack();
  for (const auto& [button, list] : {std::pair{"ColoringPage", "Colouring"}, {"WorkSheet", "Calculating"}}) {
    tap(std::string("Plain/Sheets/") + button);
    ASSERT_TRUE(driver.waitForArrival([&] { return bool(driver.find(std::string("Sheets/") + list)); }));
    EXPECT_EQ(Setting_Panel_New::Instance()->currentActiveScreen, Setting_Panel_New::Worksheets);
    goBack();
  }
}

TEST_F(HomeTest, WithAddressesEachButtonHasItsPage) {
  settings().set("links address", "https://example.org/go/");
  settings().set("video channel", "https://example.org/videos");
  settings().set("store page", "https://example.org/store");
  ParentsRoute::Instance()->RateUsURL = "https://example.org/store";
  ShopController::IsValidCountryForShop = true;
  preferences().set("CurrentLaunchCountForInitalHelp", 2);
  preferences().set("IsReviewFlowCompleted", 1);
  openPanel();
  EXPECT_FALSE(driver.find("Right/Plain"));
  EXPECT_TRUE(driver.find("Dots/Dot3"));
  cleanLog.taken();
  const std::pair<const char*, const char*> links[] = {{"Follow/Youtube", "videos"},
                                                       {"Follow/Instagram", "go/Instagram"},
                                                       {"Follow/Pinterest", "go/Pinterest"},
                                                       {"Buttons/btnPrintable", "go/btnPrintable"},
                                                       {"Buttons/btnRateUs", "store"}};
  for (const auto& [button, page] : links) {
    tap(button);
    EXPECT_NE(cleanLog.taken().find(std::string("https://example.org/") + page), std::string::npos) << button;
  }
  tap("Side/btn_giphy");
  ASSERT_EQ(top(), "Animatedgifs_Popup");
  tap("Buttons/Tenor");
  EXPECT_NE(cleanLog.taken().find("go/Tenor"), std::string::npos);
  EXPECT_EQ(top(), "Setting_Panel");
}

TEST_F(HomeTest, ParentsAreToldWhenThereIsNoBrowser) {
  settings().set("links address", "https://example.org/go/");
  preferences().set("IsReviewFlowCompleted", 1);
  OtherPrograms programs(driver);
  programs.install("xdg-open", false);
  openPanel();
  tap("Follow/Instagram");
  EXPECT_TRUE(driver.waitForArrival([] { return top() == "NoBrowser"; }));
}
