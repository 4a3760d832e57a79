#include "playareas/garden/AudioControlNewCC.h"

#include "core/screens/PackedScreens.h"
#include "engine/object/Log.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/PlayOnce.h"
#include "playareas/PlaceMusic.h"
#include "playareas/garden/ICharacter.h"

using namespace engine;

namespace {

/// With whom a sound is heard.
enum Whose {
  Zorbis,
  Pemmis,
  AskedFor,      // Zorbi's if his name is given, else Pemmi's
  OnlyAskedFor,  // nobody's without a name
  WhoIsSeen,     // Zorbi's if he is in view, else Pemmi's
  AllWhoAreSeen,
  Scenery,
};
constexpr float asCalled = -1;

struct Sound {
  std::string_view key;
  Whose whose;
  /// Empty where it is called like its key.
  std::string_view clip{};
  float delay = 0;
  bool loops = false;
};

/// A key may bring several sounds. All that isn't here belongs to Pemmi if its key begins with "PM_", and to
/// Zorbi if not.
constexpr Sound sounds[] = {
    // Friends
    {"Zo_Bath_Tube_1time", Zorbis, {}, .1f},
    {"lets_go_Starting", Zorbis, "lets go_Starting", .1f},
    {"PM_Lets play_Pemmi", Pemmis, "lets PM_Lets play_Pemmi", .1f},
    {"yes_Zorbi _PEMMI", Pemmis},
    {"Zorbi_Entry_In_Garden", Zorbis, "Zorbi_Entry In Garden"},
    {"Hi_i_am_Zorbi", Zorbis, "Hi i am Zorbi"},
    {"PM_Hi_i_am_Pemmi", Pemmis, "PM_Hi i am Pemmi"},
    {"Hehehehehe_Balloon_pop", Zorbis, "Hehehehehe _Balloon_pop"},
    {"Pin_power_touch_Object", Zorbis, "Pin power touch Object"},
    {"Wobble_toy_Zorbi_Laugh", Zorbis, "Wobble toy Zorbi Laugh", asCalled},
    {"Scooter", Pemmis},

    // Toys
    {"Punch_Wobble_toy", WhoIsSeen},
    {"Punch", WhoIsSeen},
    {"Balloon_Appear_1", WhoIsSeen},
    {"Ball_Appear_1", WhoIsSeen},
    {"Lag_1", WhoIsSeen},
    {"Lag_2", WhoIsSeen},
    {"Car_Change", WhoIsSeen},
    {"Ball_Bounce", AllWhoAreSeen},
    {"Ball_Kick", AllWhoAreSeen},
    {"Wobble_toy_Toing", AllWhoAreSeen, "Wobble toy Toing"},
    {"Car_Start", AllWhoAreSeen, "Car Start"},
    {"Car_Engine_loop", AskedFor, {}, asCalled, true},  // the other one may be riding the horse
    {"Car_Horn_1", Zorbis},
    {"Car_Horn_1", Zorbis, "I love My Car_Ring_Done", 2},
    {"PM_Whoa This car is amazing", Pemmis, "Car_Horn_1"},
    {"PM_Whoa This car is amazing", Pemmis, {}, 2},
    {"BgPianoSound1", AskedFor, "keyboard_music_1"},
    {"BgPianoSound2", AskedFor, "keyboard_music_2"},
    {"Pin_Power_Apper", AskedFor},
    {"Pin power touch Object", AskedFor},
    {"Plane_Music", AskedFor},
    {"Radio_Dance", AskedFor, "1_Zo_Dance_Put_Your_Hands_To_Roll_Over"},
    {"horse_Voice", OnlyAskedFor},
    {"horse_Loop", OnlyAskedFor, {}, asCalled, true},
    {"horse_Loop_Pemmi", Pemmis, "horse_Loop", 0, true},

    // Scenery
    {"FrontTree", Scenery, "Tree Shaking"},
    {"BackTree", Scenery, "Tree Shaking"},
    {"Bushes", Scenery, "Bushes Shaking"},
    {"MushRoom", Scenery, "masroom_Touch"},
};

/// Clips that are called alike and counted from 1.
struct List {
  std::string_view key;
  Whose whose;
  const char* clip;
  int count;
};
constexpr List lists[] = {
    {"ZorbipickUpSounds", Zorbis, "Zorbi_Pick_up_Happy", 5},
    {"PM_pickUpSounds", Pemmis, "PM_Pick_up_Happy", 5},
    {"SkateRampActivity", Zorbis, "WooHoo", 5},
    {"PM_SkateBoardSounds", Pemmis, "PM_WooHoo", 5},
    {"BathTubActivity", Zorbis, "Bath_Tub_Happy", 5},
    {"PM_BathTubSounds", Pemmis, "PM_Bath_Tub_Happy", 5},
    {"PianoActivity", AskedFor, "Keyboard_Key_W_", 8},
    {"Balloonpop", WhoIsSeen, "Balloon_pop_", 3},
};

ShuffledBag bagOf(const List& list) {
  std::vector<std::string> clips;
  for (int i = 1; i <= list.count; ++i) clips.push_back(list.clip + std::to_string(i));
  // The first balloon has no number.
  if (list.key == "Balloonpop") clips.emplace_back("Balloon_pop");
  return ShuffledBag(std::move(clips));
}

bool isSeen(CharacterName name) {
  const Ref<ICharacter> character = ICharacter::find(name);
  return character && character->isInScreen();
}

}  // namespace

Asset<AudioClip> AudioControlNewCC::clipOf(const std::string& name) const {
  const Asset<AudioClip> clip = PlaceOfScreen(gardenScreen).bundle->load<AudioClip>(name);
  if (!clip) log::warning("Audio clip is null: ", name);
  return clip;
}

std::vector<AudioControlNewCC::Source> AudioControlNewCC::sourcesOf(int whose, CharacterName asked) const {
  const bool isZorbi = asked == CharacterName::Zorbi;
  switch (whose) {
    case Zorbis:
      return {zorbiAudioSource};
    case Pemmis:
      return {pemmiAudioSource};
    case AskedFor:
      return {isZorbi ? zorbiAudioSource : pemmiAudioSource};
    case OnlyAskedFor:
      if (asked == CharacterName::None) return {};
      return {isZorbi ? zorbiAudioSource : pemmiAudioSource};
    case WhoIsSeen:
      return {isSeen(CharacterName::Zorbi) ? zorbiAudioSource : pemmiAudioSource};
    case AllWhoAreSeen:
      break;
    default:
      return {object().get<AudioSource>()};
  }
  std::vector<Source> all;
  if (isSeen(CharacterName::Zorbi)) all.push_back(zorbiAudioSource);
  if (isSeen(CharacterName::Pemmi)) all.push_back(pemmiAudioSource);
  return all;
}

void AudioControlNewCC::play(const Source& source, const std::string& clip, float delay, bool loops) {
  if (!loops) {
    start(playOnce(source, clipOf(clip), delay));
  } else if (AudioManager::Instance()->SoundStatus) {
    source->setClip(clipOf(clip));
    source->setLoop(true);
    source->play();
  }
}

void AudioControlNewCC::SetSpicificAudio(const std::string& Clipname, float Delay,
                                         CharacterName characterName) {
  bool known = false;
  for (const Sound& sound : sounds) {
    if (sound.key != Clipname) continue;
    known = true;
    for (const Source& source : sourcesOf(sound.whose, characterName))
      play(source, std::string(sound.clip.empty() ? sound.key : sound.clip),
           sound.delay == asCalled ? Delay : sound.delay, sound.loops);
  }
  if (!known) play(Clipname.starts_with("PM_") ? pemmiAudioSource : zorbiAudioSource, Clipname, 0, false);
}

void AudioControlNewCC::SetRandomAudioFromList(const std::string& Clipname, float /*Delay*/,
                                               CharacterName characterName) {
  const auto list =
      std::find_if(std::begin(lists), std::end(lists), [&](const List& one) { return one.key == Clipname; });
  if (list == std::end(lists)) return log::error("default|", Clipname);
  ShuffledBag& bag = bags_.try_emplace(Clipname, bagOf(*list)).first->second;
  for (const Source& source : sourcesOf(list->whose, characterName)) play(source, bag.draw(), 0, false);
}

void AudioControlNewCC::PlayClip(const std::string& clip) {
  play(object().get<AudioSource>(), clip, 0, false);
}

double AudioControlNewCC::OnMusicToyButtonClick(int Index) {
  const std::string song = "Music_Toy" + std::to_string(Index + 1);
  PlayClip(song);
  return lengthOf(clipOf(song));
}

// Music

void AudioControlNewCC::StartBackgroundAudioClip() { BgAudioSource->object().get<PlaceMusic>()->rest(false); }
void AudioControlNewCC::StopContentBackgroundMusic() {
  BgAudioSource->object().get<PlaceMusic>()->rest(true);
}

void AudioControlNewCC::StopCharacterAudioLoop(const ICharacter& character) {
  (character.characterName() == CharacterName::Zorbi ? zorbiAudioSource : pemmiAudioSource)->stop();
}
