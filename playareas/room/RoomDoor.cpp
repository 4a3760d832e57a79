/*
 * Hands a press on a door to the live ZorbiRoomAnimations, which decides whether he may go; the
 * button goes along to answer.
 */
#include "playareas/room/RoomDoor.h"

#include "playareas/room/ZorbiRoomAnimations.h"

void RoomDoor::open(Ref<Object> button) {
  const Ref<ZorbiRoomAnimations>& house = ZorbiRoomAnimations::Instance();
  switch (to) {
    case Way::Home:
      return house->OnCloseButtonPressed(button);
    case Way::Family:
      return house->OnClickOfFamilyButton(button);
    case Way::Friends:
      return house->OnClickOfFriendsButton(button);
  }
}
