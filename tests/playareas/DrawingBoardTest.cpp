// The garden's drawing board: what a finger paints is there, also after a kill, and the sheep grazes it
// clean.
#include <gtest/gtest.h>

#include <thread>

#include "core/screens/PackedScreens.h"
#include "engine/object/World.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Window.h"
#include "engine/render/PixelImage.h"
#include "engine/time/Tasks.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RawImage.h"
#include "playareas/garden/Lawns.h"
#include "playareas/garden/drawing/Painting.h"
#include "playareas/garden/drawing/PaintingFile.h"
#include "playareas/garden/drawing/Stroke.h"
#include "profiles/MultiUserController.h"
#include "tests/FullDisk.h"
#include "tests/PopupFixture.h"
#include "tools/play/Child.h"

using engine::PixelImage;
using Texel = Painting::Texel;

namespace {

constexpr const char* file = "paintedTexture.png";
constexpr std::uint32_t red = 0xFF0000FF, crayonRed = 0xFF3F50F4, crayonGreen = 0xFF47BE70;

std::uint32_t at(const PixelImage& picture, Texel place) {
  return picture.at(place.x, picture.height - 1 - place.y);
}

class DrawingBoardTest : public PopupFixture {
 protected:
  DrawingBoardTest() {
    Child(driver).fetch("zorbigarden");
    enter();
  }
  void enter() {
    StackManager::Instance()->SpawnUIScreen(gardenScreen);
    driver.wait(1);
    constexpr float board = 5300;
    const Lawns::Span seen = Lawns::Instance()->seen();
    Lawns::Instance()->scroll(board - (seen.left + seen.right) / 2);
    const auto sheet = driver.get("_texturePainter").get<engine::RawImage>();
    ASSERT_TRUE(driver.waitForArrival([&] { return bool(sheet->picture()); }));
  }
  /// A place on the sheet, from 0 to 1, in pixels.
  Vec2 on(float x, float y) const {
    const engine::Placement& sheet = driver.get("_texturePainter").placement();
    return engine::canvases().fromLocal(sheet.rect().min() + sheet.size() * Vec2{x, y}, sheet);
  }
  void draw(Vec2 from, Vec2 to, double time = .2) {
    driver.press(from);
    driver.moveTo(to, time);
    driver.release();
  }
  void pressSheep() {
    const char* const awake = "Sheep/Duster/Body/Awake/board-duster";
    driver.waitUntil([&] { return bool(driver.find(awake)); });  // it may just blink
    driver.press(driver.middle(awake));
  }
  /// What a start after a kill would find, a second after the last change.
  PixelImage saved() {
    driver.wait(1);
    EXPECT_TRUE(driver.waitForArrival(isPaintingSaved));
    return onDisk();
  }
  static PixelImage onDisk() {
    const std::string content = engine::dataFolder().read(file).value();
    return PixelImage::decode(std::as_bytes(std::span(content)));
  }
  static constexpr Texel part(float x, float y) {
    return {static_cast<int>(x * Painting::side), static_cast<int>(y * Painting::side)};
  }
};

TEST_F(DrawingBoardTest, APencilIsFirmInItsMiddleAndSoftAtItsRim) {
  Painting painting;
  painting.PaintImmediate({100, 100}, Brush(5), red);
  struct Case {
    Texel place;
    std::uint32_t colour;
  };
  for (const auto& [place, colour] : std::initializer_list<Case>{{{100, 100}, red},
                                                                 {{104, 100}, red},
                                                                 {{104, 102}, 0xFF7878FF},
                                                                 {{97, 103}, 0xFF3D3DFF},
                                                                 {{105, 100}, Painting::white},
                                                                 {{100, 94}, Painting::white}})
    EXPECT_EQ(at(painting.picture(), place), colour) << place.x << " " << place.y;
}

TEST_F(DrawingBoardTest, LinesHaveNoGapsAndMayLeaveTheSheet) {
  Painting painting;
  const Brush brush(5);
  painting.DrawLine({20, 30}, {500, 400}, brush, red);
  for (int x = 20; x <= 500; ++x) EXPECT_EQ(at(painting.picture(), {x, 30 + (x - 20) * 370 / 480}), red) << x;
  for (const Texel end : {Texel{-900, 250}, {900, 250}, {250, -900}, {250, 900}, {-40, -40}})
    painting.DrawLine({250, 250}, end, brush, red);
  for (const Texel edge : {Texel{0, 250}, {511, 250}, {250, 0}, {250, 511}, {0, 0}})
    EXPECT_EQ(at(painting.picture(), edge), red);
}

TEST(StrokeTest, WhatIsDrawnRoundStaysRoundAndCornersStayCorners) {
  const auto onCircle = [](float turn) { return Vec2{std::cos(turn), std::sin(turn)} * 100; };
  Stroke round(onCircle(0));
  for (int i = 1; i <= 24; ++i)
    for (const Vec2 place : round.goOn(onCircle(static_cast<float>(i) * .6f)))
      EXPECT_NEAR(place.length(), 100, i < 4 ? 5 : 2.5) << i;  // straight lines miss it by 4.5
  Stroke zigzag({0, 0});
  for (const Vec2 corner : {Vec2{100, 20}, Vec2{0, 40}, Vec2{100, 60}}) {
    const std::vector<Vec2> places = zigzag.goOn(corner);
    ASSERT_EQ(places.size(), 1u);
    EXPECT_EQ(places[0], corner);
  }
}

TEST(StrokeTest, AfterABendItGoesStraightOn) {
  Stroke stroke({0, 0});
  for (const Vec2 place : {Vec2{50, 0}, Vec2{98, 15}, Vec2{139, 43}, Vec2{180, 71}}) stroke.goOn(place);
  for (const Vec2 next : {Vec2{221, 99}, Vec2{262, 127}})
    for (const Vec2 place : stroke.goOn(next)) EXPECT_NEAR(place.y, 71 + (place.x - 180) * 28 / 41, .1f);
}

TEST_F(DrawingBoardTest, WhileARidePassesItTakesNoTouch) {
  InputController::Instance()->DisableInput();
  draw(on(.2f, .3f), on(.8f, .3f));
  draw(driver.middle("Green/Reach"), on(.2f, .5f));
  pressSheep();
  EXPECT_TRUE(driver.find("Sheep/Duster"));
  driver.release();
  InputController::Instance()->EnableInput();
  draw(on(.2f, .7f), on(.8f, .7f));
  const PixelImage picture = saved();
  EXPECT_EQ(at(picture, part(.5f, .3f)), Painting::white);
  EXPECT_EQ(at(picture, part(.5f, .5f)), Painting::white);
  EXPECT_EQ(at(picture, part(.5f, .7f)), crayonRed);
}

TEST_F(DrawingBoardTest, TheQuickestFingerPaintsWithoutGaps) {
  // In a single frame, out of the sheet and in again elsewhere
  driver.press(on(.1f, .5f));
  driver.moveTo(on(.9f, .5f), 0);
  driver.moveTo(on(1.3f, .5f), 0);
  driver.moveTo(on(1.3f, .9f), 0);
  driver.moveTo(on(.5f, .9f), 0);
  driver.release();
  const PixelImage picture = saved();
  for (float x = .1f; x < 1; x += .01f) EXPECT_EQ(at(picture, part(x, .5f)), crayonRed) << x;
  EXPECT_EQ(at(picture, part(.75f, .9f)), crayonRed);
  EXPECT_EQ(at(picture, part(.75f, .7f)), Painting::white) << "no line across the sheet";
}

TEST_F(DrawingBoardTest, EveryFingerPaintsWithItsOwnPencil) {
  constexpr double quickly = .08;  // all of it is saved at once
  Finger second(engine::runtime(), 2);
  driver.press(on(.2f, .2f));
  driver.moveTo(on(.4f, .2f), quickly);
  second.press(driver.middle("Green/Reach"));
  second.moveTo(on(.8f, .8f), quickly);
  second.moveTo(on(.2f, .8f), quickly);
  driver.moveTo(on(.8f, .2f), quickly);
  driver.release();
  second.release();
  const PixelImage picture = saved();
  EXPECT_EQ(at(picture, part(.6f, .2f)), crayonRed);
  EXPECT_EQ(at(picture, part(.5f, .8f)), crayonGreen);
  EXPECT_EQ(at(picture, part(.5f, .5f)), Painting::white);
}

TEST_F(DrawingBoardTest, APencilMayBeTakenToTheSheet) {
  const float left = Lawns::Instance()->seen().left;
  draw(driver.middle("Green/Reach"), on(.2f, .5f));
  EXPECT_EQ(Lawns::Instance()->seen().left, left) << "it doesn't take the garden along";
  EXPECT_EQ(at(saved(), part(.5f, .5f)), crayonGreen);
  draw(on(.2f, .2f), on(.8f, .2f));
  EXPECT_EQ(at(saved(), part(.5f, .2f)), crayonGreen);
}

TEST_F(DrawingBoardTest, ThePaintingIsThereAgain) {
  draw(on(.2f, .3f), on(.8f, .3f));
  EXPECT_EQ(at(saved(), part(.5f, .3f)), crayonRed);
  // Whoever leaves at once finds it at the next visit, however soon.
  draw(on(.2f, .6f), on(.8f, .6f));
  StackManager::Instance()->OnBackButtonPressed(false);
  driver.wait(1.5);
  enter();
  draw(on(.2f, .9f), on(.8f, .9f));
  const PixelImage picture = saved();
  for (const float y : {.3f, .6f, .9f}) EXPECT_EQ(at(picture, part(.5f, y)), crayonRed) << y;
  // The tablet is put away in the middle of a stroke.
  driver.press(on(.5f, .1f));
  driver.moveTo(on(.9f, .1f));
  engine::runtime().setPaused(true);
  EXPECT_EQ(at(onDisk(), part(.7f, .1f)), crayonRed);
  engine::runtime().setPaused(false);
  driver.release();
  // The game ends while its workers are busy with something else.
  for (int i = 0; i < 8; ++i) {
    const auto work = [] { return std::this_thread::sleep_for(std::chrono::milliseconds(200)), true; };
    engine::tasks().run(work, engine::Action<bool>(engine::unowned([](bool) {})));
  }
  draw(on(.1f, .8f), on(.9f, .8f), .05);
  driver.wait(.7);
  engine::world().shutDown();
  EXPECT_EQ(at(onDisk(), part(.7f, .8f)), crayonRed);
}

TEST_F(DrawingBoardTest, AFullDiskOrADamagedFileTakesNoPainting) {
  cleanLog.allow("can't write");
  cleanLog.allow("Failed to");
  draw(on(.2f, .3f), on(.8f, .3f));
  saved();
  {
    const FullDisk disk;
    draw(on(.2f, .6f), on(.8f, .6f));
    driver.wait(1);
    StackManager::Instance()->OnBackButtonPressed(false);
    driver.wait(3);
    EXPECT_FALSE(isPaintingSaved());
    EXPECT_EQ(at(onDisk(), part(.5f, .3f)), crayonRed);
    enter();
    draw(on(.2f, .9f), on(.8f, .9f));
    driver.wait(1);
  }
  driver.wait(3);
  const PixelImage picture = saved();  // there is room again
  for (const float y : {.3f, .6f, .9f}) EXPECT_EQ(at(picture, part(.5f, y)), crayonRed) << y;
  StackManager::Instance()->OnBackButtonPressed(false);
  driver.wait(1.5);
  engine::dataFolder().finish();
  ASSERT_TRUE(engine::dataFolder().write(file, "noise"));
  enter();
  draw(on(.2f, .9f), on(.8f, .9f));
  EXPECT_EQ(at(saved(), part(.5f, .3f)), crayonRed) << "the one before it";
}

TEST_F(DrawingBoardTest, GrownUpsLearnThatAPaintingFindsNoRoom) {
  constexpr const char* told = "NewCCSpaceError";
  cleanLog.allow("can't write");
  cleanLog.allow("Failed to save texture");
  auto disk = std::make_unique<FullDisk>(8 << 10);  // with room for all but the painting
  for (float y = .1f; y < .9f; y += .1f) draw(on(.1f, y), on(.9f, 1 - y));
  for (int way = 0; way < 2; ++way) {  // to the house, and to the menu
    driver.wait(1.5);
    EXPECT_NE(top(), told);
    StackManager::Instance()->OnBackButtonPressed(false);
  }
  EXPECT_TRUE(driver.waitUntil([&] { return top() == told; }));
  driver.wait(1);
  press("Buttons/Ok");
  engine::runtime().quit();
  EXPECT_FALSE(engine::runtime().quitting());
  EXPECT_EQ(top(), told);
  disk.reset();
  engine::runtime().quit();
  EXPECT_TRUE(engine::runtime().quitting());
  EXPECT_EQ(at(onDisk(), part(.5f, .5f)), crayonRed) << "there is room at last";
}

TEST_F(DrawingBoardTest, AFileThatIsNoPaintingGivesAnEmptySheet) {
  cleanLog.allow("Failed to load texture");
  const engine::Bytes png = PixelImage(64, 64, red).png();
  const std::string small(reinterpret_cast<const char*>(png.data()), png.size());
  for (const std::string& content : {std::string("no picture"), small.substr(0, 60), small}) {
    StackManager::Instance()->OnBackButtonPressed(false);
    driver.wait(1.5);
    ASSERT_TRUE(engine::dataFolder().write(file, content));
    enter();
    draw(on(.2f, .3f), on(.8f, .3f));
    const PixelImage picture = saved();
    EXPECT_EQ(picture.width, Painting::side);
    EXPECT_EQ(at(picture, part(.5f, .3f)), crayonRed);
    EXPECT_EQ(at(picture, part(.5f, .6f)), Painting::white);
  }
}

TEST_F(DrawingBoardTest, TheSheepGrazesItCleanAndGoesHome) {
  const Object& sheep = driver.get("Sheep");
  const Vec3 home = sheep.placement().localPosition();
  draw(on(.2f, .3f), on(.8f, .7f));
  draw(on(.2f, .7f), on(.8f, .3f));
  EXPECT_TRUE(driver.find("Sheep/Duster/Glow")) << "after two strokes it offers itself";
  pressSheep();
  EXPECT_FALSE(driver.find("Sheep/Duster"));
  bool isProud = false;
  for (float y = 0; y <= 1; y += .08f) {
    driver.moveTo(on(0, y), .1);
    driver.moveTo(on(1, y), .1);
    isProud = isProud || driver.find("Sheep_Happy");
  }
  driver.wait(.6);
  EXPECT_TRUE(isProud || driver.find("Sheep_Happy"));
  driver.release();
  driver.wait(1);
  EXPECT_EQ(sheep.placement().localPosition(), home);
  EXPECT_TRUE(driver.find("Sheep/Duster"));
  EXPECT_FALSE(driver.find("Sheep/DusterMoving"));
  EXPECT_TRUE(Painting(saved()).isEmpty());
  EXPECT_EQ(MultiUserController::Instance()->GetCurrentChildValueInt("DusterHelp"), 1);
  // Afterwards the pencil paints as before.
  draw(on(.2f, .5f), on(.8f, .5f));
  EXPECT_EQ(at(saved(), part(.5f, .5f)), crayonRed);
}

TEST_F(DrawingBoardTest, WhateverTakesTheSheepOutOfTheHandSendsItHome) {
  const Object& sheep = driver.get("Sheep");
  const Vec3 home = sheep.placement().localPosition();
  const auto take = [&] {
    pressSheep();
    driver.moveTo(on(.5f, .5f));
  };
  take();
  engine::eventSystem().loseAll();
  driver.wait(1);
  EXPECT_EQ(sheep.placement().localPosition(), home);
  driver.release();
  // Caught in its leap, and let go again
  take();
  driver.release();
  driver.wait(.15);
  driver.press(driver.middle("Sheep/DusterMoving/Shut/board-duster-moving-2"));
  driver.moveTo(on(.9f, .9f));
  EXPECT_TRUE(driver.find("Sheep/DusterMoving"));
  driver.moveTo({engine::window().size().x, 0}, .1);
  driver.release();
  driver.wait(1);
  EXPECT_EQ(sheep.placement().localPosition(), home);
}

}  // namespace
