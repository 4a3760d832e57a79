#include "playareas/PlaceMusic.h"

#include <algorithm>

#include "engine/time/Clock.h"
#include "localisation/sound/AudioManager.h"

void PlaceMusic::onActive() {
  source_ = object().get<engine::AudioSource>();
  if (AudioManager::Instance()->MusicStatus) start(begin());
}

/// The place is seen first: its opening frame has enough to do.
Sequence PlaceMusic::begin() {
  co_await engine::seconds(0.3);
  source_->setClip(clip);
  source_->setLoop(true);
  source_->play();
}

void PlaceMusic::rest(bool rests) {
  rests_ = rests;
  if (!rests) source_->resume();
}

void PlaceMusic::onFrame() {
  constexpr float fadeDuration = .4f;
  const float way = engine::clock().frameLength() / fadeDuration;
  const float volume = std::clamp(source_->volume() + (rests_ ? -way : way), 0.f, 1.f);
  if (volume == source_->volume()) return;
  source_->setVolume(volume);
  if (volume == 0) source_->pause();
}
