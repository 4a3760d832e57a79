#include "menu/help/OnboardingDefaultTextUpdater.h"

void OnboardingDefaultTextUpdater::fit() {
  const Vec2 room = placement().size(), landscape{1500, 852};
  const float ratio = room.x / room.y;
  // The landscape ends a little below this line.
  constexpr float meadow = -200;
  const float ground = std::max(177.f, meadow + room.y / 2);
  const float inset = ratio < 1.2f ? 150 : ratio <= 1.35f ? 100 : 0;
  const float growth = std::max({1.f, room.x / landscape.x, room.y / landscape.y});
  for (const Ref<Object>& page : {OurImpactTab, OurstoryTab, ForParentsTab}) {
    if (!page) continue;
    // What stands before the landscape keeps its size and its place around the middle.
    const Ref<Object> content = page->child("ScreenContent");
    content->placement().setSizeDelta(landscape * growth);
    engine::Placement& strip = content->child("Ground")->placement();
    strip.setSizeDelta({landscape.x * growth, ground});
    strip.setAnchoredPosition({0, -room.y / 2});
  }
  if (closeButton) closeButton->placement().setSizeDelta({0, -2 * inset});
}
