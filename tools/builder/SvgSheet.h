#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/object/XmlFile.h"

struct _RsvgHandle;
struct _cairo;

namespace builder {

/// A place on a drawing, from its upper left corner, y pointing down.
struct Box {
  double x = 0, y = 0, width = 0, height = 0;
};

/// A sheet of drawings: an SVG document whose groups are drawn one by one. Its texts are samples and are left
/// out, since the game writes its own; so are transforms above a group with a box, which only place it on the
/// sheet.
class SvgSheet : public engine::XmlFile {
 public:
  SvgSheet(std::string name, std::string svg);
  ~SvgSheet();

  /// With all that isn't seen at first (display="none"), so that it can be drawn as well; it gets
  /// data-hidden="yes" instead.
  static std::shared_ptr<const SvgSheet> openAll(const std::string& file, std::string svg);

  pugi::xml_node find(std::string_view id) const;

  /// What a group covers at most, in whole units; without an id the whole sheet.
  Box boxOf(const std::string& id) const;
  /// Draws one group, or the whole sheet, so that the sheet's own coordinates are the context's.
  void draw(const std::string& id, _cairo* context) const;

 private:
  /// Makes room for everything that has a box, wherever it lies: what is half transparent would be cut off at
  /// the sheet's edges.
  void widen();

  Box size_, view_;
  _RsvgHandle* handle_ = nullptr;
};

}  // namespace builder
