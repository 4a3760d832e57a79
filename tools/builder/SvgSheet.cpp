#include "tools/builder/SvgSheet.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <sstream>

#include "tools/builder/XmlFile.h"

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

void cover(pugi::xml_node element, Box& all) {
  const std::vector<float> box = engine::data::numbers(element.attribute("data-box").as_string("0 0 0 0"), 4);
  const double right = std::max<double>(all.x + all.width, box[0] + box[2]),
               bottom = std::max<double>(all.y + all.height, box[1] + box[3]);
  all.x = std::min<double>(all.x, box[0]);
  all.y = std::min<double>(all.y, box[1]);
  all.width = right - all.x;
  all.height = bottom - all.y;
  for (pugi::xml_node child : element.children()) cover(child, all);
}

}  // namespace

std::shared_ptr<const SvgSheet> SvgSheet::openAll(const std::string& file, std::string svg) {
  constexpr std::string_view hidden = "display=\"none\"", instead = "data-hidden=\"yes\"";
  for (std::size_t at = 0; (at = svg.find(hidden, at)) != std::string::npos; at += instead.size())
    svg.replace(at, hidden.size(), instead);
  return std::make_shared<SvgSheet>(file, std::move(svg));
}

void SvgSheet::widen() {
  pugi::xml_node sheet = root();
  size_ = {0, 0, sheet.attribute("width").as_double(), sheet.attribute("height").as_double()};
  if (!(size_.width > 0 && size_.height > 0)) throw fault(sheet, "a drawing needs a width and a height");
  view_ = size_;
  cover(sheet, view_);
  for (const char* name : {"width", "height", "viewBox"}) sheet.remove_attribute(name);
  sheet.append_attribute("width") = view_.width;
  sheet.append_attribute("height") = view_.height;
  std::ostringstream box;
  box << view_.x << ' ' << view_.y << ' ' << view_.width << ' ' << view_.height;
  sheet.append_attribute("viewBox") = std::move(box).str().c_str();
}

SvgSheet::SvgSheet(std::string name, std::string svg) : XmlFile(std::move(name), std::move(svg)) {
  dropTexts(root());
  dropPlaces(root());
  widen();
  const std::string data = written(root());
  GError* failure = nullptr;
  handle_ = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(data.data()), data.size(), &failure);
  check(handle_, failure, this->name());
}

SvgSheet::~SvgSheet() { g_object_unref(handle_); }

pugi::xml_node SvgSheet::find(std::string_view id) const {
  return root().find_node([id](pugi::xml_node node) { return id == node.attribute("id").value(); });
}

Box SvgSheet::boxOf(const std::string& id) const {
  if (id.empty()) return size_;
  const RsvgRectangle sheet{view_.x, view_.y, view_.width, view_.height};
  RsvgRectangle ink;
  GError* failure = nullptr;
  const bool done =
      rsvg_handle_get_geometry_for_layer(handle_, ("#" + id).c_str(), &sheet, &ink, nullptr, &failure);
  check(done, failure, name());
  const double left = std::floor(ink.x), top = std::floor(ink.y);
  return {left, top, std::ceil(ink.x + ink.width) - left, std::ceil(ink.y + ink.height) - top};
}

void SvgSheet::draw(const std::string& id, _cairo* context) const {
  const RsvgRectangle sheet{view_.x, view_.y, view_.width, view_.height};
  const std::string layer = "#" + id;
  GError* failure = nullptr;
  const bool done =
      rsvg_handle_render_layer(handle_, context, id.empty() ? nullptr : layer.c_str(), &sheet, &failure);
  check(done, failure, name());
}

}  // namespace builder
