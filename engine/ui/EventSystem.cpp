#include "engine/ui/EventSystem.h"

#include "engine/object/World.h"
#include "engine/platform/Window.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/InputField.h"

namespace engine {

namespace {

Ref<Object> objectAt(Vec2 pixels) {
  const Ref<Graphic> graphic = canvases().topmost(pixels);
  return graphic ? Ref<Object>(graphic->object()) : nullptr;
}

/// The object that a press belongs to; it hears of the release as well.
Ref<Object> pressedAt(Ref<Object> object) {
  while (object && !handles<PointerDownHandler>(*object) && !handles<PointerUpHandler>(*object))
    object = object->parent();
  return object;
}

Ref<Selectable> controlAt(Ref<Object> object) {
  for (; object; object = object->parent())
    for (const Ref<Selectable>& control : object->getAll<Selectable>())
      if (control->active()) return control;
  return nullptr;
}

/// Could a finger press it?
bool isInReach(const Selectable& control) {
  const Placement& place = control.placement();
  return control.contains(objectAt(canvases().fromLocal(place.rect().center(), place)));
}

}  // namespace

void EventSystem::takeInput() {
  if (on_ && !typing_) openReadyField();
  // Keys go to the field that was open when they were pressed, and to nobody else.
  input().setKeysTaken(on_ && typing_);
  if (!on_) return loseAll();
  if (typing_) typing_->takeKeys();
  const std::vector<Input::PointerChange> changes = input().pointerChanges();
  for (const Input::PointerChange& change : changes) take(change);
  for (auto& [id, pointer] : pointers_) follow(pointer, true);
  std::erase_if(pointers_, [](const auto& entry) { return entry.second.gone; });
  if (navigates_) navigate();
  letWrite();
}

float EventSystem::dragDistance() { return std::max(10.f, window().size().x / 100); }

/// For whoever begins to write without having pressed it first. An enter key is for a chosen control, if
/// there is one in reach, and so is a blank.
void EventSystem::openReadyField() {
  const auto pressed = [](Key key) { return input().fieldWentDown(key); };
  const bool writes = input().typed().find_first_not_of(' ') != std::string::npos ||
                      pressed(Key::Backspace) || pressed(Key::Delete);
  if (!writes && !pressed(Key::Return) && !pressed(Key::KeypadEnter)) return;
  const Ref<Selectable> chosen = selected_ ? selected_->get<Selectable>() : nullptr;
  if (!writes && chosen && isInReach(*chosen)) return;
  if (const Ref<InputField> field = readyField()) field->onSubmit();
}

Ref<InputField> EventSystem::readyField() const {
  for (const Ref<InputField>& field : world().all<InputField>())
    if (field->ready && isInReach(*field)) return field;
  return nullptr;
}

/// Only while there is a field for it: an input method keeps digits and letters to itself, which elsewhere
/// are keys of the game.
void EventSystem::letWrite() const {
  if (window().offScreen()) return;
  const Ref<InputField> field = typing_ ? typing_ : readyField();
  if (!field) return window().setWriting(std::nullopt);
  const Placement& place = field->placement();
  const Vec2 low = canvases().fromLocal(place.rect().min(), place);
  const Vec2 high = canvases().fromLocal(place.rect().min() + place.rect().size(), place);
  window().setWriting(Rect{low.x, low.y, high.x - low.x, high.y - low.y});
}

void EventSystem::take(const Input::PointerChange& change) {
  using What = Input::PointerChange::What;
  if (change.what == What::Down && !multiTouch_ && anyHeld()) return;
  if (change.id != Input::mouse && change.what != What::Down && !pointers_.contains(change.id)) return;
  Pointer& pointer = pointers_[change.id];
  pointer.event.pointer = change.id;
  if (change.what != What::Lost) {
    pointer.event.position = change.position;
    pointer.gone = false;
  }
  switch (change.what) {
    case What::Down:
      return press(pointer);
    case What::Up:
      return release(pointer);
    case What::Lost:
      return lose(pointer);
    case What::Wheel:
      pointer.event.wheel = change.wheel;
      return tell(handlerOf<WheelHandler>(objectAt(change.position)), &WheelHandler::onWheel, pointer.event);
    case What::Move:
      return;
  }
}

bool EventSystem::anyHeld() const {
  return std::any_of(pointers_.begin(), pointers_.end(), [](const auto& entry) { return entry.second.held; });
}

void EventSystem::enter(Pointer& pointer, Ref<Object> over) {
  while (over && !handles<PointerEnterHandler>(*over) && !handles<PointerExitHandler>(*over))
    over = over->parent();
  if (pointer.entered == over) return;
  const Ref<Object> left = std::exchange(pointer.entered, over);
  tell(left, &PointerExitHandler::onPointerExit, pointer.event);
  tell(over, &PointerEnterHandler::onPointerEnter, pointer.event);
}

void EventSystem::press(Pointer& pointer) {
  if (pointer.held) lose(pointer);
  PointerEvent& event = pointer.event;
  pointer.held = true;
  pointer.lastDragged = event.pressPosition = event.position;
  event.movement = {};
  event.mayClick = true;
  event.over = event.pressed = objectAt(event.position);
  enter(pointer, event.over);
  pressBegins.raise(event.pressed);

  pointer.pressed = pressedAt(event.pressed);
  pointer.clicked = handlerOf<PointerClickHandler>(event.pressed);
  event.dragged = handlerOf<DragHandler>(event.pressed);
  pointer.control = controlAt(event.pressed);
  if (pointer.control && pointer.control->usable()) select(pointer.control->object());
  showHeld(pointer);
  tell(pointer.pressed, &PointerDownHandler::onPointerDown, event);
  tell(handlerOf<PotentialDragHandler>(event.pressed), &PotentialDragHandler::onPotentialDrag, event);
}

void EventSystem::follow(Pointer& pointer, bool evenAtRest) {
  if (pointer.gone) return;
  PointerEvent& event = pointer.event;
  event.over = objectAt(event.position);
  enter(pointer, event.over);
  if (!pointer.held) return;
  forgetInactive(pointer);
  event.movement = event.position - pointer.lastDragged;
  const bool begins =
      !event.dragging && event.dragged && (event.position - event.pressPosition).length() > dragDistance();
  if (begins) event.dragging = true;
  showHeld(pointer);
  if (begins) tell(event.dragged, &DragBeginHandler::onDragBegin, event);
  if (!event.dragging || (!evenAtRest && event.movement == Vec2{})) return;
  tell(event.dragged, &DragHandler::onDrag, event);
  pointer.lastDragged = event.position;
}

void EventSystem::release(Pointer& pointer) {
  if (!pointer.held) return;
  follow(pointer, false);
  // What lies under the pointer counts as it was before any handler moves it.
  PointerEvent& event = pointer.event;
  const Ref<Object> target = handlerOf<DropHandler>(event.over);
  const bool clicks = event.mayClick && !event.dragging && pointer.clicked &&
                      handlerOf<PointerClickHandler>(event.over) == pointer.clicked;
  pointer.held = false;
  showHeld(pointer);
  tell(pointer.pressed, &PointerUpHandler::onPointerUp, event);
  if (event.dragging) {
    if (event.dragged) tell(target, &DropHandler::onDrop, event);
    tell(event.dragged, &DragEndHandler::onDragEnd, event);
  }
  if (clicks) tell(pointer.clicked, &PointerClickHandler::onPointerClick, event);
  letGo(pointer);
  // A finger has left the screen; the mouse stays over what it was on.
  pointer.gone = event.pointer != Input::mouse;
  if (pointer.gone) enter(pointer, nullptr);
}

void EventSystem::lose(Pointer& pointer) {
  PointerEvent& event = pointer.event;
  event.lost = true;
  if (pointer.held) {
    pointer.held = false;
    showHeld(pointer);
    tell(pointer.pressed, &PointerUpHandler::onPointerUp, event);
    if (event.dragging) tell(event.dragged, &DragEndHandler::onDragEnd, event);
    letGo(pointer);
  }
  enter(pointer, nullptr);
  event.lost = false;
  pointer.gone = true;
}

void EventSystem::forgetInactive(Pointer& pointer) {
  for (Ref<Object>* receiver : {&pointer.pressed, &pointer.clicked, &pointer.event.dragged})
    if (*receiver && !(*receiver)->activeInHierarchy()) *receiver = nullptr;
}

void EventSystem::letGo(Pointer& pointer) {
  pointer.pressed = pointer.clicked = pointer.event.pressed = pointer.event.dragged = nullptr;
  pointer.control = nullptr;
  pointer.event.dragging = false;
}

void EventSystem::loseAll() {
  for (auto& [id, pointer] : pointers_)
    if (!pointer.gone) lose(pointer);
}

void EventSystem::showHeld(const Pointer& pointer) {
  if (!pointer.control) return;
  // Once the press has become a drag of something else, such as the list it lies on, the control is let go.
  const PointerEvent& event = pointer.event;
  const bool held =
      event.dragging ? event.dragged == &pointer.control->object() : pointer.control->contains(event.over);
  pointer.control->showHeld(pointer.held && held);
}

void EventSystem::select(Ref<Object> object) {
  if (selected_ == object) return;
  const Ref<Object> before = std::exchange(selected_, object);
  tell(before, &DeselectHandler::onDeselect);
  if (selected_ == object) tell(object, &SelectHandler::onSelect);
}

void EventSystem::navigate() {
  using Side = Selectable::Side;
  constexpr std::pair<Key, Side> arrows[] = {
      {Key::Up, Side::Up}, {Key::Down, Side::Down}, {Key::Left, Side::Left}, {Key::Right, Side::Right}};
  // Held, an arrow goes on by itself.
  constexpr double heldFirst = 0.5, heldNext = 0.1;
  for (const auto& [key, side] : arrows) {
    const bool pressed = input().wentDown(key);
    if (!selected_ || (!pressed && !(input().held(key) && clock().now() >= nextMove_))) continue;
    nextMove_ = clock().now() + (pressed ? heldFirst : heldNext);
    const Ref<Selectable> control = selected_->get<Selectable>();
    const Ref<Selectable> next = control ? control->neighbour(side) : nullptr;
    if (next && next->active()) select(next->object());
  }
  for (Key key : {Key::Return, Key::KeypadEnter, Key::Space})
    if (input().wentDown(key)) return tell(selected_, &SubmitHandler::onSubmit);
}

}  // namespace engine
