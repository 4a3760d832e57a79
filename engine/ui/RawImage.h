#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

/// Shows a picture through a window, in parts of the picture, y up. The picture repeats beyond its edges, so
/// that belts and scenery scroll by moving the window.
class RawImage : public Graphic {
 public:
  const Asset<Picture>& picture() const { return picture_; }
  void setPicture(Asset<Picture> picture);
  /// Shows a texture that code paints on.
  void setTexture(std::shared_ptr<const Texture> texture);
  Rect window() const { return window_; }
  void setWindow(Rect window);

  void draw(Mesh& mesh, float pixelsPerUnit) override;

 private:
  Asset<Picture> picture_;
  Rect window_{0, 0, 1, 1};
};

}  // namespace engine
