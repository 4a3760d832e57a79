#include "modes/fun/TileCrashGrid.h"

#include <charconv>

#include "core/ExtentionMenthods.h"
#include "core/effects/ParticleSpawner.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/object/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Timeline.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "localisation/sound/PlayOnce.h"

using namespace engine;

namespace {

constexpr const char* ghostName = "TileCrash_FallGhost";
/// How long a tile gives when it lands.
constexpr float landing = 0.15f;

/// Until the last particle of an effect is gone.
float GetParticleSystemTotalLifetime(const Object& root) {
  float longest = 0;
  for (const Ref<ParticleSystem>& system : root.getAllBelow<ParticleSystem>(Inactive::Include))
    longest = std::max(longest, system->length + system->longestLife());
  return std::min(longest, 15.f);
}

}  // namespace

// Building

bool TileCrashGrid::BuildGrid(const TileCrashConfig& config, TileCrashBoard& board) {
  size_ = board.size();
  const auto count = static_cast<std::size_t>(size_ * size_);
  GridLayout& layout = object().getOrAdd<GridLayout>();
  if (overrideGridLayoutAtRuntime) {
    const float gap = config.tileSpacing, gaps = gap * static_cast<float>(size_ - 1);
    const Vec2 room = placement().size() - Vec2{gaps, gaps};
    layout.setColumns(size_);
    layout.setSpacing({gap, gap});
    layout.setCell(room * (1 / static_cast<float>(size_)));
  }
  tileTemplate->setActive(false);
  if (generateGridCellsAtRuntime) {
    for (const Ref<Object>& child : object().children())
      if (child != tileTemplate) destroy(*child);
    while (tiles_.size() < count) tiles_.push_back(copy(*tileTemplate, &object())->get<TileCrashTileView>());
  } else {
    tiles_ = object().getAllBelow<TileCrashTileView>(Inactive::Include);
    std::erase(tiles_, tileTemplate->get<TileCrashTileView>());
    if (tiles_.size() < count) {
      log::error("TileCrash requires ", count, " preconfigured tiles when runtime generation is disabled.");
      return false;
    }
    tiles_.resize(count);
    LoadTokensFromPreconfiguredTileLabels(board);
  }
  for (int i = 0; i < static_cast<int>(count); ++i) {
    Object& tile = tiles_[static_cast<std::size_t>(i)]->object();
    tile.setName("Tile_" + std::to_string(i / size_) + "_" + std::to_string(i % size_));
    tile.setActive(true);
  }
  return true;
}

void TileCrashGrid::LoadTokensFromPreconfiguredTileLabels(TileCrashBoard& board) const {
  for (int i = 0; i < size_ * size_; ++i) {
    const TileCell cell{i / size_, i % size_};
    const std::string& text = tiles_[static_cast<std::size_t>(i)]->tileLabel->string();
    int number = 0;
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (text == "x" || text == "X")
      board.SetCellToken(cell, TileToken{true, 0});
    else if (!text.empty() && fault == std::errc() && end == text.data() + text.size())
      board.SetCellToken(cell, TileToken{false, number});
    else if (!text.empty())
      log::warning("TileCrash invalid preconfigured tile value '", text, "' at [", cell.row, ",", cell.column,
                   "].");
  }
  board.EnsureNoThreeNumbersInRow();
  board.CaptureInitialGridTokens();
}

TileCrashTileView& TileCrashGrid::tileAt(TileCell cell) const {
  return *tiles_.at(static_cast<std::size_t>(cell.row * size_ + cell.column));
}

Vec2 TileCrashGrid::toTiles(Vec2 pixels) const {
  const Vec2 finger = canvases().toLocal(pixels, placement()).value_or(Vec2{});
  const Vec3 first = tileAt({0, 0}).placement().localPosition(),
             next = tileAt({1, 1}).placement().localPosition();
  return {(finger.x - first.x) / (next.x - first.x), (finger.y - first.y) / (next.y - first.y)};
}

void TileCrashGrid::SyncTileViewsFromGrid(const TileCrashBoard& board) {
  for (int row = 0; row < size_; ++row)
    for (int column = 0; column < size_; ++column) {
      const TileCell cell{row, column};
      tileAt(cell).Initialize(cell, board.at(cell));
      tileAt(cell).SetDefaultColor(tileDefaultColor);
    }
}

// Coming

void TileCrashGrid::settle() {
  for (const Ref<Object>& child : object().children())
    if (child->name() == ghostName) destroy(*child);
  for (const Ref<TileCrashTileView>& tile : tiles_) {
    killTweens(tile->object());
    tile->placement().setScale(1);
    tile->placement().setRotation(0);
    tile->SetBorderDeselected();
  }
}

void TileCrashGrid::shrinkTiles() {
  for (const Ref<TileCrashTileView>& tile : tiles_) {
    killTweens(tile->object());
    tile->placement().setScale(0);
  }
}

Sequence TileCrashGrid::PlayTilePopAnimationOnly(Ease settling) {
  Tiles order = tiles_;
  ExtentionMenthods::Shuffle(order);
  float length = introTileScaleDuration, gap = introTileGapSeconds;
  if (introTotalTileFillDuration > 0) {
    const float ratio = length > 0 ? gap / length : 0;
    length = introTotalTileFillDuration / (ratio * static_cast<float>(order.size() - 1) + 1);
    gap = ratio * length;
  }
  const float largest = std::max(introTilePunchOvershoot, 1.f);
  const Wait beat = seconds(gap);
  for (const Ref<TileCrashTileView>& tile : order) {
    timeline()
        .append(tweenScale(tile, largest, length / 2).ease(Ease::OutQuad))
        .append(tweenScale(tile, 1, length / 2).ease(settling));
    co_await beat;
  }
  co_await seconds(length);
}

// Going

void TileCrashGrid::crumble(const TileCrashBoard& board, TileCell cell) {
  const Ref<Object> crumbs =
      effect(board.IsOperatorAt(cell) ? "crash-jam" : "crash-biscuit", *object().parent());
  crumbs->placement().setWorldPosition(tileAt(cell).placement().worldPosition());
  const float lifetime = GetParticleSystemTotalLifetime(*crumbs);
  delayedCalls().once(lifetime > 0 ? lifetime : 3,
                      bind([crumbs] { ParticleSpawner::ParticlePool->despawn(crumbs); }));
  SetTileViewEmpty(cell);
}

void TileCrashGrid::SetTileViewEmpty(TileCell cell) {
  TileCrashTileView& tile = tileAt(cell);
  tile.Initialize(cell, {});
  tile.SetBorderDeselected();
}

Sequence TileCrashGrid::AnimateCascadeMoves(std::vector<CascadeMove> moves, float secondsForRow) {
  if (moves.empty()) co_return;
  for (const CascadeMove& move : moves) SetTileViewEmpty({move.FromRow, move.Column});
  float longest = 0;
  for (const CascadeMove& move : moves) {
    const Ref<Object> ghost = CreateFallingGhost(move);
    const float time = std::max(0.01f, secondsForRow) * static_cast<float>(move.ToRow - move.FromRow);
    const Vec2 ground = tileAt({move.ToRow, move.Column}).placement().anchoredPosition();
    tweenPosition(ghost, ground, time).ease(Ease::InQuad).onComplete(bind([this, ghost] { land(*ghost); }));
    longest = std::max(longest, time);
  }
  co_await seconds(longest + landing);
  settle();
}

Ref<Object> TileCrashGrid::CreateFallingGhost(const CascadeMove& move) {
  const Ref<Object> ghost = copy(*tileTemplate, &object());
  ghost->setName(ghostName);
  ghost->getOrAdd<LayoutElement>().setIgnored(true);
  ghost->placement().copyFrom(tileAt({move.FromRow, move.Column}).placement());
  ghost->placement().setScale(1);
  ghost->setActive(true);
  const Ref<TileCrashTileView> view = ghost->get<TileCrashTileView>();
  view->Initialize({-1, -1}, move.Token);
  view->SetDefaultColor(tileDefaultColor);
  return ghost;
}

void TileCrashGrid::land(Object& ghost) {
  if (!object().activeInHierarchy()) return;
  // It gives on the ground, as heavy things do; all that land together are heard once.
  timeline()
      .append(tweenScale(ghost, {1.08f, .86f, 1}, landing * .4).ease(Ease::OutQuad))
      .append(tweenScale(ghost, 1, landing * .6).ease(Ease::OutBack));
  if (std::exchange(landed_, engine::clock().now()) != engine::clock().now())
    start(playOnce(object().get<AudioSource>(), tileLandSound));
}
