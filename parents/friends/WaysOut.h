#pragma once

#include "core/screens/GrownUpGate.h"

/// Base of the pages that lead to our other games, our videos and the shop. A button leads to the page of its
/// own name (`ShopController::linkOf`), a tile to the game of its name. What has no address isn't there.
class WaysOut : public Component {
 public:
  // Of the template
  /// What is hidden while it leads nowhere: games, videos, all videos, and goods.
  Ref<Object> apps, videos, channel, shop;

  static bool hasVideos();
  /// It sells to this country, too.
  static bool hasShop();

  void onGameIconButtonClick(Ref<Object> icon);
  void OnVideosButtonClick(Ref<Object> video);
  void OnVisitButtonClick(Ref<Object> button);
  void OnShopButtonClick(Ref<Object> button);

 protected:
  using Place = GrownUpGate::Place;

  void onActive() override;
  /// Leads on once the press has been seen, unless something else has come up meanwhile.
  void press(const Ref<Object>& button, Place place, double delay);
  /// Behind the gate at once; a child's page asks for a grown-up.
  virtual void lead(Place place, const std::string& button) { open(place, button); }
  static void open(Place place, const std::string& button);

 private:
  Sequence follow(Place place, std::string button, double delay);
};

/// The tab of the parents' panel.
class Setting_ZorbiFriends : public WaysOut {};
