#include "engine/object/Types.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace engine {

namespace {
template <class T>
void addCollider(Types& types, std::string name) {
  types.add<T>(std::move(name))
      .field("size", &Collider::size, &Collider::setSize)
      .field("offset", &Collider::offset, &Collider::setOffset)
      .field("sensor", &Collider::sensor, &Collider::setSensor);
}
}  // namespace

void registerPhysicsTypes(Types& types) {
  types.add<Body>("Body")
      .field("frozen", &Body::frozen, &Body::setFrozen)
      .field("gravityScale", &Body::gravityScale, &Body::setGravityScale)
      .field("velocity", &Body::velocity, &Body::setVelocity);
  addCollider<BoxCollider>(types, "BoxCollider");
  addCollider<CapsuleCollider>(types, "CapsuleCollider");
}

}  // namespace engine
