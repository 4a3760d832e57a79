// Two copies of the game at once would overwrite each other's records.
#include "engine/platform/OnlyCopy.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <vector>

#include "tools/play/TemporaryFolder.h"

using engine::OnlyCopy;

// Checks with real processes that one game at a time owns a data folder. Child processes hold the
// lock, hang, get killed or change their user, while the test tries to start beside them. Files in
// a temporary folder tell the test how far a child has come.
TEST(OnlyCopyTest, TheFirstIsShownAndItsLockEndsWithIt) {
  const TemporaryFolder temporary, other;
  const pid_t first = fork();
  if (first == 0) {
    OnlyCopy copy(temporary.path);
    // Written only once the lock is held, so the test does not ask for it too early.
    if (copy.start(0) == OnlyCopy::Start::First) std::ofstream(temporary.path + "/ready");
    // It has much to do before it looks for others.
    usleep(300'000);
    std::optional<std::string> call;
    while (!(call = copy.call())) usleep(1000);
    // Written under another name and then renamed, so the test never reads a half-written file.
    std::ofstream(temporary.path + "/part") << *call;
    std::filesystem::rename(temporary.path + "/part", temporary.path + "/hangs");
    // From here on the process keeps its lock but answers nobody.
    pause();
  }
  OnlyCopy second(temporary.path);
  while (!std::filesystem::exists(temporary.path + "/ready")) usleep(1000);
  EXPECT_EQ(second.start(10, "zorbi://open?event=bingo"), OnlyCopy::Start::OtherShown);
  while (!std::filesystem::exists(temporary.path + "/hangs")) usleep(1000);
  std::string told;
  std::getline(std::ifstream(temporary.path + "/hangs"), told);
  EXPECT_EQ(told, "zorbi://open?event=bingo") << "a tap on a link may have started it";
  for (const auto& file : std::filesystem::directory_iterator(temporary.path)) std::filesystem::remove(file);
  EXPECT_EQ(OnlyCopy(temporary.path).start(.3), OnlyCopy::Start::OtherSilent)
      << "it hangs, whatever file is deleted";
  EXPECT_EQ(OnlyCopy(other.path).start(0), OnlyCopy::Start::First) << "with data of its own";
  // The process gets no chance to tidy up, so the lock has to end with it.
  kill(first, SIGKILL);
  waitpid(first, nullptr, 0);
  EXPECT_EQ(second.start(0), OnlyCopy::Start::First);
}

TEST(OnlyCopyTest, OtherUsersGetNoAnswer) {
  if (geteuid() != 0) GTEST_SKIP() << "only root can be somebody else";
  const TemporaryFolder temporary;
  // Both are built before the fork, as root; only the start of the other runs as a different user.
  OnlyCopy first(temporary.path), other(temporary.path);
  ASSERT_EQ(first.start(0), OnlyCopy::Start::First);
  const pid_t stranger = fork();
  if (stranger == 0) {
    constexpr uid_t nobody = 65534;
    // Leaves without running the parent's destructors and remaining tests a second time.
    _exit(setuid(nobody) == 0 && other.start(.5, "zorbi://open") == OnlyCopy::Start::OtherSilent ? 0 : 1);
  }
  // Stays -1 if waiting fails, so only a real exit with 0 passes.
  int status = -1;
  while (waitpid(stranger, &status, WNOHANG) == 0) EXPECT_FALSE(first.call());
  EXPECT_EQ(status, 0);
}

TEST(OnlyCopyTest, TwoGamesOnTheSameData) {
  const TemporaryFolder home;
  const std::string program = std::filesystem::canonical("/proc/self/exe").parent_path() / "zorbi";
  const std::string data = "XDG_DATA_HOME=" + home.path;
  const auto start = [&](std::vector<const char*> arguments) {
    arguments.insert(arguments.begin(), program.c_str());
    arguments.push_back(nullptr);
    // This is the whole environment of the new process; nothing is inherited.
    const char* surroundings[] = {data.c_str(), "SDL_VIDEODRIVER=offscreen", "SDL_AUDIODRIVER=dummy",
                                  nullptr};
    pid_t process = 0;
    EXPECT_EQ(posix_spawn(&process, program.c_str(), nullptr, nullptr, const_cast<char**>(arguments.data()),
                          const_cast<char**>(surroundings)),
              0);
    return process;
  };
  const auto result = [](pid_t process) {
    int status = -1;
    waitpid(process, &status, 0);
    return status;
  };
  const pid_t first = start({});
  while (!std::filesystem::exists(home.path + "/zorbi-times/settings.txt")) usleep(10'000);
  EXPECT_EQ(result(start({})), 0) << "it ends by itself";
  // With WNOHANG, 0 means that the child is still running.
  EXPECT_EQ(waitpid(first, nullptr, WNOHANG), 0) << "the first one plays on";
  kill(first, SIGKILL);
  result(first);
  EXPECT_EQ(result(start({"--frames", "2"})), 0) << "nothing is left behind";
}
