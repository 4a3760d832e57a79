// What a child has won between two rounds stays won: neither a kill nor hasty fingers nor a full disk take it
// away, or give it twice.
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "core/storage/XMLParser.h"
#include "engine/platform/Input.h"
#include "tests/FullDisk.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

struct Kind {
  const char *screen, *section;
  /// When the child may take it.
  double ready;
  /// What it is taken by, and where it is dragged to, if it is.
  const char *prize, *target = nullptr;
};

void PrintTo(const Kind& kind, std::ostream* out) { *out << kind.screen; }

class RewardTest : public testing::TestWithParam<Kind> {
 protected:
  static constexpr int earlier = 3;

  static MultiUserController& store() { return *MultiUserController::Instance(); }
  static std::string list(pugi::xml_node profile) {
    std::string names;
    for (const pugi::xml_node record : profile.child(GetParam().section))
      names += std::string(record.first_attribute().value()) + " ";
    return names;
  }
  static std::string inMemory() { return list(store().getCurrentChildData(GetParam().section).parent()); }
  static std::string onDisk() {
    return list(
        XMLParser::ParseXML(store().CurrentActiveChildName + ".xml", XMLParser::PersistantResource, true)
            ->document_element());
  }
  static int count(const std::string& names) {
    return static_cast<int>(std::count(names.begin(), names.end(), ' '));
  }

  static Driver start(const TemporaryFolder& device) {
    return Driver(gameSetup(), 1 / 60.0, Driver::Draws::WhenAsked, device.path);
  }
  /// To the moment in which it can be taken.
  static bool earn(Driver& driver) {
    Child child(driver);
    if (!child.waitForMenu()) return false;
    Child::hasWon(earlier);
    if (!child.choose("Multiplication") || !child.earn(GetParam().screen)) return false;
    driver.wait(GetParam().ready);
    return true;
  }
  static std::string prize(const Driver& driver) {
    return GetParam().target ? "StickerParent/" + driver.get("StickerParent").child(0)->name()
                             : GetParam().prize;
  }
  static void take(Driver& driver) {
    GetParam().target ? driver.drag(prize(driver), GetParam().target) : driver.tap(prize(driver));
  }

  CleanLog cleanLog;
  TemporaryFolder device;
};

}  // namespace

TEST_P(RewardTest, AKillAtAnyMomentLeavesWhatWasWonAndOnlyOnce) {
  struct Moment {
    const char* name;
    bool isTaken;
    /// Returns in the frame of the kill.
    void (*play)(Driver&);
  };
  const Moment moments[] = {
      {"before it is taken", false, [](Driver&) {}},
      {"under the finger", false, [](Driver& driver) { driver.press(driver.middle(prize(driver))); }},
      {"as it is taken", true, take},
      {"in the middle of the feast", true,
       [](Driver& driver) {
         take(driver);
         driver.wait(0.7);
       }},
      {"on the way to the next round", true,
       [](Driver& driver) {
         take(driver);
         if (Child(driver).waitForNext()) driver.tap("Next/NextButton");
         driver.wait(1.5);
       }},
  };
  // All are killed before this process has a game of its own, whose threads a fork would lose.
  TemporaryFolder devices[std::size(moments)];
  for (std::size_t i = 0; i < std::size(moments); ++i) {
    const auto play = [&]() noexcept {
      Driver driver = start(devices[i]);
      if (!earn(driver)) _exit(1);
      moments[i].play(driver);
      kill(getpid(), SIGKILL);
    };
    const pid_t process = fork();
    if (process == 0) play();
    int status = 0;
    waitpid(process, &status, 0);
    ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "didn't come to " << moments[i].name;
  }
  for (std::size_t i = 0; i < std::size(moments); ++i) {
    Driver driver = start(devices[i]);
    ASSERT_TRUE(Child(driver).waitForMenu());
    EXPECT_EQ(inMemory().substr(0, 6), "1 2 3 ") << moments[i].name;
    EXPECT_EQ(count(inMemory()), earlier + moments[i].isTaken) << moments[i].name;
  }
}

TEST_P(RewardTest, NextBackAndATapInOneFrameGiveOne) {
  Driver driver = start(device);
  ASSERT_TRUE(earn(driver));
  take(driver);
  const std::string won = inMemory();
  EXPECT_EQ(count(won), earlier + 1);
  Child child(driver);
  ASSERT_TRUE(child.waitForNext());
  driver.key(Key::Escape);  // the second one leaves
  const Vec2 places[] = {driver.middle("Next/NextButton"),
                         driver.find(GetParam().prize) ? driver.middle(GetParam().prize) : Vec2{400, 300}};
  using What = Input::PointerChange::What;
  for (const What what : {What::Down, What::Up}) {
    for (int finger = 0; finger < 2; ++finger) input().pointer({finger, what, places[finger], {}});
    if (what == What::Up) input().key(Key::Escape, true);
    driver.wait(1 / 60.0);
  }
  input().key(Key::Escape, false);
  driver.wait(6);
  EXPECT_TRUE(StackManager::Instance()->GetPeekScreenName() == "MainScreen" || child.leave());
  EXPECT_EQ(inMemory(), won);
  EXPECT_EQ(onDisk(), won);
  EXPECT_TRUE(child.choose("Multiplication")) << "nothing is stuck";
}

TEST_P(RewardTest, WonOnAFullDiskItGoesInWithTheNextSave) {
  cleanLog.allow("can't write");
  std::string won;
  {
    Driver driver = start(device);
    ASSERT_TRUE(earn(driver));
    const std::string before = onDisk();
    {
      const FullDisk disk;
      take(driver);
      won = inMemory();
      EXPECT_EQ(count(won), earlier + 1);
      ASSERT_TRUE(Child(driver).next());
      EXPECT_EQ(onDisk(), before);
    }
    ASSERT_TRUE(Child(driver).solve());
    EXPECT_EQ(onDisk(), won) << "with what the next round saves";
  }
  Driver driver = start(device);
  ASSERT_TRUE(Child(driver).waitForMenu());
  EXPECT_EQ(inMemory(), won);
}

INSTANTIATE_TEST_SUITE_P(Between, RewardTest,
                         testing::Values(Kind{"GiftBox", "GiftsData", 5, "Main-Board/GiftBox"},
                                         Kind{"CollectSticker", "StickersData", 6.2, "StickerParent",
                                              "ParentObject/Block9"},
                                         Kind{"StampCollection", "StampsData", 5.5, "MainPanel1"}),
                         [](const auto& one) { return std::string(one.param.screen); });
