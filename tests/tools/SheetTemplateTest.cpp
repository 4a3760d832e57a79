// A sheet's pictures stand in the game where they were drawn.
#include "tools/builder/SheetTemplates.h"

#include <gmock/gmock.h>

#include "engine/ui/Image.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

/// The foot is the middle of the floor. A flower stands in its pot, behind the rim, another one can take its
/// place; somebody sits on the bench, behind the ball.
constexpr const char* sheet =
    R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100" data-foot="100 90">
  <g id="floor" data-box="0 0 200 100"><rect width="200" height="100"/></g>
  <g id="flower" data-box="30 20 20 40" data-pivot="40 60" data-parent="pot"><rect x="30" y="20" width="20" height="40"/></g>
  <g id="cactus" data-box="30 30 20 30" data-pivot="40 60" data-parent="pot" display="none"><rect x="30" y="30" width="20" height="30"/></g>
  <g id="pot" data-box="25 50 30 40" data-pivot="40 90"><rect x="25" y="50" width="30" height="40"/></g>
  <g id="bench" data-box="110 60 60 30" data-pivot="140 90" data-seat="150 70"><rect x="110" y="60" width="60" height="30"/></g>
  <g id="people" data-pivot="150 90"/>
  <g id="ball" data-box="160 80 10 10" data-parent="bench"><rect x="160" y="80" width="10" height="10"/></g>
</svg>)svg";

}  // namespace

// Builds a template from the sheet in a temporary folder, then starts the engine on the result, so
// the tests see what the game would load.
class SheetTemplateTest : public EngineTest {
 protected:
  // The name of the file, room.svg, becomes the name of the template. Only pictures are added to
  // the build, and they land in the bundle "resources", whose folder is returned.
  static std::string buildIn(const std::string& folder) {
    const std::filesystem::path assets = folder + "/assets";
    std::filesystem::create_directories(assets / "pictures");
    builder::writeFile(assets / "pictures/room.svg", sheet);
    builder::Build build(assets, "", folder + "/built");
    builder::addPictures(build);
    EXPECT_TRUE(build.run());
    return folder + "/built/resources";
  }
  static engine::Setup built(const std::string& folder) {
    engine::Setup setup;
    setup.assets = buildIn(folder);
    return setup;
  }
  // The folder has to exist before the base class starts the engine on it, but members are made
  // after bases. So it is created here, passed on as an argument, and moved into its member only
  // once the base has used its path.
  SheetTemplateTest() : SheetTemplateTest(std::make_unique<TemporaryFolder>()) {}
  explicit SheetTemplateTest(std::unique_ptr<TemporaryFolder> own)
      : EngineTest(built(own->path)), sources(std::move(own)) {}

  /// From its upper left corner, on the sheet.
  static Rect seen(const Object& object) {
    // The foot of the sheet, 100 90, is the origin on the screen, where y points up. A corner at
    // -70 70 is therefore at 30 20 on the sheet, that of the flower.
    const Placement& place = object.placement();
    const Rect rect = place.rect();
    const Vec2 corner = place.toScreen().apply({rect.x, rect.top()});
    return {std::round(100 + corner.x), std::round(90 - corner.y), rect.width, rect.height};
  }
  std::unique_ptr<TemporaryFolder> sources;
};

TEST_F(SheetTemplateTest, ThingsStandWhereTheyWereDrawn) {
  const Ref<Object> room = resources().load<Template>("room")->make();
  // What has others standing in it becomes a parent with its own picture as a child, hence
  // pot/pot. The seat and the people have no box and are points at the place given for them.
  const std::pair<const char*, Rect> places[] = {
      {"floor", {0, 0, 200, 100}},   {"pot/flower", {30, 20, 20, 40}}, {"pot/cactus", {30, 30, 20, 30}},
      {"pot/pot", {25, 50, 30, 40}}, {"bench", {110, 60, 60, 30}},     {"bench/seat", {150, 70, 0, 0}},
      {"people", {150, 90, 0, 0}},   {"ball", {160, 80, 10, 10}},
  };
  for (const auto& [path, place] : places) {
    const Ref<Object> thing = room->child(path);
    ASSERT_TRUE(thing) << path;
    EXPECT_EQ(seen(*thing), place) << path;
  }
  // A thing hidden on the sheet is still made, only inactive, so that it can be shown later.
  EXPECT_FALSE(room->child("pot/cactus")->activeSelf());
  room->child("pot")->placement().setAnchoredPosition(room->child("pot")->placement().anchoredPosition() +
                                                      Vec2{7, 0});
  EXPECT_EQ(seen(*room->child("pot/flower")).x, 37) << "it moves along";

  // The pot can also be made without its room. It keeps its distance from the foot of the sheet
  // and adds its position: 25 + 20 = 45.
  const Ref<Object> alone = make("<object include=\"room/pot\" position=\"20 0\"/>");
  EXPECT_EQ(seen(*alone->child("pot/pot")), (Rect{45, 50, 30, 40})) << "as far from its foot as on the sheet";
  EXPECT_TRUE(errors.empty());
}
