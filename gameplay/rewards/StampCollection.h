#pragma once

#include "gameplay/rewards/Reward.h"

/// A book with the prints of earlier visits. Three stamps stand on free places: the child taps one, which
/// leaves its print there for good.
class StampCollection : public Reward {
 public:
  // Of the template
  GamePlaySounds::Clip StampSound, StickerDropSound;

  /// One of the stamps has been tapped.
  void OnDragObjectEnd(Ref<Object> panel);
  /// The ink splashes; the pad has the name of its colour.
  void onPadTouched(engine::PointerEvent& event);
  void onBookTouched(engine::PointerEvent& event) { nudge(slots(), event); }

 protected:
  void onFirstFrame() override;

 private:
  Sequence enter();
  void SetStampsData();
  void offerStamps();
  std::vector<Ref<Object>> slots() const;
  std::vector<Ref<Object>> freeSlots() const;
  void SpineAnimation();
  Sequence DropStamp(Ref<Object> slot);
  /// Leaves the print of this number there; false when there is none.
  static bool print(Object& slot, const std::string& number);

  bool IsStempCollect = false;
  std::vector<Ref<Object>> ListOfStampObject;  // what the child can choose from
  Ref<Object> StampHelp, StampParticles;
};
