// The shapes of screens: how they are told apart, the bars beside the picture, and what fits itself to them.
#include "tests/GameTest.h"

#include <algorithm>

#include "app/Game.h"
#include "core/Constants.h"
#include "core/GameUIController.h"
#include "core/layout/ResolutionDetector.h"
#include "core/spare/LionPosition.h"
#include "core/spare/ScrollHandler.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/LayoutGroup.h"
#include "parents/about/ScrollPositionManager.h"
#include "tests/CleanLog.h"
#include "tools/play/Driver.h"

using namespace engine;

// Resizes a window and checks what follows from its shape: the class of the ratio, the canvas
// size, the bars and the places of things that depend on them. The fixture builds a small scene
// around a ResolutionDetector, lets it settle for a second and keeps the sizes it announces in
// told. A test then resizes, plays on so that the change is noticed, and reads placements or
// static state. The class limits are checked without a scene, and the last test runs the whole
// game instead.
class ScreenShapeTest : public GameTest {
 protected:
  ScreenShapeTest() {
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
  // The event is static and its listener holds this fixture, so it has to be emptied before the
  // fixture goes.
  ~ScreenShapeTest() override { ResolutionDetector::OnResolutionChangedEvent.removeAll(); }

  static Placement& placeOf(std::string_view name) { return world().find(name)->placement(); }
  std::vector<Vec2> told;
};

TEST(ScreenShapes, Classes) {
  struct Case {
    float ratio;
    ScreenType whole, small;
  };
  using enum ScreenType;
  // The last column is what classOf gives when its flag is true. Among these ratios it differs
  // just at 1.05, where ExtraTall becomes ExtraTallFold6.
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
  // Tall begins earlier here: 1.32 is Tall already, while the detector still calls 1.35 ExtraTall.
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
  // A square window gets a picture of 1.4 to 1, which fills 1 / 1.4 = 0.714 of the height and
  // leaves 0.143 above and below. At 3 to 1 the picture stops at 2.6, or 0.867 of the width. The
  // canvas follows the picture, not the window: 810 * 1.4 = 1134 and 640 * 2.6 = 1664.
  const Case cases[] = {{1920, 1080, {1137.8f, 640}, whole, {2, 2}},
                        {2048, 1536, {1136, 852}, whole, {4, 4}},
                        {1000, 1000, {1134, 810}, {0, (1 - 1 / 1.4f) / 2, 1, 1 / 1.4f}, {1, 1}},
                        {2500, 1000, {1600, 640}, whole, {220, 120}},
                        {3000, 1000, {1664, 640}, {(1 - 2.6f / 3) / 2, 0, 2.6f / 3, 1}, {220, 120}}};
  for (const Case& one : cases) {
    SCOPED_TRACE(std::to_string(one.width) + "x" + std::to_string(one.height));
    window().resize(one.width, one.height);
    play(0.5);
    EXPECT_NEAR(placeOf("Canvas").size().x, one.canvas.x, 0.1);
    EXPECT_NEAR(placeOf("Canvas").size().y, one.canvas.y, 0.1);
    EXPECT_EQ(canvases().view(), one.view);
    EXPECT_EQ(ResolutionDetector::Instance()->isLetterBoxingActive(), one.view != whole);
    // The two widest windows give 220, 120 and not the 3, 3 set in the scene. 2048 by 1536 is
    // 1.33, which is Tall by the lion's limits, hence 4, 4.
    EXPECT_EQ(placeOf("Lion").anchoredPosition(), one.lion);
  }
}

TEST_F(ScreenShapeTest, AChangeIsToldOnceAndAReturnAlways) {
  window().resize(1024, 768);
  play(2);
  EXPECT_EQ(told, (std::vector<Vec2>{{1024, 768}}));
  // 1024 by 768 is ExtraTall, whose place is 1, 10; with updateOnlyX the y stays at 0.
  EXPECT_EQ(placeOf("Sign").anchoredPosition(), Vec2(1, 0));
  // Coming back from a pause announces the size again, though the window hasn't changed.
  runtime.setPaused(true);
  runtime.setPaused(false);
  play(1);
  EXPECT_EQ(told.size(), 2u);
}

TEST_F(ScreenShapeTest, AChangeWhileTheSceneBeginsIsSeen) {
  // This detector hasn't had a frame yet when the window changes, so it must not take the size it
  // was made under for the current one.
  const ResolutionDetector& fresh = Object::make("")->add<ResolutionDetector>();
  window().resize(1024, 768);
  play(1);
  EXPECT_EQ(fresh.screenType, ScreenType::ExtraTall);
}

TEST_F(ScreenShapeTest, ACutOutNarrowsTheFreePart) {
  EXPECT_FALSE(Constants::isNotchDevice);
  settings().set("cut-out", "40");
  window().resize(1200, 640);
  play(1);
  EXPECT_TRUE(Constants::isNotchDevice);
  EXPECT_FALSE(Constants::BothSideNotch);
  EXPECT_NEAR(Constants::NotchDifference, 40, 0.1);
}

TEST_F(ScreenShapeTest, ARowShowsAsManyPlacesAsThereAreAnswers) {
  struct Case {
    int answers, places, width;
    float x, spacing;
  };
  for (const Case& one :
       {Case{3, 3, 1136, 50, 45}, {4, 4, 1136, 90, 10}, {5, 5, 1136, 130, 4}, {5, 5, 800, 87, 4}}) {
    const Ref<GameUIController> game = GameUIController::Instance();
    window().resize(one.width, 640);
    play(0.5);
    // Set before the row is made, since one frame later the row has to be arranged for this number
    // of answers.
    game->displayAnswerInMode = one.answers;
    const Ref<Object> row = make(R"(
      <object name="Row"><HorizontalLayout/><AnswerBackgroundSet onlyAdjustPositions="true"/>
        <repeat count="5"><object name="Place{i}"/></repeat>
      </object>)");
    frames(1);
    EXPECT_EQ(row->placement().anchoredPosition(), Vec2(one.x, 0));
    EXPECT_EQ(row->get<HorizontalLayout>()->spacing(), one.spacing);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(row->child(i)->activeSelf(), i < one.places);
  }
}

TEST_F(ScreenShapeTest, SectionsOfALongPageAreMeasured) {
  const Ref<Object> page = make(R"(
    <object name="Page" size="100 2000">
      <ScrollPositionManager _mainContainer="." scrollArea_Container="Track" sectionHeaders="A; B; C; D; E"
                             sectionButtons="Track/1; Track/2; Track/3; Track/4"/>
      <object name="A" position="0 0"/><object name="B" position="0 -500"/><object name="C" position="0 -505"/>
      <object name="D" position="0 -1500"/><object name="E" position="0 -2400"/>
      <object name="Track" size="20 800"><repeat count="4"><object name="{i+1}" position="7 0"/></repeat></object>
    </object>)");
  const ScrollPositionManager& sections = *page->get<ScrollPositionManager>();
  play(0.5);
  // Measuring waits for more than half a second after the start: the list is still empty here and
  // full 0.2 seconds later.
  EXPECT_TRUE(sections.SectionPercents().empty());
  play(0.2);
  ASSERT_EQ(sections.SectionPercents().size(), 5u);
  // A part is the header's depth divided by the page's height of 2000, so B at 500 gives 0.25. C
  // at 505 would give 0.2525, too near to B, and is put 0.02 after it. E at 2400 lies past the end
  // and is held at 1.
  const float parts[] = {0, 0.25f, 0.27f, 0.75f, 1};
  for (std::size_t i = 0; i < 5; ++i) EXPECT_NEAR(sections.SectionPercents()[i], parts[i], 1e-5);
  // The last marker stays where the track's own length lets the page end.
  const float markers[] = {0, -200, -216, -480};
  for (int i = 0; i < 4; ++i) {
    const Vec2 place = page->child("Track")->child(i)->placement().anchoredPosition();
    EXPECT_NEAR(place.x, 7, 1e-3);
    EXPECT_NEAR(place.y, markers[i], 1e-2);
  }
}

TEST_F(ScreenShapeTest, ASwipeAcrossAStripMovesThePageAroundIt) {
  const Ref<Object> page = make(R"(
    <object name="Page" size="400 400">
      <Canvas/><Raycaster/>
      <ScrollView horizontal="false" content="Content" elastic="false"/>
      <object name="Content" anchors=".5 1 .5 1" pivot=".5 1" size="400 1000">
        <object name="Strip" size="400 300" anchors=".5 1 .5 1" pivot=".5 1">
          <ScrollHandler vertical="false" content="Content/Strip/Cards" elastic="false"/>
          <object name="Cards" anchors="0 .5 0 .5" pivot="0 .5" size="900 300"><Image/></object>
        </object>
      </object>
    </object>)");
  frames(2);
  const Placement& content = page->child("Content")->placement();
  const Placement& cards = page->child("Content/Strip/Cards")->placement();
  ScrollHandler& strip = *page->child("Content/Strip")->get<ScrollHandler>();
  const auto drag = [&](Vec2 way) {
    PointerEvent event;
    // The position is still unchanged when the drag begins, so its direction can only be read from
    // movement. The finger then goes five times that way, 50 for 10.
    event.position = window().size() * .5f;
    event.movement = way;
    strip.onPotentialDrag(event);
    strip.onDragBegin(event);
    event.position += way * 5;
    strip.onDrag(event);
    strip.onDragEnd(event);
  };
  drag({-10, 10});  // along both alike: its own
  EXPECT_NEAR(cards.anchoredPosition().x, -50, 1);
  EXPECT_EQ(content.anchoredPosition().y, 0);
  // Mostly upright now, so the strip hands the drag to the page: the content moves by 50 and the
  // cards stay where the first drag left them.
  drag({-5, 10});
  EXPECT_NEAR(cards.anchoredPosition().x, -50, 1);
  EXPECT_NEAR(content.anchoredPosition().y, 50, 1);
}

// The whole game, while somebody pulls at its window
TEST(ScreenShapes, NoGapsWhileTheWindowChanges) {
  const CleanLog cleanLog;
  Driver driver(gameSetup());
  // Nothing in these pictures is quite black.
  const auto hasGap = [] {
    const PixelImage picture = canvases().capture();
    // One pixel of opaque black is enough to count as a gap.
    return std::find(picture.pixels.begin(), picture.pixels.end(), 0xFF000000u) != picture.pixels.end();
  };
  for (const char* screen : {"LoadingScreen", "MainScreen"}) {
    SCOPED_TRACE(screen);
    ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find(screen)); }, 20));
    for (int i = 0; i < 120; ++i) {
      // The remainders make the size jump about instead of growing, with widths from 300 to 589
      // and heights from 200 to 329: picture 1 is 337 by 223, picture 8 is 306 by 254.
      driver.resize(300 + i * 37 % 290, 200 + i * 23 % 130);
      ASSERT_FALSE(hasGap()) << "picture " << i;
    }
  }
}
