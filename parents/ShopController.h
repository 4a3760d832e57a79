#pragma once

#include "core/Constants.h"
#include "core/LiveInstance.h"

/// Knows in which country the device is, whether the shop sells there, and the pages outside the game to
/// which grown-ups are led.
class ShopController : public Component, public LiveInstance<ShopController> {
 public:
  static inline PerGame<bool>& IsValidCountryForShop = Constants::isShopCountry;
  /// Two capital letters; empty when the device doesn't say.
  std::string detectedCountryCode;
  /// This start's number.
  int CurrentAppLaunchForShop = 0;

  /// The page behind a button, by the button's name. Empty when no address is set: then the button isn't
  /// shown.
  static std::string linkOf(std::string_view button);
  static std::string ShopURL() { return linkOf("btn_ShopTShirt"); }
  static std::string ShopURLBook() { return linkOf("btn_ShopBook"); }
  /// In the browser, or the program that the system has for it.
  static void OpenExternalURL(const std::string& url);

  /// Counts a visit to the shop; how many there have been.
  int ShopCount();

 protected:
  void onCreate() override;
};
