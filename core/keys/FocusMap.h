#pragma once

#include "core/Engine.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"

/// Where the arrow keys lead on a screen, as the eye sees it. Left and right follow the lines as one reads
/// them, and go on to the next line; up and down lead to what lies nearest. At its ends the way begins anew.
/// A list that scrolls is gone through to its end before the way leads out of it.
///
/// It holds what a finger could press now, or after some scrolling: what is covered, locked or switched off
/// isn't there.
class FocusMap {
 public:
  using Controls = std::vector<Ref<engine::Selectable>>;
  using Side = engine::Selectable::Side;
  /// Tags: of controls where the highlight begins, of those that it only comes to when asked, and of what it
  /// frames in a control's place.
  static constexpr std::string_view first = "FocusFirst", last = "FocusLast", frame = "FocusFrame";

  /// Places are compared as they lie on this screen.
  FocusMap(const Object& screen, const Controls& controls, bool readsFromRight);

  bool holds(const engine::Selectable& control) const;
  /// None where there is no other in that direction.
  Ref<engine::Selectable> next(const engine::Selectable& from, Side side) const;
  /// Where the highlight begins.
  Ref<engine::Selectable> begin() const;

 private:
  struct Spot {
    Ref<engine::Selectable> control;
    engine::Rect place;
    /// The list that it lies in, and whether it can be seen there without scrolling.
    Ref<engine::ScrollView> list;
    bool seen = true;
  };
  static bool canBeTouched(const Spot& spot);
  void sortAsRead(const Object& screen);
  Ref<engine::Selectable> nearest(const Spot& from, bool upwards) const;

  std::vector<Spot> spots_;
  bool readsFromRight_;
};
