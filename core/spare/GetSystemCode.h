#pragma once

#include "core/LiveInstance.h"
#include "engine/object/World.h"

/// Carries a language code from one scene to the next.
class GetSystemCode : public Component, public LiveInstance<GetSystemCode> {
 public:
  std::string getLanguageCodeValue = "EN";

 protected:
  void onCreate() override {
    takeInstance(*this);
    engine::world().keep(object());
  }
};
