#pragma once

#include <map>
#include <memory>
#include <mutex>

#include "engine/object/Geometry.h"
#include "tools/builder/PicturePacker.h"

namespace builder {

/// The pictures of a film. Each is drawn once for about the size at which it is seen, and then only moved
/// about, which is a hundred times as fast. Several threads can paint with them.
class Cutouts {
 public:
  Cutouts();
  ~Cutouts();
  /// Paints a drawing; `place` leads from its sheet to the context.
  void paint(_cairo* context, const Drawing& drawing, const engine::Affine& place, float opacity = 1);
  /// What was drawn so far isn't needed any more. Nobody may paint meanwhile.
  void clear();

 private:
  struct Cutout;
  Cutout& find(const Drawing& drawing, int size);
  void draw(const Drawing& drawing, int size, Cutout& cutout);

  std::mutex mutex_;
  std::map<std::pair<const Drawing*, int>, std::unique_ptr<Cutout>> cutouts_;
  /// A sheet is drawn by one thread at a time.
  std::map<const SvgSheet*, std::mutex> sheets_;
};

}  // namespace builder
