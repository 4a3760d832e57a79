// The shapes of screens: how they are told apart, the bars beside the picture, and what fits itself to them.
#include "tests/Fixture.h"

#include <algorithm>

#include "app/Game.h"
#include "core/Constants.h"
#include "core/LionPosition.h"
#include "core/ResolutionDetector.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "tools/play/Driver.h"

using namespace engine;

namespace {

// Registers the game's types but names no scenes, so the tests can build a small one from the same
// components.
Setup game() {
  Setup setup;
  setup.registerTypes = registerGameTypes;
  return setup;
}

}  // namespace

class ScreenShapeTest : public EngineTest {
 protected:
  // Builds one canvas with something of each kind that adapts to the screen, and the bars beside
  // it, switched off at first. The listener is added before the first second is played, so a
  // notice given during the start would show up in the list as well.
  ScreenShapeTest() : EngineTest(game()) {
    make(R"(
      <object name="Scene">
        <object name="Screen"><ResolutionDetector letterbox="Bars" _NotchMain="Canvas" _NotchCHild="Canvas/Free"/></object>
        <object name="Canvas">
          <Canvas/><CanvasScaler/><CanvasAutoScalar/>
          <object name="Free" anchors="0 0 1 1" size="0 0"><SafeArea/></object>
          <object name="Sign"><ObjectPosition ExtraTall="1 10 0" updateOnlyX="true"/></object>
          <object name="Lion"><LionPosition ExtraTallScreenPosition="1 1 0" TallScreenPosition="4 4 0" NormaScreenPosition="2 2 0" ExtraWideScreenPosition="3 3 0"/></object>
        </object>
        <object name="Bars" active="false"><Canvas offScreen="true"/></object>
      </object>)");
    ResolutionDetector::OnResolutionChangedEvent.add(unowned([this](Vec2 size) { told.push_back(size); }));
    play(1);
  }
  // The event is static and the listener holds a bare pointer to this test, so it must go before
  // the test does. This removes all listeners, not just this one.
  ~ScreenShapeTest() override { ResolutionDetector::OnResolutionChangedEvent.removeAll(); }

  static Placement& placeOf(std::string_view name) { return world().find(name)->placement(); }
  std::vector<Vec2> told;
};

// Ratios are width divided by height. In this table the flag for small screens changes the class
// only at 1.05; the other rows expect the same answer with and without it.
TEST(ScreenShapes, Classes) {
  struct Case {
    float ratio;
    ScreenType whole, small;
  };
  using enum ScreenType;
  const Case cases[] = {{1, BelowExtraTallFold6, BelowExtraTallFold6},
                        {1.05f, ExtraTall, ExtraTallFold6},
                        {1.2f, ExtraTall, ExtraTall},
                        {1.35f, ExtraTall, ExtraTall},
                        {1.5f, Tall, Tall},
                        {1.65f, NormalTall, NormalTall},
                        {1.775f, Normal, Normal},
                        {2, Wide, Wide},
                        {2.2f, ExtraWide, ExtraWide}};
  for (const Case& one : cases) {
    EXPECT_EQ(ResolutionDetector::classOf(one.ratio, false), one.whole) << one.ratio;
    EXPECT_EQ(ResolutionDetector::classOf(one.ratio, true), one.small) << one.ratio;
  }
  // The lion's own limits
  EXPECT_EQ(LionPosition::classOf(1.1f), ExtraTall);
  // The lion turns Tall earlier than the detector, which still calls 1.35 ExtraTall in the table
  // above.
  EXPECT_EQ(LionPosition::classOf(1.32f), Tall);
  EXPECT_EQ(LionPosition::classOf(1.6f), NormalTall);
}

TEST_F(ScreenShapeTest, EverythingFollowsTheWindow) {
  struct Case {
    int width, height;
    Vec2 canvas;
    Rect view;
    Vec2 lion;
  };
  const Rect whole{0, 0, 1, 1};
  // Between the ratios 1.4 and 2.6 the picture fills the window; beyond them bars take the rest. A
  // square window keeps 1 / 1.4 = 0.714 of its height, with 0.143 free below and above. At 3 to 1
  // the view is 2.6 / 3 = 0.867 wide and the canvas 640 * 2.6 = 1664. The widest two expect the
  // lion at 220 120, not at the 3 3 that the scene gives for ExtraWide.
  const Case cases[] = {{1920, 1080, {1137.8f, 640}, whole, {2, 2}},
                        {2048, 1536, {1136, 852}, whole, {4, 4}},
                        {1000, 1000, {1134, 810}, {0, (1 - 1 / 1.4f) / 2, 1, 1 / 1.4f}, {1, 1}},
                        {2500, 1000, {1600, 640}, whole, {220, 120}},
                        {3000, 1000, {1664, 640}, {(1 - 2.6f / 3) / 2, 0, 2.6f / 3, 1}, {220, 120}}};
  for (const Case& one : cases) {
    SCOPED_TRACE(std::to_string(one.width) + "x" + std::to_string(one.height));
    window().resize(one.width, one.height);
    play(0.5);
    // The table rounds, as 640 * 16 / 9 is 1137.78, hence the tolerance.
    EXPECT_NEAR(placeOf("Canvas").size().x, one.canvas.x, 0.1);
    EXPECT_NEAR(placeOf("Canvas").size().y, one.canvas.y, 0.1);
    EXPECT_EQ(canvases().view(), one.view);
    // The detector and the canvases must agree: bars are reported exactly when the view is smaller
    // than the window.
    EXPECT_EQ(ResolutionDetector::Instance()->isLetterBoxingActive(), one.view != whole);
    EXPECT_EQ(placeOf("Lion").anchoredPosition(), one.lion);
  }
}

TEST_F(ScreenShapeTest, AChangeIsToldOnceAndAReturnAlways) {
  window().resize(1024, 768);
  play(2);
  EXPECT_EQ(told, (std::vector<Vec2>{{1024, 768}}));
  // The scene asks for 1 10, but updateOnlyX leaves the height at 0.
  EXPECT_EQ(placeOf("Sign").anchoredPosition(), Vec2(1, 0));
  // Coming back from a pause tells the size again although it is still 1024 by 768, so the list
  // grows to two.
  runtime.setPaused(true);
  runtime.setPaused(false);
  play(1);
  EXPECT_EQ(told.size(), 2u);
}

// The window is 640 high, where a canvas this wide has 640 units, so a cut-out of 40 pixels is
// also 40 units. The flags are static, which is why the first check makes sure that none was set
// before.
TEST_F(ScreenShapeTest, ACutOutNarrowsTheFreePart) {
  EXPECT_FALSE(Constants::isNotchDevice);
  settings().set("cut-out", "40");
  window().resize(1200, 640);
  play(1);
  EXPECT_TRUE(Constants::isNotchDevice);
  EXPECT_FALSE(Constants::BothSideNotch);
  EXPECT_NEAR(Constants::NotchDifference, 40, 0.1);
}

// The whole game, while somebody pulls at its window
TEST(ScreenShapes, NoGapsWhileTheWindowChanges) {
  Driver driver(gameSetup());
  // Nothing in these pictures is quite black.
  const auto hasGap = [] {
    // The value is black at full opacity, so one such pixel anywhere counts as a gap.
    const PixelImage picture = canvases().capture();
    return std::find(picture.pixels.begin(), picture.pixels.end(), 0xFF000000u) != picture.pixels.end();
  };
  for (const char* screen : {"LoadingScreen", "MainScreen"}) {
    SCOPED_TRACE(screen);
    ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find(screen)); }, 20));
    for (int i = 0; i < 120; ++i) {
      // Both remainders jump about: widths run from 300 to 589 and heights from 200 to 329, and
      // neither repeats within 120 steps. Step 10, for instance, gives 380 by 300.
      driver.resize(300 + i * 37 % 290, 200 + i * 23 % 130);
      // Checked straight after the resize, without a wait in which a late layout could catch up.
      ASSERT_FALSE(hasGap()) << "picture " << i;
    }
  }
}
