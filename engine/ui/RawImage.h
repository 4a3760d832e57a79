#pragma once

#include <memory>

#include "engine/render/Texture.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Shows a texture through a window, in parts of the texture, y up. The texture repeats beyond its edges, so
/// that belts and scenery scroll by moving the window.
class RawImage : public Graphic {
 public:
  const std::shared_ptr<const Texture>& texture() const { return texture_; }
  void setTexture(std::shared_ptr<const Texture> texture);
  Rect window() const { return window_; }
  void setWindow(Rect window);

  void draw(Mesh& mesh, float pixelsPerUnit) override;

 private:
  std::shared_ptr<const Texture> texture_;
  Rect window_{0, 0, 1, 1};
};

}  // namespace engine
