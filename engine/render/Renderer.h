#pragma once

#include <functional>
#include <memory>

#include "engine/render/Mesh.h"
#include "engine/render/PixelImage.h"
#include "engine/render/Texture.h"

namespace engine {

class Window;

/// A rectangle of pixels by its upper left corner; y points down.
struct PixelRect {
  int x = 0, y = 0, width = 0, height = 0;
  friend bool operator==(PixelRect, PixelRect) = default;
};

/// Draws triangles on the window, or into a picture of their own. Colours are multiplied by their opacity,
/// and that is the only way of blending: a colour without opacity adds light.
///
/// Made when it is first asked for, so that tests which draw nothing need no graphics.
class Renderer {
 public:
  explicit Renderer(Window& window);
  ~Renderer();

  /// Triangles in pixels from the upper left corner, y down, in the order given; only what lies in `clip` is
  /// seen. Each run of the mesh is one call to the graphics side.
  void draw(const Mesh& mesh, const PixelRect* clip = nullptr);
  /// Size in pixels of what is drawn on now: the window, or a picture of its own.
  Vec2 size() const;

  /// One picture on the window, drawn by `draw` and then shown.
  void show(const std::function<void()>& draw);
  /// Runs `draw` on a picture of its own and reads it back, also while a frame is being drawn.
  PixelImage capture(int width, int height, const std::function<void()>& draw,
                     Colour background = {0, 0, 0, 0});
  /// Runs `draw` on a texture made for it, over what the texture shows or, with a background, from anew.
  void drawInto(const Texture& target, const std::function<void()>& draw, const Colour* background = nullptr);

  const std::shared_ptr<SDL_Renderer>& device() const { return device_; }

 private:
  Window& window_;
  std::shared_ptr<SDL_Renderer> device_;
  // Stands in for the window where there is no display.
  std::unique_ptr<Texture> screen_;
  Vec2 size_;
};

Renderer& renderer();

}  // namespace engine
