#pragma once

#include "core/Engine.h"
#include "engine/audio/AudioSource.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

/// The makers' spoken message to parents: a few recordings, and a record player on which one of them turns.
/// The game's music rests meanwhile. The recordings come in a pack of their own, which is fetched when
/// somebody wants to hear one.
class FounderMessage : public Component {
 public:
  // Of the template
  Ref<engine::AudioSource> thisAudioSource;
  /// Its children "Sound_0" and so on are the recordings: "Normal" shows one that rests and, while it is
  /// fetched, "DownloadProgress"; "PlayMode" one that lies on the player, with "btn_Play" or "btn_Pause".
  Ref<Object> soundPlayGameobject;
  /// The time of the recording on the player.
  Ref<Object> progressBarContainer;
  Ref<engine::Slider> ProgressBarParent;
  Ref<engine::Text> txtCurrentTime, txtRemainingTime;
  /// What moves while it plays.
  Ref<Object> disc, arm, notes;
  Ref<engine::CanvasGroup> light;

  /// The recording on the player; below 0 there is none.
  int CurrentPlayClip = -1;
  bool isDownloadingBundle = false;

  void onSpeechNormalPlayButtonClicked(Ref<Object> thisTransform);
  /// Whoever leads somewhere else calls it. The recording can be continued.
  void StopSoundifPlaying();

  // Called by name
  void CurrentSpeechPlay();
  void DisplayDownloadingProgressText();

 protected:
  void onActive() override;
  void onInactive() override;
  void onSizeChange() override;

 private:
  Ref<Object> recording(int index) const {
    return soundPlayGameobject->child("Sound_" + std::to_string(index));
  }
  void OnDownloadSpeechAssetBundle(std::string bundle);
  void onScreenChange(bool isStatus, std::string screen);
  void followDownload(bool isRunning);
  /// Lays a recording on the player, or takes it off.
  void ChangeUIWhenChangeSound(int index, bool isOpen);
  void play();
  void showTime();
  /// The record turns, the arm lies on it, and the lamp is on.
  void showPlaying(bool isPlaying);
  Sequence turn();

  Ref<Object> currentPlayedTransform;
};
