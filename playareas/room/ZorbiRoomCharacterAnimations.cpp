/*
 * Keeps Zorbi's skeleton moving and gives him his voice. The skeleton reports each ended clip to
 * ZorbiCompleteCallBacks, which undoes what the clip had locked and lets an idle clip follow. An
 * ended idle clip goes on to goOnAlone, where ZorbiIdleAnimCounter picks the next one, so the
 * chain feeds itself once onFirstFrame has set the first clip. Marks inside a clip arrive at
 * ZorbiEventCallBacks and start the sounds in time with the picture. ButtonsClickble locks the
 * buttons while a scene runs, and the code here gives them back when a dance, a laugh or the name
 * scene is over.
 */
#include "playareas/room/ZorbiRoomCharacterAnimations.h"

#include "core/ExtentionMenthods.h"
#include "engine/time/Clock.h"
#include "playareas/room/RoomSounds.h"

using namespace engine;
using ExtentionMenthods::isOneOf;

namespace {

const std::string idle = "Room_Game/Zo_N_Idle", blinks = "Room_Game/Zo_N_Idle_EB",
                  touched = "Intro/Zorbi_Room_Touch/", introducesHimself = touched + "Zo_Hi_I'm_Zorbi",
                  greets = touched + "Zo_Hi", wonders = touched + "Zo_Wondering";

bool isDance(std::string_view clip) { return clip.starts_with("Intro/Dance/"); }
bool isLaugh(std::string_view clip) {
  return clip.starts_with("N2/Zo_N_") || clip.starts_with("N2/Zo_Laugh");
}
/// The last step of a dance with his friends.
bool endsDance(std::string_view clip) { return clip.starts_with("Room_Game/Dance/") && clip.ends_with("_R"); }

}  // namespace

void ZorbiRoomCharacterAnimations::onActive() {
  ZorbiCCSkelton->completed.add(this, &ZorbiRoomCharacterAnimations::ZorbiCompleteCallBacks);
  ZorbiCCSkelton->reached.add(this, &ZorbiRoomCharacterAnimations::ZorbiEventCallBacks);
}
void ZorbiRoomCharacterAnimations::onFirstFrame() { ZorbiCCSkelton->set(0, idle, false); }
void ZorbiRoomCharacterAnimations::onInactive() {
  if (!ZorbiCCSkelton) return;
  ZorbiCCSkelton->completed.remove(this, &ZorbiRoomCharacterAnimations::ZorbiCompleteCallBacks);
  ZorbiCCSkelton->reached.remove(this, &ZorbiRoomCharacterAnimations::ZorbiEventCallBacks);
}

void ZorbiRoomCharacterAnimations::play(std::string_view clip, bool loop) {
  ZorbiCCSkelton->clear();
  ZorbiCCSkelton->set(0, clip, loop);
}

void ZorbiRoomCharacterAnimations::PlayClip(const Clip& CurrentClip, float Delay, bool IsplayOneShot) {
  start(IsplayOneShot ? playOnce(audioSource, CurrentClip, Delay) : say(CurrentClip, Delay), "PlayClip");
}

// The clip is taken by value because the coroutine may still be waiting when the caller's
// reference is gone.
Sequence ZorbiRoomCharacterAnimations::say(Clip clip, float delay) {
  if (delay > 0) co_await seconds(delay);
  playInstead(*audioSource, clip);
}

// What follows

void ZorbiRoomCharacterAnimations::ZorbiCompleteCallBacks(const AnimationEntry& trackEntry) {
  const std::string& ended = trackEntry.name;
  if (ended == idle) return goOnAlone(trackEntry);
  // His greetings lie under the prefix "touched" as well, so they are sorted out first; the check
  // below would set the counter back to 0 after each of them.
  if (isOneOf(ended, {blinks, introducesHimself, greets, wonders})) {
    ++ZorbiIdleAnimCounter;
    return play(ended == introducesHimself ? blinks : idle, ended != blinks);
  }
  if (ended.starts_with(touched)) ZorbiIdleAnimCounter = 0;
  notes->stop();
  if (endsDance(ended)) FriendsIDleCoroutineRunning = false;
  // Returning here keeps BigBlockImage and the locked buttons until the second half ends. Its name
  // passes isLaugh too, so the lines below free the room then.
  if (ended == "N2/Zo_Laugh_03_Tummy_Hand") return play("N2/Zo_Laugh_03_Tummy_Hand_R");
  if (isDance(ended) || ended == "Zo_Juggling") {
    Radio->setActive(false);
    BlockImage->setActive(false);
  }
  if (isLaugh(ended)) BigBlockImage->setActive(false);
  if (isDance(ended) || isLaugh(ended)) ButtonsClickble = true;
  // A loop goes on, and after whatever else may follow he breathes.
  if (!trackEntry.loop && !ended.starts_with("Common/Happy_Walk/Zo_Idle_To"))
    ZorbiCCSkelton->add(0, idle, false);
}

// In a side room the idle passes at 0, 1 and 2 lead to 3, and he blinks. That leaves the counter
// at 1, the end of the blink makes it 2 and one more idle pass 3, so from then on two idle passes
// lie between blinks.
void ZorbiRoomCharacterAnimations::goOnAlone(const AnimationEntry& ended) {
  if (!ButtonsClickble) {
    if (!ended.loop) play(idle);
  } else if (ZorbiState == ZorbiRoom) {
    return goOnAtHome();
  } else if (ZorbiIdleAnimCounter >= 3) {
    ZorbiIdleAnimCounter = 0;
    play(blinks, true);
  } else {
    play(idle, true);
  }
  ++ZorbiIdleAnimCounter;
}

void ZorbiRoomCharacterAnimations::goOnAtHome() {
  if (ZorbiIdleAnimCounter >= 20) {
    ZorbiIdleAnimCounter = 0;
    // The flag is set before the scene starts, so a scene that is broken off doesn't come back.
    if (!std::exchange(IsIdealAnimationCompete, true)) start(SetIDleAnimation(), "SetIDleAnimation");
  }
  // The count moves on before the clip ends: after his name at 1 it is 2, the ended clip makes it
  // 3 and the blink 4.
  switch (ZorbiIdleAnimCounter++) {
    case 1:
      // The child who tickles him has just heard it.
      if (engine::clock().now() < forgottenAt_) return play(idle, true);
      rememberName();
      play(introducesHimself);
      return PlayClip(Touch_Hi_iam_Zorbi, 0, false);
    case 10:
      return play(wonders);
    case 15:
      play(greets);
      return PlayClip(Touch_Hi, 0, false);
    default:
      play(idle, true);
  }
}

void ZorbiRoomCharacterAnimations::rememberName() {
  constexpr double memory = 40;
  forgottenAt_ = engine::clock().now() + memory;
}

Sequence ZorbiRoomCharacterAnimations::SetIDleAnimation() {
  ButtonsClickble = false;
  ISzorbiIDleCorutineISRunning = true;
  // goOnAtHome still plays an idle clip after starting this; a frame later the question replaces
  // it.
  co_await nextFrame();
  ZorbiCCSkelton->set(0, "Room_Game/Friends/Zo_N_Do you remember my name", false);
  PlayClip(DoyouRemeber, 0, false);
  co_await seconds(ZorbiCCSkelton->current().length);
  ZorbiCCSkelton->set(0, "Room_Game/Friends/Zo_N_Yes I am Zorbi Z O R B I", false);
  PlayClip(IamZorbi, 0, false);
  rememberName();
  co_await seconds(ZorbiCCSkelton->current().length);
  ISzorbiIDleCorutineISRunning = false;
  ButtonsClickble = true;
}

void ZorbiRoomCharacterAnimations::CheckCoruotineIsRunning() {
  // A stopped coroutine never reaches its last lines, so the buttons are given back here. If the
  // scene wasn't running, somebody else holds the lock and it stays.
  if (std::exchange(ISzorbiIDleCorutineISRunning, false)) {
    stop("SetIDleAnimation");
    ButtonsClickble = true;
  }
  stop("PlayClip");
  audioSource->stop();
  // What he says to a finger that touches him has a source of its own.
  for (const Ref<AudioSource>& voice : ZorbiCCSkelton->object().getAllBelow<AudioSource>()) voice->stop();
  notes->stop();
}

bool ZorbiRoomCharacterAnimations::isBeyondHimself() const {
  const std::string clip = ZorbiCCSkelton->current().name;
  // BigBlockImage covers the second between the touch of the monkey and the first laughing clip.
  return isDance(clip) || isLaugh(clip) || FriendsIDleCoroutineRunning || BigBlockImage->activeSelf();
}

void ZorbiRoomCharacterAnimations::ZorbiEventCallBacks(const AnimationEntry&, const std::string& e) {
  if (e.ends_with("Laugh_bestfrd")) return PlayClip(Laugh_bestfrd, 0, true);
  if (e.ends_with("Laugh_always")) return PlayClip(Laugh_always, 0, true);
  if (e == "Flute") playTune(_FluteSound);
  if (e == "Sax") playTune(_SexophoneSound);
  if (e == "Trumpet") playTune(_TrumpetSound);
  if (e == "Trumpet_2") playTune(_TrumpetSound_2);
  if (e == "Bugle_1") {
    playTune(_FrontBugalSound1Play ? _Front_BugalSound_1 : _Front_BugalSound_2);
    _FrontBugalSound1Play = !_FrontBugalSound1Play;
  }
}

void ZorbiRoomCharacterAnimations::playTune(const Clip& tune) {
  PlayClip(tune, 0, false);
  notes->play();
}
