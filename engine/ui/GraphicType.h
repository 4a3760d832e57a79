#pragma once

#include "engine/object/Types.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Describes a graphic to the registry, with what every graphic lets templates set.
template <class T>
Description<T> addGraphic(Types& types) {
  return types.add<T>()
      .field("colour", &T::colour, &T::setColour)
      .field("material", &T::material, &T::setMaterial)
      .field("takesTouches", &T::takesTouches, &T::setTakesTouches)
      .field("clipped", &T::clipped, &T::setClipped);
}

}  // namespace engine
