/*
 * Runs coroutines that call one another as a stack of parts. start lists a routine and resumes it
 * at once; each co_await goes through an await_transform, which notes on the running sequence what
 * comes next and suspends. resume then reads that note: a new part runs straight away, while a
 * wait leaves the sequence alone until resumeDue or resumeEndOfFrame takes it up. An ended
 * sequence stays in the list until resumeDue erases it.
 */
#include "engine/time/Sequence.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/object/Object.h"
#include "engine/time/Clock.h"

namespace engine {

/// A routine on its way, with the parts it has called: the innermost is the one that waits.
struct RunningSequence {
  Ref<Component> owner;
  std::string name;
  std::vector<Sequence> stack;
  std::weak_ptr<RunningSequence> waitsFor;
  std::vector<std::weak_ptr<RunningSequence>> waiters;
  Wait wait;
  double wakes = 0;
  long pausedInFrame = 0;
  bool ended = false;
  bool inside = false;  // its code is running right now
};

bool SequenceHandle::running() const {
  const auto sequence = running_.lock();
  return sequence && !sequence->ended;
}

void SequenceHandle::stop() {
  if (const auto sequence = running_.lock()) sequences().end(*sequence);
}

Sequence::promise_type::Pause Sequence::promise_type::await_transform(Wait next, Line here) {
  line = here;
  running->wait = std::move(next);
  return {};
}

Sequence::promise_type::Pause Sequence::promise_type::await_transform(Sequence part, Line here) {
  line = here;
  running->stack.push_back(std::move(part));
  return {};
}

// Linked both ways: through waiters this one goes on as soon as resume finishes the other, and the
// condition catches an end that wakes nobody, such as a stop from outside or a routine that was
// over before.
Sequence::promise_type::Pause Sequence::promise_type::await_transform(SequenceHandle other, Line here) {
  line = here;
  running->waitsFor = other.running_;
  if (const auto awaited = other.running_.lock()) awaited->waiters.push_back(running);
  const auto over = [other] { return !other.running(); };
  running->wait = until(over);
  return {};
}

SequenceHandle Sequences::start(Component& owner, Sequence routine, std::string_view name) {
  SequenceHandle handle;
  // The caller gets an empty handle, which counts as not running, and the routine is destroyed
  // without having begun.
  if (!owner.object().activeInHierarchy()) {
    log::warning("a sequence can't start on inactive ", owner.print());
    return handle;
  }
  auto sequence = std::make_shared<RunningSequence>();
  sequence->owner = owner;
  sequence->name = name;
  sequence->stack.push_back(std::move(routine));
  handle.running_ = sequence;
  running_.push_back(sequence);
  // Runs up to the first wait, so a routine that never waits is already over when the handle is
  // returned.
  resume(sequence);
  return handle;
}

void Sequences::end(RunningSequence& sequence) {
  // Marked before going on to the awaited one, so sequences that wait for each other don't end
  // each other forever.
  if (std::exchange(sequence.ended, true)) return;
  if (const auto part = sequence.waitsFor.lock()) end(*part);
  // The code that asks for its own end still has to finish.
  if (!sequence.inside) sequence.stack.clear();
}

void Sequences::stop(const Component& owner, std::string_view name) {
  const auto now = running_;
  for (const auto& sequence : now)
    if (sequence->owner == &owner && sequence->name == name) end(*sequence);
}

void Sequences::stopAll(const Component& owner) {
  if (running_.empty()) return;
  // By index and with the size read anew, since destroying a routine's locals may run code that
  // adds to running_.
  for (std::size_t i = 0; i < running_.size(); ++i)
    if (running_[i]->owner == &owner) end(*running_[i]);
}

void Sequences::resume(const std::shared_ptr<RunningSequence>& sequence) {
  RunningSequence& s = *sequence;
  while (!s.ended && !s.stack.empty()) {
    const Sequence::Handle code = s.stack.back().handle_;
    Sequence::promise_type& promise = code.promise();
    // The code would go on with a component that is gone, so the whole sequence ends here.
    if (promise.hasDefiner && !promise.definer) break;
    const std::size_t depth = s.stack.size();
    promise.running = sequence;
    s.wait = {};
    s.waitsFor.reset();
    s.inside = true;
    code.resume();
    s.inside = false;
    // The sequence owns the coroutine through its stack; a pointer back that stayed would keep
    // both alive forever.
    promise.running.reset();
    // An exception ends the whole stack: it is logged with the line of the last wait and doesn't
    // reach the routine that called this part.
    if (promise.failure) {
      log::guarded("sequence", {s.owner.get(), promise.line},
                   [&] { std::rethrow_exception(promise.failure); });
      break;
    }
    // A finished part is taken off, and the loop goes on at once with the one that called it.
    if (code.done()) {
      s.stack.pop_back();
      continue;
    }
    if (s.stack.size() > depth) continue;  // it waits for a part, which begins at once
    // The code asked for its own end while it ran, so end left the stack standing; it is cleared
    // below.
    if (s.ended) break;
    s.pausedInFrame = clock().frameNumber();
    s.wakes = (s.wait.until == Wait::Until::RealTime ? clock().realNow() : clock().now()) + s.wait.seconds;
    return;
  }
  s.ended = true;
  s.stack.clear();
  // Who waited for this end goes on in the same frame.
  for (const auto& waiter : std::exchange(s.waiters, {}))
    if (const auto other = waiter.lock(); other && !other->ended && other->waitsFor.lock() == sequence)
      resume(other);
}

namespace {

/// Times are sums of many frames; a wait that is over but for a rounding error is over.
constexpr double rounding = 1e-6;

bool isOver(const RunningSequence& s) {
  // Keeps each wait to at least one frame, even seconds(0) or a condition that already holds.
  if (s.pausedInFrame == clock().frameNumber()) return false;
  switch (s.wait.until) {
    case Wait::Until::NextFrame:
      return true;
    case Wait::Until::GameTime:
      return clock().now() >= s.wakes - rounding;
    case Wait::Until::RealTime:
      return clock().realNow() >= s.wakes - rounding;
    case Wait::Until::Condition:
      return s.wait.condition();
    case Wait::Until::EndOfFrame:
      return false;
  }
  return false;
}

}  // namespace

void Sequences::resumeDue() {
  // Sequences started during this loop have already run to their first wait and are left for the
  // next call. Ended ones are erased only after the loop, so the indices hold.
  const std::size_t count = running_.size();
  for (std::size_t i = 0; i < count; ++i) {
    const auto& s = *running_[i];
    if (s.ended || (s.wait.until == Wait::Until::GameTime && s.wakes > clock().now() + rounding)) continue;
    const auto sequence = running_[i];
    bool over = false;
    // Where the check fails, the sequence ends instead of being asked again every frame.
    if (!log::guarded("sequence's wait", sequence->owner.get(), [&] { over = isOver(*sequence); }))
      end(*sequence);
    if (over) resume(sequence);
  }
  std::erase_if(running_, [](const auto& s) { return s->ended && !s->inside; });
}

void Sequences::resumeEndOfFrame() {
  const std::size_t count = running_.size();
  for (std::size_t i = 0; i < count; ++i)
    if (const auto sequence = running_[i];
        !sequence->ended && sequence->wait.until == Wait::Until::EndOfFrame)
      resume(sequence);
}

}  // namespace engine
