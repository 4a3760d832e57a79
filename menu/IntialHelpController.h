#pragma once

#include "core/Engine.h"

/// Leads a new child and its parents through the first start.
class IntialHelpController : public Component {
 public:
  /// A screen that interrupted the first steps has been closed: they go on.
  static void SetPrefsForSelectLanguageFlow() {}
};
