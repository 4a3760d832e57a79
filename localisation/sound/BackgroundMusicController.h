#pragma once

#include "core/Singleton.h"
#include "engine/audio/AudioSource.h"
#include "localisation/sound/AudioManager.h"

/// The music and its cross-fades, and the sources on which effects, voices and praise are played. An
/// operation that returns a sequence doesn't start it: the caller runs it on an object of its own.
class BackgroundMusicController : public Singleton<BackgroundMusicController> {
 public:
  Ref<engine::AudioSource> BackgroundSource, _SFX, _Vocals, _Motivational;
  Asset<engine::AudioClip> MainMenuMusic, GamePlayMusic, CarModeGamePlayMusic, GiftCollectMusic, GoodJobMusic,
      LevelCompleted;

  // Music. Each fades the present track down and the next one up; with music switched off nothing happens.
  /// Runs by itself: the car race's track during a race, else that of all rounds.
  void startGamePlayMusic();
  Sequence ChangeToGamePlayBackgroundMusic();
  Sequence ChangeToGamePlayBackgroundMusicForCarMode();
  Sequence MainMenuBackgroundMusic();
  Sequence StampBackgroundMusic();
  Sequence GoodJobBackgroundMusic();
  Sequence ToyStickerStampBackgroundMusic();
  Sequence LevelCompletedMusic();
  /// The caller starts what comes next.
  void StopLevelCompletedMusic();
  void StartBackground();

  // Voices
  /// The clip of the current voice pack in the current language; none when the pack lacks it.
  Asset<engine::AudioClip> GetAssetBundleSound(const std::string& SoundName) const;
  /// With the pause after it; 1 s for an absent clip.
  float GetAssetBundleSoundLenght(const std::string& SoundName) const;
  void PlayAssetBundleSound(const std::string& SoundName, float Delay, SoundType _soundtype);
  /// What is being said ends, with the rest of a number that is put together.
  void StopVocalAudios();
  /// The same for everything that is said, and for what was about to be.
  void stopSpeaking();

  // Single clips
  /// At once, whether sounds are on or off.
  void PlaySoundInAudioMixer(const Asset<engine::AudioClip>& CurrentClip, SoundType _soundtype);
  Sequence PlayClip(Asset<engine::AudioClip> CurrentClip, float Delay, SoundType _soundtype);

 protected:
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  struct CrossFade {
    std::string_view name;
    bool onlyFromAnotherTrack;
    /// Seconds that the old track takes to get quiet, and until the new one begins.
    double down, wait;
  };
  Sequence change(CrossFade how, Asset<engine::AudioClip> track);
  void fade(float volume, double seconds);
  void AudioManager_OnMusicStatusChangedEvent(bool on);
  void playMenuMusic(std::string) { start(MainMenuBackgroundMusic()); }
};
