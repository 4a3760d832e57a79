#pragma once

#include <filesystem>

#include "engine/render/PixelImage.h"

/// Writes a PNG file. One that can't be written is thrown.
void save(const engine::PixelImage& picture, const std::filesystem::path& file);
