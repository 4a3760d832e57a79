#pragma once

#include "core/Engine.h"

namespace engine {
class Template;
}

/// What lies behind a round, and the way from one round to the next: background and board leave to the left
/// while the next ones come from the right. Every few rounds a reward takes the place of a round.
class GamePlayBackground : public Component {
 public:
  Ref<Object> Main_GamePlay_Background;
  /// The number of the picture.
  int GamePlayBG = 1;
  /// Changes since the screen was opened, and one.
  int GameplayCount = 1;
  /// The reward that comes next; empty for a round.
  std::string NextScreenName;

  Sequence MoveGamePlayBackground();
  /// Chooses what comes next: true for a round.
  bool isNextStartGamePlay();
  /// Loads, bit by bit, what the first background of the chosen mode shows, while the book is closed.
  static Sequence prepareFirst();
  void ResetRectTransform(Object& thisObject);
  void SoundChangeEventFire();

 protected:
  void onActive() override;
  void onInactive() override;
  void onSizeChange() override;

 private:
  void chooseNumber();
  Ref<Object> show(const std::string& name);
  Ref<Object> nextBackground(bool isRound);
  /// The one that leaves and the one that comes, after this part of the way.
  void placeSideBySide(float part);
  /// While the child plays, so that no frame of the change stalls.
  Sequence prepareNext();
  /// On its way in.
  Ref<Object> coming_;
  float passed_ = 0;
  Asset<engine::Template> prepared_, preparedReward_;
};

/// On a background: what hangs there only in some modes.
class GamePlayBackgroundDisable : public Component {
 protected:
  void onActive() override;
};
