// How screens open, cover each other and go back, and the gate that keeps hasty fingers out.
#include "tests/GameTest.h"

#include "core/GameUIController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Input.h"
#include "engine/ui/Slider.h"
#include "gameplay/GamePlayClose.h"
#include "localisation/languages/DownloadingLanguage.h"
#include "menu/MainScreen.h"
#include "parents/panel/Setting_Panel_New.h"
#include "playareas/room/ZorbiRoomAnimations.h"
#include "profiles/MainScreenUserPopup.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

std::vector<TestAsset> screens(const Lines& names) {
  std::vector<TestAsset> templates;
  for (const std::string& name : names)
    templates.push_back({"template", "Prefabs/UIScreens/" + name, "<object anchors=\"0 0 1 1\"/>"});
  return templates;
}

}  // namespace

/// A small main scene: the menu, a round and an album as full screens, and some popups.
class ScreenTest : public GameTest {
 protected:
  ScreenTest()
      : GameTest(screens({"QuitConfirmPopup", "Popup", "ZorbiRoomRewamp", "Setting_Panel",
                          "OnBoardingHelpPopup", "DownloadingLanguage"})) {
    make(R"(
      <object name="Scene">
        <object name="Input"><InputController/></object>
        <object name="Canvas">
          <Canvas/>
          <object name="MainScreen">
            <MainScreen userNameBlackBg="Canvas/MainScreen/Backdrop"/>
            <object name="Backdrop" active="false"/>
          </object>
          <object name="GamePlay" active="false"/>
          <object name="Album" active="false"/>
        </object>
        <object name="UI"><GameUIController UICanvas="Canvas"/></object>
        <object name="Screens">
          <StackManager>
            <screen screenObject="Canvas/MainScreen"/>
            <screen screenObject="Canvas/GamePlay"/>
            <screen screenObject="Canvas/Album"/>
          </StackManager>
        </object>
      </object>)");
    frames(2);
    InputController::Instance()->EnableInput();
    StackManager::OnScreenStatusUpdatedEvent.add(unowned([this](bool isStatus, const std::string& screen) {
      told.push_back((isStatus ? "" : "left for ") + screen);
    }));
  }
  ~ScreenTest() override { StackManager::OnScreenStatusUpdatedEvent.removeAll(); }

  static StackManager& stack() { return *StackManager::Instance(); }
  static std::string top() { return stack().GetPeekScreenName(); }
  Lines taken() { return std::exchange(told, {}); }
  void pressBack() {
    input().key(Key::Escape, true);
    frames(1);
    input().key(Key::Escape, false);
  }

  Lines told;
};

TEST_F(ScreenTest, TheWayBackFromEveryScreen) {
  struct Route {
    std::string screen;
    std::function<void(Object& screen)> prepare;
    Lines told;
    std::string topAtOnce, topAfterwards;
  };
  const auto nothing = [](Object&) {};
  const auto room = [](ZorbiRoomAnimations::PresentRoom where) {
    return [where](Object& screen) {
      screen.add<ZorbiRoomAnimations>();
      ZorbiRoomAnimations::ZorbiState = where;
    };
  };
  const auto settings = [](Setting_Panel_New::ScreenList tab) {
    return [tab](Object& screen) { screen.add<Setting_Panel_New>().currentActiveScreen = tab; };
  };
  const auto pickChild = [](Object& menu) { menu.child("Backdrop")->setActive(true); };
  const std::string menu = "MainScreen";
  const std::vector<Route> routes = {
      {menu, nothing, {"QuitConfirmPopup", "QuitConfirmPopup"}, "QuitConfirmPopup", "QuitConfirmPopup"},
      {menu, pickChild, {}, menu, menu},
      {"GamePlay", nothing, {"GamePlay", menu}, "GamePlay", menu},
      {"Album", nothing, {"Album", menu}, "Album", menu},
      {"ZorbiRoomRewamp",
       room(ZorbiRoomAnimations::FriendsRoom),
       {"ZorbiRoomRewamp"},
       "ZorbiRoomRewamp",
       "ZorbiRoomRewamp"},
      {"ZorbiRoomRewamp", room(ZorbiRoomAnimations::ZorbiRoom), {"left for " + menu, menu}, menu, menu},
      {"ZorbiRoomRewamp", nothing, {"left for " + menu, menu}, menu, menu},
      {"Setting_Panel",
       settings(Setting_Panel_New::Worksheets),
       {"Setting_Panel"},
       "Setting_Panel",
       "Setting_Panel"},
      {"Setting_Panel", settings(Setting_Panel_New::Home), {menu}, menu, menu},
      {"Popup", nothing, {menu}, menu, menu},
  };
  for (const Route& route : routes) {
    SCOPED_TRACE(route.screen);
    const Ref<Object> screen = stack().SpawnUIScreen(route.screen);
    route.prepare(*screen);
    taken();
    stack().OnBackButtonPressed(true);
    EXPECT_EQ(top(), route.topAtOnce);
    play(1.3);
    EXPECT_EQ(top(), route.topAfterwards);
    EXPECT_EQ(taken(), route.told);
    EXPECT_TRUE(stack().PeekScreen()->activeInHierarchy());
    // Home again for the next one.
    while (top() != menu) destroyNow(*stack().PopScreeen());
    stack().PeekScreen()->child("Backdrop")->setActive(false);
  }
}

TEST_F(ScreenTest, BackClosesTheOpenListOfChildrenFirst) {
  MainScreenUserPopup& children = Object::make("Children")->add<MainScreenUserPopup>();
  children.Img_BlackBG = Object::make("Backdrop");
  frames(1);
  stack().OnBackButtonPressed(false);
  EXPECT_FALSE(children.Img_BlackBG->activeSelf());
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_EQ(taken(), Lines{});
}

TEST_F(ScreenTest, FullScreensCoverAndPopupsDont) {
  const Ref<Object> menu = stack().PeekScreen();
  const Ref<Object> popup = stack().SpawnUIScreen("Popup");
  EXPECT_TRUE(menu->activeSelf());
  const Ref<Object> newer = stack().SpawnUIScreen("Popup");
  EXPECT_NE(popup, newer);
  stack().OnBackButtonPressed(true);
  EXPECT_EQ(stack().PeekScreen(), popup);
  stack().OnBackButtonPressed(true);
  stack().SpawnUIScreen("GamePlay");
  EXPECT_FALSE(menu->activeSelf());
  taken();

  // One that is open already is only shown and announced.
  stack().SpawnUIScreen("MainScreen");
  EXPECT_EQ(taken(), Lines{"MainScreen"});
  EXPECT_TRUE(menu->activeSelf());
  EXPECT_EQ(top(), "GamePlay");
}

TEST_F(ScreenTest, AnAbsentScreenIsLoggedAndChangesNothing) {
  EXPECT_THROW(stack().SpawnUIScreen("StickerScreen"), DataError);
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_EQ(taken(), Lines{});
}

TEST_F(ScreenTest, OnlyTheScreenThatWasLeftIsClosed) {
  const Ref<Object> game = stack().SpawnUIScreen("GamePlay");
  stack().OnBackButtonPressed(true);
  play(0.5);
  stack().OnBackButtonPressed(true);  // on its way already
  const Ref<Object> popup = stack().SpawnUIScreen("Popup");
  play(1);
  EXPECT_EQ(stack().PeekScreen(), popup);
  EXPECT_FALSE(game->activeSelf());
  stack().OnBackButtonPressed(true);
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_TRUE(stack().PeekScreen()->activeSelf());
}

TEST_F(ScreenTest, AScreenThatIsGoneDoesntBlockTheWay) {
  destroyNow(*stack().SpawnUIScreen("Popup"));
  EXPECT_EQ(top(), "");
  stack().OnBackButtonPressed(true);
  EXPECT_EQ(taken(), Lines{"Popup"});
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(ScreenTest, TheBackKeyAsksSomeScreensFirst) {
  const Ref<InputController> gate = InputController::Instance();
  stack().SpawnUIScreen("Popup");
  gate->DisableInput();
  pressBack();
  EXPECT_EQ(top(), "Popup");
  gate->EnableInput();
  gate->IsIntialHelpEnable = true;
  pressBack();
  EXPECT_EQ(top(), "Popup");
  gate->IsIntialHelpEnable = false;
  pressBack();
  EXPECT_EQ(top(), "MainScreen");
  stack().SpawnUIScreen("DownloadingLanguage")->add<DownloadingLanguage>();
  pressBack();
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(ScreenTest, HelpThatComesIntoViewAgainTakesTheBackKey) {
  const Ref<Object> help = stack().SpawnUIScreen("OnBoardingHelpPopup");
  stack().SpawnUIScreen("Popup");
  help->setActive(false);
  stack().OnBackButtonPressed(true);
  EXPECT_TRUE(help->activeSelf());
  EXPECT_TRUE(InputController::Instance()->IsIntialHelpEnable);
}

TEST_F(ScreenTest, TheGateOpensWhenTheNewestCallSaysSo) {
  const Ref<InputController> gate = InputController::Instance();
  GamePlayClose& close = Object::make("Close")->add<GamePlayClose>();
  close.slidermenu = close.object().add<Slider>();
  const auto isOpen = [&] {
    EXPECT_EQ(close.slidermenu->interactable(), InputController::canInput());
    return InputController::canInput();
  };
  gate->DisableInputForDelay(5);
  play(1);
  gate->DisableInputForDelay(0.5f);
  play(0.4);
  EXPECT_FALSE(isOpen());
  play(0.2);
  EXPECT_TRUE(isOpen());

  gate->DisableInputForDelay(1);
  gate->DisableInput();
  play(2);
  EXPECT_FALSE(isOpen());
  gate->DisableInputForDelay(0);
  EXPECT_TRUE(isOpen());
}
