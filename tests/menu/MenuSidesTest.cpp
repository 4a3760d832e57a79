// What stands around the menu's cards: which of it is shown, what it leads to, and what it remembers.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/Game.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "core/startup/GameAssetManager.h"
#include "engine/object/World.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "menu/CharacterIntroController.h"
#include "menu/LionSpineMainScreenController.h"
#include "menu/MainScreen.h"
#include "profiles/MultiUserController.h"
#include "tools/play/Child.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

std::string top() { return StackManager::Instance()->GetPeekScreenName(); }

/// A game whose links are set.
class MenuSidesTest : public testing::Test {
 protected:
  MenuSidesTest() {
    driver = std::make_unique<Driver>(gameSetup());
    settings().set("network", "wifi");
    settings().set("links address", "https://example.org/go/");
    EXPECT_TRUE(Child(*driver).waitForMenu());
    driver->wait(1);
  }
  void press(const std::string& button) {
    ASSERT_TRUE(driver->waitUntil([] { return InputController::canInput(); }));
    driver->tap(button);
    driver->wait(1.5);
  }
  bool isShown(const std::string& name) { return driver->find("SafeArea/" + name) != nullptr; }

  std::unique_ptr<Driver> driver;
};

}  // namespace

TEST_F(MenuSidesTest, TheShopIsNewOnSomeStartsUntilTheChildHasBeenThere) {
  for (const auto& [start, wasThere, isNew] : std::vector<std::tuple<int, int, bool>>{{3, 0, false},
                                                                                      {4, 0, false},
                                                                                      {5, 0, true},
                                                                                      {6, 0, false},
                                                                                      {7, 1, false},
                                                                                      {15, 0, true},
                                                                                      {17, 0, false}}) {
    preferences().set("ZorbiFriendBtnShopIconLaunchCount", start);
    preferences().set("ZorbiFriendBtnShopIconEverClicked", wasThere);
    EXPECT_EQ(MainScreen::IsIconNewActiveForCurrentSession(), isNew) << "start " << start;
  }
  preferences().set("ZorbiFriendBtnShopIconLaunchCount", 7);
  press("MoreAppButton");
  EXPECT_EQ(top(), "ShopPopUp");
  EXPECT_EQ(driver->get("MainScreen/SafeArea").get<CanvasGroup>()->alpha(), 0) << "the landscape stays";
  EXPECT_TRUE(MainScreen::IsIconNewActiveForCurrentSession()) << "until the next start";
}

TEST_F(MenuSidesTest, TheGateDoesntOpenOverWhatCameUpSinceThePress) {
  driver->tap("buttonSettings");
  StackManager::Instance()->SpawnUIScreen("QuitConfirmPopup");
  driver->wait(3);
  EXPECT_EQ(top(), "QuitConfirmPopup");
  StackManager::Instance()->OnBackButtonPressed(true);
  driver->wait(1);
  driver->tap("buttonSettings");
  EXPECT_TRUE(driver->waitUntil([] { return top() == "ParentSectionPopUp"; }, 3));
}

TEST_F(MenuSidesTest, AParentCanHideThem) {
  const float beside = driver->middle("BottomButtons").x;
  MultiUserController& children = *MultiUserController::Instance();
  for (const char* key : {"isMoreApps", "isHideOurstoryButton"})
    children.SetCurrentChildValue(key, "1", false);
  MultiUserController::onMoreAppData.raise();
  EXPECT_FALSE(isShown("MoreAppButton") || isShown("BottomButtons/Row/WhyItsFreeBtn"));
  EXPECT_LT(driver->middle("BottomButtons").x, beside);
}

TEST_F(MenuSidesTest, TheirWordsFitInEveryLanguage) {
  settings().set("video channel", "https://example.org/videos");
  MultiUserController::onVisibleModeChange.raise();
  ASSERT_TRUE(driver->waitUntil([this] { return isShown("BottomButtons/Row/btnVideo"); }));
  const auto label = [this](const std::string& button) -> const Text& {
    return *driver->get(button + "/Text").get<Text>();
  };
  for (const Locale& language : LocaleManager::Instance()->locales) {
    LocaleManager::Instance()->ChangeLocale(language.languageLocale);
    ASSERT_TRUE(
        driver->waitForArrival([&] { return label("btnLanguage").string() == language.languageTitle; }));
    driver->wait(0.1);
    for (const char* button : {"btnLanguage", "buttonSettings", "WhyItsFreeBtn", "btnWorksheet", "btnVideo"})
      EXPECT_GT(label(button).shownSize(), label(button).smallest())
          << language.languageLocale << ": " << label(button).string();
  }
}

TEST_F(MenuSidesTest, WhyItIsFreeNeedsNoGrownUpAndIsNewOnce) {
  EXPECT_TRUE(isShown("BottomButtons/Row/WhyItsFreeBtn/badge"));
  press("WhyItsFreeBtn");
  ASSERT_EQ(top(), "AboutUs_Popup");
  StackManager::Instance()->OnBackButtonPressed(true);
  EXPECT_FALSE(isShown("BottomButtons/Row/WhyItsFreeBtn/badge"));
}

TEST_F(MenuSidesTest, DigitsAreOfferedWhereTheLanguageHasItsOwn) {
  EXPECT_FALSE(isShown("Digits"));
  LocaleManager::Instance()->ChangeLocale("TH");
  ASSERT_TRUE(driver->waitForArrival([this] { return isShown("Digits"); }));
  EXPECT_TRUE(isShown("Digits/Western/Chosen") && isShown("Digits/Own/Other"));
  press("Digits");
  ASSERT_EQ(top(), "SelectNumber_locale");
  press("SelectNumber_locale/Panel/Own");
  press("SelectNumber_locale/Panel/Close");
  EXPECT_TRUE(isShown("Digits/Western/Other") && isShown("Digits/Own/Chosen"));
  EXPECT_EQ(driver->get("Digits/Own/Chosen/Text").get<Text>()->string(), "๑๒");
  // The sample keeps its digits, whichever are in use, and in the next language.
  press("Digits");
  press("SelectNumber_locale/Panel/Western");
  press("SelectNumber_locale/Panel/Close");
  const auto other = [this] { return driver->get("Digits/Own/Other").get<Text>()->string(); };
  EXPECT_EQ(other(), "๑๒");
  LocaleManager::Instance()->ChangeLocale("AR");
  EXPECT_TRUE(driver->waitForArrival([&] { return other() == "١٢"; })) << other();
}

TEST_F(MenuSidesTest, ZorbiIsTicklishButFinishesHisGreeting) {
  const Ref<Skeleton> zorbi = LionSpineMainScreenController::Instance()->object().get<Skeleton>();
  const auto does = [&](std::string_view clip) {
    return driver->waitUntil([&] { return zorbi->current().name == clip; }, 30);
  };
  for (const char* answer : {"Tickled/Laugh", "Tickled/Hop"}) {
    driver->tap("Zorbi/Reach");
    driver->wait(0.1);
    EXPECT_EQ(zorbi->current().name, answer);
    EXPECT_TRUE(does("Idle"));
  }
  LionSpineMainScreenController::Instance()->Lion_IntroductionAnimation();
  ASSERT_TRUE(does("Front_W_S_Hi"));
  driver->tap("Zorbi/Reach");
  driver->wait(0.1);
  EXPECT_EQ(zorbi->current().name, "Front_W_S_Hi");
  EXPECT_TRUE(does("Idle"));
}

TEST_F(MenuSidesTest, PemmiStaysWhileSheIsTickled) {
  CharacterIntroController::Instance()->StartAnimationFromMainScreen();
  ASSERT_TRUE(driver->waitUntil([&] { return driver->find("Other_Spine") != nullptr; }, 60));
  const Ref<Skeleton> pemmi = driver->find("Other_Spine")->get<Skeleton>();
  const auto does = [&](std::string_view clip) {
    return driver->waitUntil([&] { return pemmi && pemmi->current().name == clip; }, 10);
  };
  ASSERT_TRUE(does("Intro"));
  for (int i = 0; i < 2; ++i) {
    driver->tap("Other_Spine/Reach");
    driver->wait(0.1);
    EXPECT_TRUE(does("Tickled/Laugh"));
  }
  EXPECT_TRUE(does("Entry"));
  EXPECT_TRUE(driver->waitUntil([&] { return !pemmi; }, 5));
}

TEST_F(MenuSidesTest, AGreetingEndsWhenSomethingComesBeforeTheMenu) {
  const Object& zorbi = LionSpineMainScreenController::Instance()->object();
  for (const char* screen : {"ParentSectionPopUp", "StickerScreen"}) {
    SCOPED_TRACE(screen);
    LionSpineMainScreenController::Instance()->Lion_IntroductionAnimation();
    ASSERT_TRUE(driver->waitUntil([&] { return zorbi.get<AudioSource>()->isPlaying(); }, 30));
    StackManager::Instance()->SpawnUIScreen(screen);
    driver->wait(0.1);
    EXPECT_FALSE(zorbi.get<AudioSource>()->isPlaying());
    StackManager::Instance()->OnBackButtonPressed(true);
    driver->wait(1);
    EXPECT_NE(zorbi.get<Skeleton>()->current().name, "Front_W_S_Hi");
  }
}

TEST_F(MenuSidesTest, AnotherChildOrLanguageIsSeenAtOnce) {
  MultiUserController& store = *MultiUserController::Instance();
  const auto hasCard = [this] { return driver->find("Cards/Learning") != nullptr; };
  store.OnAddNewUser("Mia", true);
  store.SetCurrentActiveChild("Mia", true);
  store.SetCurrentChildValue("isModeLearning", "1", true);
  store.SetCurrentActiveChild("Child 1", true);
  driver->wait(0.1);
  EXPECT_TRUE(hasCard());
  store.SetCurrentActiveChild("Mia", true);
  driver->wait(0.1);
  EXPECT_FALSE(hasCard());

  // Also when it changes behind a round.
  Object& menu = driver->get("MainScreen");
  menu.setActive(false);
  LocaleManager::Instance()->ChangeLocale("TH");
  ASSERT_TRUE(
      driver->waitForArrival([] { return LocaleManager::Instance()->GetTextFromID("txt_1") == "๑"; }));
  menu.setActive(true);
  driver->wait(0.1);
  EXPECT_TRUE(isShown("Digits"));
}

/// Zorbi's room comes after installation; an impatient child asks for it once.
TEST_F(MenuSidesTest, TheRoomIsFetchedAndThenOpens) {
  ASSERT_TRUE(driver->waitForArrival([this] { return isShown("ZorbiRoomBtn/Progress"); }))
      << "the start has asked for all packs";
  ASSERT_TRUE(driver->waitForArrival([this] { return isShown("ZorbiRoomBtn/Badge"); }));
  // Somebody has cleared the device since.
  engine::world().first<GameAssetManager>()->AssetBundles().erase("zorbiroomrewamp");
  driver->tap("ZorbiRoomBtn");
  ASSERT_TRUE(driver->waitUntil([this] { return isShown("ZorbiRoomBtn/Progress"); }));
  ASSERT_TRUE(driver->waitForArrival([] { return top() == "ZorbiRoomRewamp"; })) << "the tap was lost";
  EXPECT_FALSE(isShown("ZorbiRoomBtn/Badge"));
}
