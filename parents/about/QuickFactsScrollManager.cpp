/*
 * Moves a strip of pages sideways by one page width at a time, on a timer and on swipes. Both ways
 * end in turnTo, which notes the page, starts the movement and updates the dots. The timer runs as
 * a sequence named "turnPages", so that a swipe can stop it and start it afresh, which gives the
 * new page its full rest.
 */
#include "parents/about/QuickFactsScrollManager.h"

#include "core/screens/InputController.h"
#include "engine/time/Tween.h"
#include "localisation/texts/ArabicLanguageController.h"

using namespace engine;

namespace {
/// Where Arabic is written, the next page stands on the left.
float side() { return ArabicLanguageController::Instance()->IsArabicLanguage ? -1 : 1; }
}  // namespace

void QuickFactsScrollManager::onActive() {
  page_ = 0;
  killTweens(object());
  placement().setAnchoredPosition({});
  showDots();
  start(turnPages(first), "turnPages");
}

int QuickFactsScrollManager::pages() const {
  const auto& all = object().childList();
  return static_cast<int>(
      std::count_if(all.begin(), all.end(), [](const auto& page) { return page->activeSelf(); }));
}

Sequence QuickFactsScrollManager::turnPages(float wait) {
  co_await seconds(wait);
  while (true) {
    // With 4 pages, page 3 is the last and leads back to 0. A single page leads to itself.
    const bool isLast = page_ + 1 >= pages();
    turnTo(isLast ? 0 : page_ + 1, isLast ? 0.5 : 0.7);
    co_await seconds(rest);
  }
}

void QuickFactsScrollManager::turnTo(int page, double duration) {
  page_ = page;
  killTweens(object());
  // The strip moves against the reading direction: for page 2 and a width of 600 it goes to -1200,
  // or to 1200 for Arabic.
  tweenX(object(), -side() * static_cast<float>(page) * placement().size().x, duration).ease(Ease::InOutSine);
  showDots();
}

void QuickFactsScrollManager::showDots() {
  const auto dots = circlePanel->children();
  for (std::size_t i = 0; i < dots.size(); ++i) {
    const int page = static_cast<int>(i);
    // Dots beyond the number of active pages are hidden.
    dots[i]->setActive(page < pages());
    dots[i]->child("On")->setActive(page == page_);
    dots[i]->child("Off")->setActive(page != page_);
  }
}

void QuickFactsScrollManager::OnSwipe(int direction) {
  const int page = page_ + direction;
  // Unlike the timer, a swipe doesn't go round: at either end it is ignored and the timer runs on.
  if (page < 0 || page >= pages()) return;
  stop("turnPages");
  turnTo(page, 0.4);
  start(turnPages(rest), "turnPages");
}

void QuickFactsScrollManager::onDragBegin(PointerEvent& event) {
  touchDownPos = event.position.x;
  hasTurned_ = false;
}

void QuickFactsScrollManager::onDrag(PointerEvent& event) {
  // Positive means onward. A finger that goes from 300 to 280 gives 20 and the next page; for
  // Arabic the same movement gives -20 and the one before.
  const float way = (touchDownPos - event.position.x) * side();
  constexpr float least = 12;
  if (hasTurned_ || std::abs(way) < least || !InputController::canInput()) return;
  // One drag turns one page, however long it gets; onDragBegin allows the next.
  hasTurned_ = true;
  OnSwipe(way > 0 ? 1 : -1);
}
