#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/object/Action.h"

namespace engine {

/// Work away from the main thread. All game logic stays on the main thread: a result is handed over there, in
/// a later frame, and dropped when whoever wanted it is gone.
class Tasks {
 public:
  Tasks();
  /// Waits for what is running and drops the rest.
  ~Tasks();

  /// Runs `work` on a worker and hands its result to `then`. What it throws is logged, and `then` isn't
  /// called.
  template <class Work, class Result = std::invoke_result_t<Work>>
  void run(Work work, Action<Result> then) {
    push([this, work = std::move(work), then = std::move(then)]() mutable {
      std::shared_ptr<Result> result;
      log::guarded("background task", [&] { result = std::make_shared<Result>(work()); });
      // Also without a result: references belong to the main thread, and so does their end.
      later([then = std::move(then), result] {
        if (result) log::guarded("a worker's answer", then.whose(), [&] { then(std::move(*result)); });
      });
    });
  }
  /// For whoever waits for the result itself; it has a thread of its own, so that a busy pool can't block the
  /// wait.
  template <class Work>
  auto ask(Work work) {
    return std::async(std::launch::async, std::move(work));
  }
  /// From any thread: runs on the main thread in the next frame.
  void later(std::function<void()> call);
  /// Once a frame, before all else: what workers have handed over since the last.
  void handOver();

 private:
  void push(std::function<void()> work);
  void serve();

  std::mutex mutex_;
  std::condition_variable wake_;
  std::deque<std::function<void()>> waiting_;
  std::vector<std::function<void()>> finished_;
  std::vector<std::thread> workers_;
  bool ending_ = false;
};

Tasks& tasks();

}  // namespace engine
