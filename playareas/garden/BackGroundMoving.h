#pragma once

#include "core/LiveInstance.h"
#include "core/looks/SceneryStrip.h"
#include "core/screens/ScreenManners.h"
#include "engine/ui/ScrollView.h"

enum class CharacterName;

/// The frame of the garden's screen, beside its scroll view: what is far away passes slower than the grass, a
/// toy comes into view when somebody plays on it, mushrooms and flowers are carried about, and the way out
/// leads back to Zorbi's room.
class BackGroundMoving : public Component, public LiveInstance<BackGroundMoving>, public ScreenManners {
 public:
  // Of the template
  /// What lies behind the garden, each with its own nearness.
  std::vector<Ref<SceneryStrip>> distance;

  /// The garden's scroll view.
  static inline Ref<engine::ScrollView> scrollHandler;
  /// May the child scroll the garden? Not while a friend is in the hand, or it moves by itself.
  static void EnableDisbaleScrollHandle(bool IsEnable);

  /// Scrolls until a toy is seen whole, with room for who plays beside it: from the left edge or the right.
  void SnapObjectToScreenEdge(const Ref<Object>& objectRect, bool alignLeft, CharacterName characterName);

  /// The same for a place on the garden, as fast as a child can follow.
  void bringToMiddle(float x);

  // Mushrooms and flowers, one at a time: bound to their pointer notifications
  void ObjectBeginDragging(engine::PointerEvent& event);
  void ObjectDrgging(engine::PointerEvent& event);
  void ObjectEndDrag(engine::PointerEvent& event);

  void OnBackButtonPressed(Ref<Object> button);
  Back goBack() override;

 protected:
  void onCreate() override { takeInstance(*this); }
  void onActive() override;
  void onInactive() override;

 private:
  void passDistance(Vec2);
  void scrollTo(float left, double seconds);
  Sequence leave();
  Object& lineBelow(const Object& prop) const;

  float passed_ = 0;  // of the garden, as the distance knows it
  Ref<Object> DraggedObject;
  int finger_ = 0;
  Vec2 offset;  // from the finger to the prop
};
