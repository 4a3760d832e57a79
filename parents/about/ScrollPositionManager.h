#pragma once

#include "core/Engine.h"
#include "engine/ui/ScrollView.h"

/// Measures where the sections of a long page begin, in parts of the page's height, and places a marker for
/// each beside the page.
class ScrollPositionManager : public Component {
 public:
  /// The content of the page, and the track along which the markers stand.
  Ref<Object> _mainContainer, scrollArea_Container;
  /// A section begins at its header.
  std::vector<Ref<Object>> sectionHeaders, sectionButtons;
  /// Between the beginnings of two sections.
  float minSectionGap = 0.02f;
  /// How far the sixth marker stands above the end.
  float sixthButtonUpwardOffset = 15;
  /// Brought back to its top after the first measurement, but for English.
  Ref<engine::ScrollView> scrollRectToReset;

  /// One for each section, from 0 on; none until the page has been measured.
  const std::vector<float>& SectionPercents() const { return SectionPercentages; }

  // Called by name
  void CalculateAllPositions();
  void CalculateAllPositionsWithoutReset();

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void onResolutionChanged(Vec2 size);
  bool measure();
  void placeMarkers();
  void sizeScrollbar();
  Sequence resetScroll();

  std::vector<float> SectionPercentages;
  float mainContainerHeight = 0;
};
