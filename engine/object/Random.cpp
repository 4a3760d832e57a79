/*
 * Makes each thread's source on that thread's first call, so callers share nothing.
 */
#include "engine/object/Random.h"

namespace engine {

Random& random() {
  thread_local Random source;
  return source;
}

}  // namespace engine
