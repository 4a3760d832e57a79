/*
 * Keeps one switch for music and one for sounds, and reports each setting by an event that carries
 * the new value. The clicks share one helper, which plays only while sounds are on and needs the
 * AudioSource that onCreate puts on the object.
 */
#include "localisation/AudioManager.h"

#include "engine/platform/Preferences.h"
#include "profiles/MultiUserController.h"

void AudioManager::onCreate() { object().getOrAdd<engine::AudioSource>(); }

void AudioManager::initAudioStatus() {}

// Raises both events without changing a switch, so that listeners that are already there take over
// the present state.
void AudioManager::initPlayAudioFirstTime() {
  OnMusicStatusChangedEvent.raise(MusicStatus);
  OnSoundStatusChangedEvent.raise(SoundStatus);
}

void AudioManager::SetMusicStatus(bool Status) {
  MusicStatus = Status;
  OnMusicStatusChangedEvent.raise(MusicStatus);
}

void AudioManager::SetSoundStatus(bool Status) {
  SoundStatus = Status;
  OnSoundStatusChangedEvent.raise(SoundStatus);
}

void AudioManager::playOnce(const Asset<engine::AudioClip>& clip) {
  if (SoundStatus) object().get<engine::AudioSource>()->playOneShot(clip);
}
void AudioManager::PlayButtonClickSound() { playOnce(buttonClickSound); }
void AudioManager::PlayGameplayClickSound() { playOnce(gamePlayClickSound); }
void AudioManager::StopBackgroundMusicinOurStory() { SetMusicStatus(false); }
void AudioManager::StartBackgroundMusicinOurStory() { SetMusicStatus(true); }
// Numbers have no voices yet, and every language writes them the Western way.
void AudioManager::PlayMergeNumbersSounds(int) {}
bool AudioManager::IsNewLocalizationLanguage() const { return false; }
