#pragma once

#include "core/LiveInstance.h"
#include "core/screens/ScreenManners.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "gameplay/ShuffledBag.h"
#include "playareas/PlaceMusic.h"
#include "playareas/room/CharacterManager.h"

/// Zorbi's own room, in the middle of the house, and his walks through all three: to his family on the left,
/// to his friends on the right, and home. The house scrolls along with him. The side rooms hear of each walk
/// by the events of RoomState.
class ZorbiRoomAnimations : public CharacterManager,
                            public LiveInstance<ZorbiRoomAnimations>,
                            public ScreenManners {
 public:
  /// Where he stops, from the middle of a side room.
  float ZorbiMovingoffsetFrinds = 330, ZorbiMovingoffsetFamily = 280;
  /// The whole house, and the side rooms in it.
  Ref<Object> Content, CenterOfFamily, CenterOfFriends;
  Ref<engine::Button> BackButton;
  Ref<Object> ZorbiRoomBottompanel;
  Clip HappyWalk;
  /// The whole house's.
  Ref<PlaceMusic> music;

  // His things
  Ref<Object> chestDrawer, sparkle;
  Ref<engine::Animator> MonkeyAnimator;
  Clip DanceSound, juggleSound, Blowing_Whistle, AppearSound, MonkeyjumpSound;
  /// Of the tulips, the sunflower and the cactus.
  std::vector<Clip> PotSounds;
  Clip Zo_N_ROLF, Tummy_Hand_1, Point_Laugh, Point_Laugh_Flip;

  /// His things answer: he is at home.
  bool ZorbiRoomItemsClickble = true;

  // The doors
  void OnClickOfFamilyButton(Ref<Object> button) { visit(FamilyRoom, button); }
  void OnClickOfFriendsButton(Ref<Object> button) { visit(FriendsRoom, button); }
  /// Walks him home, or closes the room when he is there.
  void OnCloseButtonPressed(Ref<Object> button);

  void ClickonDrawerButton(Ref<Object> chest);
  /// Each time another plant looks out of it.
  void OnpotButtonClick(Ref<Object> pot);
  /// It clashes its cymbals, and Zorbi can't help laughing.
  void _OnPointerDown(Ref<Object> monkey);
  /// He takes it, plays or juggles, and it is back in its place.
  void OnMusicInstruMentCalled(Ref<Object> instrument);
  void OnClickOfDanceButton(Ref<Object> button);

  Back goBack() override;
  bool takesTouches() const override { return ZorbiRoomItemsClickble; }

 protected:
  void onCreate() override { replaceInstance(*this); }
  void onActive() override;
  void onInactive() override;
  void onFrame() override;

 private:
  /// The X can be used now.
  bool opens() const;
  /// He plays, dances or laughs.
  bool performs() const;
  void visit(PresentRoom room, const Ref<Object>& button);
  Sequence walkTo(PresentRoom room);
  Sequence walkHome();
  Sequence leave();
  /// In his own directions: who faces the child has his left where the child sees the right.
  void setOff(const std::string& side);
  /// Where the house stands while he is in that room. It ends a little beyond the side rooms, so on a very
  /// wide screen they aren't quite in the middle.
  float houseAt(PresentRoom room) const;
  void moveHouse(PresentRoom room, float seconds, engine::Action<> then);
  void ResolutionDetector_OnResolutionChangedEvent(Vec2);
  /// Where the highlight goes on when somebody plays with the keys.
  void Setnavigation();

  /// Somebody wants him to do something: false while he can't. He stops talking, and the button answers
  /// either way.
  bool begin(const Ref<Object>& button);
  static void answer(const Ref<Object>& button);
  /// From a touch on a button until something happens: its squash has been seen.
  static constexpr double afterSquash = 0.75;
  Sequence take(Ref<Object> thing);
  void SetActiveGameObejct(const Ref<Object>& thing);
  Sequence dance();
  Sequence laughAtMonkey();

  bool ismovingLeft = false, isWalking = false, hasStage_ = false;
  std::size_t potSoundCounter = 0, NewAnimNumber = 0;
  ShuffledBag dances_{
      {"Dance_HipMove", "Dance_Kick", "Dance_Legs_Up_Penguin", "Dance_Roll_Over", "Jump_Dance"}};
};
