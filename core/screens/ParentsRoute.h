#pragma once

#include "core/Engine.h"

/// What the grown-up gate opens once it is passed.
enum class NEXTOPEN_PARENTSHARESCREEN {
  SettingScreen,
  NativeShare,
  otherScreen,
  MoreApps,
  WhyItsFree,
  OurStory,
  OurStoryHelp,
  ShopScreen,
  Home,
  worksheet,
  HomeYoutube,
  SelectLangugage,
  NumberLocalization,
  ShopStore,
  PlayStore,
  ShopStoreBook,
  HomeYoutubeVideo,
  WoodenToyStore,
  AboutUsReview
};

/// Where grown-ups are on their way to. A screen sets it before it opens the gate.
class ParentsRoute {
 public:
  static Ref<ParentsRoute> Instance();

  NEXTOPEN_PARENTSHARESCREEN NextOpen_ParentShareScreen = NEXTOPEN_PARENTSHARESCREEN::SettingScreen;
  std::string ShopUrlToRedirect, RateUsURL;
  static std::string youTubeURL();
};
