#include "engine/object/Types.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace engine {

namespace {
template <class T>
void addCollider(Types& types) {
  types.add<T>()
      .field("size", &Collider::size, &Collider::setSize)
      .field("offset", &Collider::offset, &Collider::setOffset)
      .field("sensor", &Collider::sensor, &Collider::setSensor);
}
}  // namespace

void registerPhysicsTypes(Types& types) {
  types.add<Body>()
      .field<&Body::frozen, &Body::setFrozen>()
      .field<&Body::gravityScale, &Body::setGravityScale>()
      .field<&Body::velocity, &Body::setVelocity>();
  addCollider<BoxCollider>(types);
  addCollider<CapsuleCollider>(types);
}

}  // namespace engine
