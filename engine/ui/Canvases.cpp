#include "engine/ui/Canvases.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Log.h"
#include "engine/object/World.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"

namespace engine {

// The screen

void Canvases::setView(Rect partOfScreen) {
  if (std::exchange(view_, partOfScreen) != partOfScreen) fitScreen();
}

void Canvases::setSurround(Ref<Canvas> canvas) {
  if (surround_ == canvas) return;
  surround_ = std::move(canvas);
  surroundDrawer_.emplace(surround_.get());
  fitScreen();
}

Rect Canvases::viewOnScreen() const {
  const Vec2 screen = window().size();
  return {view_.x * screen.x, view_.y * screen.y, view_.width * screen.x, view_.height * screen.y};
}

void Canvases::add(Canvas& canvas) {
  canvases_.emplace_back(canvas);
  fit(canvas);
  if (canvas.isTop()) fitScreen();
}

void Canvases::fitScreen() {
  fittedTo_ = window().size();
  std::erase(canvases_, nullptr);
  // The first canvas on the screen sets the measure for all.
  const auto sets = [](const Ref<Canvas>& c) { return c->isTop() && !c->offScreen(); };
  const auto first = std::find_if(canvases_.begin(), canvases_.end(), sets);
  const Ref<CanvasScaler> scaler =
      first == canvases_.end() ? nullptr : (*first)->object().get<CanvasScaler>();
  const Vec2 pixels = viewOnScreen().size();
  pixelsPerUnit_ = scaler ? scaler->pixelsPerUnit(pixels) : pixels.y / CanvasScaler::usualReference.y;
  for (const Ref<Canvas>& canvas : canvases_) fit(*canvas);
  if (surround_) surround_->placement().setCanvas(window().size() * (1 / pixelsPerUnit_), 1);
}

void Canvases::fit(Canvas& canvas) {
  if (canvas.offScreen()) return;
  const Vec2 pixels = viewOnScreen().size();
  const Ref<CanvasScaler> scaler = canvas.object().get<CanvasScaler>();
  const float unit = scaler ? scaler->pixelsPerUnit(pixels) : pixelsPerUnit_;
  canvas.placement().setCanvas(pixels * (1 / unit), unit / pixelsPerUnit_);
}

Vec2 Canvases::toUnits(Vec2 pixels) const {
  return (pixels - viewOnScreen().center()) * (1 / pixelsPerUnit_);
}
Vec2 Canvases::toPixels(Vec2 units) const { return units * pixelsPerUnit_ + viewOnScreen().center(); }
Vec3 Canvases::toWorld(Vec2 pixels, float depth) const {
  return {toUnits(pixels) * (1 / Placement::unitsPerWorld), depth};
}

std::optional<Vec2> Canvases::toLocal(Vec2 pixels, const Placement& rectangle) const {
  if (std::abs(rectangle.toScreen().determinant()) < 1e-9f) return std::nullopt;
  return rectangle.fromScreen(toUnits(pixels));
}
Vec2 Canvases::fromLocal(Vec2 point, const Placement& rectangle) const {
  return toPixels(rectangle.toScreen().apply(point));
}

Ref<Graphic> Canvases::topmost(Vec2 pixels) {
  return viewOnScreen().contains(pixels) ? drawer_.topmost(toUnits(pixels)) : nullptr;
}

// Layout

void Canvases::layOutSoon(Layout& layout) {
  if (std::exchange(layout.due_, true)) return;
  due_.emplace_back(layout);
}

void Canvases::layOut() {
  if (fittedTo_ != window().size()) fitScreen();
  // A component that hears of its new size may ask for layout itself, but not without end.
  if (layingOut_ > 1) return;
  ++layingOut_;
  // Sizes pass from content to what holds it and back, one step a round. Two rules that contradict each other
  // never settle; they go on in the next frame.
  for (int round = 0; round < 32 && (world().tellSizeChanges() || !due_.empty()); ++round)
    for (const Ref<Layout>& layout : std::exchange(due_, {})) {
      if (!layout) continue;
      layout->due_ = false;
      if (layout->active()) log::guarded("layout", *layout, [&] { layout->layOut(); });
    }
  --layingOut_;
}

void Canvases::layOut(Object& object) {
  for (const Ref<Layout>& layout : object.getAllBelow<Layout>()) layOutSoon(*layout);
  layOut();
}

Vec2 Canvases::preferredSize(const Object& object) {
  Vec2 size;
  const auto atLeast = [&size](Vec2 other) { size = {std::max(size.x, other.x), std::max(size.y, other.y)}; };
  for (const auto& component : object.componentList()) {
    if (component->doomed() || !component->enabled()) continue;
    if (const auto* graphic = dynamic_cast<const Graphic*>(component.get()))
      atLeast(graphic->preferredSize());
    if (const auto* group = dynamic_cast<const LayoutGroup*>(component.get())) atLeast(group->contentSize());
  }
  if (const Ref<LayoutElement> element = object.get<LayoutElement>(); element && element->enabled()) {
    if (element->preferred().x >= 0) size.x = element->preferred().x;
    if (element->preferred().y >= 0) size.y = element->preferred().y;
    atLeast(element->minimum());
  }
  return size;
}

// Drawing

const Mesh& Canvases::mesh() {
  const Vec2 middle = viewOnScreen().center();
  const float k = pixelsPerUnit_;
  return drawer_.mesh({k, 0, 0, -k, middle.x, window().size().y - middle.y}, window().size());
}

void Canvases::drawSurround() {
  if (!surround_ || !surround_->active() || view_ == Rect{0, 0, 1, 1}) return;
  const Vec2 screen = window().size();
  const float k = pixelsPerUnit_;
  renderer().draw(surroundDrawer_->mesh({k, 0, 0, -k, screen.x / 2, screen.y / 2}, screen));
}

void Canvases::draw() {
  drawSurround();
  const Rect view = viewOnScreen();
  const float height = window().size().y;
  const PixelRect clip{static_cast<int>(std::lround(view.x)),
                       static_cast<int>(std::lround(height - view.top())),
                       static_cast<int>(std::lround(view.width)), static_cast<int>(std::lround(view.height))};
  renderer().draw(mesh(), &clip);
}

PixelImage Canvases::capture() {
  // All is drawn as if at rest, also what has moved since the last picture: the second time nothing has.
  mesh();
  const Vec2 size = window().size();
  return renderer().capture(static_cast<int>(size.x), static_cast<int>(size.y), [this] { draw(); },
                            {0, 0, 0});
}

PixelImage Canvases::capture(Canvas& canvas, int width, int height) {
  const Vec2 size{static_cast<float>(width), static_cast<float>(height)};
  canvas.placement().setCanvas(size, 1);
  layOut();
  CanvasDrawer drawer(&canvas);
  const Affine toTarget{1, 0, 0, -1, size.x / 2, size.y / 2};
  drawer.mesh(toTarget, size);
  return renderer().capture(width, height, [&] { renderer().draw(drawer.mesh(toTarget, size)); });
}

}  // namespace engine
