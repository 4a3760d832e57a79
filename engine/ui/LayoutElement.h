#pragma once

#include "engine/object/Object.h"

namespace engine {

/// What an object wishes from the row or column it stands in. The group gives it that size; without wishes,
/// or without this component, it keeps its own. An object that has nothing else holds a place free.
class LayoutElement : public Component {
 public:
  /// A negative number is no wish.
  static constexpr Vec2 none{-1, -1};

  /// How far it may be squeezed where room is short; otherwise not at all.
  Vec2 minimum() const { return minimum_; }
  void setMinimum(Vec2 size) { set(minimum_, size); }
  Vec2 preferred() const { return preferred_; }
  void setPreferred(Vec2 size) { set(preferred_, size); }
  /// Its share in the room that is left over, compared with the others'.
  Vec2 flexible() const { return flexible_; }
  void setFlexible(Vec2 share) { set(flexible_, share); }
  /// Takes no room, and stays where it is.
  bool ignored() const { return ignored_; }
  void setIgnored(bool on);

 protected:
  void onActive() override { changed(); }
  void onInactive() override { changed(); }

 private:
  void set(Vec2& wish, Vec2 value);
  void changed();
  Vec2 minimum_ = none, preferred_ = none, flexible_ = none;
  bool ignored_ = false;
};

}  // namespace engine
