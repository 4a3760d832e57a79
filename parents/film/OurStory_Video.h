#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/video/VideoPlayer.h"

/// The film of our story, as large as the screen. A tap offers to pause it; while it rests it can be sent to
/// others. If it isn't on the device yet, a card shows how far it is. Closing leads back to wherever the film
/// was opened.
class OurStory_Video : public Popup {
 public:
  // Of the template
  Ref<engine::VideoPlayer> thisVideoplayer;
  Ref<Object> btn_Play, btn_Pause, btn_Replay;
  /// How much of the film has come, in a bar and in percent.
  Ref<Object> btn_Download;
  Ref<engine::Slider> comingBar;
  Ref<engine::Text> comingText;
  /// What lies over the film while it rests, with the button that sends it.
  Ref<Object> btn_Motivations;
  /// Takes taps while it plays.
  Ref<Object> btn_AllScreen;
  Ref<engine::Slider> FillBar;

  bool isPlayingVideo = false;
  /// Nobody has asked for a grown-up on the way here.
  bool isFromInitialHelp = false;
  /// How much of it has been seen, in seconds.
  double videoProgressTime = 0;

  void onPlayButtonPressed(Ref<Object> button);
  void onPauseButtonPressed(Ref<Object> button);
  void onReplayButtonPressed(Ref<Object> button);
  void onShareButtonClicked(Ref<Object> button);
  void onCloseButtonPressed(Ref<Object> button);
  void onClickAnyPlace();

  // Called by name
  void DisplayMessage();
  void DisablePauseButton() { btn_Pause->setActive(false); }
  void shareWithImage();

 protected:
  void onCreate() override;
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;
  void onFocus(bool focused) override { GamePauseAndFocusStatusCheck(!focused); }
  void onPause(bool paused) override { GamePauseAndFocusStatusCheck(paused); }

 private:
  enum class State { Coming, Playing, Resting, Ended };
  void show(State state);
  void begin();
  /// Fetches the film, or says that there is no connection.
  void bring();
  void rest();
  /// The app isn't in front any more.
  void GamePauseAndFocusStatusCheck(bool focusOrPause);
  void OnVideoDownloadCompletedEvent(bool isresult);
  void OnVideoDownloadProcessEvent(float process);
  void OnVideoPlayFinished();
  void onFailed(std::string reason);
  void askForReview();

  State state_ = State::Resting;
  bool isPaused_ = false;
  /// The file couldn't be played, and was fetched anew.
  bool isRenewed_ = false;
};
