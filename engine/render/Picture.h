#pragma once

#include <memory>
#include <string>

#include "engine/object/Geometry.h"
#include "engine/object/Resources.h"

namespace engine {

struct PixelImage;
class Texture;

/// A picture's pixels as they are, in grey, or all white with the same opacity. Materials are made of these.
enum class Look { Plain, Grey, White };

/// A part of a texture that is shown as one picture: where it lies in its atlas, its size in layout units,
/// and the parts that don't stretch when it is sliced.
class Picture {
 public:
  /// A picture of a whole texture, pivot in the centre.
  Picture(std::string name, std::shared_ptr<const Texture> texture, float pixelsPerUnit = 1);

  /// Without folder and suffix; stored in the child's records.
  const std::string& name() const { return name_; }
  Vec2 size() const { return size_; }
  const Edges& slice() const { return slice_; }
  /// Stays the same for as long as the picture lives, whatever density is loaded.
  const Texture* texture(Look look = Look::Plain) const;
  /// The picture's place in that texture, in parts of the texture, y pointing down.
  Rect source(Look look = Look::Plain) const { return look == Look::Plain ? source_ : Rect{0, 0, 1, 1}; }
  /// The part of the whole that the builder kept, in layout units, y up. A transparent rim of one unit, which
  /// keeps its edges smooth when it is turned, may lie outside the whole.
  Rect drawn() const { return drawn_; }
  /// A part that nothing shines through, in layout units, y up; without a size when there is none.
  Rect solid() const { return solid_; }
  /// Corners of a strip of triangles that hold all there is to see, where that is much less than the drawn
  /// part; else none.
  const std::vector<Vec2>& strip() const { return strip_; }
  /// The whole picture as plain pixels, so many to a unit: for the mouse pointer, or to be shared as a file.
  PixelImage pixels(float perUnit = 1) const;

 private:
  friend struct AssetLoader<Picture>;
  Picture() = default;
  std::string name_;
  Vec2 size_;
  Edges slice_;
  Rect drawn_, source_, solid_;
  std::vector<Vec2> strip_;
  std::shared_ptr<const Texture> texture_;
  mutable std::shared_ptr<const Texture> grey_, white_;
};

template <>
struct AssetLoader<Picture> {
  static constexpr std::string_view kind = "picture";
  static constexpr Kept kept = Kept::WhileUsed;
  static std::shared_ptr<const Picture> load(const Bundle& bundle, const AssetEntry& entry);
};

}  // namespace engine
