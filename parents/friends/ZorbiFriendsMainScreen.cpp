#include "parents/friends/ZorbiFriendsMainScreen.h"

#include "parents/friends/ShopPopUp.h"

void ZorbiFriendsMainScreen::onActive() {
  ChildsWaysOut::onActive();
  if (!hasShop()) wide->placement().setSize({860, wide->placement().size().y});
  ShopPopUp::stepAside(true);
}

void ZorbiFriendsMainScreen::onInactive() {
  ChildsWaysOut::onInactive();
  ShopPopUp::stepAside(false);
}
