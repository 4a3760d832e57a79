#include "tools/builder/PicturePacker.h"

#include <librsvg/rsvg.h>
#include <zstd.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

namespace builder {

namespace {

/// In layout units. Longer sides don't work everywhere; a larger texture takes a frame too long to make.
constexpr int longestSide = 2048, largestArea = 1'200'000;
constexpr int gap = 2;

struct WholeBox {
  int x = 0, y = 0, width = 0, height = 0;
};

/// A drawing with its size in layout units, the part of it that is kept, and where that lies on a page.
struct Piece {
  Drawing drawing;
  int width = 0, height = 0;
  WholeBox kept;
  int page = -1, x = 0, y = 0;
  /// A part that nothing shines through, and the corners of a strip that holds all there is to see.
  WholeBox solid = {};
  std::vector<int> strip = {};
};

/// Pixels to draw on: 8 bits each of blue, green, red and opacity, colours multiplied by opacity.
class Canvas {
 public:
  Canvas(int width, int height)
      : surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy),
        width_(width),
        height_(height) {
    if (cairo_surface_status(surface_.get()) != CAIRO_STATUS_SUCCESS)
      throw std::runtime_error("no room for a page of " + std::to_string(width) + " × " +
                               std::to_string(height));
  }

  cairo_surface_t* surface() const { return surface_.get(); }
  int width() const { return width_; }
  int height() const { return height_; }
  std::uint32_t* row(int y) {
    unsigned char* data = cairo_image_surface_get_data(surface_.get());
    return reinterpret_cast<std::uint32_t*>(data + static_cast<std::ptrdiff_t>(y) *
                                                       cairo_image_surface_get_stride(surface_.get()));
  }

 private:
  std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface_;
  int width_, height_;
};

/// `part` of a piece, in layout units from its upper left corner. It gets a canvas of its own, since filters
/// take as long as their canvas is large.
Canvas drawn(const Piece& piece, const WholeBox& part, int density) {
  const Drawing& drawing = piece.drawing;
  Canvas canvas(part.width * density, part.height * density);
  const std::unique_ptr<cairo_t, void (*)(cairo_t*)> context(cairo_create(canvas.surface()), cairo_destroy);
  cairo_scale(context.get(), density, density);
  cairo_translate(context.get(), -part.x, -part.y);
  cairo_scale(context.get(), drawing.scale, drawing.scale);
  cairo_translate(context.get(), -drawing.box.x, -drawing.box.y);
  drawing.sheet->draw(drawing.id, context.get());
  cairo_surface_flush(canvas.surface());
  return canvas;
}

/// What is drawn on each layout unit of a piece.
struct Cells {
  enum Cell : char { Empty, Some, Full };
  WholeBox area;
  std::vector<Cell> cells;
  Cell at(int x, int y) const {
    const int column = x - area.x, row = y - area.y;
    if (column < 0 || row < 0 || column >= area.width || row >= area.height) return Empty;
    return cells[static_cast<std::size_t>(row) * area.width + column];
  }
  void moveBy(int x, int y) { area.x += x, area.y += y; }
};

Cells cellsOf(const Piece& piece, int density) {
  Cells found{{-1, -1, piece.width + 2, piece.height + 2}, {}};
  Canvas canvas = drawn(piece, found.area, density);
  for (int y = 0; y < found.area.height; ++y)
    for (int x = 0; x < found.area.width; ++x) {
      std::uint32_t least = 255, most = 0;
      for (int row = y * density; row < (y + 1) * density; ++row)
        for (int column = x * density; column < (x + 1) * density; ++column) {
          const std::uint32_t opacity = canvas.row(row)[column] >> 24;
          least = std::min(least, opacity);
          most = std::max(most, opacity);
        }
      found.cells.push_back(most == 0 ? Cells::Empty : least == 255 ? Cells::Full : Cells::Some);
    }
  return found;
}

/// The part that isn't transparent.
WholeBox inkOf(const Cells& cells) {
  const WholeBox& all = cells.area;
  int left = all.width, right = 0, top = all.height, bottom = 0;
  for (int y = 0; y < all.height; ++y)
    for (int x = 0; x < all.width; ++x) {
      if (cells.at(all.x + x, all.y + y) == Cells::Empty) continue;
      left = std::min(left, x);
      right = std::max(right, x + 1);
      top = std::min(top, y);
      bottom = y + 1;
    }
  if (right <= left) return {};
  return {all.x + left, all.y + top, right - left, bottom - top};
}

/// The largest rectangle of full cells, without its rim, which is mixed with what lies beside it when the
/// picture is scaled. None when it is too small to hide anything.
WholeBox solidOf(const Cells& cells) {
  constexpr int narrowest = 12;
  const WholeBox& all = cells.area;
  WholeBox largest;
  std::vector<int> heights(static_cast<std::size_t>(all.width) + 1);  // of the full cells upwards from a row
  for (int y = all.y; y < all.y + all.height; ++y) {
    std::vector<int> rising;  // columns, each higher than the one before
    for (int x = 0; x <= all.width; ++x) {
      int& height = heights[static_cast<std::size_t>(x)];
      height = x < all.width && cells.at(all.x + x, y) == Cells::Full ? height + 1 : 0;
      while (!rising.empty() && heights[static_cast<std::size_t>(rising.back())] >= height) {
        const int high = heights[static_cast<std::size_t>(rising.back())];
        rising.pop_back();
        const int from = rising.empty() ? 0 : rising.back() + 1;
        if ((x - from) * high > largest.width * largest.height)
          largest = {all.x + from, y + 1 - high, x - from, high};
      }
      rising.push_back(x);
    }
  }
  if (std::min(largest.width, largest.height) < narrowest) return {};
  return {largest.x + 1, largest.y + 1, largest.width - 2, largest.height - 2};
}

/// Lines across a strip: their place along it, and both ends.
using Strip = std::vector<std::array<int, 3>>;

/// A strip that holds all there is to see. `ends` tells from where to where that is at a place along it.
template <class Ends>
Strip stripAlong(int begin, int length, const Ends& ends) {
  const int parts = std::clamp(length / 16, 1, 6);
  Strip lines;
  for (int i = 0; i <= parts; ++i) {
    const int at = begin + length * i / parts;
    const int from = begin + length * std::max(i - 1, 0) / parts;
    const int to = begin + length * std::min(i + 1, parts) / parts;
    std::array<int, 3> line{at, 1 << 20, -(1 << 20)};
    for (int place = from; place < to; ++place) {
      const auto [low, high] = ends(place);
      line = {at, std::min(line[1], low), std::max(line[2], high)};
    }
    if (line[1] > line[2]) line[1] = line[2] = lines.empty() ? 0 : lines.back()[1];
    lines.push_back(line);
  }
  return lines;
}

int areaOf(const Strip& strip) {
  int twice = 0;
  for (std::size_t i = 1; i < strip.size(); ++i)
    twice +=
        (strip[i][0] - strip[i - 1][0]) * (strip[i][2] - strip[i][1] + strip[i - 1][2] - strip[i - 1][1]);
  return twice / 2;
}

/// Corners x y, in the order of a strip of triangles; none where that would save little.
std::vector<int> stripOf(const Cells& cells, const WholeBox& kept) {
  const auto ends = [](int begin, int length, const auto& isEmpty) {
    int low = begin, high = begin + length;
    while (low < high && isEmpty(low)) ++low;
    while (low < high && isEmpty(high - 1)) --high;
    // With the rim that keeps edges smooth.
    return low < high ? std::pair{std::max(low - 1, begin), std::min(high + 1, begin + length)}
                      : std::pair{1 << 20, -(1 << 20)};
  };
  const Strip across = stripAlong(kept.y, kept.height, [&](int y) {
    return ends(kept.x, kept.width, [&](int x) { return cells.at(x, y) == Cells::Empty; });
  });
  const Strip upright = stripAlong(kept.x, kept.width, [&](int x) {
    return ends(kept.y, kept.height, [&](int y) { return cells.at(x, y) == Cells::Empty; });
  });
  const bool isUpright = areaOf(upright) < areaOf(across);
  const Strip& best = isUpright ? upright : across;
  const int all = kept.width * kept.height, saved = all - areaOf(best);
  std::vector<int> corners;
  if (saved < 3000 || saved < all / 6) return corners;
  for (const auto& [at, low, high] : best)
    for (const int end : {low, high})
      corners.insert(corners.end(), {isUpright ? at : end, isUpright ? end : at});
  return corners;
}

WholeBox grown(const WholeBox& box) { return {box.x - 1, box.y - 1, box.width + 2, box.height + 2}; }

WholeBox within(const WholeBox& box, int width, int height) {
  const int x = std::max(box.x, 0), y = std::max(box.y, 0);
  return {x, y, std::min(box.x + box.width, width) - x, std::min(box.y + box.height, height) - y};
}

Piece measured(Drawing drawing, int density) {
  Piece piece{std::move(drawing), 0, 0, {}};
  Drawing& d = piece.drawing;
  const bool boxed = d.box.width > 0;
  if (!boxed) d.box = d.sheet->boxOf(d.id);
  piece.width = static_cast<int>(std::ceil(d.box.width * d.scale - 1e-6));
  piece.height = static_cast<int>(std::ceil(d.box.height * d.scale - 1e-6));
  Cells cells = cellsOf(piece, density);
  WholeBox ink = inkOf(cells);
  if (ink.width <= 0) throw d.sheet->fault(d.sheet->find(d.id), "nothing to see in " + d.name);
  if (!boxed) {
    d.box.x += ink.x / d.scale;
    d.box.y += ink.y / d.scale;
    piece.width = ink.width;
    piece.height = ink.height;
    cells.moveBy(-ink.x, -ink.y);
    ink = {0, 0, ink.width, ink.height};
  }
  const bool sliced = d.slice != engine::Edges{};
  piece.kept = grown(sliced ? WholeBox{0, 0, piece.width, piece.height} : ink);
  if (d.cut) piece.kept = within(piece.kept, piece.width, piece.height);
  piece.solid = solidOf(cells);
  if (!sliced) piece.strip = stripOf(cells, piece.kept);
  return piece;
}

struct Page {
  int width = 0, height = 0;
  std::vector<Piece> pieces;
};

/// Places as many boxes as fit on a page of that size and tells how much of it they use.
WholeBox arrange(std::vector<stbrp_rect>& boxes, int width, int height) {
  std::vector<stbrp_node> nodes(static_cast<std::size_t>(width + gap));
  stbrp_context context;
  stbrp_init_target(&context, width + gap, height + gap, nodes.data(), width + gap);
  stbrp_pack_rects(&context, boxes.data(), static_cast<int>(boxes.size()));
  WholeBox used;
  for (const stbrp_rect& box : boxes) {
    if (!box.was_packed) continue;
    used.width = std::max(used.width, box.x + box.w - gap);
    used.height = std::max(used.height, box.y + box.h - gap);
  }
  return used;
}

/// Takes as much as fits on one page out of `pieces`, on the smallest page that holds it.
Page takePage(std::vector<Piece>& pieces) {
  std::vector<stbrp_rect> boxes;
  int widest = 0, highest = 0;
  for (std::size_t i = 0; i < pieces.size(); ++i) {
    const WholeBox& kept = pieces[i].kept;
    boxes.push_back({static_cast<int>(i), kept.width + gap, kept.height + gap, 0, 0, 0});
    widest = std::max(widest, kept.width);
    highest = std::max(highest, kept.height);
  }
  const int limit = std::max(widest, std::min(longestSide, largestArea / highest));
  std::vector<stbrp_rect> best;
  int most = 0;
  Page page;
  for (int width = widest; width <= limit; width += std::clamp(limit - width, 1, 8)) {
    const int height = std::min(longestSide, std::max(highest, largestArea / width));
    const WholeBox used = arrange(boxes, width, height);
    int filled = 0;
    for (const stbrp_rect& box : boxes) filled += box.was_packed ? box.w * box.h : 0;
    if (filled < most) continue;
    if (filled == most && !best.empty() && used.width * used.height >= page.width * page.height) continue;
    most = filled;
    page.width = used.width;
    page.height = used.height;
    best = boxes;
  }
  std::vector<Piece> left;
  for (const stbrp_rect& box : best) {
    Piece& piece = pieces[static_cast<std::size_t>(box.id)];
    piece.x = box.x;
    piece.y = box.y;
    (box.was_packed ? page.pieces : left).push_back(std::move(piece));
  }
  if (page.pieces.empty()) throw std::runtime_error(left.front().drawing.name + " is too high for a page");
  pieces = std::move(left);
  return page;
}

/// Repeats the outermost pixels of a cut picture beyond its edges, where scaling would mix in what lies
/// there.
void repeatEdges(const Piece& piece, Canvas& canvas, int density) {
  const int left = piece.x * density, top = piece.y * density;
  const int right = left + piece.kept.width * density - 1, bottom = top + piece.kept.height * density - 1;
  const int first = std::max(left - 1, 0), last = std::min(right + 1, canvas.width() - 1);
  for (int y = top; y <= bottom; ++y) {
    canvas.row(y)[first] = canvas.row(y)[left];
    canvas.row(y)[last] = canvas.row(y)[right];
  }
  if (top > 0) std::copy_n(canvas.row(top) + first, last + 1 - first, canvas.row(top - 1) + first);
  if (bottom + 1 < canvas.height())
    std::copy_n(canvas.row(bottom) + first, last + 1 - first, canvas.row(bottom + 1) + first);
}

/// A shape becomes white, which an image's colour turns into any other.
void place(const Piece& piece, Canvas& page, int density) {
  Canvas picture = drawn(piece, piece.kept, density);
  for (int y = 0; y < picture.height(); ++y) {
    std::uint32_t* row = picture.row(y);
    if (piece.drawing.shape)
      std::transform(row, row + picture.width(), row,
                     [](std::uint32_t p) { return (p >> 24) * 0x01010101u; });
    std::copy_n(row, picture.width(), page.row(piece.y * density + y) + piece.x * density);
  }
  if (piece.drawing.cut) repeatEdges(piece, page, density);
}

/// "ZTEX", width, height, and the pixels as one zstd frame: red, green, blue, opacity.
std::string textureFile(Canvas& canvas) {
  std::vector<std::uint32_t> pixels;
  pixels.reserve(static_cast<std::size_t>(canvas.width()) * canvas.height());
  for (int y = 0; y < canvas.height(); ++y)
    for (int x = 0; x < canvas.width(); ++x) {
      const std::uint32_t p = canvas.row(y)[x];
      pixels.push_back((p & 0xff00ff00u) | (p >> 16 & 0xffu) | (p & 0xffu) << 16);
    }
  const std::size_t size = pixels.size() * sizeof(std::uint32_t);
  std::string packed(ZSTD_compressBound(size), '\0');
  packed.resize(ZSTD_compress(packed.data(), packed.size(), pixels.data(), size, 9));
  std::string file = "ZTEX";
  for (const int number : {canvas.width(), canvas.height()})
    for (int shift = 0; shift < 32; shift += 8) file += static_cast<char>(number >> shift & 255);
  return file + packed;
}

std::string drawnPage(const Page& page, int density) {
  Canvas canvas(page.width * density, page.height * density);
  for (const Piece& piece : page.pieces) place(piece, canvas, density);
  return textureFile(canvas);
}

/// The last two only where they help to draw less.
std::vector<std::string> detailsOf(const Piece& piece, const Page& page, const std::string& densities) {
  const auto join = [](const auto& numbers) {
    std::string text;
    for (const auto number : numbers) text += (text.empty() ? "" : " ") + std::to_string(std::lround(number));
    return text;
  };
  const WholeBox& kept = piece.kept;
  const engine::Edges& slice = piece.drawing.slice;
  const WholeBox& solid = piece.solid;
  std::vector<std::string> details = {join(std::array{piece.x, piece.y, kept.width, kept.height}),
                                      join(std::array{piece.width, piece.height}),
                                      join(std::array{kept.x, kept.y}),
                                      join(std::array{slice.left, slice.top, slice.right, slice.bottom}),
                                      join(std::array{page.width, page.height}),
                                      densities};
  if (solid.width > 0 || !piece.strip.empty())
    details.insert(details.end(),
                   {join(std::array{solid.x, solid.y, solid.width, solid.height}), join(piece.strip)});
  return details;
}

}  // namespace

void packPictures(Output& output, const std::string& name, std::vector<Drawing> drawings,
                  const std::vector<int>& densities) {
  std::vector<Piece> pieces;
  std::string listed;
  for (Drawing& drawing : drawings) pieces.push_back(measured(std::move(drawing), densities.back()));
  for (const int density : densities) listed += (listed.empty() ? "" : " ") + std::to_string(density);
  for (int number = 1; !pieces.empty(); ++number) {
    const Page page = takePage(pieces);
    const std::string file = number == 1 ? name : name + "-" + std::to_string(number);
    for (const int density : densities)
      writeFile(output.path(file + "@" + std::to_string(density) + ".tex"), drawnPage(page, density));
    for (const Piece& piece : page.pieces)
      output.add("picture", piece.drawing.name, file, detailsOf(piece, page, listed));
  }
}

}  // namespace builder
