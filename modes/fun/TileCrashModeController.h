#pragma once

#include <optional>

#include "gameplay/Round.h"
#include "modes/fun/TileCrashGrid.h"
#include "modes/fun/TileCrashPath.h"
#include "modes/fun/TileCrashTarget.h"

/// Tile crash: the child draws a finger across a number, a sign and a number whose product is wanted. They
/// break, what lies above falls down, and another product is wanted, until no line is left. Then comes a new
/// board, with larger numbers from time to time.
class TileCrashModeController : public Round {
 public:
  using Clip = GamePlaySounds::Clip;

  // Of the template
  /// The usual tuning when there is none.
  Asset<TileCrashConfig> config;
  Ref<TileCrashGrid> gridRoot;
  Ref<TileCrashTarget> targetParent;
  Ref<Object> confittiLeftRightBlast;
  /// Off, every board begins like the first one.
  bool randomizeValuesOnStart = true;
  std::vector<Clip> tileDragSounds;
  Clip Correct_match_Tile_BreakSound, Wrong_matchSound, confittiLeftRightBlastSound, confittiCheerSound;
  /// In English.
  Clip instructionSound;
  Colour tileSelectedColor{1, .85f, .45f}, tileCorrectColor{.55f, .95f, .55f}, tileWrongColor{1, .55f, .55f},
      tileHintColor{.55f, .8f, 1};
  float dragScaleAmount = 1.15f;
  float wrongShakeDuration = 0.4f, wrongShakeStrength = 25, wrongShakeScaleAmount = 1.2f;
  float introGridScaleDuration = 0.4f;

  /// Bound to the sign: the wanted number is to be heard.
  void OnTargetClick(Ref<Object> sign);

  bool isSolved() const override { return board_ && !target_; }
  /// Something moves, and no tile can be touched.
  bool isLocked() const { return isLocked_; }
  const TileCrashBoard& board() const { return *board_; }
  /// A line with the wanted product.
  const PathCandidate& target() const { return *target_; }

 protected:
  void onActive() override;
  void onFirstFrame() override;
  void onFrame() override;
  void onInactive() override;
  void OnGameStart() override;
  void OnNextButtonClicked() override;
  void OnReplayButtonClicked() override { StartNewSet(); }
  void showHelp() override { StartHandHelpPath(true); }

 private:
  // Boards
  void StartNewSet();
  void newBoard();
  bool EnsureTargetHasValidSolution();
  /// The mode was hidden: what was going on then has ended.
  void resume();
  Sequence PlayIntroAnimation();
  void setLocked(bool on);
  void readLevel();

  // The finger
  void OnTilePointerDown(engine::PointerEvent& event);
  void OnTileDrag(engine::PointerEvent& event);
  void OnTilePointerUp(engine::PointerEvent& event);
  void tileTaken();
  /// The child knows how to play: help can wait, and the first hand has done its work. Tiles that are only
  /// tapped don't count.
  void lineDrawn();
  Sequence ClearSelectionAfterDelay(float delay);
  void clearSelection();

  // Answers
  void EvaluateSelection();
  Sequence HandleCorrectSelection();
  Sequence RemoveSelectionAndCascadeAnimated();
  Sequence HandleWrongSelection();

  // The end of a board
  void completeBoard();
  Sequence HandleLevelCompleteSequence();
  bool BurstAllRemainingTiles();
  /// Of biscuits, which break at a touch until the next board comes.
  void bakeHeart();
  void eat(TileCell cell);
  Sequence AdvanceToNextLevelInPlace();

  // Help
  void ResetIdleTracking();
  void RefreshAllTileVisuals();
  void ApplyHintVisuals();
  void StartHandHelpPath(bool forceShow);
  void TryShowInitialHelp();

  std::optional<TileCrashBoard> board_;
  std::optional<PathCandidate> target_;
  /// The product that was wanted last: the next one is another, if there is any.
  int currentTarget_ = 0;
  TileCrashPath path_;
  /// Which one draws the path.
  std::optional<int> finger_;
  bool isLocked_ = true, isAwaitingNext_ = false, isGameStarted_ = false;
  /// The first hand has come, and no line has been drawn since.
  bool isShownHow_ = false;
  int mistakeCount_ = 0, hintStage_ = 0;
  float idleSeconds_ = 0;
};
