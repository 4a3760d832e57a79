#pragma once

#include "core/Constants.h"
#include "core/Singleton.h"
#include "engine/platform/Device.h"

/// The shop's country, and the way out of the game.
class ShopController : public Singleton<ShopController> {
 public:
  static inline bool& IsValidCountryForShop = Constants::isShopCountry;
  /// Two capital letters; may be empty.
  std::string detectedCountryCode = engine::device::country();

  static void OpenExternalURL(const std::string& url);
};
