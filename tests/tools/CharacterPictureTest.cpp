// In the game a character looks as it is drawn, though it is put together from many pieces.
#include <cairo.h>

#include "app/Game.h"
#include "engine/animation/SkeletonData.h"
#include "engine/render/Renderer.h"
#include "tests/Fixture.h"
#include "tools/builder/SvgSheet.h"

using namespace engine;

namespace {

constexpr int width = 300, height = 400;  // half the size of the drawing

// Cairo paints straight into the pixels of the image, so the surface has to be finished with
// before the image is returned. The white ground is the same that assembled() captures on,
// otherwise every uncovered pixel would differ.
PixelImage drawn(const std::filesystem::path& file) {
  std::ifstream in(file);
  const std::string svg{std::istreambuf_iterator<char>(in), {}};
  PixelImage image(width, height);
  cairo_surface_t* surface = cairo_image_surface_create_for_data(
      reinterpret_cast<unsigned char*>(image.pixels.data()), CAIRO_FORMAT_RGB24, width, height, width * 4);
  cairo_t* context = cairo_create(surface);
  cairo_set_source_rgb(context, 1, 1, 1);
  cairo_paint(context);
  cairo_scale(context, .5, .5);
  builder::SvgSheet(file.string(), svg).draw("", context);
  cairo_destroy(context);
  cairo_surface_destroy(surface);
  return image;
}

// Without a clip the skeleton is in its resting pose. The transform halves it, as drawn() does,
// turns the y axis over and puts the origin at half of the ground point.
PixelImage assembled(const std::string& name) {
  const Asset<SkeletonData> skeleton = resources().load<SkeletonData>(name);
  Mesh mesh;
  skeleton->draw(skeleton->pose(nullptr, 0), mesh,
                 Affine{.5f, 0, 0, -.5f, SkeletonData::ground.x / 2, SkeletonData::ground.y / 2});
  return renderer().capture(width, height, [&] { renderer().draw(mesh); }, {1, 1, 1, 1});
}

/// The part of all pixels that clearly differ. One image has red lowest, the other blue.
double difference(const PixelImage& image, const PixelImage& svg) {
  // Both images must have the same size, as one index serves for both. A pixel counts once if its
  // worst channel is off by more than 64 of 255, so slightly different edges don't matter.
  int differing = 0;
  for (std::size_t i = 0; i < image.pixels.size(); ++i) {
    const auto channel = [](std::uint32_t pixel, int shift) {
      return static_cast<int>(pixel >> shift & 255);
    };
    const int worst = std::max({std::abs(channel(image.pixels[i], 0) - channel(svg.pixels[i], 16)),
                                std::abs(channel(image.pixels[i], 8) - channel(svg.pixels[i], 8)),
                                std::abs(channel(image.pixels[i], 16) - channel(svg.pixels[i], 0))});
    differing += worst > 64;
  }
  return static_cast<double>(differing) / static_cast<double>(image.pixels.size());
}

}  // namespace

class CharacterPictureTest : public EngineTest {
 protected:
  // Static, because it runs before the base class exists. Apart from the assets the setup keeps
  // its defaults.
  static engine::Setup built() {
    engine::Setup setup;
    setup.assets = gameSetup().assets;
    return setup;
  }
  CharacterPictureTest() : EngineTest(built()) {}
};

TEST_F(CharacterPictureTest, PutTogetherTheyLookAsDrawn) {
  const auto sources = std::filesystem::path(gameSetup().assets) / "../../../assets";
  int seen = 0;
  for (const AssetEntry* entry : resources().entries("skeleton")) {
    const PixelImage svg = drawn(sources / (entry->name + ".svg"));
    // Of the 300 * 400 pixels fewer than 240 may differ.
    EXPECT_LT(difference(assembled(entry->name), svg), .002) << entry->name;
    ++seen;
  }
  // Without a minimum the test would pass if no skeleton were found.
  EXPECT_GE(seen, 9);
}
