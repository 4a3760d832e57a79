#include "engine/object/Types.h"

#include "engine/audio/AudioSource.h"

namespace engine {

void registerAudioTypes(Types& types) {
  types.add<AudioSource>("AudioSource")
      .field("clip", &AudioSource::clip, &AudioSource::setClip)
      .field("volume", &AudioSource::volume, &AudioSource::setVolume)
      .field("loop", &AudioSource::loop, &AudioSource::setLoop)
      .operation("play", &AudioSource::play)
      .operation("pause", &AudioSource::pause)
      .operation("resume", &AudioSource::resume)
      .operation("stop", &AudioSource::stop);
}

}  // namespace engine
