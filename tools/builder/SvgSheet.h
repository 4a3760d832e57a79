#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>

struct _RsvgHandle;
struct _cairo;

namespace builder {

/// A place on a drawing, from its upper left corner, y pointing down.
struct Box {
  double x = 0, y = 0, width = 0, height = 0;
};

/// A sheet of drawings: an SVG document whose groups are drawn one by one, wherever they stand on it. Its
/// texts are samples and are left out, since the game writes its own.
class SvgSheet {
 public:
  /// `name` is the file, for faults.
  SvgSheet(std::string name, std::string_view svg);
  ~SvgSheet();
  SvgSheet(const SvgSheet&) = delete;

  const std::string& name() const { return name_; }
  pugi::xml_node root() const { return document_.document_element(); }
  /// The line of an element, for faults.
  int lineOf(pugi::xml_node element) const;
  pugi::xml_node find(std::string_view id) const;

  /// What a group covers at most, in whole units; without an id the whole sheet.
  Box boxOf(const std::string& id) const;
  /// Draws one group, or the whole sheet, so that the sheet's own coordinates are the context's.
  void draw(const std::string& id, _cairo* context) const;

 private:
  std::string name_, text_;
  pugi::xml_document document_;
  Box size_;
  _RsvgHandle* handle_ = nullptr;
};

}  // namespace builder
