/*
 * Plays one clip and any number of one-shots, and keeps two accounts of them. What plays, and how
 * far it is, is reckoned from the game's clock alone; what is heard is left to the mixer, which
 * follows the flags and volume in the Voice objects shared with it. Starting the clip first ends
 * the former one, then notes the time, hands a decoder to the mixer and tells the listeners.
 */
#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/Listener.h"
#include "engine/audio/Mixer.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"

namespace engine {

namespace {
void end(const std::shared_ptr<Voice>& voice) {
  if (voice) voice->stopped = true;
}
}  // namespace

// The state stays Playing after the clip has run out, so the state alone doesn't tell.
bool AudioSource::clipPlays() const {
  return state_ == State::Playing && (loop_ || clock().now() < start_ + clip_->length());
}

bool AudioSource::isPlaying() const {
  return clipPlays() || std::any_of(oneShots_.begin(), oneShots_.end(),
                                    [](const OneShot& shot) { return clock().now() < shot.end; });
}

double AudioSource::time() const {
  if (state_ == State::Paused) return start_;
  return clipPlays() ? std::fmod(clock().now() - start_, clip_->length()) : 0;
}

void AudioSource::setClip(Asset<AudioClip> clip) {
  if (clip == clip_) return;
  stopClip();
  clip_ = std::move(clip);
}

void AudioSource::setVolume(float volume) {
  volume_ = std::clamp(volume, 0.f, 1.f);
  if (voice_) voice_->volume = volume_;
  for (const OneShot& shot : oneShots_) shot.voice->volume = volume_;
}

void AudioSource::setLoop(bool loop) {
  if (loop == loop_) return;
  if (clipPlays()) {
    // Moves the start to that of the present pass: a clip of 3 s begun at 10 is 1 s in at 17, so
    // it now starts at 16 and ends at 19.
    start_ = clock().now() - time();
    voice_->looping = loop;
    if (!loop) delayedCalls().once(clip_->length() - time(), bind([this] { endLastPass(); }));
  } else if (state_ == State::Playing) {
    // It has run out already; looping would otherwise bring it back to life.
    stopClip();
  }
  loop_ = loop;
}

// The mixer is ahead: it may have begun another pass when it heard that this is the last.
void AudioSource::endLastPass() {
  // By now the clip may have been paused, looped or begun anew, and must go on then.
  if (state_ == State::Playing && !clipPlays()) end(voice_);
}

void AudioSource::play() {
  stopClip();
  if (!active() || lengthOf(clip_) <= 0) return;
  state_ = State::Playing;
  start_ = clock().now();
  voice_ = mixer().play(decode(clip_.shared()), volume_, loop_);
  Listener::tell(*this, *clip_);
}

void AudioSource::pause() {
  if (!clipPlays()) return;
  start_ = time();
  state_ = State::Paused;
  voice_->paused = true;
}

void AudioSource::resume() {
  if (state_ != State::Paused) return;
  state_ = State::Playing;
  // While paused, `start_` held the position: 4 s in, resumed at 20, gives a start of 16.
  start_ = clock().now() - start_;
  voice_->paused = false;
}

void AudioSource::stopClip() {
  // What has come to its end by game time may still be heard for a moment.
  if (clipPlays() || state_ == State::Paused) end(voice_);
  state_ = State::Stopped;
  voice_ = nullptr;
}

void AudioSource::stop() {
  stopClip();
  for (const OneShot& shot : oneShots_) end(shot.voice);
  oneShots_.clear();
}

void AudioSource::playOneShot(const Asset<AudioClip>& clip) {
  if (!active() || lengthOf(clip) <= 0) return;
  std::erase_if(oneShots_, [](const OneShot& shot) { return clock().now() >= shot.end; });
  // A word may break off, a song may not.
  constexpr double word = 1.6;
  const std::shared_ptr<Voice> voice = mixer().play(decode(clip.shared()), volume_);
  voice->soft = clip->length() > word;
  oneShots_.push_back({voice, clock().now() + clip->length()});
  Listener::tell(*this, *clip);
}

}  // namespace engine
