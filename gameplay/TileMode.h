#pragma once

#include "core/Engine.h"
#include "engine/ui/Text.h"
#include "gameplay/GamePlaySounds.h"

/// What all modes share in which a child drags number tiles: they hear the host and the tiles the same way,
/// let Zorbi take part, speak what labels say, and show by a hand what to do. A mode's own class builds the
/// board, and says where it differs.
///
/// A tile is an object with a Draggable; its "Ans_Button" has the picture, and an animator with the triggers
/// "Intro", "select" and "wrong_ans", and carries the "Text".
class TileMode : public Component {
 public:
  // Of the template
  Ref<engine::AudioSource> thisAudioSource;
  /// The light behind a tile that is held.
  std::string Ans_Back_ParticleName = "ans_back_effect_blue";

  // Called by name
  virtual void QuestionAnimRandom();
  void StartHelpWithDelay();
  void EnableClickObjectSound() { isClickObjectSound = true; }

 protected:
  void onActive() override;
  void onInactive() override;

  // The host
  virtual void OnGameStart() = 0;
  virtual void OnNextButtonClicked() {}
  virtual void OnReplayButtonClicked() {}
  void onMusicChangeEvent();

  // The tiles
  virtual void onObjectTouchStartEventFunction(Ref<Object> tile);
  virtual void onObjectTouchEndEventFunction(Ref<Object> tile, bool isObjectDragSuccessfully);
  virtual void onResultWrong(Ref<Object> target);
  virtual void OnResultSuccessfully(Ref<Object> tile) = 0;

  /// The question mark of the slot that waits.
  virtual Ref<Object> questionMark() const = 0;
  void shakeQuestionFromNowOn();

  // The hint hand: at once in a help round, else after a while for children who want it every time
  void CheckForHelp(bool isStopHelp);
  virtual bool isSolved() const = 0;
  /// The slot to fill, with its DropZone, and what the tiles stand on.
  virtual Ref<Object> slotToFill() const = 0;
  virtual Ref<Object> tileBoard() const = 0;

  // Sounds
  /// An effect of the mode's own source.
  void play(const GamePlaySounds::Clip& clip, float delay = 0);
  /// The name of the clip that says what a label shows: "12", "times", "equals".
  std::string ReturnSoundName(const Object& label) const;
  /// Says what a label shows: a tile that was taken, or a part of the equation.
  virtual void speak(const Object& label);
  /// Something else will be heard: what is being read out ends.
  virtual void hush() {}
  static void PlayObjectSound(const std::string& name);
  static float PlayObjectSoundLength(const std::string& name);
  /// A line, until it has been heard, and some more.
  Sequence say(std::string clip, float rest = 0);
  /// A number in the digits of the current language.
  static void showNumber(Object& label, int number);

  // Answers to choose from
  /// The right one first, and others around it: so many in all, so near to it, and none above the ceiling.
  static std::vector<int> answersAround(int right, int count, int spread, int ceiling);
  /// Into another order; the one that was last never is again.
  static void mix(std::vector<int>& answers);

  // Tiles
  static void setValue(Object& tile, int value);
  static void popIn(Object& tile);
  static void vanish(Object& tile);
  /// It stays where it was dropped.
  static void settle(Object& tile);
  void dropGlow(Object& tile) const;
  static Ref<Object> effect(const char* name, Object& parent, Vec2 position, bool behind = false);

  /// What "=" is read as.
  std::string equalsSign = "equals";
  /// Labels can be tapped to hear them.
  bool isClickObjectSound = false;
};
