/*
 * Handles a strip or list of things in a scroll view: it wakes the things that come into view,
 * shows dots for the pages, and moves on by a page on a press or after a wait. Distances are
 * counted in things, not in units of length: inView says how many fit, before how many are
 * scrolled past, and pages and page follow from these two. Each movement reported to
 * OnValueChanged_Scroll starts the wait anew, so the strip moves by itself only after it has been
 * left alone.
 */
#include "parents/friends/ScrollHandlerZorbiFriends.h"

#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/StackManager.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/EventSystem.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "parents/panel/PanelPress.h"

using namespace engine;

namespace {

// Tolerance for rounding, in things or in pages, so that a hair's breadth doesn't count as one
// more.
constexpr float nearly = 0.02f;

/// The first thing lies at the view's end then.
bool isMirrored() { return ArabicLanguageController::Instance()->IsArabicLanguage; }

}  // namespace

void ScrollHandlerZorbiFriends::onActive() {
  // From its beginning, on whichever side that is.
  if (view().horizontal) view().content->placement().setAnchoredPosition({});
  waitAgain();
}

void ScrollHandlerZorbiFriends::onSizeChange() {
  if (view().content) OnValueChanged_Scroll();
}

// Takes all things to be equally large. If 600 of 1600 are seen and there are 8 things, 3 are in
// view.
float ScrollHandlerZorbiFriends::inView() const {
  const Vec2 seen = placement().size(), all = view().content->placement().size();
  const float part = view().horizontal ? seen.x / all.x : seen.y / all.y;
  return part * static_cast<float>(view().content->children().size());
}

// With 8 things and 3 in view, 5 are hidden; at position 0.4 from the start, 2 lie before the
// view. Vertical and mirrored views count from the other end, hence 1 - position. The clamp takes
// away what is pulled beyond the ends.
float ScrollHandlerZorbiFriends::before() const {
  const float hidden = static_cast<float>(view().content->children().size()) - inView();
  if (hidden <= 0) return 0;
  const bool fromStart = view().horizontal && !isMirrored();
  const float position = view().horizontal ? view().horizontalPosition() : view().verticalPosition();
  return hidden * std::clamp(fromStart ? position : 1 - position, 0.f, 1.f);
}

void ScrollHandlerZorbiFriends::OnValueChanged_Scroll() {
  const float first = before() + nearly, last = before() + inView() - nearly;
  float place = 0;
  for (const Ref<Object>& thing : view().content->children()) {
    // With 2 before and 3 in view, the things 2, 3 and 4 are woken. Nothing is put to sleep again
    // here.
    if (place + 1 > first && place < last) thing->setActive(true);
    ++place;
  }
  showDots();
  waitAgain();
}

// Pages

int ScrollHandlerZorbiFriends::pages() const {
  // 8 things at 3 a page are 2.67 pages, so 3. A result a hair above 2 still counts as 2.
  return static_cast<int>(
      std::ceil(static_cast<float>(view().content->children().size()) / inView() - nearly));
}
int ScrollHandlerZorbiFriends::page() const {
  // Rounds to the nearest page, with halves going up: 5 things before at 3 a page are 1.67, which
  // is page 2.
  return static_cast<int>(std::ceil(before() / inView() - 0.5f + nearly));
}

void ScrollHandlerZorbiFriends::showDots() {
  if (!dots) return;
  int number = 0;
  for (const Ref<Object>& dot : dots->children()) {
    dot->setActive(number < pages());
    dot->child("Selected")->setActive(number == page());
    dot->child("Deselected")->setActive(number != page());
    ++number;
  }
}

void ScrollHandlerZorbiFriends::showLeft() {
  if (pressedInPanel(nullptr, 0.5f)) moveBy(isMirrored() ? 1 : -1);
}
void ScrollHandlerZorbiFriends::showRight() {
  if (pressedInPanel(nullptr, 0.5f)) moveBy(isMirrored() ? -1 : 1);
}

void ScrollHandlerZorbiFriends::moveBy(int way) {
  const int count = pages();
  if (count < 2) return;
  // count is added so that a step back from page 0 doesn't turn negative: (0 - 1 + 3) % 3 is the
  // last page, 2.
  const int next = (page() + way + count) % count;
  const float hidden = static_cast<float>(view().content->children().size()) - inView();
  // Two pages or more mean that something is hidden, so this doesn't divide by zero. With 5
  // hidden, page 1 lies at 3 / 5 = 0.6, and page 2 would be at 1.2 and stops at 1.
  const float part = std::min(static_cast<float>(next) * inView() / hidden, 1.f);
  view().stopMotion();
  killTweens(object().get<ScrollView>());
  tweenHorizontalScroll(object().get<ScrollView>(), isMirrored() ? 1 - part : part, 0.5)
      .ease(Ease::InOutSine);
}

// After moving it sets no new wait of its own; that is left to OnValueChanged_Scroll. If it can't
// move now, it waits a full round more.
void ScrollHandlerZorbiFriends::MoreAppsAnimationMove() {
  // It stays for somebody who is in the middle of it with the keys, and while something lies over its screen.
  const Ref<Object> screen = StackManager::Instance()->PeekScreen(), chosen = eventSystem().selected();
  const bool isUsed =
      KeyboardNavigationController::isKeyBoardNavigation && chosen && chosen->isBelow(object());
  if (screen && object().isBelow(*screen) && !isUsed)
    moveBy(1);
  else
    waitAgain();
}

void ScrollHandlerZorbiFriends::waitAgain() {
  // A time of zero or less turns the movement by itself off. Otherwise the call still waiting is
  // replaced, so there is one at most.
  if (instNextAnimationTime <= 0) return;
  cancel(*this, "MoreAppsAnimationMove");
  once(*this, "MoreAppsAnimationMove", instNextAnimationTime);
}
