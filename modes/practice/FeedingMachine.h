#pragma once

#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

/// The machine that feeds Zorbi. Three things to eat wait on its belt. When it runs, lever, wheels, belt and
/// teeth move together, and the pad before the belt throws the first one into his mouth. After a wrong answer
/// it rattles. All the while its eyes follow the tile that the child holds.
class FeedingMachine : public Component {
 public:
  // Of the template
  Ref<Object> EntireMachine, Gear1, Gear2, Gear3;
  Ref<engine::RawImage> _movingMachinePart;
  /// With "pos1", which is eaten next, "pos2" and "pos3".
  Ref<Object> FoodContainer, lionMouth;
  std::vector<Asset<engine::Picture>> Vegies;
  /// What Zorbi makes a face at.
  Asset<engine::Picture> greens;
  /// How far the belt runs for one place, in its tiles.
  float lastXOffset = 0, offset = 15;

  /// Its lever, its eyes, or food that waits: it answers with a wobble. Called by name.
  void onPartClick(Ref<Object> part);
  /// The lever goes down, and the lamp lights.
  void switchOn();
  Sequence AnimateMachineandZorbiforFood();
  /// With some of what stands on its board.
  void ShakeMachineOnWrong(const std::vector<Ref<Object>>& board);
  bool servesGreens() const;
  /// Nobody, when it is let go.
  void watch(Ref<Object> tile) { watched_ = tile; }

 protected:
  void onActive() override;
  void onFirstFrame() override;
  void onFrame() override;

 private:
  Ref<Object> food(int place) const { return FoodContainer->child("pos" + std::to_string(place)); }
  Ref<Object> part(const char* name) const { return EntireMachine->child(name); }
  void show(Object& food, std::size_t picture) const;
  void StartMoveAnimationCallBack();
  void MoveGearOnRight();
  void switchOff();
  bool isOn() const { return part("LampOn")->activeSelf(); }
  Sequence throwToZorbi(Ref<Object> food);
  void shake(const Ref<Object>& part);
  /// What still shakes is back in its place.
  void calmDown();
  Sequence blink();

  struct Shaking {
    engine::Tween tween;
    Ref<Object> part;
    Vec2 rest;
  };
  std::vector<Shaking> shaking_;
  Ref<Object> watched_;
  std::size_t count = 0;
};
