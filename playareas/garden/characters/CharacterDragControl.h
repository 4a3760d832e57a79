#pragma once

#include <optional>

#include "engine/ui/PointerEvent.h"
#include "gameplay/ShuffledBag.h"
#include "playareas/garden/ICharacter.h"
#include "playareas/garden/characters/Dangling.h"
#include "playareas/garden/characters/Flight.h"

class GardenStateInfo;
class IdleWalkingActivity;

/// A friend in the child's hand: grabbed by the head or the tummy, carried through the garden, thrown, set
/// down on a lawn or on a toy that beckons. However he is let go, he comes to stand on his feet, awake.
///
/// His object stands on one of the garden's lines, or sits in a toy, or hangs in the hand before everything.
class CharacterDragControl : public Component,
                             public ICharacter,
                             public engine::PointerDownHandler,
                             public engine::PointerClickHandler,
                             public engine::DragBeginHandler,
                             public engine::DragHandler,
                             public engine::DragEndHandler {
 public:
  // Of the template
  /// Before everything else, as large as the view: there he hangs while he is carried.
  Ref<Object> hand;
  /// Lies on the ground where he would come down.
  Ref<Object> shadow;

  Object& CharacterTransform() const override { return object(); }
  engine::Skeleton& CharcterSkeleton() const override { return *object().get<engine::Skeleton>(); }
  Status CurrentStatus() const override { return status_; }
  void setCurrentStatus(Status status) override;
  void SetRayCastStatus(bool on) override;
  bool isInScreen() const override;
  void standInGarden() override;

  void onPointerDown(engine::PointerEvent& event) override;
  void onPointerClick(engine::PointerEvent& event) override;
  void onDragBegin(engine::PointerEvent& event) override;
  void onDrag(engine::PointerEvent& event) override;
  void onDragEnd(engine::PointerEvent& event) override;

 protected:
  /// How he comes into the garden; ends with `standInGarden`. The child may grab him before.
  virtual Sequence intro() = 0;

  /// From here on the child's eyes go with him, until the garden goes another way: a finger scrolls it, or
  /// carries somebody.
  void beFollowed();
  /// Moves the garden on for as long as he is followed.
  void takeEyesAlong(float way) const;

  void onCreate() override { arrive(); }
  void onFirstFrame() override;
  void onFrame() override;
  void onInactive() override;

 private:
  void hang(float time);
  float scrollAtEdge(float time) const;
  void lookForToy();
  void letFly(Vec2 speed);
  void fly(float time);
  void keepInSight(float time) const;
  void land(const Flight& flight);
  void skid(float way);
  Sequence comeToRest(bool heavily, int somersaults);
  std::string landingClip(int somersaults);
  void setDizzy(bool on);
  Object& lineFor(Vec2 feet, Vec2 speed) const;
  void showShadow(const Object& line, Vec2 feet);
  void hideShadow();
  /// His place in the garden's coordinates.
  Vec2 feet() const;
  /// Of the canvas that he is drawn on, where he stands on the path.
  float unit() const;

  /// One at a time.
  static inline Ref<CharacterDragControl> inHand_;
  /// Whom the child's eyes follow, and where the garden lies with him.
  static inline Ref<CharacterDragControl> followed_;
  static inline float followedTo_ = 0;

  Status status_ = Status::Intro;
  // In the hand
  std::optional<Dangling> dangling_;
  static constexpr int nobody = -2;  // the mouse is -1
  int pressed_ = nobody;
  bool byHead_ = false;
  /// On the screen, in layout units.
  Vec2 finger_;
  /// Where the finger holds him, seen from his feet; it slides to where he hangs well.
  Vec2 grip_, goodGrip_;
  Ref<GardenStateInfo> toy_;
  // In the air
  std::optional<Flight> flight_;
  Ref<Object> landing_;
  ShuffledBag moods_{{"", "_Laugh", "_Again"}};
  bool isDizzy_ = false;
};
