/*
 * Draws meshes with SDL, on the window or on textures. A frame goes through show, which presents
 * it or, off screen, draws it on a texture kept between frames. Drawing on a texture goes through
 * drawOver, which puts the former target back afterwards, so such drawings can be nested. Colours
 * are multiplied by their opacity throughout; capture turns them back to plain ones after reading.
 */
#include "engine/render/Renderer.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/object/Log.h"
#include "engine/platform/Window.h"

namespace engine {

Renderer::Renderer(Window& window) : window_(window), device_(window.device()) {
  // Holds for triangles without a texture; SDL blends textured ones by the mode of their texture.
  SDL_SetRenderDrawBlendMode(device_.get(), static_cast<SDL_BlendMode>(blending()));
}

int Renderer::blending() {
  // The result is the new colour plus the old one times (1 - new opacity). With opacity 0, 100
  // over 50 gives 150: light is added.
  static const SDL_BlendMode mode = SDL_ComposeCustomBlendMode(
      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
  return mode;
}

void Renderer::draw(const Mesh& mesh, const PixelRect* clip) {
  // An empty clip shows nothing, whereas no clip at all means no limit.
  if (clip && (clip->width <= 0 || clip->height <= 0)) return;
  const SDL_Rect part = clip ? SDL_Rect{clip->x, clip->y, clip->width, clip->height} : SDL_Rect{};
  for (const Mesh::Run& run : mesh.runs)
    if (run.texture) run.texture->prepare();
  for (const Mesh::Run& run : mesh.runs) {
    SDL_Texture* texture = run.texture ? run.texture->native() : nullptr;
    // A texture that has no native one yet must be skipped: SDL would take null for plain colour
    // and draw a filled shape.
    if (run.indexCount == 0 || (run.texture && !texture)) continue;
    drawn_ = true;
    // Each time, since a texture may have been drawn just now.
    SDL_RenderSetClipRect(device_.get(), clip ? &part : nullptr);
    // Indices count from the run's first corner, so the corner pointers begin there too.
    const Vertex* first = mesh.vertices.data() + run.firstVertex;
    const int failed = SDL_RenderGeometryRaw(
        device_.get(), texture, &first->position.x, sizeof(Vertex),
        reinterpret_cast<const SDL_Color*>(&first->colour), sizeof(Vertex), &first->texture.x, sizeof(Vertex),
        run.vertexCount, mesh.indices.data() + run.firstIndex, run.indexCount, sizeof(int));
    if (failed) log::error("triangles can't be drawn: ", SDL_GetError());
  }
}

Vec2 Renderer::size() const {
  if (!target_) return window_.size();
  return {static_cast<float>(target_->width()), static_cast<float>(target_->height())};
}

void Renderer::clear(Colour background) {
  const Rgba colour = multiplied(background);
  SDL_SetRenderDrawColor(device_.get(), colour.r, colour.g, colour.b, colour.a);
  SDL_RenderClear(device_.get());
}

void Renderer::show(const std::function<void()>& draw) {
  const auto picture = [&] {
    // Before drawn_ is reset, because the warming up draws as well and would otherwise count as
    // something to show.
    if (!std::exchange(warm_, true)) warmUp();
    drawn_ = false;
    draw();
  };
  if (!window_.offScreen()) {
    clear({0, 0, 0});
    picture();
    SDL_Window* shown = SDL_RenderGetWindow(device_.get());
    // A hidden window appears only once a frame has really drawn triangles, so an empty one isn't
    // seen at the start.
    if (drawn_ && (SDL_GetWindowFlags(shown) & SDL_WINDOW_HIDDEN)) SDL_ShowWindow(shown);
    SDL_RenderPresent(device_.get());
    return;
  }
  const int width = static_cast<int>(size().x), height = static_cast<int>(size().y);
  if (!screen_ || screen_->width() != width || screen_->height() != height) {
    // Lets the old texture go before the new one is made, so that both don't take up memory at
    // once.
    screen_.reset();
    screen_ = std::make_unique<Texture>(width, height, Texture::Use::Target);
  }
  drawOn(*screen_, picture, {0, 0, 0});
  finish();
}

void Renderer::warmUp() {
  Mesh unseen;
  // All zeros under this blending leave the picture as it was, yet the triangles still pass
  // through SDL.
  unseen.quad(nullptr, {0, 0, 1, 1}, {}, {0, 0, 0, 0});
  draw(unseen);
}

void Renderer::drawOn(const Texture& target, const std::function<void()>& draw, Colour background) {
  const auto drawAnew = [&] {
    clear(background);
    draw();
  };
  // The reference is good because drawOver calls it before returning.
  drawOver(target, std::ref(drawAnew));  // handed on without an allocation
}

namespace {

/// SDL draws on textures of one size through one frame buffer, which holds on to the last of them, deleted or
/// not: each size ever drawn on would keep a picture in memory.
void letGo(SDL_Renderer* device) {
  constexpr unsigned frameBuffer = 0x8D40, colours = 0x8CE0, flat = 0x0DE1;  // GL's names
  using Attach = void (*)(unsigned, unsigned, unsigned, unsigned, int);
  static const auto attach = reinterpret_cast<Attach>(SDL_GL_GetProcAddress("glFramebufferTexture2D"));
  // What SDL has queued for the texture must be carried out while it is still attached.
  SDL_RenderFlush(device);
  // Texture 0 detaches the last one. Without GL there may be no such function, and nothing is
  // done.
  if (attach) attach(frameBuffer, colours, flat, 0, 0);
}

}  // namespace

void Renderer::drawOver(const Texture& target, const std::function<void()>& draw) {
  // A destructor does this so that the former target returns even when draw throws. letGo comes
  // first, while the frame buffer of the texture is still the bound one.
  struct Restored {
    Renderer& renderer;
    const Texture* before = renderer.target_;
    ~Restored() {
      letGo(renderer.device_.get());
      renderer.target_ = before;
      SDL_SetRenderTarget(renderer.device_.get(), before ? before->native() : nullptr);
    }
  };
  const Restored restored{*this};
  if (SDL_SetRenderTarget(device_.get(), target.native()) != 0) throw std::runtime_error(SDL_GetError());
  // Set only after SDL has accepted the target, so size doesn't speak of one that isn't in use.
  target_ = &target;
  draw();
  target.change();
}

PixelImage Renderer::capture(int width, int height, const std::function<void()>& draw, Colour background) {
  const Texture target(width, height, Texture::Use::Target);
  PixelImage image(width, height);
  const auto drawAndRead = [&] {
    draw();
    // Read inside the drawing, since drawOn puts the former target back before it returns and the
    // pixels would come from there.
    if (SDL_RenderReadPixels(device_.get(), nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(), width * 4))
      throw std::runtime_error(std::string("a picture can't be read back: ") + SDL_GetError());
  };
  drawOn(target, drawAndRead, background);
  std::transform(image.pixels.begin(), image.pixels.end(), image.pixels.begin(), pixelPlain);
  return image;
}

void Renderer::finish() {
  using Finish = void (*)();
  static const auto finishAll = reinterpret_cast<Finish>(SDL_GL_GetProcAddress("glFinish"));
  // SDL collects its commands; they must be handed to GL first, or glFinish wouldn't wait for
  // them.
  SDL_RenderFlush(device_.get());
  if (finishAll) finishAll();
}

}  // namespace engine
