#pragma once

#include "core/Engine.h"
#include "engine/ui/ScrollView.h"

/// A scroll view inside others: a drag along the axis that it doesn't scroll goes to all that stand around
/// it, so that a child can swipe either way.
class ScrollHandler : public engine::ScrollView {
 public:
  void onPotentialDrag(engine::PointerEvent& event) override;
  void onDragBegin(engine::PointerEvent& event) override;
  void onDrag(engine::PointerEvent& event) override;
  void onDragEnd(engine::PointerEvent& event) override;

 private:
  template <class Handler>
  void tellAbove(void (Handler::*notification)(engine::PointerEvent&), engine::PointerEvent& event);
  /// From the start of a drag that isn't this view's own to its end.
  bool routeToParent = false;
};
