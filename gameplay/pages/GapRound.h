#pragma once

#include "gameplay/TileMode.h"

/// A round on several equations at once, each with an EquationGap that takes one of the tiles below. Nothing
/// can be touched until the mode has called `letPlay`.
class GapRound : public TileMode {
 protected:
  void onActive() override;
  void onInactive() override;
  void onFirstFrame() override;

  void onObjectTouchEndEventFunction(Ref<Object> tile, bool isObjectDragSuccessfully) override;
  void onResultWrong(Ref<Object> target) override;
  Ref<Object> questionMark() const override;
  Ref<Object> tileBoard() const override { return Answer_Board; }

  /// So many numbers for the tiles, all different, with what is drawn besides those that fit.
  static void addOthers(std::vector<int>& numbers, int count, const std::function<int()>& draw);
  void slideTilesIn();
  /// The tiles pop up one after another.
  Sequence dealTiles();
  void letPlay();
  /// All gaps are filled.
  Sequence celebrate();

  Ref<Object> board, Answer_Board;

 private:
  Ref<Object> tried_;  // the gap that a wrong tile was put into
};
