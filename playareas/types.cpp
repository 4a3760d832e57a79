#include "engine/object/Types.h"

#include "playareas/room/ZorbiRoomAnimations.h"

void registerGardenTypes(engine::Types& types);

void registerPlayAreaTypes(engine::Types& types) {
  types.add<ZorbiRoomAnimations>();
  registerGardenTypes(types);
}
