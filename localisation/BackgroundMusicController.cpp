/*
 * Finds clips by name in the current voice pack and plays them on the source that belongs to their
 * SoundType. A request by name looks the clip up first and then starts a sequence, which waits for
 * the delay before it plays. An absent pack, clip or source leads to silence.
 */
#include "localisation/BackgroundMusicController.h"

#include "content/AssetDeliveryGoogleController.h"

// There is no music yet; voices come from the current pack.
void BackgroundMusicController::startGamePlayMusic() {}
Sequence BackgroundMusicController::MainMenuBackgroundMusic() { co_return; }

Asset<engine::AudioClip> BackgroundMusicController::GetAssetBundleSound(const std::string& SoundName) {
  const auto& pack = AssetDeliveryGoogleController::Current_SoundsBundle;
  return pack ? pack->load<engine::AudioClip>(SoundName) : nullptr;
}

// The 0.1 s is added to the clip's own length, so a clip of 2.4 s counts as 2.5 s.
float BackgroundMusicController::GetAssetBundleSoundLenght(const std::string& SoundName) {
  const Asset<engine::AudioClip> clip = GetAssetBundleSound(SoundName);
  return clip ? static_cast<float>(clip->length()) + 0.1f : 1;
}

void BackgroundMusicController::PlayAssetBundleSound(const std::string& SoundName, float Delay,
                                                     SoundType _soundtype) {
  if (AudioManager::Instance()->SoundStatus)
    start(PlayClip(GetAssetBundleSound(SoundName), Delay, _soundtype));
}

void BackgroundMusicController::PlaySoundInAudioMixer(const Asset<engine::AudioClip>& CurrentClip,
                                                      SoundType _soundtype) {
  // Both `music` and `none` end up on BackgroundSource.
  const Ref<engine::AudioSource>& source = _soundtype == SoundType::sfx            ? _SFX
                                           : _soundtype == SoundType::vocal        ? _Vocals
                                           : _soundtype == SoundType::motivational ? _Motivational
                                                                                   : BackgroundSource;
  if (source) source->playOneShot(CurrentClip);
}

Sequence BackgroundMusicController::PlayClip(Asset<engine::AudioClip> CurrentClip, float Delay,
                                             SoundType _soundtype) {
  // Asked here as well, since PlayClip is public and can be run without PlayAssetBundleSound. A
  // missing clip ends the sequence before the wait.
  if (!AudioManager::Instance()->SoundStatus || !CurrentClip) co_return;
  if (Delay != 0) co_await engine::seconds(Delay);
  PlaySoundInAudioMixer(CurrentClip, _soundtype);
}

void BackgroundMusicController::StopVocalAudios() {
  if (_Vocals) _Vocals->stop();
}
