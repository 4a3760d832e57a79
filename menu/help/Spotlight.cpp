#include "menu/help/Spotlight.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Storey.h"
#include "menu/LionSpineMainScreenController.h"

using namespace engine;

void Spotlight::on(const Ref<Object>& frame, const Ref<Object>& button) {
  off();
  const auto& zorbi = LionSpineMainScreenController::Instance();
  if (zorbi && speaker_ == Speaker::Zorbi) lift(zorbi->object());
  if (!frame || !button || !button->activeInHierarchy()) return;
  lift(*button);
  frame_ = frame;
  frame->setActive(true);
  Placement& place = frame->placement();
  const Rect seen = button->placement().boundsIn(frame->parent()->placement());
  place.setAnchoredPosition(seen.center());
  place.setSizeDelta(seen.size());
  // What points at it comes from the middle of the screen.
  place.setScale({seen.center().x < 0 ? -1.f : 1.f, seen.center().y < 0 ? -1.f : 1.f, 1});
}

void Spotlight::lift(Object& element) {
  Canvas& canvas = element.add<Canvas>();
  canvas.setOverridesSorting(true);
  const Ref<Storey> veil = screen_.object().get<Storey>();
  canvas.setOrder((veil ? veil->lift() : 0) + 5);
  lifted_.emplace_back(canvas);
}

void Spotlight::off() {
  for (const Ref<Canvas>& canvas : std::exchange(lifted_, {}))
    if (canvas) destroyNow(*canvas);
  if (frame_) frame_->setActive(false);
  frame_ = nullptr;
}
