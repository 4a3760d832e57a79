#include "engine/object/Types.h"

#include "profiles/MultiUserController.h"

void registerProfileTypes(engine::Types& types) { types.add<MultiUserController>("MultiUserController"); }
