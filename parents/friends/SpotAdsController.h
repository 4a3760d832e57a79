#pragma once

#include "core/LiveInstance.h"
#include "engine/object/Record.h"

/// Another of our games.
struct SpotAdsClass {
  /// Its tile's name: "app-1".
  std::string ApplicationName;
  std::string GooglePackageName;
  /// The landscape that it is shown in.
  std::string banner;
  /// On this device, when the game started.
  bool isApplicationInstall = false;
};

struct SpotAdsList : engine::Record {
  std::vector<SpotAdsClass> lstSpotAdsDisplay;
};

/// Knows our other games, and leads to them.
class SpotAdsController : public Component, public LiveInstance<SpotAdsController> {
 public:
  // Of the template
  Asset<SpotAdsList> list;

  /// Does the store have an address? Without one, nothing leads to any of them.
  static bool hasStore();
  /// None for a name that isn't in the list.
  const SpotAdsClass* find(std::string_view code) const;
  bool isApplicationInstall(std::string_view code) const;
  /// Starts the game where it is on the device; else its page in the store opens.
  void OpenApplicationInDevice(std::string_view code) const;

 protected:
  void onCreate() override;

 private:
  std::vector<SpotAdsClass> lstSpotAdsDisplay;
};
