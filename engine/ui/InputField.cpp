/*
 * Keeps the text of a field and a caret counted in characters, not bytes, and shows both through
 * the label. While the field is open, the event system knows it as the one being typed in, and
 * each frame's input goes through takeKeys. Typed text and editing keys both end in change, which
 * shows the new text before it tells the listeners. Finishing takes in what is still being
 * composed, closes the field, and only then reports the end.
 */
#include "engine/ui/InputField.h"

#include <cmath>
#include <limits>

#include "engine/text/Characters.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Text.h"

namespace engine {

void InputField::onActive() {
  Selectable::onActive();
  if (label) label->setReadsTags(false);
  show();
}

void InputField::onInactive() {
  // First of all, so that a field switched off while open still keeps what was composed and
  // reports its end.
  finish();
  Selectable::onInactive();
}

void InputField::begin() {
  // An open field keeps its caret here, so a second click can move it without starting over.
  if (open_ || !usable()) return;
  open_ = true;
  caretAt_ = characters(text_).size();
  eventSystem().setTyping(*this);
  eventSystem().pressBegins.add(this, &InputField::pressBegins);
  show();
}

void InputField::onPointerClick(PointerEvent& event) {
  begin();
  const auto point = label ? canvases().toLocal(event.position, label->placement()) : std::nullopt;
  if (!open_ || !point || !composed_.empty()) return;
  const auto distance = [&](std::size_t gap) {
    return (label->caret(static_cast<int>(gap)) - *point).length();
  };
  // Tries the gaps before, between and after the characters, and keeps the nearest to the click;
  // at equal distance the caret stays at the one it had.
  for (std::size_t gap = 0; gap <= characters(text_).size(); ++gap)
    if (distance(gap) < distance(caretAt_)) caretAt_ = gap;
  blinkFrom_ = clock().now();
}

void InputField::finish() {
  if (!open_) return;
  // The input method forgets what it was composing; the child has seen it written.
  write(std::exchange(composed_, {}));
  input().compose({});
  open_ = false;
  eventSystem().setTyping(nullptr);
  eventSystem().pressBegins.remove(this, &InputField::pressBegins);
  show();
  // The field is closed by now, so a finish called by a listener returns at once.
  onEnd.call(text_);
  ended.raise(text_);
}

void InputField::pressBegins(Ref<Object> at) {
  if (!contains(at)) finish();
}

// For changes by code: the caret goes to the end, and the listeners for changes by the user hear
// nothing.
void InputField::setText(std::string text) {
  if (text == text_) return;
  text_ = std::move(text);
  caretAt_ = characters(text_).size();
  show();
  onChange.call(text_);
  changed.raise(text_);
}

void InputField::write(std::string_view text) {
  std::u32string written = characters(text_);
  // beginText leaves the caret alone, so it may lie beyond a shorter text.
  caretAt_ = std::min(caretAt_, written.size());
  for (char32_t character : characters(text)) {
    if (filter) character = filter(character);
    // Also drops the 0 by which a filter refuses a character, as well as tabs and line breaks. The
    // length is checked for each character: with longest 5, "bcd" written after "Anna" gives
    // "Annab".
    if (character < U' ' || (longest > 0 && std::ssize(written) >= longest)) continue;
    written.insert(caretAt_++, 1, character);
    blinkFrom_ = clock().now();
  }
  change(utf8(written));
}

void InputField::takeKeys() {
  const std::string before = std::exchange(composed_, input().composed());
  write(input().typed());
  if (composed_ != before) show();
  // While something is composed, the keys are the input method's.
  if (!before.empty() || !composed_.empty()) return;
  const auto pressed = [](Key key) { return input().fieldWentDown(key); };
  std::u32string written = characters(text_);
  std::size_t at = caretAt_;
  if (pressed(Key::Backspace) && at > 0) written.erase(--at, 1);
  if (pressed(Key::Delete) && at < written.size()) written.erase(at, 1);
  if (pressed(Key::Left) && at > 0) --at;
  if (pressed(Key::Right) && at < written.size()) ++at;
  if (pressed(Key::Home)) at = 0;
  if (pressed(Key::End)) at = written.size();
  if (at != caretAt_) blinkFrom_ = clock().now();
  // Set before change, because a listener may call setText, which moves the caret itself.
  caretAt_ = at;
  change(utf8(written));
  const bool enters = pressed(Key::Return) || pressed(Key::KeypadEnter);
  if (enters || pressed(Key::Escape)) finish();
  if (enters) onEnter.call(text_);
}

void InputField::change(std::string text) {
  if (text == text_) return;
  text_ = std::move(text);
  show();
  // A listener may set another text meanwhile; the copy gives all four the same one.
  const std::string now = text_;
  onChange.call(now);
  changed.raise(now);
  onUserChange.call(now);
  changedByUser.raise(now);
}

void InputField::show() {
  std::u32string shown = characters(text_);
  // With "Ana", the caret at 2 and "n" being composed, the label shows "Anna" and the caret stands
  // at 3, while the text stays "Ana".
  shown.insert(std::min(caretAt_, shown.size()), characters(composed_));
  if (label) label->setString(utf8(shown));
  if (placeholder) placeholder->setActive(shown.empty());
}

int InputField::caretShown() const { return static_cast<int>(caretAt_ + characters(composed_).size()); }

/// An open field keeps its caret in view, any other the beginning of its text.
void InputField::scroll() {
  if (!label || label->wraps()) return;
  constexpr int end = std::numeric_limits<int>::max();
  Placement& place = label->placement();
  const Rect room = place.rect();
  // The end of the text may lie left of its beginning, so the two are put in order.
  const auto [left, right] = std::minmax({label->caret(0).x, label->caret(end).x});
  const float at = label->caret(open_ ? caretShown() : 0).x;
  float way = 0;
  if (right - left > room.width) {
    // With a room from 0 to 100, text from 0 to 150 and the caret at 120, the label may stand from
    // -120 to -20; from 0 it moves to -20. The next clamp, here -50 to 0, leaves no gap beside the
    // text.
    way = std::clamp(place.anchoredPosition().x, room.x - at, room.right() - at);
    way = std::clamp(way, room.right() - right, room.x - left);
  }
  place.setAnchoredPosition({way, place.anchoredPosition().y});
}

void InputField::onFrame() {
  scroll();
  constexpr double blink = 1;
  if (!caret || !label) return;
  const bool shows = open_ || ready;
  // Seen in the first half of each second since blinkFrom_, which is set anew on typing and
  // moving, so the caret shows at once.
  caret->setActive(shows && std::fmod(clock().now() - blinkFrom_, blink) < blink / 2);
  if (shows) caret->placement().setLocalPosition(label->caret(caretShown()));
}

}  // namespace engine
