// What parents print and send: every SVG below assets/sheets/, or those of a pack, becomes a file that any
// program can open, "worksheet_1.jpg", as large as the sheet was drawn.
//
// One that is shown in the game has data-shown="height" on its group, the height on the screen in layout
// units: it comes as a picture of its file's name as well. With data-listed="height" there is a small one for
// lists, "sheets/worksheet_1", which the game has from the start, whatever pack brings the sheet.

#include <cairo.h>

#include "engine/render/PixelImage.h"
#include "tools/builder/PicturePacker.h"

namespace builder {

namespace {

/// Grows with every change that makes the same sources look different.
constexpr const char* version = "sheets 1";

std::string nameOf(const Path& file) { return file.stem().string(); }

engine::PixelImage drawn(const SvgSheet& sheet) {
  const Box size = sheet.boxOf("");
  const int width = static_cast<int>(size.width), height = static_cast<int>(size.height);
  const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
      cairo_image_surface_create(CAIRO_FORMAT_RGB24, width, height), cairo_surface_destroy);
  const std::unique_ptr<cairo_t, void (*)(cairo_t*)> context(cairo_create(surface.get()), cairo_destroy);
  cairo_set_source_rgb(context.get(), 1, 1, 1);
  cairo_paint(context.get());
  sheet.draw("", context.get());
  cairo_surface_flush(surface.get());
  engine::PixelImage image(width, height);
  for (int y = 0; y < height; ++y) {
    const auto* row = reinterpret_cast<const std::uint32_t*>(
        cairo_image_surface_get_data(surface.get()) + y * cairo_image_surface_get_stride(surface.get()));
    for (int x = 0; x < width; ++x)
      image.at(x, y) = 0xff000000u | (row[x] & 0xff00u) | (row[x] >> 16 & 0xffu) | (row[x] & 0xffu) << 16;
  }
  return image;
}

void packHigh(Output& output, const std::shared_ptr<const SvgSheet>& sheet, const std::string& name,
              const char* height) {
  const pugi::xml_node group = sheet->root().child("g");
  if (!group.attribute(height)) return;
  const Box size = sheet->boxOf("");
  packPictures(
      output, "page",
      {{.name = name, .sheet = sheet, .box = size, .scale = sheet->number(group, height) / size.height}});
}

void makeFile(Output& output, const Path& path) {
  const auto sheet = std::make_shared<SvgSheet>(path.string(), readFile(path));
  const std::string file = nameOf(path) + ".jpg";
  const engine::Bytes bytes = drawn(*sheet).jpg(92);
  writeFile(output.path(file), {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
  output.add("bytes", file, file);
  packHigh(output, sheet, file, "data-shown");
}

}  // namespace

void addSheets(Build& build) {
  for (const auto& [bundle, folder] : build.sources("sheets"))
    for (const Path& file : filesBelow(folder, ".svg")) {
      build.add({.bundle = bundle,
                 .name = "sheet-" + nameOf(file),
                 .inputs = {file},
                 .recipe = version,
                 .run = [file](Output& output) { makeFile(output, file); }});
      build.add({.name = "listed-" + nameOf(file),
                 .inputs = {file},
                 .recipe = version,
                 .run = [file](Output& output) {
                   packHigh(output, std::make_shared<SvgSheet>(file.string(), readFile(file)),
                            "sheets/" + nameOf(file), "data-listed");
                 }});
    }
}

}  // namespace builder
