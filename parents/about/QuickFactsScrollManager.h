#pragma once

#include "core/Engine.h"
#include "engine/ui/PointerEvent.h"

/// A strip of pages of which one is seen. It turns them by itself, from the last one back to the first, and a
/// swipe turns one to either side. Each page is as wide as the strip, stands beside the one before it, and
/// takes touches.
class QuickFactsScrollManager : public Component,
                                public engine::DragBeginHandler,
                                public engine::DragHandler {
 public:
  // Of the template
  /// Has a dot for each page, with a look for the page that is seen and one for the others.
  Ref<Object> circlePanel;
  /// Seconds for which a page stays, and those of the first one.
  float rest = 5, first = 3;

  void OnSwipe(int direction);

  void onDragBegin(engine::PointerEvent& event) override;
  void onDrag(engine::PointerEvent& event) override;

 protected:
  void onActive() override;

 private:
  /// Those that are active.
  int pages() const;
  Sequence turnPages(float wait);
  void turnTo(int page, double duration);
  void showDots();

  int page_ = 0;
  float touchDownPos = 0;
  bool hasTurned_ = false;  // in this drag
};
