/*
 * Starts clips under one name, so that a new clip or a stop also cancels one that still waits for
 * its delay.
 */
#include "playareas/room/ZorbiRoomAudioController.h"

#include "playareas/room/RoomSounds.h"

void ZorbiRoomAudioController::PlayClip(const Asset<engine::AudioClip>& audioClip, float Delay, bool Loop) {
  stop("PlayClip");
  start(play(audioClip, Delay, Loop), "PlayClip");
}

Sequence ZorbiRoomAudioController::play(Asset<engine::AudioClip> clip, float delay, bool loop) {
  if (delay > 0) co_await engine::seconds(delay);
  playInstead(*audioSource, clip, loop);
}

void ZorbiRoomAudioController::StopLoopAudio() {
  stop("PlayClip");
  audioSource->stop();
}
