#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/object/Geometry.h"

struct SDL_Renderer;

namespace engine {

struct PixelImage;

/// The window that the child sees, or, on a machine without display, a picture in memory of the same size. It
/// tells the input what fingers, mouse and keys do.
class Window {
 public:
  Window(std::string title, int width, int height, bool headless);
  ~Window();

  /// In pixels. A minimised window keeps its last size.
  Vec2 size() const { return size_; }
  void resize(int width, int height);
  /// Nobody can see it: drawn only when a picture is asked for, or shown on no display.
  bool offScreen() const { return offScreen_; }
  /// The picture of the mouse pointer, its upper left corner pointing; none for the system's own.
  void setPointer(const PixelImage* picture);

 private:
  std::string title_;
  Vec2 size_;
  bool offScreen_ = false;
};

Window& window();

}  // namespace engine
