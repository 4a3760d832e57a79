#include "modes/fun/TileCrashGridBreakEmitter.h"

#include "engine/object/Random.h"

using namespace engine;

namespace {
/// Of its own, so that the game's draws stay the same with this effect or without.
float between(Range range) {
  static Random chance;
  return chance.real(range.low, range.high);
}
}  // namespace

void TileCrashGridBreakEmitter::setMinInitialDownSpeed(float speed) {
  minInitialDownSpeed_ = std::max(speed, 0.f);
  setMaxInitialDownSpeed(maxInitialDownSpeed_);
}

void TileCrashGridBreakEmitter::onActive() {
  if (playOnEnable) EmitGrid();
}

void TileCrashGridBreakEmitter::EmitGrid() {
  const Ref<ParticleSystem> pieces = object().get<ParticleSystem>();
  if (!pieces) return;
  if (syncTextureSheetGrid) {
    pieces->columns = columns_;
    pieces->rows = rows_;
  }
  pieces->stop();
  pieces->clear();
  const Vec2 piece{tileWidth_ / static_cast<float>(columns_), tileHeight_ / static_cast<float>(rows_)};
  for (int row = 0; row < rows_; ++row)
    for (int column = 0; column < columns_; ++column)
      pieces->emit({.position = {piece.x * (static_cast<float>(column) + .5f) - tileWidth_ / 2,
                                 tileHeight_ / 2 - piece.y * (static_cast<float>(row) + .5f)},
                    .velocity = {between({-horizontalDrift_, horizontalDrift_}),
                                 -between({minInitialDownSpeed_, maxInitialDownSpeed_})},
                    .rotation = {0, 0, between({-randomStartRotationDegrees_, randomStartRotationDegrees_})},
                    .life = between(pieces->life),
                    .size = between(pieces->size),
                    .colour = {},
                    .cell = syncTextureSheetGrid ? row * columns_ + column : 0});
  pieces->play();
}
