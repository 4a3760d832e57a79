#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Component.h"

namespace engine {

/// What a timed routine waits for. A value that can be kept and used by several routines at the same time.
/// Every wait takes at least one frame.
struct Wait {
  enum class Until { NextFrame, GameTime, RealTime, EndOfFrame, Condition };
  Until until = Until::NextFrame;
  double seconds = 0;
  std::function<bool()> condition;
};
inline Wait nextFrame() { return {}; }
inline Wait seconds(double s) { return {Wait::Until::GameTime, s, {}}; }
inline Wait realSeconds(double s) { return {Wait::Until::RealTime, s, {}}; }
inline Wait endOfFrame() { return {Wait::Until::EndOfFrame, 0, {}}; }
/// Asked once a frame. A lambda that captures more than plain values gets a name first:
///   const auto heard = [voice] { return voice->done(); };
///   co_await until(heard);
template <class Condition>
Wait until(Condition&& condition) {
  static_assert(std::is_lvalue_reference_v<Condition> || std::is_trivially_destructible_v<Condition>,
                "g++ destroys the captures of a lambda twice that stands within a co_await: name it before");
  return {Wait::Until::Condition, 0, std::forward<Condition>(condition)};
}

/// A running routine, for whoever wants to stop it or wait for its end.
class SequenceHandle {
 public:
  SequenceHandle() = default;
  bool running() const;
  void stop();

 private:
  friend class Sequences;
  friend class Sequence;
  std::weak_ptr<struct RunningSequence> running_;
};

/// A timed routine, written as a coroutine:
///
///   Sequence Book::open() {
///     co_await seconds(0.5);
///     ...
///   }
///
/// Calling it only makes it; `Component::start` runs it on a component, at once up to its first wait, and it
/// ends with that component's activity. Take arguments by value, and never write one as a lambda: a lambda's
/// captures and a reference's target are gone after the first wait. Nor may a lambda with captures stand
/// within the expression of a co_await, see `until`.
class [[nodiscard]] Sequence {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Sequence(Sequence&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
  Sequence& operator=(Sequence&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Sequence() {
    if (handle_) handle_.destroy();
  }

 private:
  friend class Sequences;
  explicit Sequence(Handle handle) : handle_(handle) {}
  Handle handle_;
};

struct Sequence::promise_type {
  promise_type() = default;
  /// A component's own routine never runs on after that component is gone, whoever started it.
  template <class Self, class... A>
  requires std::is_base_of_v<Component, Self>
  explicit promise_type(Self& self, const A&...) : definer(&self), hasDefiner(true) {}

  using Line = std::source_location;
  Sequence get_return_object(Line begin = Line::current()) {
    line = begin;
    return Sequence(Handle::from_promise(*this));
  }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { failure = std::current_exception(); }

  struct Pause {
    bool await_ready() const noexcept { return false; }
    void await_suspend(Handle) const noexcept {}
    void await_resume() const noexcept {}
  };
  Pause await_transform(Wait next, Line here = Line::current());
  /// Runs the other routine as a part of this one: it has the same owner and is stopped with it.
  Pause await_transform(Sequence part, Line here = Line::current());
  /// Waits for the end of a routine that runs on its own; stopping this one stops it too.
  Pause await_transform(SequenceHandle other, Line here = Line::current());

  Ref<Component> definer;
  bool hasDefiner = false;
  Wait wait;
  std::shared_ptr<RunningSequence> running;
  std::exception_ptr failure;
  /// Where it waited last, for the log.
  Line line;
};

/// All running routines. Used through Component and by the frame loop.
class Sequences {
 public:
  SequenceHandle start(Component& owner, Sequence routine, std::string_view name);
  void stop(const Component& owner, std::string_view name);
  void stopAll(const Component& owner);
  void end(struct RunningSequence& sequence);
  /// Resumes those whose wait is over.
  void resumeDue();
  void resumeEndOfFrame();
  std::size_t count() const { return running_.size(); }

 private:
  void resume(const std::shared_ptr<RunningSequence>& sequence);
  std::vector<std::shared_ptr<RunningSequence>> running_;
};

Sequences& sequences();

}  // namespace engine
