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

Painting::Texel GetTexelPosition(Vec2 place) {
  return {static_cast<int>(std::lrint(place.x)), static_cast<int>(std::lrint(place.y))};
}

void slide(const Ref<Object>& pencil, bool out) {
  constexpr float way = 30;
  if (!pencil) return;
  engine::killTweens(pencil);
  engine::tweenX(pencil, out ? way : 0, .15).ease(out ? engine::Ease::OutBack : engine::Ease::OutQuad);
}

}  // namespace

void TexturePainter::onCreate() {
  loadPainting(Painting::side, bind([this](const SharedPainting& found) {
                 if (found)
                   painting_.emplace(*found);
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

Vec2 TexturePainter::onSheet(Vec2 place) const {
  const engine::Rect sheet = placement().rect();
  const Vec2 way = placement().fromScreen(place) - sheet.min();
  return way * Vec2{Painting::side / sheet.width, Painting::side / sheet.height};
}

void TexturePainter::onPointerDown(engine::PointerEvent& event) {
  if (!painting_) return;
  if (!ActivePencil) CycleToNextColor(firstPencil);
  const Vec2 place = onSheet(engine::canvases().toUnits(event.position));
  strokes_[event.pointer] = Stroke(place);
  painting_->PaintImmediate(GetTexelPosition(place), pencilBrush_, paintColor32_);
}

void TexturePainter::follow(int finger, Stroke& stroke) {
  for (const Vec2 place : trailOf(finger)) {
    Painting::Texel last = GetTexelPosition(stroke.last());
    for (const Vec2 way : stroke.goOn(onSheet(place))) {
      const Painting::Texel next = GetTexelPosition(way);
      painting_->DrawLine(last, next, pencilBrush_, paintColor32_);
      last = next;
    }
  }
}

void TexturePainter::onPointerUp(engine::PointerEvent& event) {
  const auto stroke = strokes_.find(event.pointer);
  if (stroke == strokes_.end()) return;
  follow(event.pointer, stroke->second);
  strokes_.erase(stroke);
  if (event.dragging) ++DusterHelpCounter;
  if (DusterHelpCounter < 2 || engine::preferences().number("DusterHelp") != 0) return;
  DusterHelpCounter = 0;
  duster->beckon();
}

std::optional<std::uint32_t> TexturePainter::wipe(Vec2 from, Vec2 to) {
  if (!painting_) return std::nullopt;
  const Painting::Texel end = GetTexelPosition(onSheet(to));
  const std::optional<std::uint32_t> found = painting_->colourNear(end, dusterBrush_.radius() * 2 / 3);
  painting_->DrawLine(GetTexelPosition(onSheet(from)), end, dusterBrush_, Painting::white);
  return found;
}

void TexturePainter::onFrame() {
  for (auto& [finger, stroke] : strokes_) follow(finger, stroke);
  if (painting_ && painting_->show() && !std::exchange(isUnsaved_, true)) start(saveSoon());
}

// The file

Sequence TexturePainter::saveSoon() {
  co_await engine::seconds(.6);
  save();
}

void TexturePainter::save() {
  if (!std::exchange(isUnsaved_, false)) return;
  // The copy's memory is used again, once its worker is done with it.
  if (copy_.use_count() != 1) copy_ = std::make_shared<engine::PixelImage>();
  *copy_ = painting_->picture();
  savePainting(copy_);
}

void TexturePainter::saveAtOnce() {
  if (std::exchange(isUnsaved_, false)) savePaintingAtOnce(painting_->picture());
}

void TexturePainter::onPause(bool paused) {
  if (paused) saveAtOnce();
}

void TexturePainter::onInactive() {
  strokes_.clear();
  if (engine::world().shuttingDown())
    saveAtOnce();
  else
    save();
}
