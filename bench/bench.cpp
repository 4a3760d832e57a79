// bench --budgets [NAME…]: measures everything that has a budget, or what is named, a line each: name,
// figure, limit, and "ok" or "over". Ends with 0 when all are ok.

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <new>
#include <string_view>

#include "bench/Budgets.h"

namespace {
std::atomic<long> made = 0;
}

void* operator new(std::size_t size) {
  made.fetch_add(1, std::memory_order_relaxed);
  if (void* memory = std::malloc(size ? size : 1)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

long allocations() { return made; }

double threadTime() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

int main(int count, char** arguments) {
  if (count == 2 && std::string_view(arguments[1]) == "--play-rounds") {
    playRounds();
    return 0;
  }
  if (count < 2 || std::string_view(arguments[1]) != "--budgets") {
    std::fprintf(stderr, "usage: bench --budgets [NAME...]\n");
    return 2;
  }
  const std::vector<std::string_view> names(arguments + 2, arguments + count);
  bool allOk = true;
  std::vector<Budget> budgets;
  for (const auto& part :
       {engineBudgets(), profileBudgets(), screenBudgets(), languageBudgets(), roundBudgets()})
    budgets.insert(budgets.end(), part.begin(), part.end());
  if (!names.empty())
    std::erase_if(budgets, [&](const Budget& budget) { return !std::ranges::count(names, budget.name); });
  for (const Budget& budget : budgets) {
    const double figure = budget.measure();
    const bool ok = figure <= budget.limit;
    allOk = allOk && ok;
    std::printf("%-36s %10.3f %10.3f  %s\n", budget.name.c_str(), figure, budget.limit, ok ? "ok" : "over");
    std::fflush(stdout);
  }
  return allOk ? 0 : 1;
}
