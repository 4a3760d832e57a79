/*
 * Makes the components of the play areas known to the engine's type registry, with the fields and
 * operations it may reach by name. registerPlayAreaTypes is the way in and calls one function for
 * each group, the garden's being defined elsewhere. Base types are added before those that inherit
 * them: CharacterManager in registerHouse, then the rooms built on it. The members are given as
 * pointers, so renaming one without changing its entry here stops the build.
 */
#include "engine/object/Types.h"

#include "engine/ui/GraphicType.h"
#include "playareas/PlaceMusic.h"
#include "playareas/room/ChangeSpriteOnEvent.h"
#include "playareas/room/FamilyRoomAnimations.h"
#include "playareas/room/FreindsRoomAnimations.h"
#include "playareas/room/Resident.h"
#include "playareas/room/RoomDoor.h"
#include "playareas/room/RoomProp.h"
#include "playareas/room/ZorbiRoomAnimations.h"
#include "playareas/room/ZorbiRoomAudioController.h"
#include "playareas/room/ZorbiRoomCharacterAnimations.h"
#include "playareas/room/ZorbiRoomRewamp.h"
#include "playareas/room/ZorbiTouchController.h"

// Declared outside the unnamed namespace below; inside it, this would be another function, one
// without a definition.
void registerGardenTypes(engine::Types& types);

namespace {

/// What the three rooms share.
void registerHouse(engine::Types& types) {
  using Person = CharacterManager::SpineCharcterInfo;
  // Added ahead of CharacterManager, whose "character" items are kept in _Characters. The nested
  // type gets its name spelled out.
  types.add<Person>("SpineCharcterInfo")
      .fields<&Person::skeletonGraphic, &Person::AnimatioName, &Person::audioClip>();
  types.add<CharacterManager>()
      .items("character", &CharacterManager::_Characters)
      .fields<&CharacterManager::audioSource>()
      .operations<&CharacterManager::ChacterButtonClick>();
  // Only touch is an operation. Other methods, such as play and nudge, are called straight from
  // the code of the rooms and need no entry.
  types.add<RoomProp>()
      .fields<&RoomProp::animator, &RoomProp::states, &RoomProp::sounds, &RoomProp::drawsSound,
              &RoomProp::shutFor, &RoomProp::always, &RoomProp::gated, &RoomProp::idleAfterSound,
              &RoomProp::idleAfterTouch, &RoomProp::onTouch>()
      .operations<&RoomProp::touch>();
  // These texts are the names of the three ways; a way added to the enum needs its own line here
  // to have one.
  types.values<RoomDoor::Way>({{"Home", RoomDoor::Way::Home},
                               {"Family", RoomDoor::Way::Family},
                               {"Friends", RoomDoor::Way::Friends}});
  types.add<RoomDoor>().fields<&RoomDoor::to>().operations<&RoomDoor::open>();
  // The operation open passes the pressed button on to ZorbiRoomRewamp, which is why
  // OnClickToyGarden doesn't appear in that type's entry below.
  types.add<GardenDoor>()
      .fields<&GardenDoor::AlertICon, &GardenDoor::DownloadICon, &GardenDoor::ProgressIcon>()
      .operations<&GardenDoor::open>();
  types.add<ZorbiRoomRewamp>().fields<&ZorbiRoomRewamp::Whitetransition, &ZorbiRoomRewamp::gate>();
  types.add<ZorbiRoomAudioController>().fields<&ZorbiRoomAudioController::audioSource>();
}

void registerZorbi(engine::Types& types) {
  using Zorbi = ZorbiRoomCharacterAnimations;
  // Holds what is set from outside: the skeleton, the objects that shut the room, and the sounds.
  // ZorbiIdleAnimCounter is left out because it changes while he plays, and the private flags
  // couldn't be named here at all. There are no operations, since a finger reaches him through
  // ZorbiTouchController.
  types.add<Zorbi>()
      .fields<&Zorbi::ZorbiCCSkelton, &Zorbi::BlockImage, &Zorbi::BigBlockImage, &Zorbi::Radio, &Zorbi::notes,
              &Zorbi::audioSource, &Zorbi::_TrumpetSound, &Zorbi::_TrumpetSound_2, &Zorbi::_SexophoneSound,
              &Zorbi::_FluteSound, &Zorbi::_Front_BugalSound_1, &Zorbi::_Front_BugalSound_2,
              &Zorbi::Touch_Hi_iam_Zorbi, &Zorbi::Touch_Hi, &Zorbi::DoyouRemeber, &Zorbi::IamZorbi,
              &Zorbi::Laugh_bestfrd, &Zorbi::Laugh_always>();
  using Room = ZorbiRoomAnimations;
  // The operations are the handlers of the things in the room. The coroutines they start, such as
  // take and dance, are left out, because they rely on the checks and locks the handlers make
  // first.
  types.add<Room>()
      .inherit<CharacterManager>()
      .fields<&Room::Content, &Room::CenterOfFamily, &Room::CenterOfFriends, &Room::BackButton,
              &Room::ZorbiRoomBottompanel, &Room::HappyWalk, &Room::music, &Room::chestDrawer, &Room::sparkle,
              &Room::MonkeyAnimator, &Room::DanceSound, &Room::juggleSound, &Room::Blowing_Whistle,
              &Room::AppearSound, &Room::MonkeyjumpSound, &Room::PotSounds, &Room::Zo_N_ROLF,
              &Room::Tummy_Hand_1, &Room::Point_Laugh, &Room::Point_Laugh_Flip>()
      .operations<&Room::OnCloseButtonPressed, &Room::ClickonDrawerButton, &Room::OnpotButtonClick,
                  &Room::_OnPointerDown, &Room::OnMusicInstruMentCalled, &Room::OnClickOfDanceButton>();
  using Touch = ZorbiTouchController;
  // Goes through addGraphic because the type derives from engine::Graphic. It needs no operations:
  // touches and keys come in through the handler interfaces it overrides.
  engine::addGraphic<Touch>(types)
      .fields<&Touch::body, &Touch::audioSource, &Touch::Touch_Face_Left, &Touch::Touch_Face_Right,
              &Touch::Touch_Face_Mid, &Touch::Touch_Face_Fun, &Touch::Touch_Left_Hand, &Touch::Touch_Left_Leg,
              &Touch::Touch_left_Leg2, &Touch::Touch_Left_Leg_Jump, &Touch::Touch_Right_Leg,
              &Touch::Touch_Right_Leg2, &Touch::Touch_Right_Leg_Jump, &Touch::Touch_Tummy1,
              &Touch::Touch_Tummy3, &Touch::Touch_Tummy4, &Touch::Saying_No, &Touch::Saying_No_2>();
}

void registerSideRooms(engine::Types& types) {
  types.add<Resident>().fields<&Resident::pastimes, &Resident::sounds>().operations<&Resident::answer>();
  types.add<ChangeSpriteOnEvent>()
      .fields<&ChangeSpriteOnEvent::lstofImages, &ChangeSpriteOnEvent::Clip>()
      .operations<&ChangeSpriteOnEvent::OnImageChangebuttonClick>();
  // Stands before the family's and the friends' room, which both inherit it and through it
  // CharacterManager. Their own entries therefore list only what each adds.
  types.add<SideRoom>()
      .inherit<CharacterManager>()
      .fields<&SideRoom::Bottompanel, &SideRoom::voices>()
      .operations<&SideRoom::OnClickonPhotoFrame>();
  using Family = FamilyRoomAnimations;
  types.add<Family>()
      .inherit<SideRoom>()
      .fields<&Family::Cat, &Family::LampSound, &Family::CurtainCloseSound, &Family::CurtainopenSound>()
      .operations<&Family::OnCatButtonClick, &Family::OnLampAndWidowButtonClick>();
  using Friends = FreindsRoomAnimations;
  // Has no operations of its own, only the fields that the friends' room adds.
  types.add<Friends>()
      .inherit<SideRoom>()
      .fields<&Friends::DanceLoopSound, &Friends::notes, &Friends::toys>();
}

}  // namespace

void registerPlayAreaTypes(engine::Types& types) {
  types.add<PlaceMusic>().fields<&PlaceMusic::clip>();
  // Comes before the next two calls, as it adds the CharacterManager they inherit from.
  registerHouse(types);
  registerZorbi(types);
  registerSideRooms(types);
  registerGardenTypes(types);
}
