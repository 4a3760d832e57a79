/*
 * Measures what it costs to save one value and to switch to a child's profile when that profile
 * holds many records. Both budgets build a `BusyChild`, which starts a headless runtime without
 * scenes on a temporary folder and fills the store, and then take the mean of fifty repetitions.
 */
#include <algorithm>

#include "app/Game.h"
#include "bench/Budgets.h"
#include "engine/Runtime.h"
#include "profiles/MultiUserController.h"
#include "tools/play/TemporaryFolder.h"

namespace {

/// A child who has played for long: every list of records is full.
struct BusyChild {
  BusyChild() : runtime(setup(folder.path)) {
    for (int i = 0; i < 50; ++i) {
      store->OnWriteReportData("12 x 12 = 144", "txt_MultiplicationChart", 2);
      store->OnWriteStickersData("91", "Block18");
      store->OnWriteStampData("33", "Block12");
      store->OnWriteGiftData("45");
    }
  }
  static engine::Setup setup(const std::string& data) {
    engine::Setup setup = gameSetup();
    setup.scenes.clear();
    setup.data = data;
    setup.headless = true;
    return setup;
  }
  /// In milliseconds.
  template <class Work>
  static double cost(Work&& work) {
    constexpr int rounds = 50;
    const double start = threadTime();
    // The work gets the number of the repetition, so `saving` can write a different value each
    // time.
    for (int i = 0; i < rounds; ++i) work(i);
    return (threadTime() - start) * 1000 / rounds;
  }

  // The order of these three matters: the runtime is built on the folder's path and the store is
  // asked for once the runtime is there. They are destroyed the other way round, so the folder
  // outlives the runtime.
  TemporaryFolder folder;
  engine::Runtime runtime;
  engine::Ref<MultiUserController> store = MultiUserController::Instance();
};

double saving() {
  BusyChild child;
  return BusyChild::cost([&](int i) {
    child.store->SetCurrentChildValue("ModeLearnTill", std::to_string(i), true);
    child.runtime.frame(0.01);  // at whose end it is saved
  });
}

double reading() {
  BusyChild child;
  return BusyChild::cost([&](int) { child.store->SetCurrentActiveChild("Child 1", false); });
}

}  // namespace

std::vector<Budget> profileBudgets() {
  return {{"saving_a_value_ms", 5, saving}, {"reading_a_profile_ms", 10, reading}};
}
