/*
 * Measures how long the game stalls when popups open and close and when Zorbi's house is entered
 * and walked through. `Popups` and `House` do their whole work in their constructors and keep the
 * worst times. Function-local statics hold one of each, so the first budget that asks pays for the
 * measurement and its partner reads the same result.
 */
#include <algorithm>

#include "app/Game.h"
#include "bench/Budgets.h"
#include "bench/DrawnGame.h"
#include "core/screens/StackManager.h"
#include "engine/Runtime.h"
#include "engine/platform/Preferences.h"
#include "tools/play/TemporaryFolder.h"

namespace {

/// The small popups over the menu, in milliseconds: the call and the frame that it falls into, for each the
/// first time, when nothing of it has been read yet.
struct Popups {
  double opening = 0, closing = 0;

  Popups() {
    for (const char* popup :
         {"QuitConfirmPopup", "NoInternetConnectionErrorPopup", "SlowInternetConnectionErrorPopup",
          "ConnectionError", "NewCCSpaceError", "RateForGame", "ThanksPopup", "TranslationFeedbackPopup",
          "ParentSectionPopUp", "ModifyGrownUpScreen", "ReportCard", "workSheetPopup", "Setting_Panel",
          "VisibleMode", "HideScreenButtons", "StarForGame", "WhyItsFree", "Animatedgifs_Popup", "ShopPopUp"})
      measure(popup);
  }

 private:
  void measure(const char* popup) {
    // A new folder and a new runtime for each popup, so nothing that an earlier one read is still
    // there. The folder is declared first and therefore outlives the runtime that keeps its data
    // in it.
    const TemporaryFolder folder;
    allowNoDisplay();
    engine::Setup setup = gameSetup();
    setup.scenes = {"Scenes/Main"};
    setup.data = folder.path;
    engine::Runtime runtime(setup);
    engine::preferences().set("AppLaunchCountForHelp", 2);  // no pages for a new family
    const auto play = [&](double seconds) {
      // Three seconds make about 180 frames, run one after another without waiting for real time
      // in this loop.
      for (double left = seconds; left > 0; left -= frame) runtime.frame(frame);
    };
    // The menu has to settle first, or its own start would be counted as the popup's opening.
    play(3);
    const auto cost = [&](auto act) {
      const double start = threadTime();
      act();
      runtime.frame(frame);
      return (threadTime() - start) * 1000;
    };
    opening = std::max(opening, cost([&] { StackManager::Instance()->SpawnUIScreen(popup); }));
    // The popup's way in ends before its closing is timed.
    play(1);
    closing = std::max(closing, cost([] { StackManager::Instance()->OnBackButtonPressed(true); }));
  }
  static constexpr double frame = 1 / 60.0;
};

const Popups& popups() {
  static const Popups measured;
  return measured;
}

/// Zorbi's house, from the touch on its button until somebody stands in it, and a while there: the longest
/// frame of each, in milliseconds.
struct House {
  double opening = 0, staying = 0;

  House() {
    DrawnGame game;
    Driver& driver = game.driver;
    // The house is in a pack, so its button can't be waited for before the pack has been fetched.
    game.child.fetch("zorbiroomrewamp");
    driver.waitUntil([&] { return driver.find("ZorbiRoomBtn") != nullptr; });
    driver.wait(3);
    // Steps through the given time frame by frame and returns the longest one, so a single stall
    // isn't hidden by quick frames around it.
    const auto longest = [&](double seconds) {
      double most = 0;
      for (double left = seconds; left > 0; left -= 1 / 60.0) {
        const double start = threadTime();
        driver.wait(1 / 60.0);
        most = std::max(most, (threadTime() - start) * 1000);
      }
      return most;
    };
    // The press goes before the clock starts; the release is what is timed.
    driver.press(driver.middle("ZorbiRoomBtn"));
    const double start = threadTime();
    driver.release();
    const double touch = (threadTime() - start) * 1000;
    // The work may fall into the call that handles the release or into a frame after it; the
    // longer of the two counts. With 9 ms for the touch and a longest frame of 14 ms, the opening
    // is 14.
    opening = std::max(touch, longest(2));
    // Without this check, a house that stays shut would pass with very good times.
    if (StackManager::Instance()->GetPeekScreenName() != "ZorbiRoomRewamp")
      throw std::runtime_error("Zorbi's house doesn't open");
    driver.tap("ZorbiRoom/Log/Doors/Family");
    staying = longest(10);
  }
};

const House& house() {
  static const House measured;
  return measured;
}

}  // namespace

std::vector<Budget> screenBudgets() {
  return {{"opening_a_popup_ms", 16, [] { return popups().opening; }},
          {"closing_a_popup_ms", 16, [] { return popups().closing; }},
          {"opening_zorbis_house_ms", 16, [] { return house().opening; }},
          {"walking_through_zorbis_house_ms", 16, [] { return house().staying; }}};
}
