/*
 * Keeps calls in one list until game time reaches their due time. Named operations and plain
 * actions both pass through add, which stamps the due time, a rising order and the present frame.
 * runDue drops calls whose receiver is gone or whose action is no longer wanted, then runs the due
 * ones by time and, at equal times, by order.
 */
#include "engine/time/DelayedCalls.h"

#include <algorithm>

#include "engine/object/Types.h"
#include "engine/time/Clock.h"

namespace engine {

void DelayedCalls::add(Call call, double delay) {
  call.due = clock().now() + std::max(delay, 0.0);
  call.order = ++made_;
  call.madeInFrame = clock().frameNumber();
  calls_.push_back(std::make_shared<Call>(std::move(call)));
}

void DelayedCalls::schedule(Component& receiver, std::string_view name, double delay, double interval) {
  const Operation* operation = receiver.type().operation(name);
  if (!operation) {
    log::error(receiver.print(), " has no operation \"", name, "\" to call later");
    return;
  }
  Call call;
  call.receiver = receiver;
  call.operation = operation;
  call.interval = interval;
  add(std::move(call), delay);
}

void DelayedCalls::once(Component& receiver, std::string_view operation, double delay) {
  schedule(receiver, operation, delay, -1);
}

void DelayedCalls::repeat(Component& receiver, std::string_view operation, double first, double interval) {
  schedule(receiver, operation, first, std::max(interval, 0.0));
}

void DelayedCalls::once(double delay, Action<> action) {
  Call call;
  call.action = std::move(action);
  add(std::move(call), delay);
}

void DelayedCalls::cancel(const Component& receiver, std::string_view operation) {
  std::erase_if(calls_, [&](const auto& call) {
    if (!call->operation || call->receiver != &receiver || call->operation->name != operation) return false;
    // The call may already stand in the list that runDue is working through, which erasing it here
    // doesn't reach; the flag makes runDue pass over it.
    call->cancelled = true;
    return true;
  });
}

bool DelayedCalls::pending(const Component& receiver, std::string_view operation) const {
  return std::any_of(calls_.begin(), calls_.end(), [&](const auto& call) {
    return call->operation && call->receiver == &receiver && call->operation->name == operation;
  });
}

void DelayedCalls::runDue() {
  constexpr double rounding = 1e-6;
  // Collected before any of them runs, because a call may itself schedule or cancel others and so
  // change calls_.
  std::vector<std::shared_ptr<Call>> due;
  std::erase_if(calls_,
                [](const auto& call) { return call->operation ? !call->receiver : !call->action.wanted(); });
  for (const auto& call : calls_)
    if (call->madeInFrame != clock().frameNumber() && call->due <= clock().now() + rounding)
      due.push_back(call);
  std::sort(due.begin(), due.end(), [](const auto& a, const auto& b) {
    return std::pair(a->due, a->order) < std::pair(b->due, b->order);
  });
  for (const auto& call : due) {
    if (call->cancelled || (call->operation && !call->receiver)) continue;
    // A single call leaves the list before it runs, so inside it pending no longer finds it.
    if (call->interval < 0)
      std::erase(calls_, call);
    else {
      // Counted from the due time and not from now, so lateness doesn't add up: due at 1.0 with an
      // interval of 0.5 and run at 1.03, it is next due at 1.5.
      call->due += call->interval;
      call->madeInFrame = clock().frameNumber();
    }
    if (call->operation)
      log::guarded(call->operation->name, call->receiver.get(),
                   [&] { call->operation->call(*call->receiver, {}); });
    else
      log::guarded("delayed call", call->action.whose(), [&] { call->action(); });
  }
}

}  // namespace engine
