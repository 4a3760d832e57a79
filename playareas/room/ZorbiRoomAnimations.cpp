/*
 * Walks Zorbi and the scrolling house between the three rooms, and keeps the doors and the X in
 * step with what he does. A press that leads to a walk locks ButtonsClickble, waits until the
 * squash has been seen, and then starts two tweens: his, and the house's a little later. Side
 * rooms hear of the walk by an event that must come before ZorbiState changes, since they compare
 * it with themselves. The lock is released once a log is up again: by the side room after a visit,
 * here after the way home.
 */
#include "playareas/room/ZorbiRoomAnimations.h"

#include <algorithm>

#include "core/keys/ExplicitKeyboardNavigation.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/layout/ResolutionDetector.h"
#include "core/screens/PackedScreens.h"
#include "core/screens/PressedButton.h"
#include "core/screens/StackManager.h"
#include "engine/animation/Curve.h"
#include "engine/time/Tween.h"
#include "playareas/room/RoomProp.h"
#include "playareas/room/ZorbiRoomAudioController.h"
#include "playareas/room/ZorbiRoomCharacterAnimations.h"

using namespace engine;

namespace {

/// Seconds from room to room, and through the whole house.
constexpr float walk = 3.8f, longWalk = 7.1f;
/// The house follows him.
constexpr double houseLate = 0.3;
constexpr Vec2 home{0, -190};
// The log's height when it is out of the way; 0 is up.
constexpr float panelDown = -150;

/// How far he is at which moment, both from 0 to 1: he turns round first, and brakes in the end. His feet are
/// drawn for this.
Curve wayOf(float duration) {
  constexpr float turn = 0.24f, brake = 0.45f;
  // Braking at half the full speed on average covers as much as brake / 2 at full speed. For 3.8
  // seconds that is 0.225 / 3.335, or 0.067 of the way. OutQuad starts at twice its average speed,
  // so it joins the steady part without a jerk. The duration must be longer than turn and brake
  // together, 0.69.
  const float braking = brake / 2 / (duration - turn - brake / 2);
  return std::vector<Curve::Key>{{0, 0, Ease::Linear},
                                 {turn / duration, 0, Ease::Linear},
                                 {1 - brake / duration, 1 - braking, Ease::OutQuad},
                                 {1, 1, Ease::Linear}};
}

const Ref<ZorbiRoomCharacterAnimations>& mascot() { return ZorbiRoomCharacterAnimations::Instance(); }

}  // namespace

void ZorbiRoomAnimations::onActive() {
  beginAtHome();
  ResolutionDetector::OnResolutionChangedEvent.add(
      this, &ZorbiRoomAnimations::ResolutionDetector_OnResolutionChangedEvent);
}
void ZorbiRoomAnimations::onInactive() {
  ResolutionDetector::OnResolutionChangedEvent.remove(
      this, &ZorbiRoomAnimations::ResolutionDetector_OnResolutionChangedEvent);
}

bool ZorbiRoomAnimations::opens() const {
  if (isWalking) return false;
  // At home the X works even while the buttons are locked.
  return ZorbiState == ZorbiRoom || (ButtonsClickble && !FriendsIDleCoroutineRunning);
}

bool ZorbiRoomAnimations::performs() const {
  // BlockImage is also up on walks and in the side rooms, so it alone doesn't prove a performance.
  return ZorbiState == ZorbiRoom && !isWalking &&
         (mascot()->BlockImage->activeSelf() || mascot()->BigBlockImage->activeSelf());
}

/// What can't be used now looks so: the X is pale. Doors and music make room for him while he performs.
void ZorbiRoomAnimations::onFrame() {
  if (BackButton->interactable() != opens()) BackButton->setInteractable(opens());
  music->rest(performs() || FriendsIDleCoroutineRunning);
  // Only a change starts the tween, not each frame.
  if (hasStage_ == performs()) return;
  hasStage_ = performs();
  tweenY(ZorbiRoomBottompanel, hasStage_ ? panelDown : 0, 0.4).ease(Ease::InOutQuad);
}

void ZorbiRoomAnimations::answer(const Ref<Object>& button) {
  InputController::OnButtonPressedEvent.raise();
  squashRound(button);
}

bool ZorbiRoomAnimations::begin(const Ref<Object>& button) {
  mascot()->stopMusing();
  if (!ButtonsClickble) {
    RoomProp::nudge(button);
    return false;
  }
  mascot()->CheckCoruotineIsRunning();
  // Whoever gets true must see to it that this is set again, or the doors stay shut.
  ButtonsClickble = false;
  answer(button);
  return true;
}

void ZorbiRoomAnimations::visit(PresentRoom room, const Ref<Object>& button) {
  // begin comes last because it locks the buttons; a visit refused after it would leave them
  // locked.
  if (FriendsIDleCoroutineRunning || ZorbiState == room || !begin(button)) return;
  ZorbiRoomItemsClickble = false;
  tweenY(ZorbiRoomBottompanel, panelDown, 1).ease(Ease::Linear);
  start(walkTo(room));
}

void ZorbiRoomAnimations::setOff(const std::string& side) {
  ismovingLeft = side == "Left";
  isWalking = true;
  const std::string walks = "Common/Happy_Walk/Zo_";
  PlayAndAddAnimation({walks + "Idle_To_Happy_Walk_" + side, walks + "Happy_Walk_" + side}, nullptr, true);
  ZorbiRoomAudioController::Instance()->PlayClip(HappyWalk, 0, true);
}

float ZorbiRoomAnimations::houseAt(PresentRoom room) const {
  if (room == ZorbiRoom) return 0;
  constexpr float halfHouse = 1965;
  // In a view 1920 wide, reach is 1965 - 960 = 1005: a middle at 900 puts the house at -900, one
  // at 1200 at -1005.
  const float reach = halfHouse - Content->parent()->placement().size().x / 2;
  const Ref<Object>& middle = room == FriendsRoom ? CenterOfFriends : CenterOfFamily;
  return std::clamp(-middle->placement().anchoredPosition().x, -reach, reach);
}

void ZorbiRoomAnimations::ResolutionDetector_OnResolutionChangedEvent(Vec2) {
  // The walk's own tween is moving the house.
  if (isWalking) return;
  Content->placement().setAnchoredPosition({houseAt(ZorbiState), 0});
}

void ZorbiRoomAnimations::moveHouse(PresentRoom room, float duration, Action<> then) {
  tweenX(Content, houseAt(room), duration).after(houseLate).ease(wayOf(duration)).onComplete(std::move(then));
}

Sequence ZorbiRoomAnimations::walkTo(PresentRoom room) {
  co_await seconds(afterSquash);
  const bool toFriends = room == FriendsRoom;
  // From home to a side room it is 3.8; past home to the other one, 7.1.
  const float duration = ZorbiState == ZorbiRoom ? walk : longWalk;
  const float middle = (toFriends ? CenterOfFriends : CenterOfFamily)->placement().anchoredPosition().x;
  const Vec2 stop =
      toFriends ? Vec2{middle - ZorbiMovingoffsetFrinds, -216} : Vec2{middle + ZorbiMovingoffsetFamily, -195};
  setOff(toFriends ? "Left" : "Right");
  mascot()->BlockImage->setActive(true);
  (toFriends ? ClickOnFriendsButtonEvent : ClickOnFamilyButtonEvent).raise(duration);
  InputController::Instance()->DisableInputForDelay(duration + static_cast<float>(houseLate));
  const auto arrive = [this, room] {
    ZorbiState = room;
    Setnavigation();
  };
  tweenPosition(*zorbi(), stop, duration).ease(wayOf(duration)).onComplete(bind(arrive));
  // The house stops 0.3 seconds after him, so the X waits for it and not for him.
  const auto stand = [this] { isWalking = false; };
  moveHouse(room, duration, bind(stand));
}

ScreenManners::Back ZorbiRoomAnimations::goBack() {
  if (ZorbiState == ZorbiRoom) return Back::Leaves;
  OnCloseButtonPressed(nullptr);
  return Back::StaysElsewhere;
}

void ZorbiRoomAnimations::OnCloseButtonPressed(Ref<Object> button) {
  const bool isHome = ZorbiState == ZorbiRoom;
  if (!isHome && (!ButtonsClickble || FriendsIDleCoroutineRunning)) return;
  ButtonsClickble = false;
  answer(button);
  start(isHome ? leave() : walkHome());
}

Sequence ZorbiRoomAnimations::leave() {
  co_await seconds(afterSquash);
  // Something else may have come up since the press.
  if (StackManager::Instance()->GetPeekScreenName() == roomScreen)
    StackManager::Instance()->OnBackButtonPressed(true);
  else
    ButtonsClickble = true;
}

Sequence ZorbiRoomAnimations::walkHome() {
  co_await seconds(afterSquash);
  CloseButtonPressedEvent.raise();
  setOff(ZorbiState == FamilyRoom ? "Left" : "Right");
  InputController::Instance()->DisableInputForDelay(4);
  const auto free = [] { ButtonsClickble = true; };
  // Counted from setting off: at 3.8 seconds the log starts to rise, at 4.1 the house stands and
  // he counts as home, at 4.8 the doors open.
  const auto arrive = [this, free] {
    mascot()->BlockImage->setActive(false);
    tweenY(ZorbiRoomBottompanel, 0, 1).ease(Ease::Linear).onComplete(bind(free));
  };
  tweenPosition(*zorbi(), home, walk).ease(wayOf(walk)).onComplete(bind(arrive));
  const auto rest = [this] {
    isWalking = false;
    ZorbiState = ZorbiRoom;
    ZorbiRoomItemsClickble = true;
    Setnavigation();
  };
  moveHouse(ZorbiRoom, walk, bind(rest));
  // He brakes on the last steps.
  co_await seconds(3.4);
  PlaySpecificAnimation(ismovingLeft ? "Common/Happy_Walk/Zo_Happy_Walk_Left_R"
                                     : "Common/Happy_Walk/Zo_Happy_Walk_Right_R");
  co_await seconds(GetAnimationDuartion());
  // The steps sound until the braking clip has ended; on a visit SideRoom::receive stops them.
  ZorbiRoomAudioController::Instance()->StopLoopAudio();
}

void ZorbiRoomAnimations::Setnavigation() {
  if (!KeyboardNavigationController::isKeyBoardNavigation) return;
  if (const Ref<ExplicitKeyboardNavigation> keys = object().getAbove<ExplicitKeyboardNavigation>())
    keys->SelectFirstSelectable();
}
