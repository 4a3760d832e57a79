#include <algorithm>
#include <cstdio>

#include "bench/Budgets.h"
#include "bench/DrawnGame.h"
#include "core/CurrentMode.h"
#include "core/screens/StackManager.h"
#include "engine/object/World.h"
#include "gameplay/GamePlayBackground.h"
#include "profiles/MultiUserController.h"
#include "tools/play/Answers.h"

using namespace engine;

namespace {

/// Takes the time from each frame's steps to the next one's.
struct Stopwatch : Component {
  double last = threadTime(), longest = 0;
  void onFrame() override {
    const double now = threadTime();
    longest = std::max(longest, now - last);
    last = now;
  }
};

/// Plays rounds one after another, with a wrong answer before each right one, as they are drawn for the
/// child.
struct Player : DrawnGame {
  using DrawnGame::DrawnGame;
  void playRound() {
    child.answer(false);
    driver.wait(1);
    if (!child.solve() || !goOn()) throw std::runtime_error("the next round doesn't come");
  }

  bool goOn() {
    const bool hasNext = CurrentMode::Instance()->mode().next != Mode::Next::NoButton;
    return hasNext ? child.next() : child.waitForQuestion();
  }
};

/// In milliseconds, from the tap in the menu to the third question: two whole rounds with all transitions.
double longestFrame(std::string_view mode) {
  Player player;
  Stopwatch& watch = Object::make("watch")->add<Stopwatch>();
  player.begin(mode);
  for (int i = 0; i < 2; ++i) player.playRound();
  return watch.longest * 1000;
}

/// In milliseconds, while a child who has won much opens the treasure tree and looks at all its pages.
double longestCollectionFrame() {
  Player player;
  Child::hasWon(50);
  Stopwatch& watch = Object::make("watch")->add<Stopwatch>();
  for (const char* next : {"btn_showCase", "btn-Stamp", "btn-Sticker"}) {
    player.driver.tap(next);
    player.driver.wait(4);
  }
  return watch.longest * 1000;
}

/// The same while a parent goes through the panel: settings, a full report card, the games, and a worksheet.
double longestFrameOfThePanel() {
  Player player;
  for (int i = 0; i < 50; ++i)
    MultiUserController::Instance()->OnWriteReportData("12 x 12 = 144", "txt_exam_mode", 2);
  Stopwatch& watch = Object::make("watch")->add<Stopwatch>();
  StackManager::Instance()->SpawnUIScreen("Setting_Panel");
  player.driver.wait(3);
  for (const char* next : {"tab_Settings", "Right/ReportCard", "ReportCard/Panel/Close", "Right/Games",
                           "VisibleMode/Panel/Close", "tab_Worksheets", "Sheet_1/worksheetImage"}) {
    player.driver.tap(next);
    player.driver.wait(3);
  }
  return watch.longest * 1000;
}

struct RewardOfTurn {
  const char* name;
  int turn;
  /// What answers a finger, where there is nothing to choose.
  const char* surprise = nullptr;
};
constexpr RewardOfTurn rewards[] = {{"GoodJob", 3, "Coral/Skin"},
                                    {"GiftBox", 6, "Main-Board/GiftBox"},
                                    {"CollectSticker", 9},
                                    {"StampCollection", 12}};

/// The same from the round before a reward to the one after it.
double longestFrameOfReward(const RewardOfTurn& reward) {
  Player player;
  player.begin("Multiplication");
  // The round before gets it ready.
  world().first<GamePlayBackground>()->GameplayCount = reward.turn - 1;
  player.playRound();
  Stopwatch& watch = Object::make("watch")->add<Stopwatch>();
  player.driver.wait(4);
  if (!player.child.earn(reward.name)) throw std::runtime_error(std::string("no ") + reward.name + " comes");
  player.driver.wait(6.5);
  reward.surprise ? player.driver.tap(reward.surprise) : player.child.takeReward();
  if (!player.child.next()) throw std::runtime_error(std::string(reward.name) + " doesn't end");
  return watch.longest * 1000;
}

/// In megabytes, after ten rounds and after fifty.
const std::vector<double>& memory() {
  static const std::vector<double> said = measuredApart("--play-rounds");
  return said;
}

}  // namespace

void playRounds() {
  Player player(0.1);
  player.begin("Multiplication");
  double after[2] = {};
  for (int round = 1; round <= 50; ++round) {
    player.playRound();
    if (round == 10 || round == 50) after[round / 50] = megabytes();
  }
  std::printf("# MB after 10 and 50 rounds: %.1f %.1f\n", after[0], after[1]);
}

std::vector<Budget> roundBudgets() {
  std::vector<Budget> budgets;
  for (const Answers& answers : allAnswers())
    budgets.push_back({"longest_frame_of_" + std::string(answers.mode) + "_ms", 16,
                       [mode = answers.mode] { return longestFrame(mode); }});
  budgets.push_back({"longest_frame_of_the_collection_ms", 16, longestCollectionFrame});
  budgets.push_back({"longest_frame_of_the_parents_panel_ms", 16, longestFrameOfThePanel});
  for (const RewardOfTurn& reward : rewards)
    budgets.push_back({"longest_frame_of_" + std::string(reward.name) + "_ms", 16,
                       [&reward] { return longestFrameOfReward(reward); }});
  budgets.push_back(
      {"fifty_rounds_over_an_empty_window_mb", 170, [] { return memory().at(1) - emptyWindowMegabytes(); }});
  // The heap's own pages come and go.
  budgets.push_back({"growth_from_round_10_to_50_mb", 3, [] { return memory().at(1) - memory().at(0); }});
  return budgets;
}
