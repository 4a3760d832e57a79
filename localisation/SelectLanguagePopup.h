#pragma once

#include "core/Engine.h"

/// The list of languages to choose from. On the very first launch it has a way back of its own.
class SelectLanguagePopup : public Component {
 public:
  void OnBackButton() {}
};
