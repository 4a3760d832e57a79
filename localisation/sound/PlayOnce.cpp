/*
 * Plays one clip after an optional pause; the sound switch is read before that pause, not after
 * it.
 */
#include "localisation/sound/PlayOnce.h"

#include "localisation/sound/AudioManager.h"

Sequence playOnce(Ref<engine::AudioSource> source, Asset<engine::AudioClip> clip, float delay) {
  if (!clip || !AudioManager::Instance()->SoundStatus) co_return;
  if (delay != 0) co_await engine::seconds(delay);
  source->playOneShot(clip);
}
