#pragma once

#include "core/Engine.h"
#include "engine/ui/Text.h"
#include "gameplay/GamePlaySounds.h"

class HandHelp_Gameplay;

/// What all game modes share, whatever a child does in them: they hear the host the same way, change the
/// music, play sounds, speak what labels say, write numbers in the language's digits, and know when a hand
/// shall show what to do. Modes in which tiles are dragged build on TileMode, all others on this.
class Round : public Component {
 public:
  // Of the template
  Ref<engine::AudioSource> thisAudioSource;
  /// "ModeGameplay/Answer-Board" comes and goes with the main board.
  bool slidesAnswerBoard = false;
  /// The main board isn't seen until it slides in.
  bool hidesBoardAtFirst = false;

  // What the host asks of single modes
  /// All groups of a picture have been counted.
  virtual void EnableButtonAndHelp() {}
  /// Where several questions make a level: is it over?
  virtual bool isLevelCompleted() const { return true; }

  // Called by name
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

  // The hint hand: at once in a help round, else after a while for children who want it every time
  void CheckForHelp(bool isStopHelp);
  virtual bool isSolved() const = 0;
  /// Lets the hand show what to do now, if there is anything.
  virtual void showHelp() = 0;
  /// Below this object; made when it isn't there yet.
  HandHelp_Gameplay& hand();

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
  static Ref<Object> effect(const char* name, Object& parent, Vec2 position, bool behind = false);

  /// What "=" is read as.
  std::string equalsSign = "equals";
  /// Labels can be tapped to hear them.
  bool isClickObjectSound = false;
};
