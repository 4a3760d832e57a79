/*
 * Runs work on a few threads and brings the answers back. push fills waiting_, the workers empty
 * it in serve, and what is given to later lies in finished_ until handOver runs it on its caller's
 * thread. One mutex guards both queues and ending_, and it is released before any work or answer
 * runs.
 */
#include "engine/time/Tasks.h"

#include <SDL_thread.h>

#include <algorithm>

#include "engine/object/Log.h"

namespace engine {

Tasks::Tasks() {
  // hardware_concurrency may return 0 when the number is unknown; that gives two workers as well.
  const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 4u);
  for (unsigned i = 0; i < count; ++i) workers_.emplace_back([this] { serve(); });
}

Tasks::~Tasks() {
  {
    const std::lock_guard lock(mutex_);
    ending_ = true;
    waiting_.clear();
  }
  wake_.notify_all();
  for (std::thread& worker : workers_) worker.join();
}

void Tasks::push(std::function<void()> work) {
  {
    const std::lock_guard lock(mutex_);
    waiting_.push_back(std::move(work));
  }
  wake_.notify_one();
}

void Tasks::serve() {
  for (;;) {
    std::function<void()> work;
    {
      std::unique_lock lock(mutex_);
      wake_.wait(lock, [this] { return ending_ || !waiting_.empty(); });
      if (ending_) break;
      work = std::move(waiting_.front());
      waiting_.pop_front();
    }
    log::guarded("background task", work);
  }
  SDL_TLSCleanup();  // its last error in this thread, for one, would stay
}

void Tasks::later(std::function<void()> call) {
  const std::lock_guard lock(mutex_);
  finished_.push_back(std::move(call));
}

void Tasks::handOver() {
  std::vector<std::function<void()>> finished;
  {
    const std::lock_guard lock(mutex_);
    if (finished_.empty()) return;
    // Swapped out so that an answer may call later itself without locking the mutex twice; what it
    // adds waits for the next handOver.
    finished.swap(finished_);
  }
  for (const auto& call : finished) log::guarded("a worker's answer", call);
}

}  // namespace engine
