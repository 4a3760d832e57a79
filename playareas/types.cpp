#include "engine/object/Types.h"

#include "playareas/room/ZorbiRoomAnimations.h"

void registerPlayAreaTypes(engine::Types& types) { types.add<ZorbiRoomAnimations>(); }
