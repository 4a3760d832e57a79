#include "core/spare/disableparticle.h"

Sequence disableparticle::particleDisable() {
  co_await engine::seconds(disableObject);
  object().setActive(false);
}
