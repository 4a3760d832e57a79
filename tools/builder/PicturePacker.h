#pragma once

#include <memory>
#include <vector>

#include "engine/object/Geometry.h"
#include "tools/builder/Build.h"
#include "tools/builder/SvgSheet.h"

namespace builder {

/// What becomes a picture of the game: a group of a sheet, and the box that it fills.
struct Drawing {
  /// By which the game asks for it, such as "kit/button-primary".
  std::string name;
  std::shared_ptr<const SvgSheet> sheet;
  /// The group; empty means the whole sheet.
  std::string id{};
  /// The picture's place on the sheet; without a size, what the group covers.
  Box box{};
  /// Layout units for each unit of the sheet.
  double scale = 1;
  /// The parts that don't stretch, in layout units.
  engine::Edges slice{};
  /// Only the shape counts: it is drawn white, and an image gives it any colour.
  bool shape = false;
  /// Stands edge to edge with other pictures or with the screen's border, so its own edges aren't softened.
  bool cut = false;
};

/// Draws pictures that are used together, packs them into pages and names them in the index.
///
/// Each page is drawn in several densities (pixels to a layout unit), all with the same arrangement in whole
/// layout units. Transparent surroundings are cut off. A picture keeps a rim of one transparent unit, which
/// may lie outside its box, so that it stays smooth when it is turned or stands between two pixels. Its line
/// also says where nothing shines through it, and where a large one is empty, so that less is drawn.
void packPictures(Output& output, const std::string& page, std::vector<Drawing> drawings,
                  const std::vector<int>& densities = {1, 2, 3});

}  // namespace builder
