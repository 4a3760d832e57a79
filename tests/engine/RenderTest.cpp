// What is drawn, seen by its pixels. `SAVE_PICTURES=folder` keeps them to be looked at.
#include "tests/Fixture.h"

#include <zstd.h>

#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>

#include "engine/object/Random.h"
#include "engine/platform/Window.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"

using namespace engine;

namespace {

// Red sits in the lowest byte and opacity in the highest, so `& 255` on a pixel gives its red.
// Opacity is made unsigned before the shift, since 255 << 24 doesn't fit a signed int.
std::uint32_t rgba(int r, int g, int b, int a = 255) {
  return static_cast<std::uint32_t>(r | g << 8 | b << 16) | static_cast<std::uint32_t>(a) << 24;
}

// The stream is a temporary, closed at the end of the statement, so the file is complete on
// return. It makes no folders and a failed write goes unnoticed: the target folder has to exist.
void write(const std::filesystem::path& file, const Bytes& bytes) {
  std::ofstream(file, std::ios::binary)
      .write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
}

/// The y of a mesh turned round, so that a rectangle's lower left corner is the picture's.
Affine upright(float height) { return {1, 0, 0, -1, 0, height}; }

}  // namespace

class RenderTest : public EngineTest {
 protected:
  /// Draws a mesh whose y points up.
  static PixelImage drawn(const Mesh& mesh, int width, int height, const char* name,
                          const PixelRect* clip = nullptr) {
    // The mesh is turned into a copy, so the caller's stays as it was and can be drawn again. The
    // clip isn't turned with it: it is given in the renderer's own coordinates.
    Mesh turned;
    turned.append(mesh, upright(static_cast<float>(height)));
    const PixelImage image = renderer().capture(width, height, [&] { renderer().draw(turned, clip); });
    // Saved before the caller compares any pixel, so a failing case leaves its picture too.
    if (const char* folder = std::getenv("SAVE_PICTURES"))
      write(std::filesystem::path(folder) / name, image.png());
    return image;
  }
};

// The left 40 units are blue, and each quarter but the first lays something over it. At opacity
// 128 of 255, red becomes 128 and blue keeps 127. The third quarter halves the opacity again
// through the corner colour: 64 red, 191 blue.
TEST_F(RenderTest, ColoursBlendMultipliedByTheirOpacity) {
  const Texture half(PixelImage(4, 4, rgba(255, 0, 0, 128)));
  Mesh mesh;
  mesh.quad(nullptr, {0, 0, 40, 10}, {}, {0, 0, 1});
  mesh.quad(&half, {10, 0, 10, 10}, {0, 0, 1, 1});
  mesh.quad(&half, {20, 0, 10, 10}, {0, 0, 1, 1}, {1, 1, 1, .5f});
  // Colour without opacity: it takes nothing from the blue below and adds its 100 green, which
  // works because the blend expects colours already multiplied.
  const Rgba light{0, 100, 0, 0};
  // The mesh already holds three quads, so the indices below count from the number returned here.
  // The two triangles share the diagonal from the first corner to the third.
  const int first = mesh.corners(
      nullptr, {{{30, 0}, light, {}}, {{40, 0}, light, {}}, {{40, 10}, light, {}}, {{30, 10}, light, {}}});
  mesh.triangles({first, first + 1, first + 2, first, first + 2, first + 3});
  const PixelRect clip{0, 0, 50, 5};
  const PixelImage image = drawn(mesh, 50, 10, "blend.png", &clip);
  EXPECT_EQ(image.at(5, 2), rgba(0, 0, 255));
  EXPECT_EQ(image.at(15, 2), rgba(128, 0, 127));
  EXPECT_EQ(image.at(25, 2), rgba(64, 0, 191));
  EXPECT_EQ(image.at(35, 2), rgba(0, 100, 255)) << "no opacity adds light";
  EXPECT_EQ(image.at(45, 2), 0u);
  EXPECT_EQ(image.at(5, 7), 0u) << "clipped";
}

// Gathering may reorder pieces to join runs, but where translucent pieces overlap their order
// shows in the pixels. Neighbours in this list never share a texture, so fewer than 60 runs can
// come only from joining pieces that were apart. The fixed seed keeps the places the same on each
// run.
TEST_F(RenderTest, GatheredPiecesLookAsBefore) {
  const Texture textures[] = {Texture(PixelImage(2, 2, rgba(200, 0, 0, 200))),
                              Texture(PixelImage(2, 2, rgba(0, 200, 0, 200))),
                              Texture(PixelImage(2, 2, rgba(0, 0, 200, 200)))};
  Random chance(3);
  Mesh mesh;
  for (int i = 0; i < 120; ++i) {
    const Rect place{static_cast<float>(chance.whole(0, 90)), static_cast<float>(chance.whole(0, 90)), 10,
                     10};
    mesh.quad(&textures[i % 3], place, {0, 0, 1, 1});
    mesh.endPiece();
  }
  // Drawn first, because gather() changes the mesh in place.
  const PixelImage before = drawn(mesh, 100, 100, "pieces.png");
  mesh.gather();
  EXPECT_LT(mesh.runs.size(), 60u);
  EXPECT_EQ(drawn(mesh, 100, 100, "gathered.png").pixels, before.pixels);
}

TEST_F(RenderTest, PicturesAreEncodedAndReadAgain) {
  PixelImage image(9, 5, rgba(250, 120, 10));
  // One odd, translucent pixel off the centre shows whether opacity, channel order and rows
  // survive. Of 5 rows, flipping takes row 1 to 5 - 1 - 1 = 3.
  image.at(2, 1) = rgba(10, 20, 30, 40);
  const PixelImage again = PixelImage::decode(image.png());
  EXPECT_EQ(again.width, 9);
  EXPECT_EQ(again.pixels, image.pixels);
  EXPECT_EQ(image.flipped().at(2, 3), image.at(2, 1));

  // JPEG loses detail, so red may be off by 4, while the PNG above has to match exactly.
  const PixelImage jpg = PixelImage::decode(PixelImage(16, 16, rgba(250, 120, 10)).jpg());
  EXPECT_EQ(jpg.height, 16);
  EXPECT_NEAR(jpg.at(8, 8) & 255, 250, 4);

  Bytes broken = image.png();
  broken.resize(broken.size() / 2);
  EXPECT_THROW(PixelImage::decode(broken), DataError);
  EXPECT_THROW(PixelImage::decode({}), DataError);
}

/// A bundle with one picture of 8 × 4 units on a page of 16 × 16: red at density 1, green at 2.
class PictureTest : public RenderTest {
 protected:
  // The numbers come back in the first test: a picture of 12 × 10 whose drawn part is 8 × 4, 1
  // from the left and 2 from the top. Measured from below, that part begins at 10 - 2 - 4 = 4. The
  // folder has to be made before the streams open their files in it.
  PictureTest() {
    std::filesystem::create_directories(folder / "job");
    std::ofstream(folder / "index.tsv")
        << "picture\tkit/tile.png\tjob/page\t4 2 8 4\t12 10\t1 2\t3 1 3 1\t16 16\t1 2\n";
    write(folder / "job/page@1.tex", page(1, rgba(200, 0, 0)));
    write(folder / "job/page@2.tex", page(2, rgba(0, 200, 0)));
  }

  // Builds a page file: four letters, width and height in 4 bytes each, then the pixels packed by
  // zstd. The buffer starts at the largest size packing can need and is cut to what it took. At
  // density 2 the side is 32, so 4096 bytes of pixels go in.
  static Bytes page(int density, std::uint32_t colour) {
    const std::uint32_t side = static_cast<std::uint32_t>(16 * density);
    const std::vector<std::uint32_t> pixels(side * side, colour);
    Bytes file(12 + ZSTD_compressBound(pixels.size() * 4));
    std::memcpy(file.data(), "ZTEX", 4);
    std::memcpy(file.data() + 4, &side, 4);
    std::memcpy(file.data() + 8, &side, 4);
    file.resize(12 + ZSTD_compress(file.data() + 12, file.size() - 12, pixels.data(), pixels.size() * 4, 1));
    return file;
  }
  // Asks the picture for its texture and source at each call, so a change of the window between
  // two calls shows.
  static PixelImage drawn(const Picture& picture, const char* name) {
    Mesh mesh;
    mesh.quad(picture.texture(), {0, 0, 8, 4}, picture.source());
    return RenderTest::drawn(mesh, 8, 4, name);
  }

  // This name hides the fixture's own `folder`, hence the qualified name on the right. Being a
  // member, it is ready before the constructor's body writes into it.
  const std::filesystem::path folder = EngineTest::folder.path + "/pictures";
};

TEST_F(PictureTest, ThePageThatFitsTheWindowIsDrawn) {
  const Bundle bundle("test", folder);
  const Asset<Picture> picture = bundle.load<Picture>("kit/tile.png");
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->name(), "tile");
  EXPECT_EQ(picture->size(), (Vec2{12, 10}));
  EXPECT_EQ(picture->drawn(), (Rect{1, 4, 8, 4}));
  EXPECT_EQ(drawn(*picture, "density-1.png").at(4, 2), rgba(200, 0, 0));
  // Unlike drawing, this gives the whole 12 × 10 with its empty border: row 2 holds the first
  // colour, row 1 is still empty.
  const PixelImage alone = picture->pixels();
  EXPECT_EQ(alone.width, 12);
  EXPECT_EQ(alone.at(1, 2), rgba(200, 0, 0));
  EXPECT_EQ(alone.at(1, 1), 0u);
  window().resize(2272, 1280);
  EXPECT_EQ(drawn(*picture, "density-2.png").at(4, 2), rgba(0, 200, 0));
}

TEST_F(PictureTest, MaterialsAreMadeOfTheirPasses) {
  const Bundle bundle("test", folder);
  const Asset<Picture> picture = bundle.load<Picture>("kit/tile.png");
  // Lays one triangle per pass over the last, each with the texture and source for its look, and
  // returns one pixel well inside: (1, 6) is about (1.5, 1.5) in the mesh, as y is turned.
  const auto with = [&](const Material& material) {
    Mesh mesh;
    for (const Material::Pass& pass : material.passes()) {
      const Texture* texture = picture->texture(pass.look);
      const Rect s = picture->source(pass.look);
      const int first = mesh.corners(texture, {{{0, 0}, pass.colour, {s.x, s.y}},
                                               {{8, 0}, pass.colour, {s.x + s.width, s.y}},
                                               {{0, 8}, pass.colour, {s.x, s.y + s.height}}});
      mesh.triangle(first, first + 1, first + 2);
    }
    return RenderTest::drawn(mesh, 8, 8, "material.png").at(1, 6);
  };
  const auto read = [](const char* text) { return FieldType<Material>::read(text, {}); };
  // Worked from red 200: grey is 0.3 × 200 = 60. A flash of 0.8 goes that far towards 255, so 200
  // becomes 244 and 0 becomes 204. In the last, 65 is half of 130, midway between 60 and 200, and
  // 30 is half of 60.
  EXPECT_EQ(with({}), rgba(200, 0, 0));
  EXPECT_EQ(with(read("grey")), rgba(60, 60, 60));
  EXPECT_EQ(with(read("_FlashAmount 0.8")), rgba(244, 204, 204));
  EXPECT_EQ(with(read("_RedFade 0.5; _ColorFadeInOut 0.5")), rgba(65, 30, 30));
  EXPECT_THROW(read("_Flash 1"), DataError);
}

// Damages a good page in 300 repeatable ways. Damage may pass unnoticed and merely change colours,
// but once drawing logs an error, nothing may be drawn.
TEST_F(PictureTest, ABrokenPageReadsAsMissing) {
  const Bytes whole = page(1, rgba(200, 0, 0));
  Random chance(7);
  for (int round = 0; round < 300; ++round) {
    Bytes broken = whole;
    if (round % 3 == 0)
      broken.resize(static_cast<std::size_t>(chance.whole(0, static_cast<int>(whole.size()))));
    // The upper bound is left out, so a page that wasn't cut gets 1 to 3 changes and a cut one 0
    // to 3. A cut can leave no bytes at all, and then there is no place to change.
    for (int changes = chance.whole(round % 3 == 0 ? 0 : 1, 4); changes > 0 && !broken.empty(); --changes)
      broken[static_cast<std::size_t>(chance.whole(0, static_cast<int>(broken.size())))] =
          static_cast<std::byte>(chance.whole(0, 256));
    write(folder / "job/page@1.tex", broken);
    // A new bundle each round, so that the page just written is read and not one kept from before.
    const Bundle bundle("test", folder);
    const Asset<Picture> picture = bundle.load<Picture>("kit/tile.png");
    const std::size_t before = errors.size();
    const PixelImage image = drawn(*picture, "broken.png");
    EXPECT_TRUE(errors.size() == before || image.at(4, 2) == 0);
  }
  // Guards the test itself: without it, a reader that never complained would pass.
  EXPECT_GT(errors.size(), 100u);
}

TEST_F(PictureTest, ALineThatMakesNoSenseIsNoPicture) {
  // In turn: the last field is missing, the rectangle is 80 wide on a page of 16, the list of
  // densities is empty, and a letter stands where a number belongs.
  for (const char* details :
       {"4 2 8 4\t12 10\t1 2\t3 1 3 1\t16 16", "4 2 80 4\t12 10\t1 2\t0 0 0 0\t16 16\t1",
        "4 2 8 4\t12 10\t1 2\t0 0 0 0\t16 16\t", "4 2 8 x\t12 10\t1 2\t0 0 0 0\t16 16\t1"}) {
    std::ofstream(folder / "index.tsv") << "picture\tone\tjob/page\t" << details << "\n";
    const Bundle bundle("test", folder);
    EXPECT_FALSE(bundle.load<Picture>("one")) << details;
  }
}
