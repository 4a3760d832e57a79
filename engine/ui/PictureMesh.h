#pragma once

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace engine {

/// A picture as one pass of a material shows it.
struct ShownPicture {
  const Picture& picture;
  Material::Pass pass;
};

/// Fills the room with the picture. The parts outside its slice marks keep their size, the rest stretches.
void addStretched(Mesh& mesh, const ShownPicture& shown, Rect room);

/// Fills the room with what is seen through a window over endless copies of the picture; the window is given
/// in parts of the picture, y up.
void addRepeated(Mesh& mesh, const ShownPicture& shown, Rect window, Rect room);

}  // namespace engine
