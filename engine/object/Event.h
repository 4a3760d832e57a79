#pragma once

#include <algorithm>
#include <cstring>
#include <vector>

#include "engine/object/Action.h"

namespace engine {

/// A list of listeners that are called at once, in the order added. Listeners may add, remove, destroy and
/// raise again: a raise goes over the list as it was when it began, and leaves out whose owner has gone for
/// good.
template <class... A>
class Event {
 public:
  /// Calls `(owner->*handler)(…)` at every raise; added twice, it is called twice.
  template <class Owner, class C>
  void add(Owner* owner, void (C::*handler)(A...),
           std::source_location line = std::source_location::current()) {
    const auto call = [owner, handler](A... a) { (owner->*handler)(a...); };
    listeners_.push_back({owner->bind(call, line), Key(handler)});
  }
  void add(Action<A...> action) { listeners_.push_back({std::move(action), {}}); }

  /// Takes off one listener that was added with the same owner and handler; without one, does nothing.
  template <class Owner, class C>
  void remove(Owner* owner, void (C::*handler)(A...)) {
    const Key key(handler);
    const auto same = [&](const Listener& l) {
      return l.key == key && l.action.owner() == static_cast<Component*>(owner);
    };
    if (auto found = std::find_if(listeners_.begin(), listeners_.end(), same); found != listeners_.end())
      listeners_.erase(found);
  }
  void removeAll() { listeners_.clear(); }

  bool hasListeners() const {
    return std::any_of(listeners_.begin(), listeners_.end(),
                       [](const Listener& l) { return l.action.wanted(); });
  }

  void raise(A... arguments) {
    if (listeners_.empty()) return;
    std::erase_if(listeners_, [](const Listener& l) { return !l.action.wanted(); });
    const std::vector<Listener> now = listeners_;
    for (const Listener& listener : now)
      log::guarded("event listener", listener.action.whose(), [&] { listener.action(arguments...); });
  }

 private:
  /// A member function's address as plain bytes, so that handlers of different classes can be compared.
  struct Key {
    Key() = default;
    template <class Handler>
    explicit Key(Handler handler) {
      std::memcpy(bytes, &handler, sizeof handler);
    }
    friend bool operator==(const Key&, const Key&) = default;
    unsigned char bytes[16] = {};
  };
  struct Listener {
    Action<A...> action;
    Key key;
  };
  std::vector<Listener> listeners_;
};

}  // namespace engine
