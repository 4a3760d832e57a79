#pragma once

#include "playareas/room/SideRoom.h"

/// Zorbi's father, his mother, the baby and the cat. While nobody touches them, one after another tells about
/// himself.
class FamilyRoomAnimations : public SideRoom {
 public:
  FamilyRoomAnimations();
  Ref<engine::Skeleton> Cat;
  Clip LampSound, CurtainCloseSound, CurtainopenSound;

  void OnCatButtonClick();
  /// The curtains close when the lamp is switched on.
  void OnLampAndWidowButtonClick();

 protected:
  Sequence introduce() override;
  Sequence SetIDleAnimation() override;

 private:
  std::size_t next_ = 0;  // who tells something by himself
  bool IsLampon = false;
};
