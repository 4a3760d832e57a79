#include "engine/object/Types.h"

#include "core/InputController.h"

void registerCoreTypes(engine::Types& types) { types.add<InputController>("InputController"); }
