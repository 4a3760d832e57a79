#include "parents/friends/ZorbiFriendsMainScreen.h"

#include "engine/ui/ScrollView.h"
#include "parents/friends/ShopPopUp.h"

void ZorbiFriendsMainScreen::onActive() {
  ChildsWaysOut::onActive();
  if (!hasShop()) fillShelf();
  ShopPopUp::stepAside(true);
}

void ZorbiFriendsMainScreen::fillShelf() {
  constexpr float width = 860, zoom = 0.92f;
  Object& row = *wide->get<engine::ScrollView>()->content;
  const std::vector<Ref<Object>> all = row.children();
  wide->placement().setSize({width, wide->placement().size().y});
  row.placement().setSize({width / 4 * static_cast<float>(all.size()), row.placement().size().y});
  for (const Ref<Object>& video : all) video->placement().setSize(video->placement().size() * zoom);
}

void ZorbiFriendsMainScreen::onInactive() {
  ChildsWaysOut::onInactive();
  ShopPopUp::stepAside(false);
}
