#include "playareas/garden/drawing/TexturePainter.h"

#include "core/screens/InputController.h"
#include "core/storage/ChildValues.h"
#include "engine/object/World.h"
#include "engine/time/Tween.h"
#include "engine/ui/RawImage.h"
#include "playareas/garden/Lawns.h"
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
  takeInstance(*this);
  loadPainting(Painting::side, bind([this](const SharedPainting& found) {
                 if (found)
                   painting_.emplace(*found);
                 else
                   painting_.emplace();
                 object().get<engine::RawImage>()->setTexture(painting_->texture());
               }));
}

float TexturePainter::wayAside(float x) const {
  /// From the middle of the sheet to the far side of the sheep's stump, and of a pencil that is out.
  constexpr float stump = 285, pencils = 275, figure = 60;
  const float middle = Lawns::Instance()->fromScreen(placement().toScreen().apply({})).x;
  const float left = middle - stump - figure, right = middle + pencils + figure;
  if (x <= left || x >= right) return 0;
  return x - left < right - x ? left - x : right - x;
}

// Pencils

void TexturePainter::CycleToNextColor(Ref<Object> pencil) {
  if (!InputController::canInput()) return;
  InputController::OnButtonPressedEvent.raise();
  slide(ActivePencil, false);
  slide(pencil, true);
  ActivePencil = pencil;
  paintColor32_ = SelctedColor(pencil->name());
}

void TexturePainter::takePencil(engine::PointerEvent& event) {
  if (!painting_ || !InputController::canInput()) return;
  CycleToNextColor(event.receiver);
  lines_[event.pointer] = {Stroke(onSheet(engine::canvases().toUnits(event.pressPosition))), paintColor32_};
}

void TexturePainter::putPencilAway(bool away) { slide(ActivePencil, !away); }

// Painting

Vec2 TexturePainter::onSheet(Vec2 place) const {
  const engine::Rect sheet = placement().rect();
  const Vec2 way = placement().fromScreen(place) - sheet.min();
  return way * Vec2{Painting::side / sheet.width, Painting::side / sheet.height};
}

void TexturePainter::onPointerDown(engine::PointerEvent& event) {
  if (!painting_ || !InputController::canInput()) return;
  if (!ActivePencil) CycleToNextColor(firstPencil);
  const Vec2 place = onSheet(engine::canvases().toUnits(event.position));
  lines_[event.pointer] = {Stroke(place), paintColor32_};
  painting_->PaintImmediate(GetTexelPosition(place), pencilBrush_, paintColor32_);
}

void TexturePainter::follow(int finger, Line& line) {
  for (const Vec2 place : trailOf(finger)) {
    Painting::Texel last = GetTexelPosition(line.stroke.last());
    for (const Vec2 way : line.stroke.goOn(onSheet(place))) {
      const Painting::Texel next = GetTexelPosition(way);
      painting_->DrawLine(last, next, pencilBrush_, line.colour);
      last = next;
    }
  }
}

void TexturePainter::onPointerUp(engine::PointerEvent& event) {
  const auto line = lines_.find(event.pointer);
  if (line == lines_.end()) return;
  follow(event.pointer, line->second);
  lines_.erase(line);
  if (event.dragging) ++DusterHelpCounter;
  if (DusterHelpCounter < 2 || ChildValues::current->GetCurrentChildValueInt("DusterHelp") != 0) return;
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
  for (auto& [finger, line] : lines_) follow(finger, line);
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
  if (!painting_) return;
  // Also what no frame has shown yet, and what still waits for a worker.
  const bool isNew = painting_->show();
  if (std::exchange(isUnsaved_, false) || isNew || !isPaintingSaved())
    savePaintingAtOnce(painting_->picture());
}

void TexturePainter::onPause(bool paused) {
  if (paused) saveAtOnce();
}

void TexturePainter::onInactive() {
  lines_.clear();
  if (engine::world().shuttingDown())
    saveAtOnce();
  else
    save();
}
