// Canvases: how they fill the screen, what lies over what, and what a touch hits.
#include "tests/Fixture.h"

#include "engine/object/Random.h"
#include "engine/platform/Window.h"
#include "engine/render/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

using namespace engine;

namespace {
// Builds small scenes on one canvas and checks them in three ways: the sizes after layout, the
// name of what a touch hits, and the pixels or vertices that are drawn. Box is the plainest thing
// to see or touch, and the fixture's canvas has a Raycaster so that touches reach it. Places are
// in units around the middle of the screen, with y upwards. In several tests the cases change the
// same objects one after the other, so their order is part of the test.
class Box : public Graphic {
 public:
  // A single quad of four vertices, by which the tests below count how many things are drawn.
  void draw(Mesh& mesh, float) override { mesh.quad(nullptr, placement().rect(), {}); }
};
}  // namespace

class CanvasTest : public EngineTest {
 protected:
  CanvasTest() {
    canvas = Object::make("canvas");
    canvas->add<Canvas>();
    canvas->add<Raycaster>();
  }
  static Object& box(const std::string& name, Object& parent, Vec2 at = {}, Vec2 size = {100, 100}) {
    Object& object = *Object::make(name, &parent);
    object.placement().setAnchoredPosition(at);
    object.placement().setSizeDelta(size);
    object.add<Box>();
    return object;
  }
  // The name of the topmost graphic at a place, by default the middle of the screen, or an empty
  // text when nothing is hit there.
  static std::string hit(Vec2 units = {}) {
    const Ref<Graphic> found = canvases().topmost(canvases().toPixels(units));
    return found ? found->object().name() : "";
  }
  Ref<Object> canvas;
};

TEST_F(CanvasTest, TheReferenceFitsTheView) {
  struct Case {
    Vec2 window, reference;
    float match;
    Rect view;
    Vec2 size;
  };
  // A match of 1 goes by the height, 0 by the width. For 1024 by 768 with a reference of 1136 by
  // 640, the height gives a scale of 768 / 640 = 1.2 and a width of 1024 / 1.2 = 853.33; the width
  // gives 1024 / 1136 and a height of 852. In the last case only 714.286 of the 1000 pixels in
  // height belong to the view, so the scale is 714.286 / 810 and the width 1134.
  const Case cases[] = {
      {{1136, 640}, {1136, 640}, 1, {0, 0, 1, 1}, {1136, 640}},
      {{2272, 1280}, {1136, 640}, 1, {0, 0, 1, 1}, {1136, 640}},
      {{1024, 768}, {1136, 640}, 1, {0, 0, 1, 1}, {853.33f, 640}},
      {{1024, 768}, {1136, 852}, 1, {0, 0, 1, 1}, {1136, 852}},
      {{1024, 768}, {1136, 640}, 0, {0, 0, 1, 1}, {1136, 852}},
      {{1000, 1000}, {1136, 810}, 1, {0, .142857f, 1, .714286f}, {1134, 810}},
  };
  CanvasScaler& scaler = canvas->add<CanvasScaler>();
  for (const Case& one : cases) {
    window().resize(static_cast<int>(one.window.x), static_cast<int>(one.window.y));
    scaler.setReference(one.reference);
    scaler.setMatch(one.match);
    canvases().setView(one.view);
    canvases().layOut();
    EXPECT_NEAR(canvas->placement().size().x, one.size.x, .1f);
    EXPECT_NEAR(canvas->placement().size().y, one.size.y, .1f);
    // The corner of the view, not of the window, has to lie half a canvas away from the origin. In
    // the last case that is pixel 142.857 in height, which becomes -405 units.
    const Vec2 corner = canvases().toUnits({one.window.x * one.view.x, one.window.y * one.view.y});
    EXPECT_NEAR(corner.x, -one.size.x / 2, .1f);
    EXPECT_NEAR(corner.y, -one.size.y / 2, .1f);
  }
}

TEST_F(CanvasTest, WhatALargePictureHidesIsLeftOutWithoutATrace) {
  // A fixed seed, so each run has the same scene.
  Random chance(4);
  Object& ground = box("ground", *canvas, {20, 10}, {900, 500});
  ground.add<Mask>();
  for (int i = 0; i < 80; ++i) {
    const auto number = [&](int most) { return static_cast<float>(chance.whole(-most, most)); };
    Object& part = box("part", ground, {number(500), number(300)}, {200 + number(150), 150 + number(100)});
    part.get<Box>()->setColour({chance.real(), chance.real(), chance.real(), chance.coin() ? 1 : .5f});
    part.placement().setRotation(chance.coin() ? 0 : number(90));
  }
  // Added last, the board lies over all the parts. Its odd size puts edges between pixels, where
  // leaving out too much would show first.
  Image& board = Object::make("board", &ground)->add<Image>();
  board.placement().setSizeDelta({801, 301.5f});
  const auto drawn = [&](float alpha) {
    board.setAlpha(alpha);
    return canvases().capture();
  };
  // Not quite opaque, it looks the same but hides nothing.
  const PixelImage all = drawn(.9999f), seen = drawn(1);
  long different = 0;
  for (std::size_t i = 0; i < all.pixels.size(); ++i) different += all.pixels[i] != seen.pixels[i];
  EXPECT_LT(different, 10) << "turned edges may run one pixel further";

  // Now every part is small and right behind the board. The ground's own box is larger than the
  // board and would still be seen around it, so it is switched off; the four vertices left are the
  // board's.
  for (const Ref<Object>& part : ground.children()) {
    if (part != &board.object()) part->placement().setSizeDelta({50, 50});
    part->placement().setAnchoredPosition({});
  }
  ground.get<Box>()->setEnabled(false);
  canvases().layOut();
  EXPECT_EQ(CanvasDrawer().mesh({1, 0, 0, -1, 568, 320}, {1136, 640}).vertices.size(), 4u)
      << "only the board";
}

TEST_F(CanvasTest, WhatLiesBehindAnOpaqueScreenCostsNothing) {
  Object& below = box("below", *canvas, {}, {2000, 90});
  const Ref<Object> screen =
      make("<object anchors='0 0 1 1' size='0 0'><CanvasGroup/><Opaque/></object>", canvas.get());
  // Together the halves reach from -600 to 600 and so cover the full width of 1136. They make
  // eight vertices, and the box below would add four more if it were drawn.
  for (const float side : {-1.f, 1.f}) box("half", *screen, {side * 300, 0}, {600, 700});
  // One drawer serves all the calls, so whatever it keeps from one picture must not spoil the
  // next.
  CanvasDrawer drawer;
  const auto drawn = [&] { return drawer.mesh({1, 0, 0, -1, 568, 320}, {1136, 640}).vertices.size(); };
  EXPECT_EQ(drawn(), 8u) << "the halves";
  below.placement().setAnchoredPosition({0, 10});
  EXPECT_EQ(drawn(), 8u);
  EXPECT_EQ(hit(), "half");
  struct {
    const char* what;
    std::function<void(float)> change;
  } const cases[] = {
      {"it shrinks away", [&](float part) { screen->placement().setScale(part); }},
      {"it fades", [&](float part) { screen->get<CanvasGroup>()->setAlpha(part); }},
      {"it moves out",
       [&](float part) {
         screen->placement().setAnchoredPosition({0, 640 * (1 - part)});
       }},
  };
  // At a half the screen no longer hides everything, and the box below must come back. At 1 it
  // covers the view again and the count returns to the two halves.
  for (const auto& one : cases) {
    one.change(.5f);
    EXPECT_GT(drawn(), 8u) << one.what;
    one.change(1);
    EXPECT_EQ(drawn(), 8u) << one.what;
  }
}

TEST_F(CanvasTest, NobodyReachesForAPictureThatHasGone) {
  RawImage& image = Object::make("image", canvas.get())->add<RawImage>();
  CanvasDrawer drawer;
  // Every call gives the image a new texture, and the test itself keeps none of them. A drawer
  // that still relied on the former one, from before the image was hidden, would reach for
  // something that no longer exists.
  const auto isSeenWithAnother = [&] {
    image.setTexture(std::make_shared<Texture>(1, 1));
    return !drawer.mesh({1, 0, 0, -1, 568, 320}, {1136, 640}).empty();
  };
  EXPECT_TRUE(isSeenWithAnother());
  image.placement().setScale(0);
  EXPECT_FALSE(isSeenWithAnother());
  image.placement().setScale(1);
  EXPECT_TRUE(isSeenWithAnother());
  // The opaque screen has no picture of its own yet, but already hides the image behind it, so
  // nothing at all is left to draw.
  const Ref<Object> screen = make("<object anchors='0 0 1 1' size='0 0'><Opaque/></object>", canvas.get());
  EXPECT_FALSE(isSeenWithAnother());
  box("news", *screen);
  EXPECT_TRUE(isSeenWithAnother()) << "the news, not the image";
}

TEST_F(CanvasTest, WhatATouchHits) {
  // All four lie around the middle, where every touch in this test goes. Later siblings lie over
  // earlier ones and a child over its parent, so at first the order from the top is above, tile,
  // holder, below.
  Object& below = box("below", *canvas);
  Object& holder = box("holder", *canvas, {}, {40, 40});
  Object& tile = box("tile", holder);
  Object& above = box("above", *canvas);
  struct Case {
    const char* what;
    std::function<void()> change;
    const char* hit;
  };
  // Filled by one case and used by later ones, so the cases can't be reordered or left out freely.
  Canvas* nested = nullptr;
  Raycaster* raycaster = nullptr;
  // Each change stays in force for the following cases. "above" takes no touches from the third
  // on, for example, so "inactive" finds nothing: the holder is gone with its tile, and the canvas
  // of "below" has been switched off before.
  const Case cases[] = {
      {"the last sibling", [] {}, "above"},
      {"an image at alpha 0", [&] { above.get<Box>()->setAlpha(0); }, "above"},
      {"touches off", [&] { above.get<Box>()->setTakesTouches(false); }, "tile"},
      {"a child goes before its parent", [&] { tile.setSiblingIndex(0); }, "tile"},
      {"squashed to nothing", [&] { tile.placement().setScale(0); }, "holder"},
      {"mirrored",
       [&] {
         tile.placement().setScale({-1, 1, 1});
       },
       "tile"},
      {"a group that lets touches through", [&] { holder.add<CanvasGroup>().setBlocksTouches(false); },
       "below"},
      {"a group at alpha 0",
       [&] {
         // Letting touches through is taken back first, so that only the alpha is tested: what
         // can't be seen still takes touches.
         holder.get<CanvasGroup>()->setBlocksTouches(true);
         holder.get<CanvasGroup>()->setAlpha(0);
       },
       "tile"},
      {"a nested canvas without raycaster", [&] { nested = &tile.add<Canvas>(); }, "holder"},
      {"with one", [&] { raycaster = &tile.add<Raycaster>(); }, "tile"},
      {"a higher order below it",
       [&] {
         // Order 3 beats the tile's canvas, which follows the hierarchy for now. Later the tile
         // gets order 5, but that counts only once it overrides the sorting as well.
         Canvas& other = below.add<Canvas>();
         below.add<Raycaster>();
         other.setOrder(3);
         other.setOverridesSorting(true);
       },
       "below"},
      {"an order that isn't overridden", [&] { nested->setOrder(5); }, "below"},
      {"overridden", [&] { nested->setOverridesSorting(true); }, "tile"},
      {"a layer above every order", [&] { below.get<Canvas>()->setLayer("UI"); }, "below"},
      {"a canvas switched off", [&] { below.get<Canvas>()->setEnabled(false); }, "tile"},
      {"a raycaster switched off", [&] { raycaster->setEnabled(false); }, "holder"},
      {"inactive", [&] { holder.setActive(false); }, ""},
      {"destroyed in this frame",
       [&] {
         // Switched on again, the box is hit once more, which shows that the empty answer
         // afterwards comes from its destruction.
         below.get<Canvas>()->setEnabled(true);
         EXPECT_EQ(hit(), "below");
         destroy(below);
       },
       ""},
  };
  for (const Case& one : cases) {
    // No frame runs between a change and the touch, so the answer has to fit the objects as they
    // are at this moment.
    one.change();
    EXPECT_EQ(hit(), one.hit) << one.what;
  }
}

TEST_F(CanvasTest, MasksCutTouchesToo) {
  Object& window = box("window", *canvas, {100, 0}, {50, 50});
  // Turned by 45 degrees, the square of 50 becomes a diamond whose corners lie 35.4 units from its
  // middle at (100, 0). A touch at 130 is 30 away along the axis and inside. At (124, 24) the
  // distances add up to 48, which is outside, though the unturned square would still contain it.
  window.placement().setRotation(45);
  Mask& mask = window.add<Mask>();
  Object& wide = box("wide", window, {}, {200, 200});
  EXPECT_EQ(hit({130, 0}), "wide");
  EXPECT_EQ(hit({124, 24}), "") << "beside the turned corner";
  wide.get<Box>()->setClipped(false);
  EXPECT_EQ(hit({124, 24}), "wide");
  wide.get<Box>()->setClipped(true);
  mask.setEnabled(false);
  EXPECT_EQ(hit({124, 24}), "wide");
  mask.setEnabled(true);
  wide.add<Raycaster>();
  // A canvas with a sorting of its own is no longer cut by the masks above it. It needs its own
  // raycaster to be hit at all.
  wide.add<Canvas>().setOverridesSorting(true);
  EXPECT_EQ(hit({124, 24}), "wide") << "a tile that is dragged out of its list";
}

TEST_F(CanvasTest, MasksCutWhatIsNewAlsoAfterATouch) {
  Object& window = box("window", *canvas);
  window.add<Mask>();
  const PixelImage before = canvases().capture();
  box("wide", window, {}, {300, 100});
  // The touch has to come before the second picture: it meets the new box first, and the drawing
  // after it must still cut the box. Uncut, it would stick out by 100 units on either side.
  EXPECT_EQ(hit(), "wide");
  EXPECT_EQ(canvases().capture().pixels, before.pixels);
}

TEST_F(CanvasTest, PicturesShiftWithTheirPivot) {
  Object& tile = box("tile", *canvas);
  frames(1);
  const PixelImage before = canvases().capture();
  // The tile reaches from -50 to 50, so 60 to the right is empty. With the pivot on its left edge
  // it reaches from 0 to 100 and covers that place.
  const int beside = before.width / 2 + 60, middle = before.height / 2;
  EXPECT_EQ(before.at(beside, middle) & 0xFF, 0u);
  tile.placement().setPivot({0, .5f});
  frames(1);
  EXPECT_EQ(canvases().capture().at(beside, middle) & 0xFF, 0xFFu);
}

TEST_F(CanvasTest, WhatIsSeen) {
  // Around the middle of the screen, a unit a pixel.
  const auto at = [](const PixelImage& image, int x, int y) {
    // The rows of the image run downwards and units upwards, so y = 0 is row 319, just above the
    // middle. A pixel covers the unit from x to x + 1.
    const std::uint32_t p = image.at(568 + x, 319 - y);
    char text[16];
    // Red is in the lowest byte, so taking the bytes from there gives the usual order of a written
    // colour.
    std::snprintf(text, sizeof text, "%02x%02x%02x", p & 255, p >> 8 & 255, p >> 16 & 255);
    return std::string(text);
  };
  struct Case {
    const char* what;
    std::string xml;
    std::vector<std::pair<Vec2, std::string>> pixels;
  };
  // Without a size of its own an image is 100 wide here, from -50 to 50. A quarter filled from the
  // left thus ends at -25: red at -26, black at -24.
  const std::string red = "<Image colour='#FF0000'/>", blue = "<Image colour='#0000FF'/>";
  // Two groups at 0.5 leave a quarter, 255 / 4 or about 64, which is 40 in hexadecimal. The turned
  // inner mask reaches 21.2 along the axes and the outer one 20 by 10: (15, 8) falls to the inner,
  // (0, 11) and (21, 0) to the outer. Clock fills begin at twelve: 0.3333 is 120 degrees, 0.6 is
  // 216 and so 36 past six. The last picture reaches from -10.1 to 10.7, and a pixel is filled
  // when its middle lies inside, as 10.5 does.
  const Case cases[] = {
      {"siblings in order",
       "<object>" + red + "</object><object position='50 0'>" + blue + "</object>",
       {{{-10, 0}, "ff0000"}, {{10, 0}, "0000ff"}}},
      {"a canvas of a higher order",
       "<object><Canvas overridesSorting='true' order='1'/>" + red + "</object><object>" + blue + "</object>",
       {{{0, 0}, "ff0000"}}},
      {"groups in groups fade",
       "<CanvasGroup alpha='0.5'/><object><CanvasGroup alpha='0.5'/>" + red + "</object>",
       {{{0, 0}, "400000"}}},
      {"a mask cuts all but what opts out",
       "<object size='20 20'><Mask/><object>" + red +
           "</object><object size='200 10'><Image colour='#0000FF' "
           "clipped='false'/></object></object>",
       {{{8, 8}, "ff0000"}, {{12, 8}, "000000"}, {{-60, 0}, "0000ff"}}},
      {"masks in masks, the inner one turned",
       "<object size='40 20'><Mask/><object size='30 30' rotation='45'><Mask/><object>" + red +
           "</object></object></object>",
       {{{0, 9}, "ff0000"},
        {{0, 11}, "000000"},
        {{18, 0}, "ff0000"},
        {{15, 8}, "000000"},
        {{21, 0}, "000000"}}},
      {"a fill from the left",
       "<object><Image colour='#FF0000' style='FromLeft' fillAmount='0.25'/></object>",
       {{{-26, 0}, "ff0000"}, {{-24, 0}, "000000"}}},
      {"a fill like a clock at four",
       "<object><Image colour='#FF0000' style='Clockwise' fillAmount='0.3333'/></object>",
       {{{10, 40}, "ff0000"}, {{40, -20}, "ff0000"}, {{10, -40}, "000000"}, {{-10, 0}, "000000"}}},
      {"the other way round, past six",
       "<object><Image colour='#FF0000' style='CounterClockwise' fillAmount='0.6'/></object>",
       {{{-10, 40}, "ff0000"}, {{-10, -40}, "ff0000"}, {{4, -40}, "ff0000"}, {{40, 0}, "000000"}}},
      {"edges between pixels",
       "<object size='20.8 20' position='0.3 0'>" + red + "</object>",
       {{{-11, 0}, "000000"}, {{-10, 0}, "ff0000"}, {{10, 0}, "ff0000"}, {{11, 0}, "000000"}}},
  };
  for (const Case& one : cases) {
    const Ref<Object> made = make("<object>" + one.xml + "</object>", canvas.get());
    frames(1);
    const PixelImage image = canvases().capture();
    for (const auto& [place, colour] : one.pixels)
      EXPECT_EQ(at(image, static_cast<int>(place.x), static_cast<int>(place.y)), colour)
          << one.what << ", at " << place.x << " " << place.y;
    // Gone at once, so that the next case starts on an empty canvas.
    destroyNow(*made);
  }
  EXPECT_EQ(errors, std::vector<std::string>{});
}

TEST_F(CanvasTest, ARawImageRepeatsWhatItsWindowShows) {
  PixelImage stripes(16, 1);
  const std::uint32_t colours[] = {0xff0000ff, 0xff00ff00, 0xffff0000, 0xffffffff};
  for (int i = 0; i < 16; ++i) stripes.at(i, 0) = colours[i / 4];
  Object& belt = *Object::make("belt", canvas.get());
  belt.placement().setSizeDelta({80, 10});
  RawImage& image = belt.add<RawImage>();
  image.setTexture(std::make_shared<Texture>(stripes));
  // The window begins a quarter into the picture and is two pictures wide, so it runs to 2.25 and
  // the picture has to repeat. On 80 pixels each stripe is 10 wide and the first one seen is the
  // second colour, hence i + 1; the 5 added below aims at the middle of a stripe.
  image.setWindow({.25f, 0, 2, 1});
  const PixelImage drawn = canvases().capture();
  for (int i = 0; i < 8; ++i) EXPECT_EQ(drawn.at(568 - 40 + i * 10 + 5, 320), colours[(i + 1) % 4]) << i;
}

TEST_F(CanvasTest, ACanvasOffTheScreenIsSeenOnlyInItsOwnPicture) {
  const Ref<Object> sheet = make(R"(
      <object name="sheet"><Canvas offScreen="true"/>
        <object anchors="0 0 0 0" pivot="0 0" size="30 20"><Image colour="#00FF00"/></object>
      </object>)");
  frames(1);
  EXPECT_EQ(canvases().capture().at(568, 320), 0xff000000u);
  // The sheet's own picture is 40 by 20 and the image fills 30 by 20 from the lower left corner.
  // Beside it the picture stays fully transparent, while the empty screen is opaque black.
  const PixelImage picture = canvases().capture(*sheet->get<Canvas>(), 40, 20);
  EXPECT_EQ(picture.at(0, 19), 0xff00ff00u);
  EXPECT_EQ(picture.at(29, 0), 0xff00ff00u);
  EXPECT_EQ(picture.at(30, 0), 0u);
}

TEST_F(CanvasTest, AroundTheViewLieBars) {
  window().resize(600, 600);
  // Of 600 rows the view takes 80 percent from 60 on, so 60 to 539 show the image and the rest are
  // bars. The image is 500 larger than the canvas and must be cut there, for touches too.
  canvases().setView({0, .1f, 1, .8f});
  make(R"(<object name="wide" anchors="0 0 1 1" size="500 500"><Image/></object>)", canvas.get());
  frames(1);
  const PixelImage image = canvases().capture();
  EXPECT_EQ(image.at(0, 59), 0xff000000u);
  EXPECT_EQ(image.at(0, 60), 0xffffffffu);
  EXPECT_EQ(image.at(599, 539), 0xffffffffu);
  EXPECT_EQ(image.at(599, 540), 0xff000000u);
  EXPECT_FALSE(canvases().topmost({300, 59}));
  EXPECT_TRUE(canvases().topmost({300, 61}));
}

TEST_F(CanvasTest, EachChangeShowsOnAStillScreen) {
  const Ref<Object> made = make(R"(
      <object name="all">
        <object name="window" size="10 10" position="30 0"><Mask/><object name="red" size="200 200"><Image colour="#FF0000"/></object></object>
        <object name="blue"><Image colour="#0000FF"/></object>
      </object>)",
                                canvas.get());
  // The window with the mask covers only 25 to 35, so the middle shows blue although red is 200
  // wide. Unclipped, red reaches the middle too, but lies under blue until the order changes.
  const Ref<Object> window = made->child("window"), blue = made->child("blue");
  const Ref<Image> red = window->child("red")->get<Image>(), over = blue->get<Image>();
  // No frame runs between the changes, so each picture has to notice by itself what is different.
  const auto middle = [] { return canvases().capture().at(568, 320) & 0xffffff; };
  // Each entry builds on those before it. Colours have red in the lowest byte, so 0xff0000 is blue
  // and 0x0000ff red.
  const std::pair<std::function<void()>, std::uint32_t> changes[] = {
      {[] {}, 0xff0000},
      {[&] {
         over->setColour({0, 1, 0});
       },
       0x00ff00},
      {[&] {
         // With an alpha of 1 the tint takes the place of the colour, and with 0, as in the next
         // entry, the green from before is back.
         over->setTint({0, 0, 1, 1});
       },
       0xff0000},
      {[&] {
         over->setTint({0, 0, 0, 0});
       },
       0x00ff00},
      {[&] { blue->add<CanvasGroup>().setAlpha(0); }, 0},
      {[&] { red->setClipped(false); }, 0x0000ff},
      {[&] { red->setClipped(true); }, 0},
      {[&] { window->get<Mask>()->setEnabled(false); }, 0x0000ff},
      {[&] { window->get<Mask>()->setEnabled(true); }, 0},
      {[&] {
         // Brings the mask to the middle, where red now shows through it while blue is still faded
         // out by its group.
         window->placement().setAnchoredPosition({0, 0});
       },
       0x0000ff},
      {[&] { blue->get<CanvasGroup>()->setAlpha(1); }, 0x00ff00},
      {[&] { window->setSiblingIndex(1); }, 0x0000ff},
      {[&] { blue->add<Canvas>().setOverridesSorting(true); }, 0x0000ff},
      {[&] { blue->get<Canvas>()->setOrder(1); }, 0x00ff00},
      {[&] { blue->get<Canvas>()->setEnabled(false); }, 0x0000ff},
      {[&] { red->setEnabled(false); }, 0},
      {[&] { red->setEnabled(true); }, 0x0000ff},
      {[&] { red->placement().setScale(0); }, 0},
      {[] {}, 0},  // nor when it has come to rest
  };
  int number = 0;
  for (const auto& [change, colour] : changes) {
    change();
    ++number;
    EXPECT_EQ(middle(), colour) << "after change " << number;
  }
}
