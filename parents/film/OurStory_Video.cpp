/*
 * Plays the film from a file on the device and fetches the file first if it is missing. The screen
 * is in one of four states, and show sets all buttons from the state alone. begin starts the film
 * from its beginning, rest pauses it, and bring starts the download, whose events lead on to begin
 * or to a message. While the film plays, a timer notes how far it is, and on closing that figure
 * decides whether a review is asked for.
 */
#include "parents/film/OurStory_Video.h"

#include <cmath>

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/GrownUpGate.h"
#include "engine/object/World.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/sound/AudioManager.h"
#include "parents/ShopController.h"
#include "parents/stars/NativeReview_Manager.h"
#include "parents/stars/Rating.h"
#include "profiles/sharing/NativeShareController.h"
#include "profiles/sharing/OurStoryDownloadController.h"

using namespace engine;

namespace {
OurStoryDownloadController& source() { return *OurStoryDownloadController::Instance(); }
}  // namespace

// Kept for the whole visit: it decides whether sharing has to pass the gate, and whether
// askForReview may ask at all.
void OurStory_Video::onCreate() {
  // The panel stands behind the gate already.
  isFromInitialHelp = StackManager::Instance()->GetPeekScreenName() != "Setting_Panel";
}

// The download events are static and outlive this screen, so each handler added here has to be
// removed in onInactive.
void OurStory_Video::onActive() {
  OurStoryDownloadController::OnVideoDownloadCompleted.add(this,
                                                           &OurStory_Video::OnVideoDownloadCompletedEvent);
  OurStoryDownloadController::OnVideoDownloadProcess.add(this, &OurStory_Video::OnVideoDownloadProcessEvent);
  thisVideoplayer->ended.add(this, &OurStory_Video::OnVideoPlayFinished);
  thisVideoplayer->failed.add(this, &OurStory_Video::onFailed);
  if (!NativeReview_Manager::Instance()->isRequestSuccess)
    NativeReview_Manager::Instance()->RequestReviewFlow();
}

void OurStory_Video::onFirstFrame() {
  if (source().isVideoDownloadAtPath())
    begin();
  else
    bring();
}

void OurStory_Video::onInactive() {
  OurStoryDownloadController::OnVideoDownloadCompleted.remove(this,
                                                              &OurStory_Video::OnVideoDownloadCompletedEvent);
  OurStoryDownloadController::OnVideoDownloadProcess.remove(this,
                                                            &OurStory_Video::OnVideoDownloadProcessEvent);
  thisVideoplayer->ended.remove(this, &OurStory_Video::OnVideoPlayFinished);
  thisVideoplayer->failed.remove(this, &OurStory_Video::onFailed);
  cancel(*this, "DisplayMessage");
  // When the whole game ends, neither the music nor a review form should start any more.
  if (world().shuttingDown()) return;
  AudioManager::Instance()->StartBackgroundMusicinOurStory();
  askForReview();
}

/// Whoever has seen a good part of it may like to say so.
void OurStory_Video::askForReview() {
  constexpr double goodPart = 15;
  if (isFromInitialHelp || ShopController::Instance()->detectedCountryCode == "IN") return;
  NativeReview_Manager& reviews = *NativeReview_Manager::Instance();
  reviews.RequestReviewFlow();
  // The figure is the last position played, not a sum. Someone who rests at 20 seconds and closes
  // is asked; someone who starts a replay and closes after 5 seconds is not.
  if (rating::isOver() || videoProgressTime < goodPart) return;
  preferences().set("ShouldShowNativeReview", 1);
  reviews.DisplayReviewConditions(1);
}

// What is seen

void OurStory_Video::show(State state) {
  // All parts are set anew, so a caller needn't know which state came before.
  state_ = state;
  isPlayingVideo = state == State::Playing;
  btn_Download->setActive(state == State::Coming);
  btn_Play->setActive(state == State::Resting);
  btn_Replay->setActive(state == State::Ended);
  btn_Motivations->setActive(state == State::Resting || state == State::Ended);
  btn_AllScreen->setActive(isPlayingVideo);
  FillBar->object().setActive(state != State::Coming);
  // A pause button left from a tap goes away with each change of state.
  btn_Pause->setActive(false);
}

// Runs ten times a second, also while the film rests, when it changes nothing. At 30 of 120
// seconds the bar stands at 0.25. Until the length is known there is nothing to divide by.
void OurStory_Video::DisplayMessage() {
  if (!isPlayingVideo || thisVideoplayer->length() <= 0) return;
  videoProgressTime = thisVideoplayer->time();
  FillBar->setValue(static_cast<float>(videoProgressTime / thisVideoplayer->length()));
}

// Playing

void OurStory_Video::begin() {
  isPaused_ = false;
  FillBar->setValue(0);
  preferences().set("isOurStoryVideoWatched", 1);
  // The music stays off while the film rests or has ended; onInactive brings it back.
  AudioManager::Instance()->StopBackgroundMusicinOurStory();
  thisVideoplayer->setFile(source().videopath);
  thisVideoplayer->play();
  show(State::Playing);
  // Without this a replay during the film would leave two timers running.
  cancel(*this, "DisplayMessage");
  repeat(*this, "DisplayMessage", 0.1, 0.1);
}

void OurStory_Video::rest() {
  // Only a film that was really playing can be resumed. Otherwise isPaused_ stays false, and the
  // next press on play goes through begin again.
  isPaused_ = thisVideoplayer->isPlaying();
  if (isPaused_)
    thisVideoplayer->pause();
  else
    thisVideoplayer->stop();  // it was about to begin
  show(State::Resting);
}

void OurStory_Video::OnVideoPlayFinished() {
  cancel(*this, "DisplayMessage");
  // The timer may have missed the last moments, so the figure and the bar are set to the end by
  // hand.
  videoProgressTime = thisVideoplayer->length();
  FillBar->setValue(1);
  // The replay and share buttons appear now; a tap within the next half second doesn't reach them.
  InputController::Instance()->DisableInputForDelay(0.5f);
  show(State::Ended);
}

void OurStory_Video::onFailed(std::string) {
  // std::exchange gives the old value and sets the flag. The first failure throws the file away
  // and fetches it again; a second one only shows the message, so a broken file can't lead to
  // endless downloads. The flag isn't reset while this screen lives.
  if (std::exchange(isRenewed_, true)) {
    show(State::Resting);
    return AssetDeliveryGoogleController::explain(PackError::Damaged);
  }
  source().discard();
  bring();
}

// Losing the focus and being paused may both be reported; the second finds the film at rest and
// does nothing. Coming back doesn't resume it, that takes a press on play.
void OurStory_Video::GamePauseAndFocusStatusCheck(bool focusOrPause) {
  if (focusOrPause && isPlayingVideo) rest();
}

// Fetching

void OurStory_Video::bring() {
  if (InternetConnectionController::Instance()->IsInternetAvailable()) {
    // Clears the figures of an earlier download before the card is seen.
    OnVideoDownloadProcessEvent(0);
    show(State::Coming);
    source().DownloadVideoFromServer();
  } else {
    show(State::Resting);
    AssetDeliveryGoogleController::explain(PackError::NetworkUnavailable);
  }
}

void OurStory_Video::OnVideoDownloadProcessEvent(float process) {
  comingBar->setValue(process);
  // nearbyint does the rounding, by default with halves to the even number: 0.125 gives 12%.
  // lround then only turns the result into an integer.
  comingText->setString(std::to_string(std::lround(std::nearbyint(process * 100))) + "%");
}

void OurStory_Video::OnVideoDownloadCompletedEvent(bool isresult) {
  // The download may end when this screen isn't waiting for it any more.
  if (state_ != State::Coming) return;
  // If something lies over the screen, the film doesn't start beneath it; it rests, and play finds
  // the file later.
  if (isresult && isOnTop()) return begin();
  show(State::Resting);
  if (!isresult && isOnTop()) AssetDeliveryGoogleController::explain(source().failure);
}

// Buttons

void OurStory_Video::onPlayButtonPressed(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  // A paused film goes on where it was. Otherwise it starts from the beginning, or is fetched if
  // there is no file.
  if (isPaused_) {
    isPaused_ = false;
    thisVideoplayer->resume();
    show(State::Playing);
  } else if (source().isVideoDownloadAtPath()) {
    begin();
  } else {
    bring();
  }
}

void OurStory_Video::onPauseButtonPressed(Ref<Object> button) {
  if (pressed(button, 0.5f)) rest();
}

void OurStory_Video::onClickAnyPlace() {
  if (!InputController::canInput() || !isPlayingVideo || btn_Pause->activeSelf()) return;
  // With the keys there is no second tap for a pause button, so the film rests at once.
  if (KeyboardNavigationController::isKeyBoardNavigation) return rest();
  InputController::Instance()->DisableInputForDelay(0.5f);
  btn_Pause->setActive(true);
  // An earlier tap may have left its call waiting. After a tap at 0, a pause, and another tap at
  // 2.5 seconds, it would hide the new button at 3 instead of 5.5.
  cancel(*this, "DisablePauseButton");
  once(*this, "DisablePauseButton", 3);
}

void OurStory_Video::onReplayButtonPressed(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  thisVideoplayer->stop();
  begin();
}

void OurStory_Video::onShareButtonClicked(Ref<Object> button) {
  if (pressed(button, 0.9f)) once(*this, "shareWithImage", 0.5);
}

void OurStory_Video::shareWithImage() {
  // Half a second has passed since the press, and something else may have come up.
  if (!isOnTop()) return;
  if (isFromInitialHelp)
    GrownUpGate::open(GrownUpGate::Place::OurStoryHelp);
  else
    NativeShareController::Instance()->onNativeShareWithImage("");
}

void OurStory_Video::onCloseButtonPressed(Ref<Object> button) {
  if (pressed(button, 0.5f)) close(true);
}
