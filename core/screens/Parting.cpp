#include "core/screens/Parting.h"

#include <limits>

#include "core/Engine.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/RawImage.h"

using namespace engine;

void fadeFromHere() {
  // Nobody has been looking.
  if (!hasRenderer()) return;
  constexpr double fading = 0.3;
  constexpr const char* name = "Parting";
  const Vec2 size = window().size();
  const auto seen =
      std::make_shared<Texture>(static_cast<int>(size.x), static_cast<int>(size.y), Texture::Use::Target);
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
