// Pictures come out of the atlas with the pixels that their sheet drew.
#include "tools/builder/PicturePacker.h"

#include <gtest/gtest.h>
#include <zstd.h>

#include <cstring>
#include <iterator>
#include <map>
#include <sstream>

#include "tools/play/TemporaryFolder.h"

using namespace builder;

namespace {

// A decoded page, row by row from the top. Only the index as a whole is checked by at(), so x has
// to stay below the width or it reads from the next row.
struct Page {
  std::uint32_t width = 0, height = 0;
  std::vector<std::uint32_t> pixels;  // red in the lowest byte
  std::uint32_t at(int x, int y) const { return pixels.at(static_cast<std::size_t>(y) * width + x); }
};

// A page begins with four letters, then width and height in four bytes each; the compressed pixels
// follow from byte 12. A failed decompression returns an error code instead of the size, so the
// same comparison finds it.
Page readPage(const Path& file) {
  const std::string data = readFile(file);
  Page page;
  EXPECT_EQ(data.substr(0, 4), "ZTEX");
  std::memcpy(&page.width, data.data() + 4, 4);
  std::memcpy(&page.height, data.data() + 8, 4);
  page.pixels.resize(std::size_t{page.width} * page.height);
  EXPECT_EQ(ZSTD_decompress(page.pixels.data(), page.pixels.size() * 4, data.data() + 12, data.size() - 12),
            page.pixels.size() * 4);
  return page;
}

// Reads up to the first thing that isn't a whole number; an empty text gives an empty list.
std::vector<int> numbers(const std::string& text) {
  std::istringstream in(text);
  return {std::istream_iterator<int>(in), {}};
}

constexpr const char* sheet = R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="60">
  <g id="red" transform="translate(20 10)"><rect width="6" height="4" fill="#FF0000" opacity=".6"/><text>7</text></g>
  <g transform="rotate(45)"><g id="tile" data-box="40 10 12 10"><rect x="40" y="10" width="12" height="10"/></g></g>
  <g id="ground"><rect x="-5" y="30" width="300" height="30" fill="#00FF00"/></g>
</svg>)svg";

}  // namespace

// The box of red begins 2 units left of and above the rectangle, so with a rim of 1 the kept part
// is at 1 1 and measures 8 by 6. Tile comes out upright although its parent is rotated, as its box
// is measured within the parent. The shape has no box and takes its size from the drawing: 6 by 4
// at scale 2 is 12 by 8.
TEST(PicturePackerTest, PixelsPlacesAndRims) {
  const TemporaryFolder temporary;
  const Path folder = temporary.path;
  const auto svg = std::make_shared<SvgSheet>("sheet.svg", sheet);
  Output output(folder, "job");
  packPictures(output, "page",
               {{.name = "red", .sheet = svg, .id = "red", .box = {18, 8, 20, 20}},
                {.name = "tile", .sheet = svg, .id = "tile", .box = {40, 10, 12, 10}, .slice = {4, 4, 4, 4}},
                {.name = "shape", .sheet = svg, .id = "red", .scale = 2, .shape = true},
                {.name = "ground", .sheet = svg, .id = "ground", .box = {0, 20, 100, 40}, .cut = true}},
               {1, 2});

  struct Case {
    const char *name, *size, *offset, *slice;
    int width, height;     // of what is kept, its rim included
    // Alpha is in the highest byte and the colours are multiplied by it: red at opacity .6 has
    // 0x99 in both alpha and red. A shape is white in place of its colour, so all four bytes are
    // 0x99.
    std::uint32_t inside;  // pixel in the middle
    // Ground is cut at its box and goes on to the edges there, without an empty rim at left, right
    // and bottom. Its height of 31 is 30 of the drawing and 1 of rim above.
    bool rim;
  };
  const Case cases[] = {
      {"red", "20 20", "1 1", "0 0 0 0", 8, 6, 0x99000099, true},
      {"tile", "12 10", "-1 -1", "4 4 4 4", 14, 12, 0xff000000, true},
      {"shape", "12 8", "-1 -1", "0 0 0 0", 14, 10, 0x99999999, true},
      {"ground", "100 40", "0 9", "0 0 0 0", 100, 31, 0xff00ff00, false},
  };
  // One entry serves both densities. Its places are in units of density 1 and are multiplied for
  // the finer page, which must therefore be exactly twice as large.
  for (const int density : {1, 2}) {
    const Page page = readPage(folder / ("page@" + std::to_string(density) + ".tex"));
    for (std::size_t i = 0; i < std::size(cases); ++i) {
      const Case& wanted = cases[i];
      SCOPED_TRACE(std::string(wanted.name) + "@" + std::to_string(density));
      // Looked up by name, so the order in which the packer lists its entries doesn't matter.
      const auto known = std::find_if(output.entries().begin(), output.entries().end(),
                                      [&](const auto& entry) { return entry.name == wanted.name; });
      ASSERT_NE(known, output.entries().end());
      EXPECT_EQ(known->file, "job/page");
      const auto& details = known->details;
      const std::vector<int> place = numbers(details.at(0));
      EXPECT_EQ(place.at(2), wanted.width);
      EXPECT_EQ(place.at(3), wanted.height);
      EXPECT_EQ(details.at(1), wanted.size);
      EXPECT_EQ(details.at(2), wanted.offset);
      EXPECT_EQ(details.at(3), wanted.slice);
      EXPECT_EQ(numbers(details.at(4)),
                (std::vector<int>{int(page.width) / density, int(page.height) / density}));
      EXPECT_EQ(details.at(5), "1 2");
      // Takes the outermost pixels at left and right in the middle row. At density 2 red is 16
      // pixels wide and 12 high, so they are at left and left + 15, in row top + 6.
      const int left = place[0] * density, top = place[1] * density;
      const int right = left + place[2] * density - 1, middle = top + place[3] * density / 2;
      EXPECT_EQ(page.at((left + right) / 2, middle), wanted.inside);
      EXPECT_EQ(page.at(left, middle), wanted.rim ? 0 : wanted.inside);
      EXPECT_EQ(page.at(right, middle), wanted.rim ? 0 : wanted.inside);
    }
  }
}

/// Boxes may lie beside the sheet, and a half-transparent wing is as whole as the bee.
TEST(PicturePackerTest, NothingIsCutOffAtTheSheetsEdges) {
  constexpr const char* shapes = R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="60">
  <g transform="translate(50 30)"><g id="wing" data-box="-20 -16 24 20">
    <g opacity=".5"><rect x="-20" y="-16" width="24" height="20"/></g></g></g>
</svg>)svg";
  const TemporaryFolder folder;
  const auto svg = std::make_shared<SvgSheet>("shapes.svg", shapes);
  Output output(folder.path, "job");
  packPictures(output, "page", {{.name = "wing", .sheet = svg, .id = "wing", .box = {-20, -16, 24, 20}}},
               {1});
  // The box of 24 by 20 grows by a rim of 1 on each side to 26 by 22.
  EXPECT_EQ(output.entries().at(0).details.at(0), "0 0 26 22") << "all of it, and its rim";
  // Half of 255, rounded up: the opacity stays as it was drawn, and the wing isn't trimmed away
  // for being transparent.
  EXPECT_EQ(readPage(Path(folder.path) / "page@1.tex").at(2, 2) >> 24, 128u);
}

// An entry may have two more details: a rectangle in which every pixel is opaque, and a strip of
// triangles outside of which every pixel is empty. Both claims are checked pixel by pixel, then
// their areas are compared with what each drawing should at least achieve. The veil is nowhere
// opaque and so needs no solid part.
TEST(PicturePackerTest, SaysWhatIsEmptyAndWhatHidesAllBehindIt) {
  constexpr const char* shapes = R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300">
  <g id="beam"><path d="M250 0L300 0L120 280L0 280Z"/></g>
  <g id="hill"><path d="M0 300L0 250Q200 -60 400 200L400 300Z"/></g>
  <g id="board"><rect width="300" height="200" rx="60"/></g>
  <g id="veil"><rect width="300" height="200" opacity=".5"/></g>
</svg>)svg";
  const TemporaryFolder folder;
  const auto svg = std::make_shared<SvgSheet>("shapes.svg", shapes);
  Output output(folder.path, "job");
  std::vector<Drawing> drawings;
  for (const char* id : {"beam", "hill", "board", "veil"})
    drawings.push_back({.name = id, .sheet = svg, .id = id});
  packPictures(output, "page", drawings, {1});
  const Page page = readPage(Path(folder.path) / "page@1.tex");

  const std::map<std::string, std::pair<double, double>> parts = {
      // of the whole: the strip at most, the solid part at least
      {"beam", {.62, .04}},
      {"hill", {1, .4}},
      {"board", {1, .7}},
      {"veil", {1, 0}}};
  for (const auto& entry : output.entries()) {
    SCOPED_TRACE(entry.name);
    const auto& [stripAtMost, solidAtLeast] = parts.at(entry.name);
    const std::vector<int> place = numbers(entry.details.at(0)), cut = numbers(entry.details.at(2));
    const bool more = entry.details.size() > 6;
    // Without these details the solid part has no area and the strip is empty, which counts as the
    // whole picture. That is enough for the veil, but not for the beam, whose triangles must leave
    // out part of it.
    const std::vector<int> solid = more ? numbers(entry.details.at(6)) : std::vector<int>(4);
    const std::vector<int> strip = more ? numbers(entry.details.at(7)) : std::vector<int>();
    const double all = place[2] * place[3];
    // The solid part and the strip are in coordinates of the picture, whereas the page holds only
    // what was kept of it. Hence the offset is taken off before the place on the page is added.
    const auto pixel = [&](int x, int y) {
      return page.at(place[0] + x - cut[0], place[1] + y - cut[1]) >> 24;
    };
    for (int y = solid[1]; y < solid[1] + solid[3]; ++y)
      for (int x = solid[0]; x < solid[0] + solid[2]; ++x) ASSERT_EQ(pixel(x, y), 255u);
    EXPECT_GE(solid[2] * solid[3], all * solidAtLeast);

    // In which triangle, if any, the middle of a pixel lies.
    const auto isInside = [&](double x, double y) {
      // Each point after the second makes a triangle with the two before it, so 8 numbers are 4
      // points and 2 triangles. Their direction of turning alternates in a strip; that is why all
      // sides may be positive or all negative. A zero, on an edge, counts as inside.
      for (std::size_t i = 0; i + 5 < strip.size(); i += 2) {
        const auto side = [&](std::size_t a, std::size_t b) {
          return (strip[b] - strip[a]) * (y - strip[a + 1]) - (strip[b + 1] - strip[a + 1]) * (x - strip[a]);
        };
        const double one = side(i, i + 2), two = side(i + 2, i + 4), three = side(i + 4, i);
        if ((one >= 0 && two >= 0 && three >= 0) || (one <= 0 && two <= 0 && three <= 0)) return true;
      }
      return strip.empty();
    };
    int inside = 0;
    for (int y = cut[1]; y < cut[1] + place[3]; ++y)
      for (int x = cut[0]; x < cut[0] + place[2]; ++x) {
        if (isInside(x + .5, y + .5))
          ++inside;
        else
          ASSERT_EQ(pixel(x, y), 0u) << x << " " << y;
      }
    EXPECT_LE(inside, all * stripAtMost);
  }
}

TEST(PicturePackerTest, FaultsNameFileAndLine) {
  struct Case {
    const char *svg, *id, *fault;
  };
  const Case cases[] = {
      {"<svg>\n<g>\n</svg>", "", "broken.svg:3: Start-end tags mismatch"},
      {"<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'>\n<g id='a'/></svg>", "a",
       "broken.svg:2: nothing to see in a"},
  };
  const TemporaryFolder folder;
  for (const Case& one : cases) {
    std::string fault;
    // Reading the sheet and packing it both belong in the try, as either may find the fault. If
    // neither throws, the text stays empty and the comparison fails.
    try {
      const auto svg = std::make_shared<SvgSheet>("broken.svg", one.svg);
      Output output(folder.path, "job");
      packPictures(output, "page", {{.name = "a", .sheet = svg, .id = one.id}});
    } catch (const std::exception& failure) {
      fault = failure.what();
    }
    EXPECT_EQ(fault, one.fault);
  }
}
