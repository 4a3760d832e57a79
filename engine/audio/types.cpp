/*
 * Enters AudioSource in the type table with three fields, each a getter and a setter, and four
 * operations that bindings find by name.
 */
#include "engine/object/Types.h"

#include "engine/audio/AudioSource.h"

namespace engine {

void registerAudioTypes(Types& types) {
  types.add<AudioSource>()
      .field<&AudioSource::clip, &AudioSource::setClip>()
      .field<&AudioSource::volume, &AudioSource::setVolume>()
      .field<&AudioSource::loop, &AudioSource::setLoop>()
      .operations<&AudioSource::play, &AudioSource::pause, &AudioSource::resume, &AudioSource::stop>();
}

}  // namespace engine
