#pragma once

#include "core/CurrentMode.h"
#include "core/Singleton.h"
#include "core/language/CurrentLanguage.h"
#include "engine/audio/AudioSource.h"

enum class SoundType { music = 0, sfx = 1, motivational = 2, vocal = 3, none = 4 };

/// How a language puts its numbers together from clips: from which number on, and up to which.
enum class NumberMergeType { From_121_240, From_101_240, From_51_240, From_51_100, None };

/// The child's switches for music and sounds, the click of buttons, and spoken numbers. The profile store
/// tells it when another child plays.
class AudioManager : public Singleton<AudioManager> {
 public:
  Event<bool> OnMusicStatusChangedEvent, OnSoundStatusChangedEvent;
  bool MusicStatus = true, SoundStatus = true;
  Asset<engine::AudioClip> buttonClickSound, gamePlayClickSound;
  Ref<engine::AudioSource> audioSource;
  /// The largest number that the present mode can ask to be spoken.
  int CurrentModeMaxNumber() const { return CurrentMode::Instance()->largestNumber; }

  // The switches
  bool isMusicEnabled() const { return MusicStatus; }
  bool isSoundEnabled() const { return SoundStatus; }
  /// As the child that plays now has them; nobody is told.
  void initAudioStatus();
  /// Tells everybody how the switches stand.
  void initPlayAudioFirstTime();
  void SetMusicStatus(bool Status);
  void SetSoundStatus(bool Status);
  void ToggleMusicStatus(bool state) { SetMusicStatus(state); }
  void ToggleSoundStatus(bool state) { SetSoundStatus(state); }
  /// While a video or a speech is heard; the child's switch stays as it is.
  void StopBackgroundMusicinOurStory();
  void StartBackgroundMusicinOurStory();

  void PlayButtonClickSound();
  void PlayGameplayClickSound();

  // Spoken numbers. They are heard from the source of the voices, whatever `currentSource` is.
  void PlayMergeNumbersSounds(int number, Ref<engine::AudioSource> currentSource);
  int CurrentLanguageMaxNumber() const { return 240; }
  NumberMergeType GetNumberMergeTypeForCurrentLanguage() const;
  void PlayObjectSound(const std::string& number, float Delay, Ref<engine::AudioSource> currentSource);
  float PlayObjectSoundLength(const std::string& name) const;
  /// "zero" to "nine"; other numbers in digits.
  static std::string GetStringNameFromNumber(int number);
  Sequence PlayClip(Asset<engine::AudioClip> CurrentClip, float Delay,
                    Ref<engine::AudioSource> currentSource);
  /// The clips that say a number, in order; none where numbers aren't spoken. The code is in upper case.
  static std::vector<std::string> clipsOfNumber(int number, std::string_view language);
  /// In the current language.
  std::vector<std::string> clipsOfNumber(int number) const;

  /// Does the current language write numbers its own way?
  bool IsNewLocalizationLanguage() const { return CurrentLanguage::hasOwnDigits(); }

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  void playOnce(const Asset<engine::AudioClip>& clip);
};
