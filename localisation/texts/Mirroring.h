#pragma once

#include "core/Engine.h"
#include "core/language/Locale.h"

// Where the language is Arabic or Persian, screens that were laid out from left to right are turned round by
// these components on their elements.

/// Moves its element to the opposite side of its parent, and its text with it. One that reaches from side to
/// side changes its margins, and a grid begins on the other side.
class LTR_RTL_Arabic : public Component {
 public:
  bool IsTextDirectionChange = true;
  /// Turns the element itself round as well.
  bool IsDirectionChange = false;
  /// It holds words to be read, line after line, and not the name of something beside it: they begin at the
  /// right in Hebrew and Urdu as well, where the screens themselves stay as they are.
  bool isProse = false;
  /// It stands on the other side now, and its text begins there; a copy does so from the start.
  bool IsConvertedToArabic = false, isTextTurned = false;

  void ChangeAnchor();

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void OnLocaleChanged(Locale) { turnText(); }
  void turnText();
};

/// Base of those that turn an element round by a negative scale.
class Mirror : public Component {
 public:
  /// Seconds after it appears, when other things have found their places.
  float Delay = 0;
  /// It is turned round now; a copy is so from the start.
  bool IsDirectionChange = false;
  void ChangeDirection();

 protected:
  void onActive() override;
  void onInactive() override;
  virtual void turn() = 0;
  static void turnRound(Object& element);
};

/// A whole group: its children stay readable and change places.
class MirrorDirectionForAllChild : public Mirror {
 protected:
  void turn() override;
};

/// The same for the menu, whose question marks turn with it.
class MirrorDirectionForAllChildMainmenu : public Mirror {
 protected:
  void turn() override;
};

/// One element, which may have a place of its own then.
class MirrorDirectionForSingleObject : public Mirror {
 public:
  Vec3 PositionUpdate;

 protected:
  void turn() override;
};
