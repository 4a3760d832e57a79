#pragma once

#include "core/LiveInstance.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"

/// A drawn hand that shows what to do: it takes a pale copy of the right tile, carries it to where it belongs
/// and comes back, or taps or draws along a path, until the child acts. A mode makes it under itself when it
/// is needed; the newest one is the `Instance`.
class HandHelp_Gameplay : public Component, public LiveInstance<HandHelp_Gameplay> {
 public:
  // Of the template: the moving root, the hand on it, and the copy that it carries
  Ref<Object> hand_parent, hand_click, CurrentObject;
  // At rest, closing, holding
  Asset<engine::Picture> imgHand1, imgHand2, imgHand3;

  /// On a path it has just tapped there.
  static inline Event<Ref<Object>> OnTapShown;

  void ShowHelp(Ref<Object> starObject, Ref<Object> endObject);
  /// Taps the first, the next ones up to the last, and the first again, over and over. Each gives when it is
  /// tapped.
  void ShowHelpPath(std::vector<Ref<Object>> pathWaypoints);
  /// Draws a line from the first to the last without lifting its finger, over and over.
  void ShowHelpLine(std::vector<Ref<Object>> pathWaypoints);
  /// The hand is gone when this returns.
  void DisableHelp();

 protected:
  void onCreate() override { replaceInstance(*this); }
  void onActive() override;
  void onInactive() override;
  void onPause(bool paused) override;

 private:
  Sequence demonstrate(Ref<Object> tile, Ref<Object> target);
  Sequence carry(Ref<Object> tile, Ref<Object> target);
  Sequence follow(std::vector<Ref<Object>> way);
  Sequence draw(std::vector<Ref<Object>> way);
  void appearAt(const Object& stop);
  /// Over its middle, with the hand where the screen shows it whole.
  void standAt(const Object& stop);
  engine::Tween moveTo(const Object& stop, double seconds);
  float turnAt(const Object& stop) const;
  /// So many seconds, with a tap towards their end.
  Sequence waitAndTap(double time, Ref<Object> stop);
  /// Hidden, until the next demonstration begins.
  void rest();
  void setHand(const Asset<engine::Picture>& picture);
  void dressLike(const Object& tile);
  void setCopyAlpha(float alpha);
  void sortAboveBoard();
};
