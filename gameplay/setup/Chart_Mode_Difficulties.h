#pragma once

#include "gameplay/setup/ModeSetUp.h"

/// Asks how large the multiplication chart shall be. It lies on the list of fun modes, which closes with it.
class Chart_Mode_Difficulties : public ModeSetUp {
 public:
  void StartGame() override;

 protected:
  std::string chosenMode(const Object& button) override;
};
