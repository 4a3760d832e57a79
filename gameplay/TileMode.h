#pragma once

#include "gameplay/Round.h"

/// What all modes share in which a child drags number tiles: they hear the tiles the same way, let Zorbi take
/// part, and show by a hand which one fits. A mode's own class builds the board, and says where it differs.
///
/// A tile is an object with a Draggable; its "Ans_Button" has the picture, and an animator with the triggers
/// "Intro", "select" and "wrong_ans", and carries the "Text".
class TileMode : public Round {
 public:
  // Of the template
  /// What tiles are copied from.
  Ref<Object> Answer_Option;
  /// The light behind a tile that is held.
  std::string Ans_Back_ParticleName = "ans_back_effect_blue";

  virtual void QuestionAnimRandom();  // called by name
  void stopBoard() override;

 protected:
  void onActive() override;
  void onInactive() override;

  // The tiles
  virtual void onObjectTouchStartEventFunction(Ref<Object> tile);
  virtual void onObjectTouchEndEventFunction(Ref<Object> tile, bool isObjectDragSuccessfully);
  virtual void onResultWrong(Ref<Object> target);
  virtual void OnResultSuccessfully(Ref<Object> tile) = 0;
  /// What Zorbi does when a tile was dropped.
  virtual void react(bool right);

  /// The question mark of the slot that waits.
  virtual Ref<Object> questionMark() const = 0;
  void shakeQuestionFromNowOn();

  void showHelp() override;
  /// The slot to fill, with its DropZone, and what the tiles stand on.
  virtual Ref<Object> slotToFill() const = 0;
  virtual Ref<Object> tileBoard() const = 0;

  // Answers to choose from
  /// The right one first, and others around it: so many in all, so near to it, and none above the ceiling.
  static std::vector<int> answersAround(int right, int count, int spread, int ceiling);
  /// Into another order; the one that was last never is again.
  static void mix(std::vector<int>& answers);

  // Tiles
  /// One for each value, not seen yet, in a row on the board of the tiles.
  void makeTiles(const std::vector<int>& values);
  /// Those that lie there.
  std::vector<Ref<Object>> tiles() const;
  static void setValue(Object& tile, int value);
  static void popIn(Object& tile);
  static void vanish(Object& tile);
  /// It stays where it was dropped.
  static void settle(Object& tile);
  void dropGlow(Object& tile) const;

 private:
  void forgetTaps(Ref<Object> /*tile*/) { taps_ = 0; }

  int taps_ = 0;  // since a tile was dragged
};
