#pragma once

#include "core/Engine.h"

/// For a component that others reach while it lives: the first one made, until it is gone, or the newest one.
///
///   if (const auto host = GamePlayUI::Instance()) host->SetSafeAreaConformY();
template <class T>
class LiveInstance {
 public:
  static const Ref<T>& Instance() { return instance(); }

 protected:
  /// In the creation step.
  void takeInstance(T& self) {
    if (!instance()) instance() = self;
  }
  /// The same, where every board brings one: the board that comes counts, not the one that leaves.
  void replaceInstance(T& self) { instance() = self; }

 private:
  static Ref<T>& instance() {
    static Ref<T> live;
    return live;
  }
};
