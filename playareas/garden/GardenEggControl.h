#pragma once

#include "core/Engine.h"
#include "engine/animation/Skeleton.h"
#include "playareas/garden/Lawns.h"

/// The red egg friend in its nest. It idles, answers each tap with something else, and sings along when a
/// friend plays with it.
class GardenEggControl : public Component {
 public:
  Ref<engine::Skeleton> _eggSpine;

  void OnEggTapped();
  /// Somebody beside it has sung: it leaps for joy, unless it is busy itself.
  void applaud();
  /// A friend has come to sing; `characterAnimName` is the clip that he begins with.
  void OnEnterEggFunActivity(const std::string& characterAnimName);
  /// He was taken away.
  void TriggerIntruption();
  /// Called by name, once a second: nobody hears what is out of sight.
  void CheckEggVisibilityAndSetVolume();

 protected:
  void onActive() override;
  void onFrame() override { Lawns::Instance()->drawNearby(*_eggSpine); }
  void onInactive() override;

 private:
  void go(Sequence routine);
  Sequence idle();
  Sequence answer(int which);
  Sequence singAlong(bool waves);
  Sequence play(std::string clip);
  void hearEnd(const engine::AnimationEntry&) { clipEnded_ = true; }
  void hear(const engine::AnimationEntry&, const std::string& event);

  int _currentTouchAnimIndex = 0;
  bool answers_ = false, withPemmi_ = false, clipEnded_ = false;
  /// In an answer, what is played over and over is heard once.
  bool isEventAlreadyPlaying = false;
};
