#pragma once

#include "core/Singleton.h"

/// The shop's country, and the way out of the game.
class ShopController : public Singleton<ShopController> {
 public:
  static inline bool IsValidCountryForShop = false;
  static void OpenExternalURL(const std::string& url);
};
