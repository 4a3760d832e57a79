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
  /// Something stands before the seat: he goes in over its rim, so high above the seat, and not through it.
  float rim = 0;
  /// There is another place like this on its other side, and he takes the nearer.
  bool eitherSide = false;
  /// What he has with him meanwhile, in his own pictures; it comes back out of a puff.
  std::vector<Ref<Object>> hidden;
  /// It has its own music.
  bool hasMusic = false;
  /// Of a tap on it while nobody plays there.
  std::string tapSound = "masroom_Touch";

  /// A free toy under somebody who hangs from a finger: either of the two points, on the screen, is over it.
  static Ref<GardenStateInfo> under(Vec2 finger, Vec2 feet);
  /// He leaves the toy on which he is, if any.
  static void takeAway(const ICharacter& character);
  /// The garden's music does, while the child sees somebody on a toy that has its own; else it goes on.
  static void letMusicRest();

  bool IsactivityFree() const { return !rider_; }
  void EnterState(ICharacter& character);
  /// He is taken away, in the middle of whatever he did.
  void ExitState();
  /// The garden scrolls until all of it is seen, with who plays there.
  virtual void comeIntoView();
  /// Who comes next comes down so far to the right of its middle; its seat may go there.
  virtual void chooseSeat(float x);
  /// It pulses for as long as somebody may be let go over it.
  void beckon(bool on);

 protected:
  virtual Status status() const = 0;
  virtual Sequence visit() = 0;
  /// A song belongs to it. Only one is heard at a time, and some go with the garden's music.
  virtual bool sings() const { return hasMusic; }
  /// Another song begins, and his has just broken off: how he leaves. Where he stands beside the toy, he
  /// stays there and listens.
  virtual Sequence leave();
  /// Who has hopped off doesn't stand before this: the next one wants to get on.
  virtual const Object& getsFree() const { return object(); }
  /// An event of his clips, by its name.
  virtual void onEvent(const std::string& /*event*/) {}
  /// The toy looks as if nobody had been there. The rider, who is being taken away, isn't on it any more.
  virtual void reset() {}

  ICharacter& rider() const { return *rider_; }
  /// Until this clip of his has ended; named as Zorbi's.
  Sequence play(std::string clip);
  /// The same, while he leaves his seat for the lawn, so far to the side, or further until he stands beside
  /// the toy and is seen whole: he leaps after `delay`, from then on before the toy, and is down `length`
  /// later. Until then nobody can grab him.
  Sequence hopOff(std::string clip, float delay, float length, float way);
  /// Off most toys, Zorbi leaps to the left and Pemmi to the right.
  float aside() const;
  /// A line of his, in his own voice.
  void say(const std::string& line) const;
  /// One of several calls of his, from Zorbi's list or from Pemmi's.
  void sayOneOf(const std::string& zorbis, const std::string& pemmis) const;
  /// A sound of the toy, for as long as the child sees him play.
  void sound(const std::string& clip) const;

  void onActive() override;
  void onInactive() override;

 private:
  void sitDown();
  void climbIn(Vec2 place);
  Sequence host(Sequence what);
  Sequence toItsEnd(Sequence what);
  void makeRoomForSong();
  void hear(const engine::AnimationEntry& entry, const std::string& event);
  void letGo();
  /// What stands before him would take the touches that are meant for him. What the child plays with there,
  /// such as balloons, still takes its own.
  void ignoreTouches();
  float freePlace(const Object& line, float from, float way) const;
  void ReSpawnObjects();

  Ref<ICharacter> rider_;
  Ref<Object> ride_;
  bool leaves_ = false, hasEnded_ = false;
  std::vector<Ref<engine::Graphic>> ignoring_;
  /// As large as they stand there.
  std::vector<float> hiddenSizes_;
  bool beckons_ = false;
};
