#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/time/Ease.h"
#include "modes/fun/TileCrashTileView.h"

/// The tiles of the tile crash as they are seen: they pop up, break, and fall.
class TileCrashGrid : public Component {
 public:
  using Tiles = std::vector<Ref<TileCrashTileView>>;

  // Of the template
  /// What each tile is a copy of.
  Ref<Object> tileTemplate;
  /// Off, the tiles are the template's own, with their first tokens written on them.
  bool generateGridCellsAtRuntime = true;
  /// Tiles are as large as fits.
  bool overrideGridLayoutAtRuntime = false;
  Colour tileDefaultColor{1, .95f, .8f};
  float introTileScaleDuration = 0.25f, introTileGapSeconds = 0.06f, introTilePunchOvershoot = 1.2f;
  /// Above 0, all tiles together take so long to pop up.
  float introTotalTileFillDuration = 0;
  /// A fallen tile lands.
  Asset<engine::AudioClip> tileLandSound;

  /// False when the template lacks something.
  bool BuildGrid(const TileCrashConfig& config, TileCrashBoard& board);
  const Tiles& tiles() const { return tiles_; }
  TileCrashTileView& tileAt(TileCell cell) const;
  /// In tiles: column and row, the middle of a tile being whole.
  Vec2 toTiles(Vec2 pixels) const;

  void SyncTileViewsFromGrid(const TileCrashBoard& board);
  /// All lie still, in full size.
  void settle();
  /// None is seen until it pops up.
  void shrinkTiles();
  /// One after another, in the order of chance.
  Sequence PlayTilePopAnimationOnly(engine::Ease settling);
  /// All fall at the same time, each so long for a row.
  Sequence AnimateCascadeMoves(std::vector<CascadeMove> moves, float secondsForRow);
  /// What lies there breaks.
  void crumble(const TileCrashBoard& board, TileCell cell);

 private:
  void LoadTokensFromPreconfiguredTileLabels(TileCrashBoard& board) const;
  Ref<Object> CreateFallingGhost(const CascadeMove& move);
  void land(Object& ghost);
  void SetTileViewEmpty(TileCell cell);

  Tiles tiles_;  // row by row
  int size_ = 0;
  /// When the last one did.
  double landed_ = -1;
};
