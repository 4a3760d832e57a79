#pragma once

#include "core/Engine.h"

/// Lines that come and go, one after another, on the text below its object.
class SloganUpdate : public Component {
 protected:
  void onActive() override;

 private:
  Sequence ShowDisplayText();
};
