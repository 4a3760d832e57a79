#pragma once

#include "core/Engine.h"
#include "engine/ui/ScrollView.h"

/// On a scroll view whose content is a row, or a column, of equal things. They are switched on when they
/// first come into view, so that only the pictures that somebody has seen are loaded. A row moves on by as
/// many as are in view: at its arrows or dots, and by itself if it is to.
class ScrollHandlerZorbiFriends : public Component {
 public:
  // Of the template
  /// Seconds until it moves on by itself; 0 for one that waits.
  float instNextAnimationTime = 0;
  /// The style "dots"; may be none.
  Ref<Object> dots;

  // Arrows show what lies where they point.
  void showLeft();
  void showRight();
  /// To its next part, and from its end back to its beginning; called by name as well.
  void MoreAppsAnimationMove();
  /// Of the scroll view.
  void OnValueChanged_Scroll();

 protected:
  void onActive() override;
  void onFirstFrame() override { OnValueChanged_Scroll(); }
  void onSizeChange() override;

 private:
  engine::ScrollView& view() const { return *object().get<engine::ScrollView>(); }
  /// How many things are in view, and how many lie before it.
  float inView() const;
  float before() const;
  int pages() const;
  int page() const;
  void moveBy(int pages);
  void waitAgain();
  void showDots();
};
