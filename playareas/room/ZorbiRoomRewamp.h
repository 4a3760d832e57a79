#pragma once

#include "core/LiveInstance.h"
#include "engine/animation/Animator.h"
#include "playareas/room/GardenDoor.h"

/// The screen of Zorbi's house. It owns the ways into the garden, fetches the garden's pack, and keeps the
/// menu's music quiet while somebody is here.
class ZorbiRoomRewamp : public Component, public LiveInstance<ZorbiRoomRewamp> {
 public:
  /// Grows over all before the garden opens.
  Ref<Object> Whitetransition;
  /// Of the garden's fence; it swings open.
  Ref<engine::Animator> gate;

  void OnClickToyGarden(Ref<Object> button);

 protected:
  void onCreate() override { replaceInstance(*this); }
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  void DowloadComplete(bool isSucess);
  void showDoors();
  Sequence SpawnnewCCScreen();
};
