#pragma once

#include "core/looks/SceneryStrip.h"
#include "engine/ui/Text.h"
#include "gameplay/Round.h"
#include "modes/fun/CarRacingBubble.h"
#include "modes/fun/ZorbiAnimationController_CarMode.h"

namespace engine {
class Template;
}

/// A race through the jungle: Zorbi drives, bubbles with products float towards him in two lanes, and a tap
/// lets the car jump: up to the higher one, or over what comes in the lower one. What makes the wanted number
/// is collected, the others burst. When a few are found he races through the gate and comes back for the next
/// number, until the child leaves.
class CarMode_GamePlay : public Round {
 public:
  using Clip = GamePlaySounds::Clip;
  /// A product, the first factor first: 3 × 4 and 4 × 3 are two.
  using Pair = std::pair<int, int>;

  // Of the template: the road
  Ref<SceneryStrip> Hill, Road, Car;
  float backgroundScrollSpeed = 35;
  /// The gate, which stands before the car at the start and comes again at the end.
  Ref<Object> gateBehindCar, gateBeforeCar;
  float gateEndX = 990;
  // The car
  Ref<Object> carParentRect, wheelLeft, wheelRight, _smokeParticle;
  Ref<ZorbiAnimationController_CarMode> driver;
  float carEnterStartX = -315, carEnterTargetX = -150, carEnterDuration = 0.8f;
  float wheelRotationSpeedDegPerSec = -720;
  float jumpDuration = 0.55f;
  // The wanted number
  Ref<engine::Text> targetNumberText;
  int targetMin = 1, targetMax = 100;
  /// So many products of it have to be found.
  int minCorrectVariations = 3, maxCorrectVariations = 4;
  // The bubbles
  Asset<engine::Template> bubbleTemplate;
  Ref<Object> bubbleContainer;
  /// Of the road, behind the car.
  Ref<Object> farSide;
  float correctRatio = 0.7f;
  int wrongFactorMin = 1, wrongFactorMax = 12;
  float spawnStartX = 650;
  Vec2 bubbleSpacingXRange{320, 520};
  /// None is made further ahead than this, or the child would meet long rows of what it has found already.
  float spawnEndX = 1100;
  float bubbleContainerScrollSpeed = 260;
  float bubbleFloatAmplitude = 10, bubbleFloatDuration = 1.6f;
  float bubbleSpawnIntervalSeconds = 0.35f, bubbleDespawnLeftX = -1500;
  /// Without a tap for so long, a hand shows what to do.
  float hintDelay = 15;
  Clip Car_entry_Sound, Car_Speed_Exit_Sound, Confetti_Blast_Sound, Confetti_time_Kids_Cheers_and_Clap1_Sound,
      Right_Bubble_Pop_Sound, Wrong_Nmber_Sound, Jump_Sound;

  /// Every product of two numbers above 1 that makes n.
  static std::vector<Pair> GetOrderedFactorPairs(int n);

  /// The screen is touched: the car jumps.
  void OnPointerDown();
  void OnBubbleCollided(CarRacingBubble& bubble);

  bool isRacing() const { return isRoundActive; }
  bool isSolved() const override { return isCompletingRound; }
  int target() const { return targetNumber; }

 protected:
  void onActive() override;
  void onInactive() override;
  void onFrame() override;
  void OnGameStart() override;
  void showHelp() override;

 private:
  // The round
  int GetNextTargetNumber();
  Sequence EnterAndStartRound();
  void StartRound();
  Sequence CompleteRoundSequence();
  Sequence JumpSequence();

  // Bubbles
  Sequence BubbleSpawnLoop();
  void spawnNext();
  Pair drawRightPair() const;
  Pair drawWrongPair() const;
  void SpawnBubble(Pair factors, bool isCorrect);
  void DespawnOffscreenBubbles();
  void popAll();
  static bool isLow(const CarRacingBubble& bubble);
  bool isInTheAir() const;
  /// Its product flies up to the number that it makes.
  Sequence collect(Ref<CarRacingBubble> bubble);
  void moveGate(float x);

  bool hasStarted = false, isExplained = false, isRoundActive = false, isCompletingRound = false,
       isJumping = false;
  bool isDriving = false, areWheelsTurning = false;
  /// Since the last round began; nobody has missed one yet.
  bool hasJumped = true;
  /// The last one comes next.
  std::vector<int> nextTargets;
  int targetNumber = 0;
  /// Still to be found.
  std::vector<Pair> missingPairs;
  /// Which bubbles are right, over and over.
  std::vector<char> spawnPattern;
  std::size_t spawnPatternIndex = 0;
  float nextSpawnX = 0;
  bool useFirstYPosition = true;
};
