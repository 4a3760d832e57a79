#include "engine/ui/GraphicType.h"
#include "engine/video/VideoPlayer.h"

namespace engine {

void registerVideoTypes(Types& types) {
  addGraphic<VideoPlayer>(types, "VideoPlayer")
      .field("clip", &VideoPlayer::clip, &VideoPlayer::setClip)
      .field("shown", &VideoPlayer::shown, &VideoPlayer::setShown)
      .operation("play", &VideoPlayer::play)
      .operation("pause", &VideoPlayer::pause)
      .operation("resume", &VideoPlayer::resume)
      .operation("stop", &VideoPlayer::stop);
}

}  // namespace engine
