#pragma once

#include "core/Engine.h"
#include "menu/help/Spotlight.h"

/// On the question which digits it shall be: the first time it lights the menu's switch for them, where
/// grown-ups find the choice again.
class DigitSwitchHelp : public Component {
 public:
  // Of the template: the frame for the switch, and the question, which makes room for what points there
  Ref<Object> maskContainer, panel;

 protected:
  void onActive() override;
  void onInactive() override { light_.off(); }
  void onSizeChange() override;

 private:
  Sequence point();
  void light();
  Spotlight light_{*this, Spotlight::Speaker::Screen};
};
