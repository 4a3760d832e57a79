#pragma once

#include "core/Engine.h"

/// On what belongs to the main menu and the grown-up gate only: it hides when any other screen comes.
class DisableButtonChangeScreen : public Component {
 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void onScreen(bool isStatus, std::string screenName);
};
