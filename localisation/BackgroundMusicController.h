#pragma once

#include "core/Singleton.h"
#include "engine/audio/AudioSource.h"
#include "localisation/AudioManager.h"

/// The music and its cross-fades, and the sources on which effects, voices and praise are played. An
/// operation that returns a sequence doesn't start it: the caller runs it on an object of its own.
class BackgroundMusicController : public Singleton<BackgroundMusicController> {
 public:
  Ref<engine::AudioSource> BackgroundSource, _SFX, _Vocals, _Motivational;

  void startGamePlayMusic();
  Sequence MainMenuBackgroundMusic();
  /// The clip of the current voice pack; none when it has none.
  Asset<engine::AudioClip> GetAssetBundleSound(const std::string& SoundName);
  /// With the pause after it; 1 s for an absent clip.
  float GetAssetBundleSoundLenght(const std::string& SoundName);
  void PlayAssetBundleSound(const std::string& SoundName, float Delay, SoundType _soundtype);
  void PlaySoundInAudioMixer(const Asset<engine::AudioClip>& CurrentClip, SoundType _soundtype);
  Sequence PlayClip(Asset<engine::AudioClip> CurrentClip, float Delay, SoundType _soundtype);
  void StopVocalAudios();
};
