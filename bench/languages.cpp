#include <algorithm>
#include <chrono>

#include "app/Game.h"
#include "bench/Budgets.h"
#include "bench/DrawnGame.h"
#include "core/screens/StackManager.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "tools/play/Child.h"

using namespace engine;

namespace {

/// The list of children over the menu changes from one script to the next, each for the first time. In
/// milliseconds: from the call until the new texts have been drawn, and the longest frame on the way.
struct Changes {
  double untilShown = 0, longestFrame = 0, opening = 0;

  Changes() {
    allowNoDisplay();
    Driver driver(gameSetup(), 1 / 60.0, Driver::Draws::EveryFrame);
    if (!Child(driver).waitForMenu()) throw std::runtime_error("the menu doesn't come");
    double last = threadTime();
    StackManager::Instance()->SpawnUIScreen("SelectLanguagePopup");
    for (int frame = 0; frame < 60; ++frame) {
      runtime().frame(1 / 60.0);
      opening = std::max(opening, (threadTime() - last) * 1000);
      last = threadTime();
    }
    StackManager::Instance()->OnBackButtonPressed(true);
    driver.wait(1);
    StackManager::Instance()->SpawnUIScreen("AddEditUser");
    driver.wait(1);
    for (const char* code : {"DE", "HI", "AR", "RU", "TA", "TH", "MY", "JA", "ZHsi", "KO", "EN"}) {
      measure(driver, code);
      driver.wait(1);
    }
  }

 private:
  void measure(Driver& driver, const std::string& code) {
    using Clock = std::chrono::steady_clock;
    const Text& title = *driver.get("AddEditUser/Panel/Ribbon/Text").get<Text>();
    const std::string before = title.string();
    const Clock::time_point start = Clock::now();
    double frame = threadTime();
    LocaleManager::Instance()->ChangeLocale(code);
    // A few frames more, in which the last things find their places.
    for (int left = 5; left > 0; left -= title.string() != before) {
      runtime().frame(1 / 60.0);
      longestFrame = std::max(longestFrame, (threadTime() - frame) * 1000);
      frame = threadTime();
      if (left == 5 && title.string() != before)
        untilShown =
            std::max(untilShown, std::chrono::duration<double, std::milli>(Clock::now() - start).count());
    }
  }
};

const Changes& changes() {
  static const Changes measured;
  return measured;
}

}  // namespace

std::vector<Budget> languageBudgets() {
  return {{"new_language_until_its_texts_show_ms", 150, [] { return changes().untilShown; }},
          {"longest_frame_of_a_new_language_ms", 33, [] { return changes().longestFrame; }},
          {"opening_the_list_of_languages_ms", 33, [] { return changes().opening; }}};
}
