#pragma once

#include <map>

#include "core/LiveInstance.h"
#include "engine/audio/AudioSource.h"
#include "gameplay/ShuffledBag.h"

class ICharacter;
enum class CharacterName;

/// All that is heard in the garden. Friends, toys and scenery ask for a sound by its key; which clip that is,
/// who is heard with it, after what delay and whether it goes on and on, stands in one table. The child's
/// switches for sound and music hold here as everywhere.
class AudioControlNewCC : public Component, public LiveInstance<AudioControlNewCC> {
 public:
  // Of the template. Scenery is heard from the source beside this component.
  Ref<engine::AudioSource> zorbiAudioSource, pemmiAudioSource, BgAudioSource;

  /// `Delay` and `characterName` count only where the table leaves them open.
  void SetSpicificAudio(const std::string& Clipname, float Delay, CharacterName characterName);
  /// One of several clips for the same thing; all of them are heard before one comes again.
  void SetRandomAudioFromList(const std::string& Clipname, float Delay, CharacterName characterName);
  /// Any clip of the garden, as a sound of the scenery.
  void PlayClip(const std::string& clip);
  /// The song of one of the four flowers; its length in seconds.
  double OnMusicToyButtonClick(int Index);

  // The garden's music makes room while a toy has its own, and goes on where it was.
  void StartBackgroundAudioClip();
  void StopContentBackgroundMusic();

  // What goes on and on, and whatever else is heard with it
  void StopCharacterAudioLoop(const ICharacter& character);

 protected:
  void onCreate() override { takeInstance(*this); }

 private:
  using Source = Ref<engine::AudioSource>;
  Asset<engine::AudioClip> clipOf(const std::string& name) const;
  void play(const Source& source, const std::string& clip, float delay, bool loops);
  std::vector<Source> sourcesOf(int whose, CharacterName asked) const;

  std::map<std::string, ShuffledBag, std::less<>> bags_;
};
