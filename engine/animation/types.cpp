#include "engine/object/Types.h"
#include "engine/time/Ease.h"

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
}

}  // namespace engine
