#include "engine/animation/Skeleton.h"
#include "engine/ui/GraphicType.h"

namespace engine {

void registerAnimationTypes(Types& types) {
  types.values<Ease>({{"Linear", Ease::Linear},
                      {"InSine", Ease::InSine},
                      {"OutSine", Ease::OutSine},
                      {"InOutSine", Ease::InOutSine},
                      {"InQuad", Ease::InQuad},
                      {"OutQuad", Ease::OutQuad},
                      {"InOutQuad", Ease::InOutQuad},
                      {"InCubic", Ease::InCubic},
                      {"OutCubic", Ease::OutCubic},
                      {"InOutCubic", Ease::InOutCubic},
                      {"InOutQuart", Ease::InOutQuart},
                      {"InBack", Ease::InBack},
                      {"OutBack", Ease::OutBack},
                      {"Smooth", Ease::Smooth},
                      {"Hold", Ease::Hold}});
  addGraphic<Skeleton>(types, "Skeleton")
      .field("data", &Skeleton::data, &Skeleton::setData)
      .field("animation", &Skeleton::animation)
      .field("loop", &Skeleton::loop)
      .field("zoom", &Skeleton::zoom, &Skeleton::setZoom)
      .field("shown", &Skeleton::shown, &Skeleton::setShown);
}

}  // namespace engine
