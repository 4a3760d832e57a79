#pragma once

#include "core/Singleton.h"
#include "engine/platform/Preferences.h"

/// Leads a new child and its parents through the first start, and counts the starts.
class IntialHelpController : public Singleton<IntialHelpController> {
 public:
  /// Of this start; 1 is the first one ever.
  int LaunchCountForInitalHelp = 0;

 protected:
  void onFirstFrame() override {
    constexpr const char* count = "CurrentLaunchCountForInitalHelp";
    LaunchCountForInitalHelp = engine::preferences().number(count, 0) + 1;
    engine::preferences().set(count, LaunchCountForInitalHelp);
  }
};
