#pragma once

#include <functional>

#include "engine/object/Component.h"
#include "engine/object/Log.h"

namespace engine {

/// Something to be done later, with the component on whose behalf it is done: once that component is gone it
/// does nothing. Made with `bind` inside a component, or with `unowned` where there is none: then it ends
/// with the game.
template <class... A>
class Action {
 public:
  Action() = default;
  Action(std::nullptr_t) {}
  template <class F>
  Action(Bound<F> bound) : owner_(bound.owner), owned_(true), run_(std::move(bound.run)), line_(bound.line) {}
  template <class F>
  Action(Unowned<F> free) : run_(std::move(free.run)), line_(free.line) {}

  explicit operator bool() const { return run_ != nullptr; }
  /// Does its owner still live, or without one the game?
  bool wanted() const { return run_ && (owned_ ? bool(owner_) : game_ == endedGames); }
  void operator()(A... arguments) const {
    if (wanted()) run_(arguments...);
  }
  bool owned() const { return owned_; }
  const Ref<Component>& owner() const { return owner_; }
  /// For the log.
  log::Whose whose() const { return {owner_.get(), line_}; }

 private:
  Ref<Component> owner_;
  bool owned_ = false;
  int game_ = endedGames;
  std::function<void(A...)> run_;
  std::source_location line_;
};

}  // namespace engine
