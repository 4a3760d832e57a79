#include "parents/home/FounderMessage.h"

#include <cmath>

#include "content/AssetDeliveryGoogleController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/object/World.h"
#include "engine/platform/Device.h"
#include "engine/platform/Wording.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"
#include "localisation/sound/AudioManager.h"
#include "parents/home/Setting_Home.h"
#include "parents/panel/PanelPress.h"

using namespace engine;

namespace {

/// Where the arm rests, beside the record.
constexpr float armAtRest = 14;
constexpr float secondsOfRound = 1.8f;

AssetDeliveryGoogleController& delivery() { return *AssetDeliveryGoogleController::Instance(); }

std::string clockText(double time) {
  const auto twoDigits = [](long number) { return (number < 10 ? "0" : "") + std::to_string(number); };
  const long whole = std::lround(time);
  return twoDigits(whole / 60) + ":" + twoDigits(whole % 60);
}

}  // namespace

void FounderMessage::onActive() {
  AssetDeliveryGoogleController::OnDownloadSpeechAssetBundle.add(
      this, &FounderMessage::OnDownloadSpeechAssetBundle);
  StackManager::OnScreenStatusUpdatedEvent.add(this, &FounderMessage::onScreenChange);
  Setting_Home::OnWayOutEvent.add(this, &FounderMessage::StopSoundifPlaying);
  currentPlayedTransform = nullptr;
  followDownload(false);
  showTime();
}

void FounderMessage::onInactive() {
  AssetDeliveryGoogleController::OnDownloadSpeechAssetBundle.remove(
      this, &FounderMessage::OnDownloadSpeechAssetBundle);
  StackManager::OnScreenStatusUpdatedEvent.remove(this, &FounderMessage::onScreenChange);
  Setting_Home::OnWayOutEvent.remove(this, &FounderMessage::StopSoundifPlaying);
  cancel(*this, "DisplayDownloadingProgressText");
  if (world().shuttingDown()) return;
  StopSoundifPlaying();
  ChangeUIWhenChangeSound(CurrentPlayClip, false);
}

/// On a narrow screen the recordings are larger, in two rows.
void FounderMessage::onSizeChange() {
  if (!soundPlayGameobject) return;
  constexpr float twoRows = 228;
  const float room = soundPlayGameobject->parent()->placement().size().y;
  const bool isHigh = room > twoRows;
  GridLayout& grid = *soundPlayGameobject->get<GridLayout>();
  grid.setColumns(isHigh ? 2 : 4);
  grid.setSpacing({isHigh ? 72.f : 28.f, 28});
  soundPlayGameobject->placement().setScale(isHigh ? std::min(room / (twoRows + 20), 1.35f) : 1);
}

/// Something has opened over the page.
void FounderMessage::onScreenChange(bool, std::string screen) {
  if (screen != "Setting_Panel") StopSoundifPlaying();
}

// The recordings

void FounderMessage::onSpeechNormalPlayButtonClicked(Ref<Object> thisTransform) {
  const std::string& name = thisTransform->name();
  const int index = wholeNumber(name.substr(name.find('_') + 1), 0);
  const bool isCurrent = index == CurrentPlayClip;
  if (isDownloadingBundle || !pressedInPanel(thisTransform, isCurrent ? 0.1f : 0.5f)) return;
  currentPlayedTransform = thisTransform;
  if (!delivery().IsSpeechBundleDownloaded()) {
    if (device::isOnline())
      followDownload(true);
    else
      AssetDeliveryGoogleController::explain(PackError::NetworkUnavailable);
  } else if (!isCurrent) {
    ChangeUIWhenChangeSound(CurrentPlayClip, false);
    ChangeUIWhenChangeSound(index, true);
  } else if (thisAudioSource->isPlaying()) {
    StopSoundifPlaying();
  } else {
    thisAudioSource->resume();
    play();
  }
}

void FounderMessage::ChangeUIWhenChangeSound(int index, bool isOpen) {
  if (index < 0) return;
  const Ref<Object> item = recording(index);
  item->child("Normal")->setActive(!isOpen);
  item->child("PlayMode")->setActive(isOpen);
  if (isOpen) {
    CurrentPlayClip = index;
    thisAudioSource->setClip(delivery().GetAssetBundleSoundForSpeech("Speech_" + std::to_string(index)));
    thisAudioSource->play();
    play();
  } else {
    CurrentPlayClip = -1;
    cancel(*this, "CurrentSpeechPlay");
    thisAudioSource->setClip(nullptr);
    showPlaying(false);
    showTime();
  }
}

void FounderMessage::play() {
  AudioManager::Instance()->StopBackgroundMusicinOurStory();
  showPlaying(true);
  if (!pending(*this, "CurrentSpeechPlay")) repeat(*this, "CurrentSpeechPlay", 0.1, 0.1);
  showTime();
}

void FounderMessage::StopSoundifPlaying() {
  if (!thisAudioSource->isPlaying()) return;
  thisAudioSource->pause();
  cancel(*this, "CurrentSpeechPlay");
  AudioManager::Instance()->StartBackgroundMusicinOurStory();
  showPlaying(false);
}

void FounderMessage::CurrentSpeechPlay() {
  showTime();
  const Asset<AudioClip>& clip = thisAudioSource->clip();
  // It doesn't wait for the last breath. One that the pack lacks is over at once.
  if (clip && thisAudioSource->isPlaying() && clip->length() - thisAudioSource->time() > 0.2) return;
  ChangeUIWhenChangeSound(CurrentPlayClip, false);
  AudioManager::Instance()->StartBackgroundMusicinOurStory();
}

void FounderMessage::showTime() {
  const Asset<AudioClip>& clip = thisAudioSource->clip();
  progressBarContainer->setActive(clip != nullptr);
  if (!clip) return;
  const double time = thisAudioSource->time(), length = clip->length();
  txtCurrentTime->setString(clockText(time));
  txtRemainingTime->setString("- " + clockText(length - time));
  ProgressBarParent->setValue(static_cast<float>(time / length));
}

// The record player

void FounderMessage::showPlaying(bool isPlaying) {
  if (CurrentPlayClip >= 0) {
    const Ref<Object> item = recording(CurrentPlayClip);
    item->child("PlayMode/btn_Play")->setActive(!isPlaying);
    item->child("PlayMode/btn_Pause")->setActive(isPlaying);
  }
  killTweens(*arm);
  killTweens(*light);
  tweenRotation(arm, isPlaying ? 0 : armAtRest, 0.4).ease(Ease::InOutSine);
  tweenAlpha(light, isPlaying ? 1 : 0, 0.5);
  notes->setActive(isPlaying);
  stop("turn");
  if (isPlaying) start(turn(), "turn");
}

Sequence FounderMessage::turn() {
  for (;;) {
    const float angle = disc->placement().rotation().z - 360 * engine::clock().frameLength() / secondsOfRound;
    disc->placement().setRotation(std::fmod(angle, 360.f));
    co_await nextFrame();
  }
}

// Fetching

void FounderMessage::followDownload(bool isRunning) {
  isDownloadingBundle = isRunning;
  cancel(*this, "DisplayDownloadingProgressText");
  for (const Ref<Object>& item : soundPlayGameobject->children()) {
    item->get<Button>()->setInteractable(!isRunning);
    item->child("Normal/DownloadProgress")->setActive(isRunning && item == currentPlayedTransform);
  }
  if (!isRunning) return;
  DisplayDownloadingProgressText();
  repeat(*this, "DisplayDownloadingProgressText", 1, 1);
}

void FounderMessage::DisplayDownloadingProgressText() {
  currentPlayedTransform->child("Normal/DownloadProgress/Text")
      ->get<Text>()
      ->setString(std::to_string(delivery().downloadingProgress) + "%");
}

/// Empty when it didn't come: the next tap tries again.
void FounderMessage::OnDownloadSpeechAssetBundle(std::string bundle) {
  // Something may lie over the page by now, the film for one.
  const bool isAwaited =
      isDownloadingBundle && StackManager::Instance()->GetPeekScreenName() == "Setting_Panel";
  followDownload(false);
  if (isAwaited && !bundle.empty() && currentPlayedTransform)
    ChangeUIWhenChangeSound(wholeNumber(currentPlayedTransform->name().substr(6), 0), true);
}
