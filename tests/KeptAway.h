#pragma once

#include <gtest/gtest.h>

#include "core/screens/StackManager.h"
#include "engine/platform/Settings.h"

/// Without a network, and without room on the device, a tap on what has to be fetched tells the family why it
/// can't come; afterwards its sign offers it again.
template <class Tap, class Sign>
void expectReasonsToBeTold(Tap tap, Sign sign, const std::string& offered) {
  struct Case {
    const char *setting, *value, *popup;
  };
  constexpr Case cases[] = {{"network", "none", "NoInternetConnectionErrorPopup"},
                            {"free megabytes", "499", "NewCCSpaceError"}};
  for (const auto& [setting, value, popup] : cases) {
    const std::string usual = engine::settings().text(setting);
    engine::settings().set(setting, value);
    tap();
    EXPECT_EQ(StackManager::Instance()->GetPeekScreenName(), popup);
    StackManager::Instance()->OnBackButtonPressed(true);
    engine::settings().set(setting, usual);
    EXPECT_EQ(sign(), offered);
  }
}
