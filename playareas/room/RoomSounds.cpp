/*
 * Swaps the clip of a source, but checks everything first, so a refusal leaves the old one
 * running.
 */
#include "playareas/room/RoomSounds.h"

#include "localisation/sound/AudioManager.h"

void playInstead(engine::AudioSource& source, const Asset<engine::AudioClip>& clip, bool loop) {
  if (!clip || !AudioManager::Instance()->SoundStatus) return;
  source.setClip(clip);
  source.setLoop(loop);
  source.play();
}
