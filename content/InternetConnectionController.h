#pragma once

#include "core/Singleton.h"

/// Tells whether the device is online, at once and without traffic.
class InternetConnectionController : public Singleton<InternetConnectionController> {
 public:
  bool IsInternetAvailable() const;

 protected:
  void onCreate() override;
};
