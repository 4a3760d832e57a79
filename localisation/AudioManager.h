#pragma once

#include "core/Singleton.h"
#include "engine/audio/AudioSource.h"

enum class SoundType { music = 0, sfx = 1, motivational = 2, vocal = 3, none = 4 };

/// The child's switches for music and sounds, the click of buttons, and spoken numbers.
class AudioManager : public Singleton<AudioManager> {
 public:
  Event<bool> OnMusicStatusChangedEvent, OnSoundStatusChangedEvent;
  bool MusicStatus = true, SoundStatus = true;
  Asset<engine::AudioClip> buttonClickSound, gamePlayClickSound;
  /// The largest number that the present mode can ask to be spoken.
  int CurrentModeMaxNumber = 50;

  void initAudioStatus();
  void initPlayAudioFirstTime();
  void SetMusicStatus(bool Status);
  void SetSoundStatus(bool Status);
  void PlayButtonClickSound();
  void PlayGameplayClickSound();
  void StopBackgroundMusicinOurStory();
  void StartBackgroundMusicinOurStory();
  int CurrentLanguageMaxNumber() const { return 240; }
  void PlayMergeNumbersSounds(int number);
  /// Does the current language write numbers its own way?
  bool IsNewLocalizationLanguage() const;

 protected:
  void onCreate() override;

 private:
  void playOnce(const Asset<engine::AudioClip>& clip);
};
