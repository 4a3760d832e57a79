#include "gameplay/hints/MultiplicatioModeHInt.h"

#include "engine/time/Timeline.h"
#include "localisation/texts/ArabicLanguageController.h"

using namespace engine;

void MultiplicatioModeHInt::onCreate() {
  if (!ArabicLanguageController::Instance()->IsArabicLanguage) return;
  // The numbers change places, but not their digits, so the ways between them are others.
  struct Place {
    const Ref<Image>& arrow;
    Vec2 position;
    float width;
  };
  for (const auto& [arrow, position, width] : {Place{Arrow, {119, 83}, 294},
                                               {Arrow2, {-185, 83}, 370},
                                               {Arrow3, {29, -119}, 644},
                                               {Arrow4, {-66, -101}, 302}}) {
    Placement& place = arrow->placement();
    place.setAnchoredPosition(position);
    place.setSizeDelta({width, place.sizeDelta().y});
    place.setScale({-1, 1, 1});
  }
  std::swap(results[1], results[2]);
}

void MultiplicatioModeHInt::onActive() {
  constexpr double wait = 0.2, stroke = 0.7, pop = 0.3;
  Timeline drawing = timeline();
  for (const Ref<Image>& arrow : {Arrow, Arrow2, Arrow3, Arrow4})
    drawing.append(tweenFill(arrow, 1, stroke).ease(Ease::Linear));
  drawing.after(wait);
  double arrival = wait + stroke;
  for (const Ref<Object>& digit : results)
    tweenScale(digit, 1, pop).after((arrival += stroke) - pop).ease(Ease::OutBack);
}
