#pragma once

#include "core/Engine.h"
#include "engine/object/World.h"

/// Base of the long-lived managers: one of each type, found or made on first use.
///
///   StackManager::Instance()->OnBackButtonPressed(true);
///
/// A manager without a creation step of its own gives its object the type's name, and one that is made while
/// another of its type is registered destroys its own object.
template <class T>
class Singleton : public Component {
 public:
  /// Never none: the registered one, else the first active one in the loaded scenes, else a new object with
  /// one.
  static Ref<T> Instance() {
    if (!registered()) registered() = engine::world().first<T>();
    if (!registered()) {
      // Registered by its own creation step or here, whichever comes first.
      T& made = Object::make("")->template add<T>();
      registered() = made;
      if (made.object().name().empty()) made.object().setName(made.GetComponentName());
    }
    return registered();
  }
  /// Is there one already? For those who must not make one, at the end of the program above all.
  static bool HasInstance() { return registered() || engine::world().first<T>(); }

  /// The type's name, as it stands between the parentheses of the component's printed form.
  std::string GetComponentName() const {
    const std::string printed = print();
    const std::size_t open = printed.find('('), close = printed.find(')', open);
    return printed.substr(open + 1, close - open - 1);
  }

 protected:
  void onCreate() override {
    object().setName(GetComponentName());
    if (registered() && registered() != static_cast<T*>(this)) return engine::destroy(object());
    registered() = static_cast<T&>(*this);
  }

 private:
  static Ref<T>& registered() {
    static Ref<T> instance;
    return instance;
  }
};
