#include "playareas/garden/drawing/TexturePainter.h"

#include <cmath>

#include "core/screens/InputController.h"
#include "engine/object/World.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "engine/ui/RawImage.h"
#include "playareas/garden/drawing/Duster.h"
#include "playareas/garden/drawing/FingerTrail.h"
#include "playareas/garden/drawing/PaintingFile.h"

namespace {

const Brush pencilBrush(5), dusterBrush(25);

/// What a pencil paints is what it looks like.
struct Paint {
  std::string_view pencil;
  std::uint32_t colour;
};
constexpr std::uint32_t opaque(std::uint32_t rgb) {
  return 0xFF000000 | (rgb & 255) << 16 | (rgb & 0xFF00) | rgb >> 16;
}
constexpr Paint paints[] = {{"Red", opaque(0xF4503F)},
                            {"Skyblue", opaque(0x6DC6EE)},
                            {"Green", opaque(0x70BE47)},
                            {"Yellow", opaque(0xFFC73C)},
                            {"Purple", opaque(0x9C62C4)}};

std::uint32_t SelctedColor(const std::string& colorname) {
  const auto paint = std::find_if(std::begin(paints), std::end(paints),
                                  [&](const Paint& one) { return one.pencil == colorname; });
  return paint == std::end(paints) ? paints[0].colour : paint->colour;
}

void slide(const Ref<Object>& pencil, bool out) {
  constexpr float way = 30;
  if (!pencil) return;
  engine::killTweens(pencil);
  engine::tweenX(pencil, out ? way : 0, .15).ease(out ? engine::Ease::OutBack : engine::Ease::OutQuad);
}

}  // namespace

void TexturePainter::onCreate() {
  loadPainting(Painting::side, bind([this](std::optional<engine::PixelImage> picture) {
                 if (picture)
                   painting_.emplace(std::move(*picture));
                 else
                   painting_.emplace();
                 object().get<engine::RawImage>()->setTexture(painting_->texture());
               }));
}

// Pencils

void TexturePainter::CycleToNextColor(Ref<Object> pencil) {
  InputController::OnButtonPressedEvent.raise();
  slide(ActivePencil, false);
  slide(pencil, true);
  ActivePencil = pencil;
  paintColor32_ = SelctedColor(pencil->name());
}

void TexturePainter::putPencilAway(bool away) { slide(ActivePencil, !away); }

// Painting

Painting::Texel TexturePainter::GetTexelPosition(Vec2 place) const {
  const engine::Rect sheet = placement().rect();
  const Vec2 part = placement().fromScreen(place) - sheet.min();
  const auto dots = [](float way, float length) {
    return static_cast<int>(std::lrint(way / length * static_cast<float>(Painting::side)));
  };
  return {dots(part.x, sheet.width), dots(part.y, sheet.height)};
}

void TexturePainter::onPointerDown(engine::PointerEvent& event) {
  if (!painting_) return;
  if (!ActivePencil) CycleToNextColor(firstPencil);
  const Painting::Texel place = GetTexelPosition(engine::canvases().toUnits(event.position));
  strokes_[event.pointer] = {place};
  painting_->PaintImmediate(place, pencilBrush, paintColor32_);
}

void TexturePainter::follow(int finger, Stroke& stroke) {
  for (const Vec2 place : trailOf(finger)) {
    const Painting::Texel next = GetTexelPosition(place);
    if (next == stroke.last) continue;
    painting_->DrawLine(std::exchange(stroke.last, next), next, pencilBrush, paintColor32_);
    if (!std::exchange(stroke.isDragged, true)) ++DusterHelpCounter;
  }
}

void TexturePainter::onPointerUp(engine::PointerEvent& event) {
  const auto stroke = strokes_.find(event.pointer);
  if (stroke == strokes_.end()) return;
  follow(event.pointer, stroke->second);
  strokes_.erase(stroke);
  if (DusterHelpCounter < 2 || engine::preferences().number("DusterHelp") != 0) return;
  DusterHelpCounter = 0;
  duster->beckon();
}

std::optional<std::uint32_t> TexturePainter::wipe(Vec2 from, Vec2 to) {
  if (!painting_) return std::nullopt;
  const Painting::Texel end = GetTexelPosition(to);
  const std::optional<std::uint32_t> found = painting_->colourNear(end, dusterBrush.radius());
  painting_->DrawLine(GetTexelPosition(from), end, dusterBrush, Painting::white);
  return found;
}

void TexturePainter::onFrame() {
  for (auto& [finger, stroke] : strokes_) follow(finger, stroke);
  if (painting_ && painting_->show() && !std::exchange(isUnsaved_, true)) start(saveSoon());
}

// The file

Sequence TexturePainter::saveSoon() {
  co_await engine::seconds(.6);
  if (takeUnsaved()) savePainting(painting_->picture());
}

void TexturePainter::onPause(bool paused) {
  if (paused && takeUnsaved()) savePaintingAtOnce(painting_->picture());
}

void TexturePainter::onInactive() {
  strokes_.clear();
  if (!takeUnsaved()) return;
  if (engine::world().shuttingDown())
    savePaintingAtOnce(painting_->picture());
  else
    savePainting(painting_->picture());
}
