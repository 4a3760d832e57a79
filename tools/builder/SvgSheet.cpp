#include "tools/builder/SvgSheet.h"

#include <librsvg/rsvg.h>

#include <cmath>
#include <sstream>

#include "tools/builder/Build.h"

namespace builder {

namespace {

/// Throws what librsvg says, if it says anything.
void check(bool done, GError* failure, const std::string& file) {
  if (done && !failure) return;
  const std::string what = failure ? failure->message : "can't be drawn";
  if (failure) g_error_free(failure);
  throw Fault(file, 1, what);
}

void dropTexts(pugi::xml_node element) {
  while (element.remove_child("text")) {
  }
  for (pugi::xml_node child : element.children()) dropTexts(child);
}

/// Where a group stands on the sheet is no part of the picture.
void dropPlaces(pugi::xml_node element) {
  for (pugi::xml_node child : element.children()) {
    dropPlaces(child);
    if (!child.attribute("data-box")) continue;
    for (pugi::xml_node above = element; above; above = above.parent()) above.remove_attribute("transform");
  }
}

}  // namespace

SvgSheet::SvgSheet(std::string name, std::string svg) : XmlFile(std::move(name), std::move(svg)) {
  dropTexts(root());
  dropPlaces(root());
  std::ostringstream drawn;
  root().print(drawn, "", pugi::format_raw);
  const std::string data = std::move(drawn).str();
  GError* failure = nullptr;
  handle_ = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(data.data()), data.size(), &failure);
  check(handle_, failure, this->name());
  gdouble width = 0, height = 0;
  if (!rsvg_handle_get_intrinsic_size_in_pixels(handle_, &width, &height)) {
    g_object_unref(handle_);
    throw fault(root(), "a drawing needs a width and a height");
  }
  size_ = {0, 0, width, height};
}

SvgSheet::~SvgSheet() { g_object_unref(handle_); }

pugi::xml_node SvgSheet::find(std::string_view id) const {
  return root().find_node([id](pugi::xml_node node) { return id == node.attribute("id").value(); });
}

Box SvgSheet::boxOf(const std::string& id) const {
  if (id.empty()) return size_;
  const RsvgRectangle sheet{0, 0, size_.width, size_.height};
  RsvgRectangle ink;
  GError* failure = nullptr;
  const bool done =
      rsvg_handle_get_geometry_for_layer(handle_, ("#" + id).c_str(), &sheet, &ink, nullptr, &failure);
  check(done, failure, name());
  const double left = std::floor(ink.x), top = std::floor(ink.y);
  return {left, top, std::ceil(ink.x + ink.width) - left, std::ceil(ink.y + ink.height) - top};
}

void SvgSheet::draw(const std::string& id, _cairo* context) const {
  const RsvgRectangle sheet{0, 0, size_.width, size_.height};
  const std::string layer = "#" + id;
  GError* failure = nullptr;
  const bool done =
      rsvg_handle_render_layer(handle_, context, id.empty() ? nullptr : layer.c_str(), &sheet, &failure);
  check(done, failure, name());
}

}  // namespace builder
