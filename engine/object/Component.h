#pragma once

#include <source_location>
#include <string>
#include <string_view>

#include "engine/object/PerGame.h"
#include "engine/object/Ref.h"

namespace engine {

class Object;
class Component;
class Placement;
class Sequence;
class SequenceHandle;
class TypeInfo;

/// A function together with the component on whose behalf it runs; becomes an Action. The log names its line
/// when it fails.
template <class F>
struct Bound {
  Ref<Component> owner;
  F run;
  std::source_location line;
};
template <class F>
struct Unowned {
  F run;
  std::source_location line;
};
template <class F>
Unowned<F> unowned(F run, std::source_location line = std::source_location::current()) {
  return {std::move(run), line};
}

/// One behaviour of an object. The frame loop calls the notifications below, each guarded: what a handler
/// throws is logged, and ends only that handler.
///
/// Order: creation (once, when the object is first active in the hierarchy), active, first frame, every
/// frame, inactive, destruction. The first two run inside the call that makes, adds or activates; the first
/// frame never does, so whoever opens a screen can still set its fields.
class Component : public Referable {
 public:
  virtual ~Component();

  Object& object() const { return *object_; }
  Placement& placement() const;
  const TypeInfo& type() const { return *type_; }
  /// The object's name, a blank and the type in parentheses.
  std::string print() const;

  /// The component's own switch. Off, it gets no per-frame step; its sequences and delayed calls go on.
  bool enabled() const { return enabled_; }
  void setEnabled(bool on);
  /// Switched on, on an object that is active in the hierarchy.
  bool active() const;
  /// Removed from its object, though it still finishes this frame.
  bool doomed() const { return doomed_; }

  /// Runs the routine at once up to its first wait. It ends for good when this component's object becomes
  /// inactive or is destroyed. By its name every copy of it on this component can be stopped.
  SequenceHandle start(Sequence routine, std::string_view name = {});
  void stop(std::string_view name);
  void stopAll();

  /// Makes a callback that dies with this component.
  template <class F>
  Bound<F> bind(F run, std::source_location line = std::source_location::current()) {
    return {Ref<Component>(this), std::move(run), line};
  }

 protected:
  Component() = default;

  virtual void onCreate() {}
  virtual void onActive() {}
  virtual void onFirstFrame() {}
  /// A component that leaves this as it is gets no further steps.
  virtual void onFrame() { steps_ = false; }
  virtual void onInactive() {}
  virtual void onDestroy() {}
  /// The app is paused (minimised, hidden) or goes on.
  virtual void onPause(bool /*paused*/) {}
  virtual void onFocus(bool /*focused*/) {}
  /// The size of the object's own rectangle has changed.
  virtual void onSizeChange() {}
  /// A child was added, moved, removed, shown, hidden or resized, or a component removed.
  virtual void onChildrenChange() {}

 private:
  friend class Object;
  friend class World;
  friend class Types;

  Object* object_ = nullptr;
  const TypeInfo* type_ = nullptr;
  long activation_ = 0;  // when it became active, counted over all components
  std::uint32_t slot_ = 0;
  bool enabled_ = true;
  bool listed_ = false;      // stands among the active ones of its type
  bool created_ = false;     // the creation step has run
  bool ended_ = false;       // the destruction step has run
  bool toldActive_ = false;  // the active step has run, the inactive one is due
  bool firstFrameDue_ = false;
  bool firstFrameDone_ = false;
  bool steps_ = true;      // wants per-frame steps, as far as known
  bool stepping_ = false;  // stands in the list of per-frame steps
  bool doomed_ = false;
};

using MakeComponent = std::unique_ptr<Component> (*)();
template <class T>
std::unique_ptr<Component> makeComponent() {
  return std::make_unique<T>();
}

}  // namespace engine
