#pragma once

#include "engine/render/PixelImage.h"

/// Zorbi's head, as the picture of the game's window; so many pixels wide and high.
engine::PixelImage gameIcon(int size);
