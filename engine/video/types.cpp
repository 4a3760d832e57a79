#include "engine/ui/GraphicType.h"
#include "engine/video/VideoPlayer.h"

namespace engine {

void registerVideoTypes(Types& types) {
  addGraphic<VideoPlayer>(types)
      .field<&VideoPlayer::clip, &VideoPlayer::setClip>()
      .field<&VideoPlayer::shown, &VideoPlayer::setShown>()
      .operations<&VideoPlayer::play, &VideoPlayer::pause, &VideoPlayer::resume, &VideoPlayer::stop>();
}

}  // namespace engine
