/*
 * Turns pointer and key events into two kinds of state: what lasts, such as held keys and fingers,
 * and what is new in this frame. The queries must come before endFrame(), which wipes only the
 * second kind. A key pressed and released within one frame thus still shows in wentDown(), though
 * held() is already false.
 */
#include "engine/platform/Input.h"

#include <algorithm>
#include <utility>

namespace engine {

void Input::pointer(PointerChange change) {
  using What = PointerChange::What;
  stirred_ = true;
  const bool ends = change.what == What::Up || change.what == What::Lost;
  if (change.id == mouse) {
    mousePosition_ = change.position;
    // An Up that follows loseAll() finds no press to end and is dropped; its position still
    // counts.
    if (ends && !mouseHeld_) return;
    if (change.what == What::Down) mouseHeld_ = true;
    if (ends) mouseHeld_ = false;
  } else {
    const auto finger =
        std::find_if(touches_.begin(), touches_.end(), [&](const Touch& t) { return t.id == change.id; });
    const bool known = finger != touches_.end();
    if (known == (change.what == What::Down)) return;  // a lost finger says nothing until it is put down anew
    if (!known)
      touches_.push_back({change.id, change.position});
    else if (ends)
      touches_.erase(finger);
    else
      finger->position = change.position;
  }
  changes_.push_back(change);
}

void Input::key(Key key, bool down, bool repeated) {
  const int k = static_cast<int>(key);
  stirred_ = true;
  // A repeat stays out of went_, so wentDown() ignores it while fieldWentDown() reads both.
  if (down) (repeated ? repeated_ : went_)[k] = true;
  held_[k] = down;
}

void Input::loseAll() {
  // pointer() erases the finger it reports as lost, which ends this loop.
  while (!touches_.empty())
    pointer({touches_.back().id, PointerChange::What::Lost, touches_.back().position, {}});
  if (mouseHeld_) pointer({mouse, PointerChange::What::Lost, mousePosition_, {}});
  std::fill(std::begin(held_), std::end(held_), false);
}

void Input::endFrame() {
  changes_.clear();
  // composed_ stays, since an unfinished word lasts until text() or compose() changes it.
  typed_.clear();
  std::fill(std::begin(went_), std::end(went_), false);
  std::fill(std::begin(repeated_), std::end(repeated_), false);
}

bool Input::pressed() const {
  return std::any_of(changes_.begin(), changes_.end(),
                     [](const PointerChange& c) { return c.what == PointerChange::What::Down; });
}

bool Input::wentDown(Key key) const { return !keysTaken_ && went_[static_cast<int>(key)]; }
bool Input::held(Key key) const { return !keysTaken_ && held_[static_cast<int>(key)]; }

bool Input::anyWentDown() const {
  return pressed() || (!keysTaken_ && std::find(std::begin(went_), std::end(went_), true) != std::end(went_));
}

bool Input::stirred() {
  // The exchange stands first: behind a true operand it would be skipped, and the flag would
  // linger.
  return std::exchange(stirred_, false) || mouseHeld_ || !touches_.empty() ||
         std::find(std::begin(held_), std::end(held_), true) != std::end(held_);
}

bool Input::anyHeld() const {
  return mouseHeld_ || !touches_.empty() ||
         (!keysTaken_ && std::find(std::begin(held_), std::end(held_), true) != std::end(held_));
}

}  // namespace engine
