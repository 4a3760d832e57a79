#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Geometry.h"

struct SDL_Renderer;
struct SDL_Window;
union SDL_Event;

namespace engine {

struct PixelImage;

/// The window that the child sees or, where that is asked for, a picture in memory of the same size. It hands
/// what fingers, mouse and keys do to the input, and tells the runtime when the app is hidden or should end.
class Window {
 public:
  /// The size is that of the picture in memory; a window has its shape, and as much of the display as is
  /// comfortable. F11 or Alt+Enter fills the display, and back. SDL_VIDEODRIVER=offscreen asks for a picture
  /// in memory as well as `headless`.
  Window(std::string title, int width, int height, bool headless);
  ~Window();

  /// In pixels. A minimised window keeps its last size.
  Vec2 size() const { return size_; }
  void resize(int width, int height);
  /// No display shows it.
  bool offScreen() const { return offScreen_; }
  /// Takes in what has happened since the last call.
  void poll();
  /// Lets time pass until something happens, or `seconds` are over.
  void rest(double seconds);
  /// Pictures a second that the display shows.
  double rate() const;
  /// The picture of the mouse pointer, which points with its upper left corner; none for the system's own.
  void setPointer(const PixelImage* picture);
  /// The window's own picture, where the system lists what runs.
  void setIcon(const PixelImage& picture);
  /// Somebody writes at this place, in pixels, y up: what is typed comes as text, and the system's input
  /// method may compose it. Without a place keys are nothing but keys.
  void setWriting(std::optional<Rect> place);

  /// The graphics side; the window opens when it is first asked for. Throws where there is no display.
  const std::shared_ptr<SDL_Renderer>& device();

 private:
  void handle(const SDL_Event& event);
  void handleWindow(const SDL_Event& event);
  void handleFinger(const SDL_Event& event);
  void handleMouse(const SDL_Event& event);
  void measure();
  void turnFullScreen();
  /// None where no display shows it.
  SDL_Window* shown() const;
  /// From the window's own coordinates to pixels, y up.
  Vec2 pixels(float x, float y) const;

  std::string title_;
  Vec2 size_;
  Vec2 pixelsPerPoint_{1, 1};
  bool offScreen_;
  std::shared_ptr<SDL_Renderer> device_;
  std::shared_ptr<void> pointer_;
  std::optional<Rect> writing_;
  // The system's names of the fingers on the screen; a finger's number is its place here.
  std::vector<std::int64_t> fingers_;
  int buttonsHeld_ = 0;
};

Window& window();

}  // namespace engine
