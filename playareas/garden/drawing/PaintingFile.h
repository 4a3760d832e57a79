#pragma once

#include <optional>

#include "core/Engine.h"
#include "engine/render/PixelImage.h"

// Where the child's painting is kept from visit to visit. Workers turn it into a PNG and back, so that no
// frame waits for it.

/// Of several that are on their way, the newest is kept.
void savePainting(engine::PixelImage painting);
/// The same for when there may be no more frames: it is on the disk when this returns.
void savePaintingAtOnce(const engine::PixelImage& painting);
/// None when there is no painting of that size.
void loadPainting(int side, Action<std::optional<engine::PixelImage>> then);
