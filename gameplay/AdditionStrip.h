#pragma once

#include "core/Engine.h"

class Round;

/// A product written as an addition: below 3 × 4 = ? stands 4 + 4 + 4. The child taps a part to hear it, or
/// the button beside the row to hear it all. It lies on the board of a Round, which writes and shows it.
class AdditionStrip : public Component {
 public:
  // Of the template: what the row is made of
  Ref<Object> tras_Number, tras_Plus;

  // Called by name
  void onBottomPanelObjectClick(Ref<Object> element);
  void onBottomPanelAllObjectClick();

  /// The number, so many times. It isn't seen yet, and takes the place of what stood there.
  void write(int number, int times);
  /// Of all that is written, as large as in the template.
  float width() const;
  Sequence show();
  void hide();
  /// Reads it out with the equation above: "two times one is just like one plus one equals two".
  Sequence explain(Ref<Object> equation);

 private:
  Round& round() const;
  Ref<Object> add(const Object& pattern);
  static void makeRoom(Object& part);
  std::vector<Ref<Object>> texts() const;
};
