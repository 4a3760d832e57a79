#pragma once

#include "engine/object/Object.h"
#include "engine/render/Mesh.h"

namespace engine {

/// Base of everything that is seen on a canvas: images, texts, skeletons, particles. Its triangles are kept
/// until it asks to be drawn anew.
class Graphic : public Component {
 public:
  Colour colour() const { return colour_; }
  void setColour(Colour colour);
  void setAlpha(float alpha) { setColour(colour_.withAlpha(alpha)); }
  /// What a control lays over the colour while it is pressed or off, as strong as its opacity. The colour
  /// itself stays as the game set it.
  void setTint(Colour tint) { tint_ = tint; }
  /// The colour to draw with.
  Colour shownColour() const { return mix(colour_, tint_, tint_.a).withAlpha(colour_.a); }
  /// Off, touches go through to what lies below.
  bool takesTouches() const { return takesTouches_; }
  void setTakesTouches(bool on) { takesTouches_ = on; }
  /// Off, the masks above leave it whole.
  bool clipped() const { return clipped_; }
  void setClipped(bool on);

  /// Adds the triangles, in the rectangle's own coordinates (pivot at 0, y up) and without the graphic's
  /// colour, which is multiplied in when they are placed. `pixelsPerUnit` tells how large a layout unit is on
  /// the screen.
  virtual void draw(Mesh& mesh, float pixelsPerUnit) = 0;
  /// Is this point, in the rectangle's own coordinates, on the graphic?
  virtual bool covers(Vec2 point) const;
  /// Its wished size, for layouts and size fitters.
  virtual Vec2 preferredSize() const { return {}; }

 protected:
  /// The triangles are out of date.
  void redraw() { stale_ = true; }
  void onSizeChange() override { redraw(); }

 private:
  friend class CanvasDrawer;
  Colour colour_, tint_{0, 0, 0, 0};
  bool takesTouches_ = true, clipped_ = true, stale_ = true;
  // Kept by the drawer between frames.
  Mesh mesh_;
  float meshPixelsPerUnit_ = 0;
};

}  // namespace engine
