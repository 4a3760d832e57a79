/*
 * Plays the background music, the voices and the single sounds, each kind from its own source.
 * Music changes go through one routine that fades down, swaps the track and fades up again, and
 * they follow AudioManager's music switch. Voices are looked up in the sound pack of the current
 * language and started after a delay under a common name, so that stopSpeaking can end those still
 * waiting. Praise also waits until the spoken numbers are through.
 */
#include "localisation/sound/BackgroundMusicController.h"

#include "content/AssetDeliveryGoogleController.h"
#include "core/CurrentMode.h"
#include "core/screens/StackManager.h"
#include "core/storage/ChildValues.h"
#include "engine/object/Log.h"
#include "engine/platform/Wording.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "localisation/LocaleManager.h"

using engine::AudioClip;

namespace {

/// Encouragement and help come from the same mouths; only this can be switched off by itself.
bool isPraise(std::string_view clip) {
  constexpr std::string_view praises[] = {
      "Good Job", "well done", "Good Job, well done", "Great", "Nice",
      "Perfect!", "Superb",    "That was awesome!",   "Wow",   "You DId It"};
  // The whole name has to match, capitals included; a clip with any other name counts as help and
  // is not subject to the praise switch.
  return std::find(std::begin(praises), std::end(praises), clip) != std::end(praises);
}

constexpr std::string_view voices = "voices";

/// A quick child's last number is said first.
Sequence praise(Asset<AudioClip> clip, float delay, SoundType type) {
  // Between the parts of a long number it is quiet for a moment.
  constexpr double pause = 0.15;
  const Ref<BackgroundMusicController> speaker = BackgroundMusicController::Instance();
  // The last 0.15 seconds of the delay are spent listening for silence: a delay of 1 waits 0.85
  // first. A shorter delay than the pause still takes the full pause.
  co_await engine::seconds(std::max(0., delay - pause));
  for (double quiet = 0; quiet < pause; quiet += engine::clock().frameLength()) {
    // As long as a voice is heard the count starts over, so the pause must be quiet without a
    // break.
    if (speaker->_Vocals && speaker->_Vocals->isPlaying()) quiet = 0;
    co_await engine::nextFrame();
  }
  speaker->PlaySoundInAudioMixer(clip, type);
}

// Stored like the other switches, with 0 for on.
bool isPraiseWanted() { return ChildValues::current->GetCurrentChildValueInt("isVerbalPraise") == 0; }

}  // namespace

void BackgroundMusicController::onActive() {
  AudioManager::Instance()->OnMusicStatusChangedEvent.add(
      this, &BackgroundMusicController::AudioManager_OnMusicStatusChangedEvent);
  StackManager::OnMenuReturnedEvent.add(this, &BackgroundMusicController::playMenuMusic);
}

void BackgroundMusicController::onInactive() {
  StackManager::OnMenuReturnedEvent.remove(this, &BackgroundMusicController::playMenuMusic);
  // At the end of the game AudioManager may be gone already, so it is asked for only if it still
  // exists.
  if (AudioManager::HasInstance())
    AudioManager::Instance()->OnMusicStatusChangedEvent.remove(
        this, &BackgroundMusicController::AudioManager_OnMusicStatusChangedEvent);
}

// The picture comes first, then the music.
void BackgroundMusicController::onFirstFrame() { engine::once(*this, "StartBackground", 1.8); }

void BackgroundMusicController::StartBackground() {
  AudioManager_OnMusicStatusChangedEvent(AudioManager::Instance()->MusicStatus);
  fade(1, 0.3);
}

void BackgroundMusicController::fade(float volume, double seconds) {
  engine::tweenVolume(BackgroundSource, volume, seconds).ease(engine::Ease::Linear);
}

// The event's value is ignored and the present status is read instead, which lets StartBackground
// call this too.
void BackgroundMusicController::AudioManager_OnMusicStatusChangedEvent(bool) {
  if (AudioManager::Instance()->MusicStatus)
    BackgroundSource->play();
  else
    BackgroundSource->stop();
}

// Music

Sequence BackgroundMusicController::change(CrossFade how, Asset<AudioClip> track) {
  engine::log::trace(how.name);
  if (!AudioManager::Instance()->MusicStatus) co_return;
  // A track that is on already plays on without a dip in volume.
  if (how.onlyFromAnotherTrack && BackgroundSource->clip() == track) co_return;
  fade(0.3f, how.down);
  co_await engine::seconds(how.wait);
  // The track is set even if the music has been switched off during the wait, so switching it on
  // again plays the new one.
  BackgroundSource->setClip(track);
  if (AudioManager::Instance()->MusicStatus) BackgroundSource->play();  // it may have been switched off since
  fade(1, 1.3);
}

void BackgroundMusicController::startGamePlayMusic() {
  const bool isRace = CurrentMode::Instance()->mode().music == Mode::Music::Race;
  // Both sequences do the same but for the track; the mode decides which.
  start(isRace ? ChangeToGamePlayBackgroundMusicForCarMode() : ChangeToGamePlayBackgroundMusic());
}
Sequence BackgroundMusicController::ChangeToGamePlayBackgroundMusic() {
  return change({"ChangeToGamePlayBackgroundMusic", true, 0.3, 1.3}, GamePlayMusic);
}
Sequence BackgroundMusicController::ChangeToGamePlayBackgroundMusicForCarMode() {
  return change({"ChangeToGamePlayBackgroundMusic", true, 0.3, 1.3}, CarModeGamePlayMusic);
}
Sequence BackgroundMusicController::MainMenuBackgroundMusic() {
  return change({"MainMenuBackgroundMusic", true, 1, 0.9}, MainMenuMusic);
}
Sequence BackgroundMusicController::StampBackgroundMusic() {
  // The same track as in the main menu, so going between the two leaves the music running.
  return change({"StampBackgroundMusic", true, 1, 0.9}, MainMenuMusic);
}
Sequence BackgroundMusicController::GoodJobBackgroundMusic() {
  // With false the change is made even if this track is already set, so it can be heard twice in a
  // row.
  return change({"GoodJobBackgroundMusic", false, 1, 0.9}, GoodJobMusic);
}
Sequence BackgroundMusicController::ToyStickerStampBackgroundMusic() {
  return change({"ToyStickerStampBackgroundMusic", false, 1, 0.9}, GiftCollectMusic);
}
Sequence BackgroundMusicController::LevelCompletedMusic() {
  return change({"LevelCompletedMusic", false, 1.4, 1.3}, LevelCompleted);
}

void BackgroundMusicController::StopLevelCompletedMusic() {
  if (!BackgroundSource) return;
  // Fades are ended whatever track is on; the track itself is stopped only if it is
  // LevelCompleted.
  engine::killTweens(BackgroundSource);
  if (BackgroundSource->clip() != LevelCompleted) return;
  BackgroundSource->stop();
  // With no clip set, the next change can't take its track for the one already playing.
  BackgroundSource->setClip(nullptr);
}

// Voices

Asset<AudioClip> BackgroundMusicController::GetAssetBundleSound(const std::string& SoundName) const {
  const auto& pack = AssetDeliveryGoogleController::Current_SoundsBundle.now();
  // Without a loaded pack there is no clip, and callers have to bear null.
  if (!pack) return nullptr;
  const std::string language = engine::lowerCase(LocaleManager::Instance()->currentLocale.languageLocale);
  const auto& renamed = AssetDeliveryGoogleController::objSoundsDetails.now();
  // English names carry no ending. Without the table of new names the plain name is used in other
  // languages as well.
  if (!renamed || language == "en") return pack->load<AudioClip>(SoundName);
  std::string name = SoundName;
  // The first entry with the old name decides, and an empty new name keeps the old one. In Telugu
  // "5" becomes "5_te", or "five_te" if the table renames it to "five".
  for (const SoundsDetails::SoundFile& file : renamed->lstSoundFiles) {
    if (file.OldName != SoundName) continue;
    if (!file.NewName.empty()) name = file.NewName;
    break;
  }
  return pack->load<AudioClip>(name + "_" + language);
}

float BackgroundMusicController::GetAssetBundleSoundLenght(const std::string& SoundName) const {
  const Asset<AudioClip> clip = GetAssetBundleSound(SoundName);
  // The extra 0.1 seconds keep spoken parts apart. A missing clip counts as 1 second, so the parts
  // after it still come in order.
  return clip ? static_cast<float>(clip->length()) + 0.1f : 1;
}

void BackgroundMusicController::PlayAssetBundleSound(const std::string& SoundName, float Delay,
                                                     SoundType _soundtype) {
  if (!AudioManager::Instance()->SoundStatus) return;
  // Looked up before the delay, so the clip is in the language of the moment of the call.
  const Asset<AudioClip> clip = GetAssetBundleSound(SoundName);
  if (!isPraise(SoundName))
    start(PlayClip(clip, Delay, _soundtype), voices);
  else if (isPraiseWanted())
    start(praise(clip, Delay, _soundtype), voices);
}

void BackgroundMusicController::StopVocalAudios() {
  // The parts of a number wait in AudioManager's sequences. Stopping just the source would let the
  // later ones be heard after all.
  if (AudioManager::HasInstance()) AudioManager::Instance()->stop("PlayObjectSound");
  if (_Vocals) _Vocals->stop();
}

void BackgroundMusicController::stopSpeaking() {
  // The waiting sequences go first, then the sources that are sounding now.
  stop(voices);
  StopVocalAudios();
  if (_Motivational) _Motivational->stop();
}

// Single clips

void BackgroundMusicController::PlaySoundInAudioMixer(const Asset<AudioClip>& CurrentClip,
                                                      SoundType _soundtype) {
  // Music and none both end up at BackgroundSource.
  const Ref<engine::AudioSource>& source = _soundtype == SoundType::sfx            ? _SFX
                                           : _soundtype == SoundType::vocal        ? _Vocals
                                           : _soundtype == SoundType::motivational ? _Motivational
                                                                                   : BackgroundSource;
  if (source) source->playOneShot(CurrentClip);
}

Sequence BackgroundMusicController::PlayClip(Asset<AudioClip> CurrentClip, float Delay,
                                             SoundType _soundtype) {
  // The sound switch counts at the start; a clip already waiting is played even if it is switched
  // off meanwhile.
  if (!AudioManager::Instance()->SoundStatus || !CurrentClip) co_return;
  if (Delay != 0) co_await engine::seconds(Delay);
  PlaySoundInAudioMixer(CurrentClip, _soundtype);
}
