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

/// Draws triangles: on the window, or on a picture of their own. Colours are multiplied by their opacity, and
/// there is one way of blending: a colour without opacity adds light.
///
/// Made when it is first asked for, so that tests which draw nothing need no graphics.
class Renderer {
 public:
  explicit Renderer(Window& window);

  /// Triangles in pixels from the upper left corner, y down, in the order given; only what lies in `clip` is
  /// seen. Each run of the mesh is one call to the graphics side.
  void draw(const Mesh& mesh, const PixelRect* clip = nullptr);
  /// Size in pixels of what is drawn on now: the window, or a picture of its own.
  Vec2 size() const;

  /// One picture on the window, from anew. The window opens with the first that shows anything: an empty one
  /// would be black.
  void show(const std::function<void()>& draw);
  /// Runs `draw` on a picture of its own and reads it back; also while a frame is being drawn.
  PixelImage capture(int width, int height, const std::function<void()>& draw,
                     Colour background = {0, 0, 0, 0});
  /// Runs `draw` on a texture made as a target, from anew.
  void drawOn(const Texture& target, const std::function<void()>& draw, Colour background = {0, 0, 0, 0});
  /// The same, over what the texture shows.
  void drawOver(const Texture& target, const std::function<void()>& draw);

  const std::shared_ptr<SDL_Renderer>& device() const { return device_; }
  /// SDL's name of our way of blending.
  static int blending();

 private:
  void clear(Colour background);
  /// Draws something without a texture: the graphics side makes its program for that at first use, which can
  /// take longer than a frame may. Textures are drawn from the first picture on anyway.
  void warmUp();
  /// Waits until all is drawn: without a display nobody else does, and unfinished pictures pile up in memory.
  void finish();

  Window& window_;
  std::shared_ptr<SDL_Renderer> device_;
  std::unique_ptr<Texture> screen_;  // stands in for the window where there is no display
  const Texture* target_ = nullptr;
  bool warm_ = false, drawn_ = false;
};

Renderer& renderer();
/// Has anything been drawn yet?
bool hasRenderer();

}  // namespace engine
