#pragma once

#include <algorithm>

#include "core/Engine.h"
#include "engine/animation/ParticleSystem.h"

/// Breaks a tile to pieces: rows of them cover it for a moment, each with its part of the picture, then drift
/// apart and fall. It stands on an object with a particle system, which says how long they live. Lengths are
/// layout units, speeds units a second.
class TileCrashGridBreakEmitter : public Component {
 public:
  bool playOnEnable = true;
  /// The picture is cut into as many parts.
  bool syncTextureSheetGrid = true;

  int Columns() const { return columns_; }
  void setColumns(int count) { columns_ = std::max(count, 1); }
  int Rows() const { return rows_; }
  void setRows(int count) { rows_ = std::max(count, 1); }
  float TileWidth() const { return tileWidth_; }
  void setTileWidth(float width) { tileWidth_ = std::max(width, 0.01f); }
  float TileHeight() const { return tileHeight_; }
  void setTileHeight(float height) { tileHeight_ = std::max(height, 0.01f); }
  /// To either side.
  float HorizontalDrift() const { return horizontalDrift_; }
  void setHorizontalDrift(float speed) { horizontalDrift_ = std::max(speed, 0.f); }
  float MinInitialDownSpeed() const { return minInitialDownSpeed_; }
  void setMinInitialDownSpeed(float speed);
  float MaxInitialDownSpeed() const { return maxInitialDownSpeed_; }
  void setMaxInitialDownSpeed(float speed) { maxInitialDownSpeed_ = std::max(speed, minInitialDownSpeed_); }
  float RandomStartRotationDegrees() const { return randomStartRotationDegrees_; }
  void setRandomStartRotationDegrees(float angle) { randomStartRotationDegrees_ = std::max(angle, 0.f); }

  void EmitGrid();

 protected:
  void onActive() override;

 private:
  int columns_ = 4, rows_ = 4;
  float tileWidth_ = 64, tileHeight_ = 64, horizontalDrift_ = 3.84f, minInitialDownSpeed_ = 1.28f,
        maxInitialDownSpeed_ = 11.52f, randomStartRotationDegrees_ = 7;
};
