/*
 * Runs a side room from the event of a walk to the moment he leaves again. ZorbiState still names
 * the room he has left, so the same event empties one side room and fills the other. What goes on
 * here runs as named sequences: stopping a name ends it, and calmDown resets by hand the flags
 * that a stopped sequence would have cleared. A tap that is accepted therefore first calms
 * everything, then starts its own tale and plans when the residents go on.
 */
#include "playareas/room/SideRoom.h"

#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "playareas/room/ChangeSpriteOnEvent.h"
#include "playareas/room/Resident.h"
#include "playareas/room/RoomProp.h"
#include "playareas/room/ZorbiRoomAudioController.h"
#include "playareas/room/ZorbiRoomCharacterAnimations.h"

using namespace engine;

namespace {

constexpr float panelDown = -150;
const std::string zorbiRests = "Room_Game/Zo_N_Idle";

}  // namespace

void SideRoom::onActive() {
  ClickOnFamilyButtonEvent.add(this, &SideRoom::onWalkToFamily);
  ClickOnFriendsButtonEvent.add(this, &SideRoom::onWalkToFriends);
  CloseButtonPressedEvent.add(this, &SideRoom::onWalkHome);
  Bottompanel->placement().setAnchoredPosition({0, panelDown});
}

void SideRoom::onInactive() {
  ClickOnFamilyButtonEvent.remove(this, &SideRoom::onWalkToFamily);
  ClickOnFriendsButtonEvent.remove(this, &SideRoom::onWalkToFriends);
  CloseButtonPressedEvent.remove(this, &SideRoom::onWalkHome);
  FriendsIDleCoroutineRunning = false;
}

// He comes and goes

void SideRoom::follow(PresentRoom to, float duration) {
  // Asked first: on a walk from family to friends the family room leaves, and the friends room
  // enters. On the way home no side room matches `to`.
  if (ZorbiState == room_)
    leave();
  else if (to == room_)
    enter(duration);
}

void SideRoom::enter(float walk) {
  // An emptying still under way would switch the residents off again.
  stop("empty");
  populate(true);
  prepare();
  // Undoes the lock that ZorbiRoomAnimations::begin set, once the log is up: with a walk of 3.8,
  // at 4.8 seconds.
  const auto ready = [this] { ButtonsClickble = ItemsClickble = true; };
  tweenY(Bottompanel, 0, 1).after(walk).ease(Ease::Linear).onComplete(bind(ready));
  start(receive(walk - 0.5), "receive");
}

void SideRoom::showDoors(bool on, double duration) {
  tweenY(Bottompanel, on ? 0 : panelDown, duration).ease(Ease::Linear);
}

void SideRoom::leave() {
  showDoors(false, 1);
  ItemsClickble = false;
  // Not calmAll: on the way to the other side room his steps already sound, and StopLoopAudio
  // would silence them.
  calmDown();
  start(empty(), "empty");
}

void SideRoom::populate(bool on) {
  for (const Ref<Resident>& one : object().getAllBelow<Resident>(Inactive::Include))
    one->object().setActive(on);
}

Sequence SideRoom::empty() {
  co_await seconds(4.5);  // the house has scrolled on
  populate(false);
}

Sequence SideRoom::receive(double delay) {
  introduces_ = true;
  constexpr double seenBefore = 0.7;
  // For a walk of 3.8 the delay is 3.3: they begin to wave at 2.6, and his last steps start at
  // 3.3.
  co_await seconds(delay - seenBefore);
  // Under the name goOn, so that calmDown ends the waving too.
  start(greet(), "goOn");
  co_await seconds(seenBefore);
  co_await say("Common/Happy_Walk/Zo_Happy_Walk_" + side_ + "_R", "");
  ZorbiRoomAudioController::Instance()->StopLoopAudio();
  co_await introduce();
  introduces_ = false;
  goOnAfter(0);
}

Sequence SideRoom::greet() {
  for (const SpineCharcterInfo& one : _Characters) {
    if (!one.skeletonGraphic) continue;
    PlayAndAddAnimation({"Hi/Hi_Loop_P", "Hi/Hi_Loop", "Hi/Hi_Loop_EB", "Hi/Hi_Loop_R"}, one.skeletonGraphic);
    co_await seconds(0.3);
  }
}

void SideRoom::speak(const std::string& clip, std::string_view voice) {
  PlaySpecificAnimation(clip);
  for (const Clip& one : voices)
    if (one->name() == voice) PlayClip(one, 0, false);
}

Sequence SideRoom::say(std::string clip, std::string voice) {
  speak(clip, voice);
  co_await seconds(GetAnimationDuartion());
}

Sequence SideRoom::present(Presentation one, double before) {
  PlaySpecificAnimation(one.theirClip, skeletonOf(one.who));
  if (before > 0) co_await seconds(before);
  co_await say(one.clip, one.voice);
}

// By themselves

void SideRoom::calmDown() {
  stop("receive");
  stop("goOn");
  stop("listen");
  introduces_ = zorbiTells_ = FriendsIDleCoroutineRunning = false;
  // A listen or remember that was stopped can't do this any more, and nobody could be tapped
  // again.
  _Characterisclickable = true;
  audioSource->stop();
  for (const SpineCharcterInfo& one : _Characters)
    if (one.skeletonGraphic) one.skeletonGraphic->object().get<Resident>()->rest();
}

void SideRoom::calmAll() {
  calmDown();
  ZorbiRoomCharacterAnimations::Instance()->CheckCoruotineIsRunning();
  ZorbiRoomAudioController::Instance()->StopLoopAudio();
  if (!zorbi()->current().name.starts_with(zorbiRests)) PlaySpecificAnimation(zorbiRests);
}

void SideRoom::goOnAfter(double delay) {
  // Only one such loop may run. After a delay of 2 the first act comes at 12 seconds, or later.
  stop("goOn");
  start(goOn(delay), "goOn");
}

Sequence SideRoom::goOn(double delay) {
  co_await seconds(delay);
  for (;;) {
    co_await seconds(10);
    // Not when the child has just called him away.
    while (!ButtonsClickble) co_await nextFrame();
    co_await SetIDleAnimation();
  }
}

void SideRoom::giveTime(double delay) {
  // A touch on a thing doesn't cut the introduction short.
  if (introduces_) return;
  calmAll();
  goOnAfter(delay);
}

// Touched

bool SideRoom::OnChacterButtonClick(Ref<Object> character) {
  if (ZorbiState != room_ || !ButtonsClickble || !_Characterisclickable || FriendsIDleCoroutineRunning)
    return false;
  // Before the tale starts, as this stops clips and sound and clears zorbiTells_.
  calmAll();
  ChacterButtonClick(character);
  const double duration = GetAnimationDuartion(skeletonOf(character->name()));
  start(listen(duration), "listen");
  zorbiTells_ = character == &zorbi()->object();
  goOnAfter(duration + 1);
  return true;
}

bool SideRoom::OnZorbiTouched() {
  if (ZorbiState != room_) return false;
  // While he sets off or begins to introduce them, nothing disturbs him.
  if (!ButtonsClickble) return true;
  const double now = engine::clock().now();
  if (OnChacterButtonClick(Ref<Object>(zorbi()->object()))) {
    askedAt_ = now;
    return true;
  }
  constexpr double doubleTap = 0.7;  // or a second finger
  // Asked at 10, a touch at 10.5 is swallowed; one at 10.8 counts as a tickle.
  if (now - askedAt_ < doubleTap) return true;
  if (zorbiTells_) giveTime(2);  // a tickle ends it
  return false;
}

Sequence SideRoom::listen(double duration) {
  _Characterisclickable = false;
  co_await seconds(duration);
  _Characterisclickable = true;
}

void SideRoom::OnClickonPhotoFrame(Ref<Object> frame) {
  const bool reminds = frame->get<ChangeSpriteOnEvent>()->CurrentIndex == 0;
  if (introduces_ || !_Characterisclickable || !reminds) {
    frame->get<RoomProp>()->play("ChangeSprite");
    // While somebody tells something, this would cut him off.
    if (_Characterisclickable) giveTime(2);
    return;
  }
  frame->get<RoomProp>()->play("Sway");
  calmAll();
  start(remember(frame), "listen");
  zorbiTells_ = true;
}

Sequence SideRoom::remember(Ref<Object> frame) {
  _Characterisclickable = false;
  co_await say(photoClip_, photoVoice_);
  _Characterisclickable = true;
  // Stopped before this, the first picture stays, and a later touch can start the tale again.
  frame->get<RoomProp>()->play("ChangeSprite");
  goOnAfter(2);
}
