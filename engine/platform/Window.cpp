#include "engine/platform/Window.h"

#include <SDL.h>
#include <malloc.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include "engine/Runtime.h"
#include "engine/platform/Input.h"
#include "engine/render/PixelImage.h"
#include "engine/ui/Canvases.h"

namespace engine {

namespace {

/// Half of what all is drawn for; less is nothing to play on.
constexpr struct { int x, y; } smallest{568, 320};

/// By whoever runs the game where nobody looks on: tools, benchmarks, tests.
bool isAskedOffScreen() {
  const char* driver = std::getenv("SDL_VIDEODRIVER");
  return driver && std::string_view(driver) == "offscreen";
}

std::runtime_error failure(const char* what) {
  return std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

/// As large as the display comfortably holds, in the same shape.
void fitDisplay(int& width, int& height) {
  // Without one, SDL would draw for nobody.
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  if (driver == "offscreen" || driver == "dummy") {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw std::runtime_error("no display");
  }
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(0, &room) != 0) return;
  constexpr double comfortably = 0.9;
  const double growth = comfortably * std::min(1. * room.w / width, 1. * room.h / height);
  width = static_cast<int>(width * growth);
  height = static_cast<int>(height * growth);
}

void end(SDL_Renderer* device) {
  SDL_Window* window = SDL_RenderGetWindow(device);
  SDL_DestroyRenderer(device);
  SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

/// One of SDL's ways to draw, and the OpenGL that it needs.
struct Driver {
  const char* name;
  int profile, major, minor;
};
/// Where pictures are drawn by software, the first takes less time; not every device has it.
constexpr Driver drivers[] = {{"opengl", 0, 2, 1}, {"opengles2", SDL_GL_CONTEXT_PROFILE_ES, 2, 0}};

/// A window to draw on; none, with SDL's reason, where the driver isn't to be had.
SDL_Renderer* openRenderer(const Driver& driver, const std::string& title, int width, int height,
                           unsigned flags) {
  SDL_SetHint(SDL_HINT_RENDER_DRIVER, driver.name);
  // Asked for from the start, or the renderer would open a second window in place of the first.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, driver.profile);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, driver.major);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, driver.minor);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // all is flat
  SDL_Window* window = SDL_CreateWindow(
      title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
      SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN);
  if (!window) return nullptr;
  SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, flags);
  if (!renderer) SDL_DestroyWindow(window);
  return renderer;
}

std::shared_ptr<SDL_Renderer> openDevice(const std::string& title, int width, int height, bool offScreen) {
  if (offScreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");  // off by default where the driver is named
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  // The click that brings the window to the front is meant for what it hits.
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
  // A finger is a finger and the mouse is the mouse; the event system treats both alike.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw failure("no display");
  if (!offScreen) fitDisplay(width, height);
  SDL_StopTextInput();  // on from the start, it would hand every key to the system's input method first
  const unsigned pace = offScreen ? 0 : SDL_RENDERER_PRESENTVSYNC;
  for (const Driver& driver : drivers)
    if (SDL_Renderer* device = openRenderer(driver, title, width, height, SDL_RENDERER_TARGETTEXTURE | pace))
      return {device, end};
  throw failure("no graphics");
}

/// Without a display there is no window to close: one serves the whole process, one game after another in the
/// tests. All is drawn into textures, so its size doesn't matter.
const std::shared_ptr<SDL_Renderer>& offScreenDevice() {
  // Drawing in software takes and frees some megabytes a frame; given back to the system each time, they
  // would cost more than the drawing itself.
  mallopt(M_TRIM_THRESHOLD, 16 << 20);
  static const auto& device = *new std::shared_ptr<SDL_Renderer>(openDevice("", 1, 1, true));
  return device;
}

}  // namespace

Window::Window(std::string title, int width, int height, bool headless)
    : title_(std::move(title)),
      size_{static_cast<float>(width), static_cast<float>(height)},
      offScreen_(headless || isAskedOffScreen()) {}

Window::~Window() = default;

const std::shared_ptr<SDL_Renderer>& Window::device() {
  if (!device_) {
    device_ = offScreen_ ? offScreenDevice()
                         : openDevice(title_, static_cast<int>(size_.x), static_cast<int>(size_.y), false);
    if (!offScreen_) SDL_SetWindowMinimumSize(shown(), smallest.x, smallest.y);
    measure();
  }
  return device_;
}

SDL_Window* Window::shown() const {
  return offScreen_ || !device_ ? nullptr : SDL_RenderGetWindow(device_.get());
}

void Window::measure() {
  if (offScreen_) return;
  int width = 0, height = 0, points = 0, lines = 0;
  SDL_GetRendererOutputSize(device_.get(), &width, &height);
  SDL_GetWindowSize(SDL_RenderGetWindow(device_.get()), &points, &lines);
  if (width <= 0 || height <= 0 || points <= 0 || lines <= 0) return;
  size_ = {static_cast<float>(width), static_cast<float>(height)};
  pixelsPerPoint_ = {size_.x / static_cast<float>(points), size_.y / static_cast<float>(lines)};
}

void Window::resize(int width, int height) {
  if (offScreen_ || !device_) {
    size_ = {static_cast<float>(width), static_cast<float>(height)};
    return;
  }
  SDL_SetWindowSize(SDL_RenderGetWindow(device_.get()), width, height);
  measure();
}

double Window::rate() const {
  SDL_DisplayMode mode;
  if (!shown() || SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(shown()), &mode) != 0) return 60;
  return std::max(mode.refresh_rate, 60);
}

void Window::turnFullScreen() {
  const bool isFull = SDL_GetWindowFlags(shown()) & SDL_WINDOW_FULLSCREEN_DESKTOP;
  SDL_SetWindowFullscreen(shown(), isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

namespace {

/// For as long as the picture stays where it is.
std::shared_ptr<SDL_Surface> surfaceOf(const PixelImage& picture) {
  return {SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(picture.pixels.data()), picture.width,
                                             picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGBA32),
          SDL_FreeSurface};
}

}  // namespace

void Window::setIcon(const PixelImage& picture) {
  const auto surface = surfaceOf(picture);
  if (shown() && surface) SDL_SetWindowIcon(shown(), surface.get());
}

void Window::setWriting(std::optional<Rect> place) {
  if (!shown() || writing_ == place) return;
  if (place) {
    const SDL_Rect at{static_cast<int>(place->x / pixelsPerPoint_.x),
                      static_cast<int>((size_.y - place->top()) / pixelsPerPoint_.y),
                      static_cast<int>(place->width / pixelsPerPoint_.x),
                      static_cast<int>(place->height / pixelsPerPoint_.y)};
    SDL_SetTextInputRect(&at);
  }
  if (writing_.has_value() != place.has_value()) place ? SDL_StartTextInput() : SDL_StopTextInput();
  writing_ = place;
}

void Window::setPointer(const PixelImage* picture) {
  if (offScreen_) return;
  SDL_Cursor* cursor = SDL_GetDefaultCursor();
  std::shared_ptr<void> own;
  if (picture) {
    const auto surface = surfaceOf(*picture);
    cursor = surface ? SDL_CreateColorCursor(surface.get(), 0, 0) : nullptr;
    if (!cursor) return;
    own = {cursor, [](void* c) { SDL_FreeCursor(static_cast<SDL_Cursor*>(c)); }};
  }
  SDL_SetCursor(cursor);
  pointer_ = std::move(own);
}

// What happens

void Window::poll() {
  device();
  SDL_Event event;
  while (SDL_PollEvent(&event)) handle(event);
}

void Window::rest(double seconds) {
  SDL_WaitEventTimeout(nullptr, static_cast<int>(std::max(seconds, 0.) * 1000));
}

namespace {

/// By their place on the keyboard, so that they work in every language.
Key keyOf(SDL_Scancode code) {
  const auto digit = [&](SDL_Scancode one, SDL_Scancode zero, Key first) {
    return code == zero ? first : static_cast<Key>(static_cast<int>(first) + 1 + (code - one));
  };
  if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_0)
    return digit(SDL_SCANCODE_1, SDL_SCANCODE_0, Key::Digit0);
  if (code >= SDL_SCANCODE_KP_1 && code <= SDL_SCANCODE_KP_0)
    return digit(SDL_SCANCODE_KP_1, SDL_SCANCODE_KP_0, Key::Keypad0);
  switch (code) {
    case SDL_SCANCODE_LEFT:
      return Key::Left;
    case SDL_SCANCODE_RIGHT:
      return Key::Right;
    case SDL_SCANCODE_UP:
      return Key::Up;
    case SDL_SCANCODE_DOWN:
      return Key::Down;
    case SDL_SCANCODE_TAB:
      return Key::Tab;
    case SDL_SCANCODE_LSHIFT:
      return Key::LeftShift;
    case SDL_SCANCODE_RETURN:
      return Key::Return;
    case SDL_SCANCODE_KP_ENTER:
      return Key::KeypadEnter;
    case SDL_SCANCODE_RETURN2:
      return Key::LineFeed;
    case SDL_SCANCODE_SPACE:
      return Key::Space;
    case SDL_SCANCODE_AC_BACK:
    case SDL_SCANCODE_ESCAPE:
      return Key::Escape;
    case SDL_SCANCODE_BACKSPACE:
      return Key::Backspace;
    case SDL_SCANCODE_DELETE:
      return Key::Delete;
    case SDL_SCANCODE_HOME:
      return Key::Home;
    case SDL_SCANCODE_END:
      return Key::End;
    case SDL_SCANCODE_R:
      return Key::R;
    case SDL_SCANCODE_H:
      return Key::H;
    default:
      return Key::Other;
  }
}

bool asksForFullScreen(const SDL_KeyboardEvent& key) {
  const bool isEnter = key.keysym.scancode == SDL_SCANCODE_RETURN && (key.keysym.mod & KMOD_ALT);
  return key.type == SDL_KEYDOWN && (isEnter || key.keysym.scancode == SDL_SCANCODE_F11);
}

}  // namespace

void Window::handle(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      return runtime().quit();
    case SDL_WINDOWEVENT:
      return handleWindow(event);
    case SDL_RENDER_TARGETS_RESET:
    case SDL_RENDER_DEVICE_RESET:
      return canvases().drawAnew();
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      if (asksForFullScreen(event.key)) {
        if (!event.key.repeat) turnFullScreen();
        return;
      }
      return input().key(keyOf(event.key.keysym.scancode), event.type == SDL_KEYDOWN, event.key.repeat != 0);
    case SDL_TEXTINPUT:
      return input().text(event.text.text);
    case SDL_TEXTEDITING:
      return input().compose(event.edit.text);
    case SDL_TEXTEDITING_EXT:
      input().compose(event.editExt.text);
      return SDL_free(event.editExt.text);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return handleFinger(event);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
    case SDL_MOUSEMOTION:
    case SDL_MOUSEWHEEL:
      return handleMouse(event);
    default:
      break;
  }
}

void Window::handleWindow(const SDL_Event& event) {
  switch (event.window.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      return measure();
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      return runtime().setPaused(true);
    case SDL_WINDOWEVENT_SHOWN:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_RESTORED:
      return runtime().setPaused(false);
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      return runtime().setFocused(true);
    case SDL_WINDOWEVENT_FOCUS_LOST:
      return runtime().setFocused(false);
    default:
      break;
  }
}

Vec2 Window::pixels(float x, float y) const {
  return {x * pixelsPerPoint_.x, size_.y - y * pixelsPerPoint_.y};
}

void Window::handleFinger(const SDL_Event& event) {
  constexpr std::int64_t nobody = -1;
  const auto numberOf = [&](std::int64_t name) {
    return std::find(fingers_.begin(), fingers_.end(), name) - fingers_.begin();
  };
  std::ptrdiff_t number = numberOf(event.tfinger.fingerId);
  using What = Input::PointerChange::What;
  What what = What::Move;
  if (event.type == SDL_FINGERDOWN) {
    what = What::Down;
    number = numberOf(nobody);
    if (number == std::ssize(fingers_)) fingers_.push_back(nobody);
    fingers_[static_cast<std::size_t>(number)] = event.tfinger.fingerId;
  } else if (number == std::ssize(fingers_)) {
    return;
  } else if (event.type == SDL_FINGERUP) {
    what = What::Up;
    fingers_[static_cast<std::size_t>(number)] = nobody;
  }
  const Vec2 place{event.tfinger.x * size_.x, (1 - event.tfinger.y) * size_.y};
  input().pointer({static_cast<int>(number), what, place, {}});
}

void Window::handleMouse(const SDL_Event& event) {
  using What = Input::PointerChange::What;
  const auto tell = [](What what, Vec2 place, Vec2 wheel = {}) {
    input().pointer({Input::mouse, what, place, wheel});
  };
  switch (event.type) {
    case SDL_MOUSEMOTION:
      return tell(What::Move, pixels(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)));
    case SDL_MOUSEWHEEL:
      return tell(What::Wheel, input().mousePosition(), {event.wheel.preciseX, event.wheel.preciseY});
    default:
      break;
  }
  // Any button is a finger, and several are one: a small hand takes the whole mouse.
  const bool down = event.type == SDL_MOUSEBUTTONDOWN;
  const int before = buttonsHeld_;
  buttonsHeld_ = std::max(0, before + (down ? 1 : -1));
  if ((before == 0) == (buttonsHeld_ == 0)) return;
  tell(down ? What::Down : What::Up,
       pixels(static_cast<float>(event.button.x), static_cast<float>(event.button.y)));
}

}  // namespace engine
