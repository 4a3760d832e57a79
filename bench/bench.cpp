// bench --budgets [NAME…]: measures everything that has a budget, or what is named, a line each: name,
// figure, limit, and "ok" or "over". Ends with 0 when all are ok.

#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <memory>
#include <new>
#include <sstream>
#include <stdexcept>
#include <string_view>

#include "bench/Budgets.h"
#include "tools/play/Signals.h"

namespace {
std::atomic<long> made = 0;
}

// Replaces the program's global operator new to count allocations; the standard array form comes
// through here too. The count needs no order with other memory, hence relaxed.
void* operator new(std::size_t size) {
  made.fetch_add(1, std::memory_order_relaxed);
  // malloc(0) may return null, which would look like a lack of memory, so at least one byte is
  // asked for.
  if (void* memory = std::malloc(size ? size : 1)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

long allocations() { return made; }

double threadTime() {
  // Time spent asleep or waiting for the display doesn't count, nor does the work of other
  // threads.
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

double megabytes() {
  long all = 0, resident = 0;
  // The first two figures are the whole and the resident size, in pages: 25,600 resident pages of
  // 4,096 bytes make 100 MB.
  std::ifstream("/proc/self/statm") >> all >> resident;
  return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

// Runs this same program again through the shell and returns the figures of the first line that
// fits: "# tour: 12.5 3" gives {12.5, 3}. Reading stops at the first word that isn't a number.
// Leaving the function closes the pipe, which waits for the other process.
std::vector<double> measuredApart(const std::string& option) {
  const std::string program = std::filesystem::canonical("/proc/self/exe").string();
  const std::unique_ptr<FILE, int (*)(FILE*)> pipe(popen(("'" + program + "' " + option).c_str(), "r"),
                                                   pclose);
  char line[1024];
  while (pipe && std::fgets(line, sizeof line, pipe.get())) {
    const std::string text = line;
    if (!text.starts_with("# ") || text.find(": ") == text.npos) continue;
    std::istringstream figures(text.substr(text.find(": ") + 2));
    return {std::istream_iterator<double>(figures), {}};
  }
  throw std::runtime_error("bench " + option + " didn't come to its end");
}

int main(int count, char** arguments) {
  endWhenAsked();
  // This and the next two options do a single job and end before any budget is built, so the
  // memory of the process holds nothing else.
  if (count == 2 && std::string_view(arguments[1]) == "--play-rounds") {
    playRounds();
    return 0;
  }
  if (count == 2 && std::string_view(arguments[1]) == "--tour") {
    makeTour();
    return 0;
  }
  if (count == 2 && std::string_view(arguments[1]) == "--garden") {
    walkThroughGarden();
    return 0;
  }
  if (count < 2 || std::string_view(arguments[1]) != "--budgets") {
    std::fprintf(stderr, "usage: bench --budgets [NAME...]\n");
    return 2;
  }
  const std::vector<std::string_view> names(arguments + 2, arguments + count);
  bool allOk = true;
  std::vector<Budget> budgets;
  for (const auto& part : {engineBudgets(), profileBudgets(), screenBudgets(), languageBudgets(),
                           puzzleBudgets(), gardenBudgets(), tourBudgets(), roundBudgets(), pictureBudgets()})
    budgets.insert(budgets.end(), part.begin(), part.end());
  // Without names everything is measured.
  if (!names.empty())
    std::erase_if(budgets, [&](const Budget& budget) { return !std::ranges::count(names, budget.name); });
  for (const Budget& budget : budgets) {
    const double figure = budget.measure();
    // A figure that just reaches its limit is ok, which lets a limit of 0 be met.
    const bool ok = figure <= budget.limit;
    allOk = allOk && ok;
    std::printf("%-36s %10.3f %10.3f  %s\n", budget.name.c_str(), figure, budget.limit, ok ? "ok" : "over");
    // Into a pipe, lines would otherwise be held back until the buffer is full.
    std::fflush(stdout);
  }
  return allOk ? 0 : 1;
}
