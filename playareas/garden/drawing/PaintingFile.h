#pragma once

#include "core/Engine.h"
#include "engine/render/PixelImage.h"

// Where the child's painting is kept from visit to visit. Workers turn it into a PNG and back, so that no
// frame waits for it.

using SharedPainting = std::shared_ptr<const engine::PixelImage>;

/// Of several that are on their way, the newest is kept. One that finds no room is written as soon as there
/// is some.
void savePainting(const SharedPainting& painting);
/// The same for when there may be no more frames: it is on its way to the disk when this returns.
void savePaintingAtOnce(const engine::PixelImage& painting);
/// The newest of them is on the disk.
bool isPaintingSaved();
/// The newest, also while it waits for room. The one before it, when it came to harm; none when there is no
/// painting of that size. It comes opaque.
void loadPainting(int side, Action<SharedPainting> then);
