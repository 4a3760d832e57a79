#include "engine/ui/ControlLook.h"

namespace engine {

void ControlLook::show(State state) {
  if (state == state_) return;
  changePicture(state);
  changeTint(state);
  moveContent(state);
  state_ = state;
}

void ControlLook::changePicture(State state) {
  const Ref<Image> image = object().get<Image>();
  if (!image || (!heldPicture && !offPicture)) return;
  if (state_ == State::Rest || image->picture() != shownPicture_) restPicture_ = image->picture();
  shownPicture_ = state == State::Held ? heldPicture : state == State::Off ? offPicture : nullptr;
  if (!shownPicture_) shownPicture_ = restPicture_;
  image->setPicture(shownPicture_);
}

void ControlLook::changeTint(State state) {
  const Colour tint = state == State::Held ? heldTint : state == State::Off ? offTint : Colour{0, 0, 0, 0};
  if (const Ref<Graphic> own = object().get<Graphic>(); own && tinted.empty()) own->setTint(tint);
  for (const Ref<Graphic>& graphic : tinted)
    if (graphic) graphic->setTint(tint);
}

void ControlLook::moveContent(State state) {
  if (!content) return;
  Placement& place = content->placement();
  if (state == State::Held) {
    restPlace_ = place.anchoredPosition();
    sunkPlace_ = restPlace_ - Vec2{0, sink};
    place.setAnchoredPosition(sunkPlace_);
  } else if (state_ == State::Held && place.anchoredPosition() == sunkPlace_) {
    place.setAnchoredPosition(restPlace_);
  }
}

}  // namespace engine
