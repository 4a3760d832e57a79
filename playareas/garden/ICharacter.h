#pragma once

#include "core/Engine.h"
#include "engine/animation/Skeleton.h"

enum class CharacterName { Zorbi, Pemmi, None };

/// What somebody in the garden does. On a toy it is the toy's own.
enum class Status {
  Idle,
  Intro,
  IdleWalkingLeft,
  IdleWalkingRight,
  HappyIdleWalkingRight,
  HappyIdleWalkingLeft,
  FaceDragActivity,
  TummyDragActivity,
  SkateRampActivity,
  CarActivity,
  BallonActivity,
  PianoActivity,
  WoobleToyActivity,
  BathTubActivity,
  FootBallActivity,
  CarpetActivity,
  BenchActivity,
  TableActivity,
  TrampolineActivity,
  HorseActivity,
  PlaneActivity,
  SwingActivity,
  EggFunActivity,
  ScooterActivity,
  AnimalMaskActivity,
  SlideActivity,
  BouncyBallActivity,
};

/// Who plays in the garden, Zorbi or Pemmi, as toys and the garden's services see them.
class ICharacter {
 public:
  virtual ~ICharacter() = default;

  /// In this garden; none while it is away.
  static Ref<ICharacter> find(CharacterName name);

  virtual CharacterName characterName() const = 0;
  /// His feet are at its pivot.
  virtual Object& CharacterTransform() const = 0;
  virtual engine::Skeleton& CharcterSkeleton() const = 0;
  virtual Status CurrentStatus() const = 0;
  virtual void setCurrentStatus(Status status) = 0;
  /// Off, nobody can grab him: he is in the middle of a leap.
  virtual void SetRayCastStatus(bool on) = 0;
  /// The child sees him; only then is he heard.
  virtual bool isInScreen() const = 0;
  /// He is talking or singing, or is in the middle of something that makes him.
  virtual bool hasTheWord() const = 0;
  /// He stands there and goes on by himself, awake: how every visit ends.
  virtual void standInGarden() = 0;

  /// The child hears the other one: what he says by himself can wait.
  bool isOnlooker() const;
  /// The other one plays just behind him, or before him: one hides the other.
  bool isInTheWay() const;
  /// The other one doesn't stand there, at this way through the garden: neither would hide the other.
  bool hasRoomAt(float x) const;
  /// Plays a clip of his from its start; returns its length in seconds.
  double play(const std::string& clip, bool loop = false) const;
  /// A clip's name as it is for him: "Toy_Garden/Zo_Hanging" is Pemmi's "Toy_Garden/PM_Hanging".
  std::string GetActivityWithPrefix(std::string clip) const;
  /// The same for a line: "Yahoo_2" is Pemmi's "PM_Yahoo_2", "Zorbi_Jump" her "PM_Jump".
  std::string GetActivitySongWithPrefix(const std::string& line) const;

 protected:
  /// He is in the garden, for as long as his object lives.
  void arrive();

 private:
  Ref<ICharacter> other() const;
};
