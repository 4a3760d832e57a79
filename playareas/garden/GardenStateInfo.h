#pragma once

#include "playareas/garden/ICharacter.h"

/// A toy of the garden (what the game's notes call an activity). Somebody who is let go over it plays there:
/// `visit` tells what he does, from top to bottom. A child who takes him away ends the visit at any point,
/// and whatever else ends it, he stands in the garden again.
///
/// Its object carries a Collider as large as the place where he can be dropped.
class GardenStateInfo : public Component {
 public:
  /// Where the rider's feet are, or his hips if he sits; he becomes a child of this object, drawn at its
  /// place.
  Ref<Object> seat;
  bool sits = false;

  bool IsactivityFree() const { return !rider_; }
  void EnterState(ICharacter& character);
  /// He is taken away, in the middle of whatever he did.
  void ExitState();

 protected:
  virtual Status status() const = 0;
  virtual Sequence visit() = 0;
  /// An event of his clips, by its name.
  virtual void onEvent(const std::string& /*event*/) {}
  /// The toy looks as if nobody had been there.
  virtual void reset() {}

  ICharacter& rider() const { return *rider_; }
  /// Until this clip of his has ended; named as Zorbi's.
  Sequence play(std::string clip);
  /// The same, while he leaves his seat for the lawn, this far to the side: Zorbi to the left, Pemmi to the
  /// right. He leaps after `delay` and is down `length` later. Nobody can grab him meanwhile.
  Sequence hopOff(std::string clip, float delay, float length, float aside = 100);
  /// A line of his, in his own voice.
  void say(const std::string& line) const;

  void onInactive() override;

 private:
  Sequence host();
  void hear(const engine::AnimationEntry& entry, const std::string& event);
  void hearEnd(const engine::AnimationEntry& entry);
  void letGo();

  Ref<ICharacter> rider_;
  bool clipEnded_ = false;
};
