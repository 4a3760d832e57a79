#include "tools/builder/film/Cutouts.h"

#include <cairo.h>

#include <cmath>

namespace builder {

using engine::Affine;

namespace {

/// Sizes are half octaves, so that no picture is shrunk by much while it is painted.
double pixelsPerUnit(int size) { return std::exp2(size / 2.); }
int sizeFor(const Affine& place) {
  const double largest = std::max(std::hypot(place.a, place.b), std::hypot(place.c, place.d));
  return std::clamp(static_cast<int>(std::ceil(2 * std::log2(std::max(largest, 1e-3)) - .02)), -8, 3);
}

cairo_matrix_t matrix(const Affine& place) {
  return {place.a, place.b, place.c, place.d, place.tx, place.ty};
}

}  // namespace

struct Cutouts::Cutout {
  std::once_flag drawn;
  int width = 0, height = 0;
  std::vector<std::uint32_t> pixels;
  /// Of its upper left corner on the sheet.
  engine::Vec2 corner;

  std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface() {
    return {cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.data()),
                                                CAIRO_FORMAT_ARGB32, width, height, width * 4),
            cairo_surface_destroy};
  }
};

Cutouts::Cutouts() = default;
Cutouts::~Cutouts() = default;

void Cutouts::clear() { cutouts_.clear(); }

void Cutouts::draw(const Drawing& drawing, int size, Cutout& cutout) {
  const double scale = pixelsPerUnit(size);
  // Smooth edges need something transparent beside them; what fills the screen has none.
  const int rim = drawing.cut ? 0 : 2;
  cutout.width = static_cast<int>(std::ceil(drawing.box.width * scale)) + 2 * rim;
  cutout.height = static_cast<int>(std::ceil(drawing.box.height * scale)) + 2 * rim;
  cutout.corner = {static_cast<float>(drawing.box.x - rim / scale),
                   static_cast<float>(drawing.box.y - rim / scale)};
  cutout.pixels.resize(static_cast<std::size_t>(cutout.width) * static_cast<std::size_t>(cutout.height));
  const auto surface = cutout.surface();
  const std::unique_ptr<cairo_t, void (*)(cairo_t*)> context(cairo_create(surface.get()), cairo_destroy);
  cairo_scale(context.get(), scale, scale);
  cairo_translate(context.get(), -cutout.corner.x, -cutout.corner.y);
  std::unique_lock all(mutex_);
  std::mutex& sheet = sheets_[drawing.sheet.get()];
  all.unlock();
  const std::lock_guard one(sheet);
  drawing.sheet->draw(drawing.id, context.get());
  cairo_surface_flush(surface.get());
}

Cutouts::Cutout& Cutouts::find(const Drawing& drawing, int size) {
  std::unique_lock lock(mutex_);
  std::unique_ptr<Cutout>& place = cutouts_[{&drawing, size}];
  if (!place) place = std::make_unique<Cutout>();
  Cutout& cutout = *place;
  lock.unlock();
  std::call_once(cutout.drawn, [&] { draw(drawing, size, cutout); });
  return cutout;
}

void Cutouts::paint(cairo_t* context, const Drawing& drawing, const Affine& place, float opacity) {
  const int size = sizeFor(place);
  const auto scale = static_cast<float>(1 / pixelsPerUnit(size));
  Cutout& cutout = find(drawing, size);
  const cairo_matrix_t where = matrix(place * Affine::move(cutout.corner) * Affine::scale({scale, scale}));
  if (std::abs(where.xx * where.yy - where.xy * where.yx) < 1e-9) return;  // seen from the side
  // A surface counts who uses it, and not safely: each painter has his own, of the same pixels.
  const auto surface = cutout.surface();
  cairo_save(context);
  cairo_transform(context, &where);
  cairo_set_source_surface(context, surface.get(), 0, 0);
  cairo_pattern_set_filter(cairo_get_source(context), CAIRO_FILTER_BILINEAR);
  cairo_paint_with_alpha(context, opacity);
  cairo_restore(context);
}

}  // namespace builder
