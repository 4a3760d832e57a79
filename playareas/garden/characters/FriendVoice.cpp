#include "playareas/garden/characters/FriendVoice.h"

#include "engine/time/Clock.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/GardenStateInfo.h"
#include "playareas/garden/characters/CharacterDragControl.h"

namespace {

/// What sounds at an event of a clip. Empty: that one never does it.
struct Voiced {
  std::string_view event;
  const char *zorbis, *pemmis;
};
constexpr Voiced table[] = {
    {"Hummmm", "Hummmm", "PM_Hummmm"},
    {"Mouth_Swoosh", "Mouth_Swoosh", "Mouth_Swoosh"},
    {"Zorbi_Jump", "Zorbi_Jump", "PM_Jump"},
    {"Landing_Laugh", "Hehehehehe_Laugh3", "PM_Hehehehehe_Laugh3"},
    {"Landing_Again", "Yahhhh1", "PM_Yahhhh1"},
    {"Landing_Dizzy", "Zorbi_Dizzy_Effect", "PM_Dizzy_Effect"},
    {"Zorbi_Entry In Garden", "Zorbi_Entry_In_Garden", ""},
    {"Lag_1", "Lag_1", "Lag_1"},
    {"Lag_2", "Lag_2", "Lag_2"},
    {"Zorbi_running_break_skid_1", "Zorbi_running_break_skid_1", ""},
    {"Hi I am zorbi", "Hi_i_am_Zorbi", "PM_Hi_i_am_Pemmi"},
    {"Garden/Hey_Pemmi", "Hey_Pemmi", ""},
    {"Garden/Lets_have_some_fun", "Lets_have_some_fun", ""},
    {"Garden/yes_Zorbi _PEMMI", "", "yes_Zorbi _PEMMI"},
};

AudioControlNewCC& audio() { return *AudioControlNewCC::Instance(); }

}  // namespace

const ICharacter& FriendVoice::who() const { return *object().get<CharacterDragControl>(); }

const char* FriendVoice::own(const char* zorbis, const char* pemmis) const {
  return who().characterName() == CharacterName::Pemmi ? pemmis : zorbis;
}

engine::AudioSource& FriendVoice::source() const {
  return who().characterName() == CharacterName::Pemmi ? *audio().pemmiAudioSource
                                                       : *audio().zorbiAudioSource;
}

void FriendVoice::onFirstFrame() { who().CharcterSkeleton().reached.add(this, &FriendVoice::hear); }

void FriendVoice::onFrame() {
  constexpr float fadeDuration = .25f;
  engine::AudioSource& voice = source();
  // At first he calls before he comes.
  const bool isHeard = who().isInScreen() || who().CurrentStatus() == Status::Intro;
  if (std::exchange(isHeard_, isHeard) != isHeard) GardenStateInfo::letMusicRest();
  const float way = engine::clock().frameLength() / fadeDuration;
  const float volume = std::clamp(voice.volume() + (isHeard ? way : -way), 0.f, 1.f);
  if (volume != voice.volume()) voice.setVolume(volume);
}

void FriendVoice::hear(const engine::AnimationEntry& /*entry*/, const std::string& event) {
  if (!who().isInScreen()) return;
  for (const Voiced& one : table)
    if (const char* const key = own(one.zorbis, one.pemmis); one.event == event && *key)
      audio().SetSpicificAudio(key, 0, who().characterName());
}

bool FriendVoice::mayCall() {
  constexpr double rest = 2.5;
  const double now = engine::clock().now();
  if (now < calledAt_ + rest) return false;
  calledAt_ = now;
  return true;
}

void FriendVoice::isTapped() {
  if (mayCall())
    audio().SetSpicificAudio(own("Hehehehehe_Laugh3", "PM_Hehehehehe_Laugh3"), 0, who().characterName());
}

void FriendVoice::isGrabbed() {
  calledAt_ = engine::clock().now();
  audio().SetSpicificAudio(own("Zorbi_Pick_up", "PM_Pick_up"), 0, who().characterName());
  audio().SetRandomAudioFromList(own("ZorbipickUpSounds", "PM_pickUpSounds"), 0, who().characterName());
}

void FriendVoice::isThrown() {
  audio().SetRandomAudioFromList(own("SkateRampActivity", "PM_SkateBoardSounds"), 0, who().characterName());
}

void FriendVoice::swings(float angle) {
  constexpr float wild = 58;
  if (std::abs(angle) > wild && mayCall())
    audio().SetSpicificAudio(own("wooohhhh", "PM_wooohhhh"), 0, who().characterName());
}
