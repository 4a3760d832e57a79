#pragma once

#include "core/LiveInstance.h"
#include "core/screens/ScreenManners.h"
#include "engine/ui/Canvas.h"

namespace engine {
class Template;
}

/// The host of all modes: the full screen "GamePlay". It shows one instance at a time, a game mode for one
/// round or a reward between two rounds, and changes it when the child presses Next.
///
/// A mode is a Round on the root of the template "Prefabs/GameMode/" + its name + "_Mode", with its board at
/// "ModeGameplay/Main-Board". It
/// - builds its round once `OnGameStartEvent` is raised, and not before;
/// - clears `isDragObject` and calls `EnableCloseButton` when the child may begin;
/// - calls `PlaySoundTaskOverCondition` and `OnNextAndReplayButtonEnable` when the round is solved;
/// - stops on `OnNextClickedEvent` what it has running. The host destroys it.
class GamePlayUI : public Component, public LiveInstance<GamePlayUI>, public ScreenManners {
 public:
  static inline Event<> OnGameStartEvent, OnNextClickedEvent, OnReplayClickedEvent;
  /// Halfway to the next background: whoever comes starts its own music.
  static inline Event<> onMusicChangeEvent;
  /// How many digits the answer of the keypad quiz has.
  static inline Event<int> OnResultChangedEvent;
  /// The screen covers the menu, or has left it free.
  static inline Event<bool> OnOpenEvent;
  // Of the mode that counts groups
  static inline Event<> OnLearingModeCountEvent, OnLearingModeSuccessfullyEvent,
      OnLearingModeObjectClickEvent;

  // Parts of the screen
  Ref<engine::Canvas> LionCanvas, ExitToast;
  Ref<Object> gameplayCloseTransform, nextButtonTransform, replayButtonTransfrom;

  /// The instance that is shown, or slides in.
  Ref<Object> currentGameMode;
  /// While it is set, no answer tile can be taken.
  bool isDragObject = false;
  /// In this round a hand shows at once what to do.
  bool isHelpLevel = false;
  /// Modes write report lines only while it is set.
  bool isReportGenerate = true;
  /// Rounds since the screen was opened; rewards don't count.
  int GameModeScreenCount = 1;
  /// The close slider has been pulled to its end.
  bool IsSliderCall = false;
  bool IsQuizAdvanceModeFirstLevel = true;
  /// How far boards and backgrounds slide.
  float XpositionMove = 0;
  // Of the mode that counts groups
  int tapObjectCount = 0, totalObjectCount = 0;
  bool isLearingObjectTap = false;

  /// The equations that a child meets first, as "3_4".
  const std::vector<std::string> lstFixEquation = {"2_2", "3_2", "4_3", "2_3", "3_4", "5_2", "3_3",
                                                   "4_2", "2_5", "4_4", "5_3", "2_4", "3_5"};
  /// So many of them, before chance decides.
  const int totalDisplayFixEquation = 10;

  // Instances
  /// The mode that was chosen, from the game itself or from a pack.
  void StartCurrentMode();
  void StartGameMode();
  void StartGameModeFromBundle(const std::string& BundleName, const std::string& GameModeName);
  /// A mode that comes in a pack; none until that is there.
  static Asset<engine::Template> modeInBundle(std::string_view BundleName, std::string_view GameModeName);
  /// A reward takes the place of a round.
  void MoveCurrentMode(const std::string& NextScreen);
  void StartGamePlay();
  /// Is a round on, and not a reward?
  bool isGameInBackground() const;

  // What the child can press
  void EnableCloseButton();
  void DisableCloseButton();
  void DisableCloseSlider();
  void EnableNextButton();
  void DisableNextButton();
  /// Replay is never shown.
  void EnableReplayButton() {}
  void DisableReplayButton();
  void OnNextAndReplayButtonEnable();
  void DisableNextAndReplayButton();
  void OnNextButtonPressed(Ref<Object> pressed);
  /// For modes that go on by themselves.
  void AutomaticNext();
  void OnReplayButtonPressed(Ref<Object> pressed);

  /// The end of some rounds sounds grander.
  void PlaySoundTaskOverCondition();
  void ResetAllData();
  /// False keeps the child here: the first press only asks for a second.
  bool OnBackButton();
  Back goBack() override;
  void ShowExitToast();
  void HideExitToast();
  /// The screen's shape has changed; the layout follows by itself.
  void SetSafeAreaConformY() {}

  void OnExam_Mode_2_Font_Changes(int Length) { OnResultChangedEvent.raise(Length); }
  void onLearingModeSuccessfullyAnswerPlace();
  void onLearingModeObjectClickPlace() { OnLearingModeObjectClickEvent.raise(); }
  /// All groups of the picture have been counted.
  void OnLearingModeCount();
  /// Two sticks cross: for the mode that counts where.
  void SetDotPostion(Vec3 NewPostion, int Horizontal_Id, int Verticle_ID);
  void onMusicChangeCalled() { onMusicChangeEvent.raise(); }
  void EnableLionCanvas() { LionCanvas->setEnabled(true); }
  void DisableLionCanvas() { LionCanvas->setEnabled(false); }

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  /// The present instance makes room; it keeps its place until it has slid out.
  Ref<Object> dismissInstance();
  void showInstance(const Ref<Object>& outgoing, bool atOnce);
  void slideIn(Object& instance);
  void slideOut(Object& instance);
  void remove(const Ref<Object>& instance);
  Sequence OnChangeAndMoveBackground();

  /// Until the first instance has been shown, which is there when the book opens.
  bool isLevelStartFirstTime = true;
  Ref<Object> outgoing_;
};
