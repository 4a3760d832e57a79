/*
 * Measures where the headers of a page stand and sets the markers beside it accordingly. After
 * opening it waits, measures and brings the page back to its top; after a change of resolution it
 * lays out and measures again but leaves the reader's place alone. measure does the work for both
 * and passes on to placeMarkers and sizeScrollbar. AboutusNew reads the headers and the placed
 * markers for its rail, so its handle is right only after a measurement.
 */
#include "parents/about/ScrollPositionManager.h"

#include "core/language/CurrentLanguage.h"
#include "core/layout/ResolutionDetector.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Canvases.h"
#include "parents/about/AboutusNew.h"

using namespace engine;

namespace {
/// The page needs that long to come to rest.
constexpr double INITIAL_DELAY = 0.6;
// Counted from 0.
constexpr std::size_t SIXTH_SECTION_INDEX = 5;
}  // namespace

void ScrollPositionManager::onActive() {
  ResolutionDetector::OnResolutionChangedEvent.add(this, &ScrollPositionManager::onResolutionChanged);
  once(*this, "CalculateAllPositions", INITIAL_DELAY);
}
void ScrollPositionManager::onInactive() {
  ResolutionDetector::OnResolutionChangedEvent.remove(this, &ScrollPositionManager::onResolutionChanged);
  cancel(*this, "CalculateAllPositions");
  cancel(*this, "CalculateAllPositionsWithoutReset");
}

// Several changes in a row lead to one measurement, 0.6 seconds after the last. A first
// measurement still waiting gives way to it, and its return to the top is dropped, too.
void ScrollPositionManager::onResolutionChanged(Vec2) {
  cancel(*this, "CalculateAllPositions");
  cancel(*this, "CalculateAllPositionsWithoutReset");
  once(*this, "CalculateAllPositionsWithoutReset", INITIAL_DELAY);
}

void ScrollPositionManager::CalculateAllPositions() {
  if (measure()) start(resetScroll());
}

void ScrollPositionManager::CalculateAllPositionsWithoutReset() {
  // The sizes must be those of the new resolution before they are read.
  canvases().layOut();
  measure();
}

// Returns false without headers or without a height; the list stays empty then, and the divisions
// by the height are never reached.
bool ScrollPositionManager::measure() {
  SectionPercentages.clear();
  mainContainerHeight = _mainContainer ? _mainContainer->placement().size().y : 0;
  if (sectionHeaders.empty() || mainContainerHeight <= 0) return false;
  SectionPercentages.push_back(0);
  // Each part is at least minSectionGap beyond the one before, so markers don't fall together. In
  // a page 4000 high, a header at -40 would give 0.01 but gets 0.02 after the first section. A
  // missing header repeats the part before it, and nothing goes beyond 1.
  for (std::size_t i = 1; i < sectionHeaders.size(); ++i) {
    const float before = SectionPercentages.back();
    float part = before;
    if (const Ref<Object>& header = sectionHeaders[i])
      part = std::max(std::abs(header->placement().anchoredPosition().y) / mainContainerHeight,
                      before + minSectionGap);
    SectionPercentages.push_back(std::min(part, 1.f));
  }
  placeMarkers();
  sizeScrollbar();
  return true;
}

void ScrollPositionManager::placeMarkers() {
  if (!scrollArea_Container) return;
  const float scrollAreaHeight = scrollArea_Container->placement().size().y;
  // The part at which the last screenful begins; no marker stands lower. With a track of 800 and a
  // page of 4000 it is 0.8. The sixth marker then stands at 0.8 - 15 / 800, which is 625 down the
  // track instead of 640.
  const float last = 1 - std::min(scrollAreaHeight / mainContainerHeight, 1.f);
  for (std::size_t i = 0; i < std::min(sectionButtons.size(), SectionPercentages.size()); ++i) {
    if (!sectionButtons[i]) continue;
    const float part = i == SIXTH_SECTION_INDEX
                           ? std::max(last - sixthButtonUpwardOffset / scrollAreaHeight, 0.f)
                           : std::min(SectionPercentages[i], last);
    Placement& marker = sectionButtons[i]->placement();
    marker.setAnchoredPosition({marker.anchoredPosition().x, -part * scrollAreaHeight});
  }
}

void ScrollPositionManager::sizeScrollbar() {
  const Ref<AboutusNew>& page = AboutusNew::Instance();
  // This component can run without that page, and then there is no scrollbar to size.
  if (!page || !page->scrollbarPoint) return;
  const Ref<ResolutionDetector> screen = ResolutionDetector::Instance();
  const auto height = [&] {
    switch (screen->screenType) {
      case ScreenType::NormalTall:
        return 450.f;
      case ScreenType::Tall:
        return 470.f;
      case ScreenType::ExtraTall:
        return screen->AspectRatio >= 1.2f ? 500.f : 600.f;
      default:
        return 400.f;
    }
  };
  page->scrollbarPoint->placement().setSize({20, height()});
}

Sequence ScrollPositionManager::resetScroll() {
  co_await nextFrame();
  // The layout is renewed for English, too; only the return to the top is skipped.
  canvases().layOut();
  if (!scrollRectToReset || CurrentLanguage::code() == "EN") co_return;
  scrollRectToReset->setVerticalPosition(1);
  scrollRectToReset->stopMotion();
}
