/*
 * Fits the row to the mode's number of answers, once, on the first frame. For three to five
 * answers it sets the row's x, and with onlyAdjustPositions also the spacing and which of the last
 * two places show.
 */
#include "core/spare/AnswerBackgroundSet.h"

#include "core/CurrentMode.h"
#include "core/layout/ResolutionDetector.h"
#include "engine/ui/LayoutGroup.h"

void AnswerBackgroundSet::onFirstFrame() {
  const int answers = CurrentMode::Instance()->displayAnswerInMode;
  // With 4 answers, child 3 stays (3 < 4) and child 4 hides. Counts outside 3 to 5 leave both
  // shown.
  if (onlyAdjustPositions)
    for (const int place : {3, 4})
      if (const Ref<Object> background = object().child(place))
        background->setActive(answers < 3 || answers > 5 || place < answers);
  if (answers < 3 || answers > 5) return;

  const ScreenType shape = ResolutionDetector::Instance()->screenType;
  const bool isNarrow = shape == ScreenType::BelowExtraTallFold6 || shape == ScreenType::ExtraTallFold6 ||
                        shape == ScreenType::ExtraTall;
  struct Row {
    float spacing, x;
  };
  const Row row = answers == 3 ? Row{45, 50} : answers == 4 ? Row{10, 90} : Row{4, isNarrow ? 87.f : 130.f};
  if (const auto layout = object().get<engine::HorizontalLayout>(); layout && onlyAdjustPositions)
    layout->setSpacing(row.spacing);
  placement().setAnchoredPosition({row.x, 0});
}
