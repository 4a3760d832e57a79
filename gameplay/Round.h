#pragma once

#include "core/effects/ParticleSpawner.h"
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
  /// Two sticks of a picture cross there.
  virtual void SetDotPostion(Vec3 /*position*/, int /*Horizontal_Id*/, int /*Verticle_ID*/) {}
  /// Where several questions make a level: is it over?
  virtual bool isLevelCompleted() const { return true; }

  /// Nothing is left to answer.
  virtual bool isSolved() const = 0;

  // What lies on or over the board asks of it
  /// While the board is covered, the hint hand waits.
  void setCovered(bool on);
  /// The hint hand's time begins anew.
  void restartHelp();
  /// Another board is to be built in this one's place: whatever runs on the old one ends, and the child waits
  /// until the new one is ready.
  virtual void stopBoard();
  /// Reads labels out one after the other, each with a hop, until something else is to be heard.
  void readOut(std::vector<Ref<Object>> labels);
  bool isCovered() const { return isCovered_; }
  bool isReadingOut() const { return reading_.running(); }
  /// A line, until it has been heard, and some more.
  Sequence say(std::string clip, float rest = 0);
  /// The same with what a label shows, however many clips it takes.
  Sequence sayLabel(Ref<Object> label);
  /// A number in the digits of the current language.
  static void showNumber(Object& label, int number);
  static std::string written(int number);
  /// A number that was touched or counted: it is heard at once, and what was being said ends.
  static void sayNow(const std::string& clip);
  /// An effect of the mode's own source.
  void play(const GamePlaySounds::Clip& clip, float delay = 0);

  // Called by name
  /// A label was tapped, to be heard.
  void onTopPanelObjectClick(Ref<Object> element);
  void StartHelpWithDelay();
  void AutoMoveAfterDelay();
  void EnableClickObjectSound() { isClickObjectSound = true; }

 protected:
  void onActive() override;
  void onInactive() override;

  // The host
  virtual void OnGameStart() = 0;
  virtual void OnNextButtonClicked();
  virtual void OnReplayButtonClicked() {}
  void onMusicChangeEvent();

  // The hint hand: at once in a help round, else after a while for children who want it every time
  void CheckForHelp(bool isStopHelp);
  /// Seconds without a touch until it comes.
  virtual float helpDelay() const;
  /// After so many seconds without a touch; in place of an earlier call.
  void pointAfter(float seconds);
  /// The same, for children who want hints every time.
  void pointIfWanted(float seconds);
  /// The same for a child who has never seen it: only when the hand is there does the child's file say so.
  void pointFirst(float seconds, std::string_view helpKey);
  static bool isFirstHelpDue(std::string_view helpKey);
  static bool wantsHints();
  /// Lets the hand show what to do now, if there is anything.
  virtual void showHelp() = 0;
  virtual void hideHelp();
  /// Below this object; made when it isn't there yet.
  HandHelp_Gameplay& hand();
  /// Instead of a hand that drags, one that taps there until the help ends.
  void tapAt(Object& target, Vec2 place, float size = 1);

  /// For the parents: what was solved, and after how many wrong answers.
  static void report(int first, int second, int answer, int wrongAnswers);
  static void report(const std::string& equation, int wrongAnswers);

  // Sounds
  /// The name of the clip that says what a label shows: "12", "times", "equals".
  std::string ReturnSoundName(const Object& label) const;
  /// The clips that say it: several for a larger number.
  std::vector<std::string> clipsOf(const Object& label) const;
  /// Says what a label shows: a tile that was taken, or a part of the equation. What was being said ends.
  virtual void speak(const Object& label);
  /// A label hops while it is read.
  virtual void speakElement(Object& label);
  Sequence speakAll(std::vector<Ref<Object>> labels);
  /// Seconds until the label that was said last has been heard.
  double untilHeard() const;
  /// Something else will be heard: what is being read out ends.
  void hush() { reading_.stop(); }
  static void PlayObjectSound(const std::string& name);
  static float PlayObjectSoundLength(const std::string& name);

  /// Zorbi whistles, and confetti falls.
  Sequence confettiAndMusic();
  /// A board of many questions is solved: the same, and Next comes.
  Sequence completeLevel();
  /// If the child doesn't press Next by then; in place of an earlier call.
  void goOnAfter(float seconds);

  /// The hint hand comes in every round, not only for children who want it.
  bool isHelpForAll = false;
  /// What "=" is read as.
  std::string equalsSign = "equals";
  /// Labels can be tapped to hear them.
  bool isClickObjectSound = false;

 private:
  void onScreenInFront(bool, std::string screen) { setCovered(screen != "GamePlay"); }
  /// The number that such a clip says, when it is put together from several; else 0.
  static int putTogether(const std::string& name);
  /// Seconds until such clips have been heard.
  static double timeToHear(const std::vector<std::string>& clips);

  Ref<Object> tappingHand_;
  /// Where the child's file notes the hand that comes next; empty when it is noted.
  std::string firstHelp_;
  bool isCovered_ = false;
  /// Until when the last label is heard.
  double heardAt_ = 0;
  engine::SequenceHandle reading_;
};
