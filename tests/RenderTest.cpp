// What is drawn, seen by its pixels; the same pictures on a window and in a file.
#include "tests/Fixture.h"

#include <fstream>

#include "engine/render/Renderer.h"

using namespace engine;

// Draws into small captured pictures and compares single pixels with exact colours.
class RenderTest : public EngineTest {
 protected:
  // Red sits in the lowest byte and opacity in the highest. Opacity is cast before its shift
  // because 255 << 24 doesn't fit a signed int.
  static std::uint32_t rgba(int r, int g, int b, int a = 255) {
    return static_cast<std::uint32_t>(r | g << 8 | b << 16) | static_cast<std::uint32_t>(a) << 24;
  }
  static void save(const PixelImage& image, const std::string& name) {
    const Bytes png = image.png();
    std::ofstream(testing::TempDir() + name, std::ios::binary)
        .write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
  }
};

TEST_F(RenderTest, ColoursBlendMultipliedByTheirOpacity) {
  // An opacity of 128 / 255 over blue leaves 128 red and 127 blue; halved again by the quad's own
  // .5 it leaves 64 and 191.
  const Texture half(PixelImage(4, 4, rgba(255, 0, 0, 128)));
  Mesh mesh;
  mesh.quad(nullptr, {0, 0, 40, 10}, {}, {0, 0, 1});
  mesh.quad(&half, {10, 0, 10, 10}, {0, 0, 1, 1});
  mesh.quad(&half, {20, 0, 10, 10}, {0, 0, 1, 1}, {1, 1, 1, .5f});
  // Raw corners bypass the multiplication: green 100 with opacity 0 covers nothing, so it is added
  // to the blue beneath.
  const int first = mesh.corners(nullptr, {{{30, 0}, {0, 100, 0, 0}, {}},
                                           {{40, 0}, {0, 100, 0, 0}, {}},
                                           {{40, 10}, {0, 100, 0, 0}, {}},
                                           {{30, 10}, {0, 100, 0, 0}, {}}});
  mesh.triangles({first, first + 1, first + 2, first, first + 2, first + 3});
  const PixelRect clip{0, 0, 50, 5};
  const PixelImage image = renderer().capture(50, 10, [&] { renderer().draw(mesh, &clip); });
  // Saved before the checks, so the picture is there to look at when one fails.
  save(image, "blend.png");
  EXPECT_EQ(image.at(5, 2), rgba(0, 0, 255));
  EXPECT_EQ(image.at(15, 2), rgba(128, 0, 127));
  EXPECT_EQ(image.at(25, 2), rgba(64, 0, 191));
  EXPECT_EQ(image.at(35, 2), rgba(0, 100, 255)) << "no opacity adds light";
  EXPECT_EQ(image.at(45, 2), 0u);
  EXPECT_EQ(image.at(5, 7), 0u) << "clipped";
}
