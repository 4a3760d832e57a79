#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Action.h"

namespace engine {

struct Operation;

/// Calls by name, after a while: `once(*this, "OnCloseButtonPressed", 0.8)`. They belong to the component
/// that receives the call, whoever schedules it; they go on while it is inactive and end with its
/// destruction. Scheduling never replaces; cancelling removes all pending calls of that name. A delay of 0
/// means the next frame.
class DelayedCalls {
 public:
  void once(Component& receiver, std::string_view operation, double delay);
  void repeat(Component& receiver, std::string_view operation, double first, double interval);
  void cancel(const Component& receiver, std::string_view operation);
  bool pending(const Component& receiver, std::string_view operation) const;
  void once(double delay, Action<> action);
  void runDue();

 private:
  struct Call {
    Ref<Component> receiver;
    const Operation* operation = nullptr;
    Action<> action;
    double due = 0;
    double interval = -1;
    long order = 0;
    long madeInFrame = 0;
    bool cancelled = false;
  };
  void add(Call call, double delay);
  void schedule(Component& receiver, std::string_view operation, double delay, double interval);
  std::vector<std::shared_ptr<Call>> calls_;
  long made_ = 0;
};

DelayedCalls& delayedCalls();

inline void once(Component& c, std::string_view operation, double delay) {
  delayedCalls().once(c, operation, delay);
}
inline void repeat(Component& c, std::string_view operation, double first, double interval) {
  delayedCalls().repeat(c, operation, first, interval);
}
inline void cancel(const Component& c, std::string_view operation) { delayedCalls().cancel(c, operation); }
inline bool pending(const Component& c, std::string_view operation) {
  return delayedCalls().pending(c, operation);
}

}  // namespace engine
