#pragma once

#include <optional>

#include "engine/object/Object.h"
#include "engine/render/Material.h"

namespace engine {

/// Base of everything that is seen on a canvas: images, texts, skeletons, particles. Its triangles are kept
/// until it asks to be drawn anew.
class Graphic : public Component {
 public:
  Colour colour() const { return colour_; }
  void setColour(Colour colour) { colour_ = colour; }
  void setAlpha(float alpha) { colour_.a = alpha; }
  /// What a control lays over the colour while it is pressed or off, as strong as its opacity. The colour
  /// itself stays as the game set it.
  void setTint(Colour tint) { tint_ = tint; }
  /// The colour to draw with.
  virtual Colour shownColour() const { return mix(colour_, tint_, tint_.a).withAlpha(colour_.a); }
  /// None, usually.
  const std::optional<Material>& material() const { return material_; }
  void setMaterial(std::optional<Material> material);
  /// Off, touches go through to what lies below.
  bool takesTouches() const { return takesTouches_; }
  void setTakesTouches(bool on) { takesTouches_ = on; }
  /// Off, the masks above leave it whole.
  bool clipped() const { return clipped_; }
  void setClipped(bool on);

  /// Adds the triangles, in the rectangle's own coordinates (pivot at 0, y up) and without the graphic's
  /// colour, which is multiplied in when they are placed. `pixelsPerUnit` tells how large a layout unit is on
  /// the screen; when that changes it is drawn anew, while it grows or shrinks only now and then.
  virtual void draw(Mesh& mesh, float pixelsPerUnit) = 0;
  /// Adds its shape in white, wider all round by so many layout units, for outlines and shadows.
  virtual void drawShape(Mesh& mesh, float pixelsPerUnit, float widened);
  /// Is this point, in the rectangle's own coordinates, on the graphic?
  virtual bool covers(Vec2 point) const;
  /// Its wished size, for size fitters; the height may depend on the rectangle's present width.
  virtual Vec2 preferredSize() const { return {}; }

 protected:
  /// What comes to lie on whole pixels, so that it looks crisp, while the graphic is still and unturned: the
  /// edges of its rectangle, or its pivot, which suits texts drawn pixel by pixel.
  enum class Crisp { Nothing, Pivot, Edges };
  virtual Crisp crisp() const { return Crisp::Nothing; }

  /// The triangles are out of date, and those of the outlines and shadows that take their shape from them.
  void redraw();
  /// The wished size may have changed as well.
  void redrawAndFit();
  void onSizeChange() override { redraw(); }

 private:
  friend class CanvasDrawer;
  Colour colour_, tint_{0, 0, 0, 0};
  std::optional<Material> material_;
  bool takesTouches_ = true, clipped_ = true, stale_ = true;

  /// Kept by the drawer between frames.
  struct Drawn {
    Mesh mesh;
    Vec2 low, high;  // the corners of what the mesh covers
    float pixelsPerUnit = 0;
    std::uint32_t placeVersion = 0;
    bool moving = false;
  };
  Drawn drawn_;
};

}  // namespace engine
