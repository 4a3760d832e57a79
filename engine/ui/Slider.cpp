#include "engine/ui/Slider.h"

#include <algorithm>

#include "engine/ui/Canvases.h"

namespace engine {

void Slider::onActive() {
  Selectable::onActive();
  show();
}

void Slider::setValue(float value) {
  value = std::clamp(value, 0.f, 1.f);
  if (value == value_) return;
  value_ = value;
  show();
  onChange.call(double{value});
  changed.raise(value);
}

void Slider::setHandlePart(float part) {
  if (part == handlePart_) return;
  handlePart_ = part;
  show();
}

void Slider::show() {
  const auto span = [this](const Ref<Object>& part, float from, float to) {
    if (!part) return;
    Vec2 min = part->placement().anchorMin(), max = part->placement().anchorMax();
    (vertical ? min.y : min.x) = from;
    (vertical ? max.y : max.x) = to;
    part->placement().setAnchors(min, max);
  };
  const float begin = value_ * (1 - handlePart_);
  span(handle, begin, begin + handlePart_);
  span(fill, 0, value_);
}

float Slider::along(Vec2 pixels) const {
  const Ref<Object> track = handle ? handle->parent() : Ref<Object>(object());
  const Vec2 point = canvases().toLocal(pixels, track->placement()).value_or(Vec2{});
  const Vec2 length = track->placement().size() * (1 - handlePart_);
  const float whole = vertical ? length.y : length.x;
  return whole > 0 ? (vertical ? point.y : point.x) / whole : 0;
}

void Slider::onDragBegin(PointerEvent& event) {
  grabbedAt_ = along(event.pressPosition);
  grabbedValue_ = draggedValue_ = value_;
}

void Slider::onDrag(PointerEvent& event) {
  if (!usable()) return;
  // Moved by code meanwhile, the handle goes on from there.
  if (value_ != draggedValue_) {
    grabbedAt_ = along(event.position - event.movement);
    grabbedValue_ = value_;
  }
  const float value = std::clamp(grabbedValue_ + along(event.position) - grabbedAt_, 0.f, 1.f);
  draggedValue_ = value;
  setValue(value);
}

}  // namespace engine
