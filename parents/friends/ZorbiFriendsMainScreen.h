#pragma once

#include "parents/friends/ChildsWaysOut.h"

/// "See them all": our other games, videos and goods on shelves in the menu's landscape. Without the shop,
/// more videos stand in its place.
class ZorbiFriendsMainScreen : public ChildsWaysOut {
 public:
  // Of the template
  /// The row of videos.
  Ref<Object> wide;

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  /// Four videos beside each other instead of two.
  void fillShelf();
};
