// How screens open, cover each other and go back, and the gate that keeps hasty fingers out.
#include "tests/GameTest.h"

#include "core/GameUIController.h"
#include "core/layout/CanvasAutoScalar.h"
#include "core/screens/InputController.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/StackManager.h"
#include "core/startup/GameAssetManager.h"
#include "engine/platform/Input.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvases.h"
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

// Drives the StackManager over small scenes and checks which screen is on top, what stays visible
// and what is announced. This helper turns names into empty templates from which popups are made,
// while the full screens stand in the scene and are shown and hidden. ScreenTest records the
// announcements and follows the way back and the input gate; CoverTest asks what a finger would
// hit and how high the canvas is. Closing a full screen and opening the gate can take time, so
// tests play on before they look again.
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
    // Added after the first frames, so what the scene announces at its start isn't recorded. The
    // words "left for " mark the calls whose isStatus is false.
    StackManager::OnScreenStatusUpdatedEvent.add(unowned([this](bool isStatus, const std::string& screen) {
      told.push_back((isStatus ? "" : "left for ") + screen);
    }));
  }
  ~ScreenTest() override { StackManager::OnScreenStatusUpdatedEvent.removeAll(); }

  static StackManager& stack() { return *StackManager::Instance(); }
  static std::string top() { return stack().GetPeekScreenName(); }
  Lines taken() { return std::exchange(told, {}); }
  // The key is let go after one frame, so that the next call counts as a new press.
  void pressBack() {
    input().key(Key::Escape, true);
    frames(1);
    input().key(Key::Escape, false);
  }

  Lines told;
};

// Each route opens a screen, prepares it, goes back once and looks at the top twice, at once and
// 1.3 seconds later. GamePlay and Album are still on top at first and close in that time, while a
// popup goes at once. The friends' room and the Worksheets tab keep their screen on top and
// announce it again.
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
      Object::make("Strip", &screen)->add<ZorbiRoomAnimations>();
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
    // Opening has announced things too; they are dropped here so that the lines compared below
    // come from going back.
    taken();
    stack().OnBackButtonPressed(true);
    EXPECT_EQ(top(), route.topAtOnce);
    play(1.3);
    EXPECT_EQ(top(), route.topAfterwards);
    EXPECT_EQ(taken(), route.told);
    EXPECT_TRUE(stack().PeekScreen()->activeInHierarchy());
    // Home again for the next one.
    while (top() != menu) destroyNow(*stack().PopScreeen());
    // The menu is the same object in each round, so a backdrop switched on by one route must be
    // off before the next.
    stack().PeekScreen()->child("Backdrop")->setActive(false);
  }
}

TEST_F(ScreenTest, BackClosesTheOpenListOfChildrenFirst) {
  MainScreenUserPopup& children = Object::make("Children")->add<MainScreenUserPopup>();
  children.Img_BlackBG = Object::make("Backdrop");
  frames(1);
  // The list uses up the press: its backdrop goes, the menu stays on top and nothing is announced.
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
  // A popup is made anew at each call, so one name can lie on the stack twice, and going back
  // takes the newer one first.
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
  // The failure comes before the stack is changed or anything is announced, so whoever catches it
  // still has the old screen on top.
  EXPECT_THROW(stack().SpawnUIScreen("StickerScreen"), DataError);
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_EQ(taken(), Lines{});
}

TEST_F(ScreenTest, OnlyTheScreenThatWasLeftIsClosed) {
  const Ref<Object> game = stack().SpawnUIScreen("GamePlay");
  stack().OnBackButtonPressed(true);
  play(0.5);
  stack().OnBackButtonPressed(true);  // on its way already
  // GamePlay is still closing when the popup comes on top of it. The closing has to remove the
  // screen it was begun for: if it took whatever is on top when its time is up, the popup would go
  // and GamePlay would stay.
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
  // The destroyed object still has its place on the stack, under an empty name. One press gets
  // past it to the menu.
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
  // This flag holds off the back key by itself, even with the gate open.
  gate->IsIntialHelpEnable = true;
  pressBack();
  EXPECT_EQ(top(), "Popup");
  gate->IsIntialHelpEnable = false;
  pressBack();
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_FALSE(InputController::canInput()) << "for a moment, since hasty hands press twice";
  // The last press shut the gate for a moment, and while it is shut the next press would be
  // ignored, as after DisableInput above.
  play(0.6);
  stack().SpawnUIScreen("DownloadingLanguage")->add<DownloadingLanguage>();
  pressBack();
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(ScreenTest, HelpThatComesIntoViewAgainTakesTheBackKey) {
  const Ref<Object> help = stack().SpawnUIScreen("OnBoardingHelpPopup");
  stack().SpawnUIScreen("Popup");
  // A popup doesn't hide what lies below it, so the help is hidden by hand. Going back has to show
  // it and also set the flag that holds off the back key.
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
    // The slider has to agree with the gate at each look, even right after
    // DisableInputForDelay(0), when no frame has passed.
    EXPECT_EQ(close.slidermenu->interactable(), InputController::canInput());
    return InputController::canInput();
  };
  gate->DisableInputForDelay(5);
  play(1);
  // This replaces the 5 seconds begun before: the gate is still shut 0.4 seconds after this call
  // and open after 0.6, long before the first delay would have ended.
  gate->DisableInputForDelay(0.5f);
  play(0.4);
  EXPECT_FALSE(isOpen());
  play(0.2);
  EXPECT_TRUE(isOpen());

  gate->DisableInputForDelay(1);
  // A call without a delay also cancels the second that is running, so the gate stays shut until
  // another call opens it. A delay of 0 does that at once.
  gate->DisableInput();
  play(2);
  EXPECT_FALSE(isOpen());
  gate->DisableInputForDelay(0);
  EXPECT_TRUE(isOpen());
}

namespace {

/// Screens with things that lie over each other on them: a panel with tabs, a wide garden from its pack, and
/// a popup with a button.
class CoverTest : public GameTest {
 protected:
  // By its own order Yes, at 1, would lie below Tabs at 5 and Toy at 26, so it can be felt first
  // only if the stack lifts the whole popup above the open screen.
  CoverTest()
      : GameTest({{"template", "Prefabs/UIScreens/Panel", full(onTop("Tabs", 5, 300))},
                  {"template", "Prefabs/UIScreens/Question", full(onTop("Yes", 1, 100))}}) {
    window().resize(1000, 800);
    make(R"(
      <object name="Scene">
        <object name="Packs"><GameAssetManager/></object>
        <object name="Canvas"><Canvas/><CanvasScaler/><CanvasAutoScalar/><Raycaster/></object>
        <object name="UI"><GameUIController UICanvas="Canvas"/></object>
        <object name="Screens"><StackManager/></object>
      </object>)");
    // The garden comes from a bundle and not from the templates above, so its pack has to be added
    // before the screen can open.
    const std::string pack = folder.path + "/garden";
    writeAssets(
        pack, {{"template", "Screen-5",
                full("<object name='Lawn' size='5000 640'><Image/>" + onTop("Toy", 26, 300) + "</object>")}});
    world().first<GameAssetManager>()->AddAssetBundle("zorbigarden",
                                                      std::make_shared<Bundle>("zorbigarden", pack));
    frames(2);
  }

  static std::string full(const std::string& contents) {
    return "<object anchors='0 0 1 1' size='0 0'><Image/>" + contents + "</object>";
  }
  static std::string onTop(const std::string& name, int order, int size) {
    return "<object name='" + name + "' size='" + std::to_string(size) +
           " 200'><Canvas overridesSorting='true' order='" + std::to_string(order) +
           "'/><Raycaster/><Image/></object>";
  }
  Ref<Object> open(const std::string& screen) {
    const Ref<Object> opened = StackManager::Instance()->SpawnUIScreen(screen);
    frames(2);
    return opened;
  }
  void goBack() {
    StackManager::Instance()->OnBackButtonPressed(true);
    frames(2);
  }
  /// What a finger feels in the middle of the screen, and beside it.
  static std::string felt(float aside = 0) {
    const Ref<Graphic> found = canvases().topmost(Vec2{500 + aside, 400});
    return found ? found->object().name() : "";
  }
  static float height() { return CanvasAutoScalar::Instance()->GetLastReference().y; }
};

}  // namespace

TEST_F(CoverTest, APopupLiesAboveWhateverScreenIsOpen) {
  for (const auto& [screen, part] : {std::pair{"Panel", "Tabs"}, {gardenScreen, "Toy"}}) {
    open(screen);
    EXPECT_EQ(felt(), part);
    const Ref<Object> question = open("Question");
    EXPECT_EQ(felt(), "Yes");
    // 100 pixels aside is past the edge of Yes but still within Tabs or Toy. Over Panel, 1136
    // units share 1000 pixels, so Yes reaches 44 pixels from the middle and Tabs 132.
    EXPECT_EQ(felt(100), "Question") << "it covers what lies on the screen";
    open("Panel");
    EXPECT_EQ(felt(), "Tabs");
    // This takes the popup out from between the two others. The next one still has to be placed
    // above the Panel that is left on top.
    StackManager::Instance()->RemoveScreen(*question);
    open("Question");
    EXPECT_EQ(felt(), "Yes") << "also above one that has lost its neighbour";
    goBack();
    goBack();
    EXPECT_EQ(felt(), part);
    goBack();
  }
}

TEST_F(CoverTest, TheGardenKeepsItsHeightBelowAPopup) {
  const float usual = height();
  // 1000 by 800 is 1.25, a tall shape: the width is held at 1136, which makes the height 908.8.
  EXPECT_NEAR(usual, 1136 / 1.25f, 1);
  open("Panel");
  EXPECT_EQ(height(), usual);
  open(gardenScreen);
  EXPECT_EQ(height(), 640);
  open("Question");
  // The popup is on top, but the garden below it still decides the height. The usual one returns
  // when the garden itself is left.
  EXPECT_EQ(height(), 640);
  goBack();
  goBack();
  EXPECT_EQ(height(), usual);
}

TEST_F(CoverTest, AScreenWhosePackIsntThereDoesntOpen) {
  // The fixture adds the garden's pack and no other, so hasScreen can say no for the room
  // beforehand, and opening it regardless throws.
  EXPECT_TRUE(StackManager::hasScreen(gardenScreen));
  EXPECT_FALSE(StackManager::hasScreen(roomScreen));
  EXPECT_THROW(open(roomScreen), DataError);
}
