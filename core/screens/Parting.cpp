#include "core/screens/Parting.h"

#include <limits>

#include "core/Engine.h"
#include "core/ThisRun.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/RawImage.h"

using namespace engine;

namespace {

/// Kept, since making such a picture takes longer than drawing on it.
struct Seen {
  std::shared_ptr<Texture> picture;
};

std::shared_ptr<Texture> pictureToDrawOn() {
  std::shared_ptr<Texture>& kept = thisRun<Seen>().picture;
  const int width = static_cast<int>(window().size().x), height = static_cast<int>(window().size().y);
  const bool isStillShown = kept.use_count() > 1;
  if (!kept || isStillShown || kept->width() != width || kept->height() != height)
    kept = std::make_shared<Texture>(width, height, Texture::Use::Target);
  return kept;
}

}  // namespace

void getReadyToFade() {
  if (hasRenderer()) renderer().drawOn(*pictureToDrawOn(), [] {}, {0, 0, 0});
}

void fadeFromHere() {
  // Nobody has been looking.
  if (!hasRenderer()) return;
  constexpr double fading = 0.3;
  constexpr const char* name = "Parting";
  const std::shared_ptr<Texture> seen = pictureToDrawOn();
  renderer().drawOn(*seen, [] { canvases().draw(); }, {0, 0, 0});

  // What still fades is on this picture too.
  if (const Ref<Object> earlier = world().find(name)) destroy(*earlier);
  const Ref<Object> picture = Object::make(name);
  Canvas& canvas = picture->add<Canvas>();
  canvas.setLayer("NewCC");
  canvas.setOrder(std::numeric_limits<short>::max());
  RawImage& image = picture->add<RawImage>();
  image.setTexture(seen);
  image.setWindow(canvases().view());
  image.setTakesTouches(false);
  tweenAlpha(Ref<Graphic>(image), 0, fading).ease(Ease::Linear).onComplete(image.bind([picture] {
    destroy(*picture);
  }));
}
