#pragma once

#include "core/Engine.h"

/// What the rooms of Zorbi's house know of each other. Its components have all of this as their own:
/// `ZorbiRoomAnimations::ZorbiState`, `FreindsRoomAnimations::FriendsIDleCoroutineRunning`. Everything
/// outlives a room screen; a new one calls `beginAtHome`.
struct RoomState {
  enum PresentRoom { ZorbiRoom, FriendsRoom, FamilyRoom };

  /// Where Zorbi is; on his way, the room that he has left.
  static inline PerGame<PresentRoom> ZorbiState = ZorbiRoom;
  /// He sets off to one of the side rooms, and takes so many seconds.
  static inline Event<float> ClickOnFamilyButtonEvent, ClickOnFriendsButtonEvent;
  /// He sets off for home.
  static inline Event<> CloseButtonPressedEvent;
  /// Off while he is busy: doors, instruments and friends wait.
  static inline PerGame<bool> ButtonsClickble = true;
  /// The friends dance. Whatever ends the dance clears it, or the child is locked in.
  static inline PerGame<bool> FriendsIDleCoroutineRunning = false;

  static void beginAtHome() {
    ZorbiState = ZorbiRoom;
    ButtonsClickble = true;
    FriendsIDleCoroutineRunning = false;
  }
};
