/*
 * Runs the screen of the house from its first frame until the garden takes its place. The doors
 * are drawn by showDoors from two facts, whether the garden's screen is there and whether its pack
 * is requested, so it is called again whenever one of them may have changed. A press goes through
 * OnClickToyGarden, which either starts SpawnnewCCScreen or asks for the pack. The menu's music is
 * switched off in onActive and back on in onInactive.
 */
#include "playareas/room/ZorbiRoomRewamp.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/PressedButton.h"
#include "core/screens/ScreenPreparation.h"
#include "core/screens/StackManager.h"
#include "core/storage/FreeSpace.h"
#include "engine/object/Log.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "playareas/room/RoomProp.h"
#include "playareas/room/RoomState.h"
#include "playareas/room/ZorbiRoomCharacterAnimations.h"

using namespace engine;
using Content = AssetDeliveryGoogleController;

namespace {
// SpawnnewCCScreen writes 1 here when the garden opens; a missing value counts as 0, and the doors
// then show ReadyNew.
constexpr const char* gardenWasOpen = "ISZorbiGardenOpen";
}

void GardenDoor::open(Ref<Object> button) { ZorbiRoomRewamp::Instance()->OnClickToyGarden(button); }

void ZorbiRoomRewamp::onActive() {
  Content::OnZorbiGardenBundleDownload.add(this, &ZorbiRoomRewamp::DowloadComplete);
  BackgroundMusicController::Instance()->BackgroundSource->setEnabled(false);
}

void ZorbiRoomRewamp::onInactive() {
  Content::OnZorbiGardenBundleDownload.remove(this, &ZorbiRoomRewamp::DowloadComplete);
  // Once all of it is gone, so is what only the house needs.
  delayedCalls().once(0.5, unowned([] { releaseUnused(); }));
  // Not while the program ends.
  if (!BackgroundMusicController::HasInstance()) return;
  const Ref<AudioSource> music = BackgroundMusicController::Instance()->BackgroundSource;
  if (!music) return;
  music->setEnabled(true);
  if (AudioManager::HasInstance() && AudioManager::Instance()->MusicStatus) music->play();
}

void ZorbiRoomRewamp::onFirstFrame() {
  const Content::OnDemandBundle& garden = Content::zorbiGarden();
  // A downloaded pack needs neither connection nor space, so those are asked for only when it
  // still has to be fetched.
  const auto canCome = [&garden] {
    return packs().isDownloaded(garden.pack) ||
           (packs().isOffered(garden.pack) &&
            InternetConnectionController::Instance()->IsInternetAvailable() &&
            !FreeSpace::ISRunningLowMemory(FreeSpace::storageReuiredZorbiGarden));
  };
  // It arrives also when the child has left the room meanwhile.
  if (!StackManager::hasScreen(gardenScreen) && !garden.isRequested && canCome())
    Content::Instance()->start(Content::Instance()->LoadZorbiGardenBundle());
  showDoors();
}

void ZorbiRoomRewamp::showDoors() {
  const Content::OnDemandBundle& garden = Content::zorbiGarden();
  const bool isHere = StackManager::hasScreen(gardenScreen);
  using State = GardenDoor::State;
  const State state = isHere ? preferences().number(gardenWasOpen, 0) != 0 ? State::Ready : State::ReadyNew
                      : garden.isRequested ? State::Requesting
                                           : State::NotOnDevice;
  // Hidden doors must be included: the line below may have switched them off earlier, and they
  // couldn't come back otherwise.
  for (const Ref<GardenDoor>& door : object().getAllBelow<GardenDoor>(Inactive::Include)) {
    door->object().setActive(isHere || packs().isOffered(garden.pack));
    door->show(state);
  }
}

// The result goes only into the log; the doors read the state anew, so success and failure take
// the same way.
void ZorbiRoomRewamp::DowloadComplete(bool isSucess) {
  log::trace("the garden ", isSucess ? "is here" : "didn't arrive");
  showDoors();
}

void ZorbiRoomRewamp::OnClickToyGarden(Ref<Object> button) {
  // This has to come before the check below. While he tells his name ButtonsClickble is false, and
  // stopMusing sets it again, so the same press can still open the garden.
  if (const auto zorbi = ZorbiRoomCharacterAnimations::Instance()) zorbi->stopMusing();
  if (!RoomState::ButtonsClickble || RoomState::FriendsIDleCoroutineRunning || !pressed(button, 1))
    return RoomProp::nudge(button);
  if (StackManager::hasScreen(gardenScreen)) {
    // In a side room nobody sees the gate: there the light comes out of the button.
    if (RoomState::ZorbiState != RoomState::ZorbiRoom)
      Whitetransition->placement().setWorldPosition(button->placement().worldPosition());
    // A second press during the opening replaces the running sequence, so two of them never spawn
    // the garden twice.
    stop("SpawnnewCCScreen");
    start(SpawnnewCCScreen(), "SpawnnewCCScreen");
    return;
  }
  Content::Instance()->bring(Content::zorbiGarden());
  showDoors();
}

Sequence ZorbiRoomRewamp::SpawnnewCCScreen() {
  gate->play("Open");
  co_await prepareScreen(gardenScreen, 0.3f);
  Content::Instance()->dropDamaged(Content::zorbiGarden());
  // The screen was there at the press, but dropDamaged may have taken it away since. Nothing is
  // locked yet at this point, so the gate can close, the pack is asked for again and the room
  // stays usable.
  if (!StackManager::hasScreen(gardenScreen)) {
    gate->play("Rest");
    Content::Instance()->bring(Content::zorbiGarden());
    showDoors();
    co_return;
  }
  RoomState::ButtonsClickble = false;
  preferences().set(gardenWasOpen, 1);
  co_await tweenScale(Whitetransition, 50, 0.3).ease(Ease::Linear).end();
  RoomState::ZorbiState = RoomState::ZorbiRoom;
  // Leaving this screen makes onInactive switch the same source on again, so its volume is taken
  // down beforehand.
  BackgroundMusicController::Instance()->BackgroundSource->setVolume(0);
  StackManager::Instance()->SpawnUIScreen(gardenScreen);
  // From below the garden, so that the menu isn't seen between them.
  StackManager::Instance()->RemoveScreen(object());
}
