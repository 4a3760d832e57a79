/*
 * Covers the canvas with the picture by scaling and re-centring it, on the first frame, at each
 * size change and whenever Refresh is called.
 */
#include "core/layout/FillImageCover.h"

#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

using namespace engine;

void FillImageCover::onCreate() {
  const Vec2 middle{0.5f, imgAlignment == Alignment::LowerCentre ? 0 : 0.5f};
  placement().setAnchors(middle, middle);
  placement().setPivot(middle);
}

void FillImageCover::RefreshAllFillImageCovers() {
  for (const Ref<FillImageCover>& cover : world().all<FillImageCover>()) cover->Refresh();
}

void FillImageCover::FitImageCover() {
  const Ref<Image> image = object().get<Image>();
  const Ref<Canvas> canvas = object().getAbove<Canvas>();
  if (!image || !image->picture() || !canvas) return;
  const Vec2 picture = image->picture()->size(), room = canvas->placement().size();
  // The larger ratio wins, so that neither axis falls short: a picture of 1000×500 in a room of
  // 1200×900 takes max(1.2, 1.8) and becomes 1800×900. As onCreate puts both anchors on one point,
  // the delta is the whole size.
  placement().setSizeDelta(picture * std::max(room.x / picture.x, room.y / picture.y));
  placement().setAnchoredPosition({});
}
