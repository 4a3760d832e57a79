#include "core/keys/ExplicitKeyboardNavigation.h"

#include <algorithm>

#include "core/keys/KeyboardNavigationController.h"
#include "core/language/LanguageFeatures.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Input.h"
#include "engine/time/Clock.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Slider.h"

using namespace engine;

namespace {

/// A new screen slides in first.
constexpr double afterOpening = 0.6, afterReturning = 0.2, untilNextTry = 0.25;
/// So many neighbours in a row may be hidden.
constexpr int longestJump = 33;

bool readsFromRight() { return LanguageFeatures::IsRTLlangugaes(); }

Ref<Selectable> selectedControl() {
  const Ref<Object> selected = eventSystem().selected();
  return selected ? selected->get<Selectable>() : nullptr;
}

/// Of a round: the handle that is pulled to the door.
bool isWayOut(const Ref<Selectable>& control) { return dynamic_cast<const Slider*>(control.get()); }

/// The mouse, or a finger on the screen.
bool isPointerUsed() {
  using What = Input::PointerChange::What;
  const auto& changes = input().pointerChanges();
  return std::any_of(changes.begin(), changes.end(), [](const Input::PointerChange& change) {
    return change.what == What::Down || change.what == What::Wheel;
  });
}

bool wentDown(std::initializer_list<Key> keys) {
  return std::any_of(keys.begin(), keys.end(), [](Key key) { return input().wentDown(key); });
}

}  // namespace

FocusMap ExplicitKeyboardNavigation::map() const {
  FocusMap::Controls controls;
  for (const Explicit_Selectable& entry : lstOfExplicitSelectables)
    controls.push_back(entry.selectableObject);
  if (controls.empty()) controls = object().getAllBelow<Selectable>();
  return {object(), controls, readsFromRight()};
}

bool ExplicitKeyboardNavigation::isInFront() const {
  return StackManager::Instance()->PeekScreen() == &object();
}

void ExplicitKeyboardNavigation::onFrame() {
  if (!KeyboardNavigationController::isKeyBoardNavigation) return Component::onFrame();
  const bool isFront = isInFront();
  if (isFront != std::exchange(wasInFront_, isFront)) {
    hide();
    if (!isFront) return;
    // The key that has brought it here isn't for it.
    eventSystem().clearSelection();
    return SelectFirstSelectableAfterDelay(std::exchange(isNew_, false) ? afterOpening : afterReturning);
  }
  if (!isFront || !IsListLoaded) return;
  if (isPointerUsed())
    hide();
  else if (input().anyWentDown())
    takeKeys();
  // What it lay on may have gone, or be locked by now.
  if (isShown_ && !(framed_ && framed_->usable())) SelectFirstSelectableAfterDelay(0);
  if (engine::clock().now() >= due_ && InputController::canInput()) SelectFirstSelectable();
}

void ExplicitKeyboardNavigation::onInactive() {
  hide();
  wasInFront_ = false;
  // Whoever has held it back until then is gone, too.
  IsListLoaded = true;
}

void ExplicitKeyboardNavigation::hide() {
  due_ = never;
  if (std::exchange(isShown_, false))
    KeyboardNavigationController::Instance()->ResetHighlightImageProperties();
}

void ExplicitKeyboardNavigation::takeKeys() {
  const Side onwards = readsFromRight() ? Side::Left : Side::Right;
  const Side back = readsFromRight() ? Side::Right : Side::Left;
  if (wentDown({Key::Tab}))
    HandleHotKeySelect(input().held(Key::LeftShift) ? back : onwards);
  else if (wentDown({Key::Left}))
    HandleHotKeySelect(Side::Left);
  else if (wentDown({Key::Right}))
    HandleHotKeySelect(Side::Right);
  else if (wentDown({Key::Up}))
    HandleHotKeySelect(Side::Up);
  else if (wentDown({Key::Down}))
    HandleHotKeySelect(Side::Down);
  if (wentDown({Key::Return, Key::KeypadEnter, Key::Space, Key::LineFeed})) InvokeMethod();
  if (wentDown({Key::Escape})) DeselectSelectable();
}

// The highlight

void ExplicitKeyboardNavigation::take(Selectable& control) {
  Ref<Object> framed = control.object();
  for (const Ref<Object>& part : control.object().children())
    if (part->tag() == FocusMap::frame) framed = part;
  for (const auto* list : {&lstOfExplicitSelectables, &lstOfDefaultSelectables})
    for (const Explicit_Selectable& entry : *list)
      if (entry.selectableObject == &control && entry.HighLightParent) framed = entry.HighLightParent;
  if (const Ref<ScrollView> list = control.object().parent()->getAbove<ScrollView>())
    list->centre(control.object());
  eventSystem().select(control.object());
  KeyboardNavigationController::Instance()->SetHighlightImageForSelectedUI(*framed);
  framed_ = control;
  isShown_ = true;
  due_ = never;
}

void ExplicitKeyboardNavigation::SelectFirstSelectableAfterDelay(double delay) {
  hide();
  due_ = engine::clock().now() + delay;
}

void ExplicitKeyboardNavigation::SelectFirstSelectable() {
  if (!KeyboardNavigationController::isKeyBoardNavigation || !isInFront()) return;
  const FocusMap map = this->map();
  if (LastSelected && map.holds(*LastSelected)) return take(*LastSelected);
  for (const Explicit_Selectable& entry : lstOfDefaultSelectables)
    if (entry.selectableObject && map.holds(*entry.selectableObject)) return take(*entry.selectableObject);
  // An enter key that comes by chance would take the way out of a round.
  if (const Ref<Selectable> control = map.begin(); control && !isWayOut(control)) return take(*control);
  SelectFirstSelectableAfterDelay(untilNextTry);
}

void ExplicitKeyboardNavigation::DeselectSelectable() {
  eventSystem().clearSelection();
  hide();
}

// Moving and pressing

Ref<Selectable> ExplicitKeyboardNavigation::neighbour(const FocusMap& map, const Selectable& from,
                                                      Side side) const {
  // From an open drop-down every way leads into its list.
  if (const auto* names = dynamic_cast<const DropDown*>(&from); names && names->isOpen())
    for (const Ref<Selectable>& item : names->object().getAllBelow<Selectable>())
      if (item != &from) return item;
  const bool turned = readsFromRight();
  const Ref<Selectable>& byHand = side == Side::Up                 ? from.up
                                  : side == Side::Down             ? from.down
                                  : (side == Side::Left) != turned ? from.left
                                                                   : from.right;
  return byHand || from.navigation == Selectable::Navigation::Explicit ? byHand : map.next(from, side);
}

void ExplicitKeyboardNavigation::HandleHotKeySelect(Side side) {
  const FocusMap map = this->map();
  const Ref<Selectable> from = selectedControl();
  if (!from || !map.holds(*from)) {
    // Who looks for something finds the way out of a round, where there is nothing else.
    if (const Ref<Selectable> only = map.begin(); isWayOut(only)) return take(*only);
    return SelectFirstSelectableAfterDelay(0);
  }
  Ref<Selectable> next = neighbour(map, *from, side);
  for (int jump = 0; next && !map.holds(*next) && jump < longestJump; ++jump)
    next = neighbour(map, *next, side);
  const bool isThere = next && map.holds(*next);
  if (!isThere && isShown_) return;
  Selectable& control = isThere ? *next : *from;
  take(control);
  // Nobody finds himself on the way out when he comes back.
  if (control.object().tag() == FocusMap::last) return;
  // Once something is chosen, the list closes, and the drop-down is what is left of it.
  const Ref<DropDown> names = control.object().parent()->getAbove<DropDown>();
  LastSelected = names ? Ref<Selectable>(*names) : control;
}

void ExplicitKeyboardNavigation::InvokeMethod() {
  if (!isShown_) return SelectFirstSelectableAfterDelay(0);
  const Ref<Selectable> control = selectedControl();
  if (control && map().holds(*control)) tell(control->object(), &SubmitHandler::onSubmit);
}
