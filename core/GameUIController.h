#pragma once

#include "core/Modes.h"
#include "core/Singleton.h"
#include "engine/render/Picture.h"

namespace engine {
class Canvas;
}

/// What the grown-up gate opens once it is passed. A screen sets it before it opens the gate.
enum class NEXTOPEN_PARENTSHARESCREEN {
  SettingScreen,
  NativeShare,
  otherScreen,
  MoreApps,
  WhyItsFree,
  OurStory,
  OurStoryHelp,
  ShopScreen,
  Home,
  worksheet,
  HomeYoutube,
  SelectLangugage,
  NumberLocalization,
  ShopStore,
  PlayStore,
  ShopStoreBook,
  HomeYoutubeVideo,
  WoodenToyStore,
  AboutUsReview
};
/// Of the play areas.
enum class Themes { Regular, Easter, Environment, Chocolate, ChocolateDay, HalloweenTheme, ChristmasTheme };
enum class MultiplicationChart { Chart_5x5, Chart_10x10, Chart_12x12 };

/// The book whose covers close over a change of screens.
class ClosingBook {
 public:
  virtual void CloseBook(bool openAutimatically, bool isGamePlayOpen) = 0;

 protected:
  ~ClosingBook() = default;
};

/// What every screen and mode shares: the canvases, the mode that is being played, the looks of right and
/// wrong answers, what has happened since the app was started, and where the grown-up gate leads.
class GameUIController : public Singleton<GameUIController> {
 public:
  // Looks of answers, set in the scene
  Asset<engine::Picture> correctSprite, WrongSprite, DefaultSprite;
  Colour colorCorrect = Colour::hex(0x2D6000), colorDefault = Colour::hex(0x914AA1),
         colorWrong = Colour::hex(0xBD3333);
  Colour colorCorrectTxt = Colour::hex(0x01A92D), colorWrongTxt = Colour::hex(0xFF3131),
         colorDefaultTxt = Colour::hex(0x003756);
  /// The answer that was marked last.
  Ref<Object> spriteObj;
  std::string MultiplicationSign = "×";
  int currentTapButtonIndex = 0;

  // Parts of the scene
  Ref<engine::Canvas> UICanvas, NormalCanvas, ToastMessage;
  Ref<Object> LoadingBookAnimation;

  NEXTOPEN_PARENTSHARESCREEN NextOpen_ParentShareScreen = NEXTOPEN_PARENTSHARESCREEN::SettingScreen;
  std::string ShopUrlToRedirect, RateUsURL;
  static std::string youTubeURL();

  // The mode that is being played
  int gameMode = 1;
  std::string gameModeName;
  /// What is known of it.
  const Mode& mode() const { return modeNamed(gameModeName); }
  /// The largest number that it can ask to be spoken.
  int largestNumber = 50;
  int displayAnswerInMode = 4;
  int SetCurrentLearnTimesTable = 0, firstTableNumber = 0, CurrentTimeTableNumber = 0;
  std::vector<int> lstCurrentTimesTables, lstFlowerDisplayOption;
  MultiplicationChart selectedMultiplicationChart = MultiplicationChart::Chart_5x5;

  // Since the app was started
  bool is1stTimeInSession_5x5 = true, is1stTimeInSession_10x10 = true, is1stTimeInSession_12x12 = true;
  bool is1stTimeInSession_TimesTable = true, is1stTimeInSession_MultiplicationDrill = true,
       is1stTimeInSession_Flower = true;
  bool is1stTimeInSession_Quize = true, is1stTimeInSession_LearnTimeTable = true;
  int CurrentSessionCompleteCount_Quize_Beginner = 0, CurrentSessionCompleteCount_Quize_Advanced = 0,
      CurrentSessionCompleteCount_Flower = 0;
  float delayForStartHelpHint = 10, delayForStartHelpHint_15Sec = 15;
  std::vector<int> colorSpriteIndices;
  int currentSpriteIndex = 0, currentColorIndex = 0;

  // For the whole process
  static inline bool isVideoPlayFromSetting = false, isNativeFromAboutUs = false,
                     isAmazonStoreSubmission = false, showNLBhelp = true, isZorbiRoomSwitchanimation = false,
                     _SwitchPositionZorbiRoom = false;
  static inline Themes ActiveTheme = Themes::ChristmasTheme;
  static inline float storageReuiredZorbiGarden = 500, storageReuiredCarRacingMode = 500;
  static inline Event<bool> onCurrentAnsTypeChange;
  static inline Event<> onParticleDespawner, GameplayLocalization;
  /// A mode was chosen: the book closes over the screen that led to it.
  static inline Event<> onModeChosen;
  /// Something has changed of which the menu's badges tell.
  static inline Event<> onBadgesChange;

  // The mode
  void setGameModeAndName(const std::string& modeName);
  /// Also sets the largest number that the mode speaks. Unknown names are mode 1 and leave that number.
  int getModeIdFromName(std::string_view modeName);
  void ShowBookAnimation(bool isStartGamePlay);

  // Answers
  /// Takes the mark off the answer that was marked last.
  void SetWrongSprite(Object& obj, bool isResetAfterDelay, float delay);
  void SetCorrectAnsSprite(Object& obj, bool isResetAfterDelay, float delay);
  void defaultSpriteSet();
  void resetSprite(const Ref<Object>& obj);
  void SetCorrectColorOnTxt(Object& obj);
  void SetWrongColorOnTxt(Object& obj);
  void SetDefaultColorOnTxt(Object& obj);
  void setBottomAnsPosition(Object& ContainerObj);
  void sendEventForSign(bool isHighlightedNumber) { onCurrentAnsTypeChange.raise(isHighlightedNumber); }

  // Animations
  /// A rounder squash than that of the CommonAnimationController.
  void Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay);
  /// From now on the object's tweens end when it is hidden; those that run go on.
  void KillTweenObj(Object& obj);
  void ParticleDespawnerCalled() { onParticleDespawner.raise(); }

  // Other helpers
  static std::string ListToStringConvert(const std::vector<std::string>& lstNew, char seperator);
  /// Without empty items. Each is cut again at the nested separator, unless that is '0'.
  static std::vector<std::string> StringToListConvert(std::string_view str, char seperator,
                                                      char seperatorNested);
  void UpdatePreferenceValuesFromIntList(const std::string& strPrefName, const std::vector<int>& lstValues);
  int MaxNumberRange() const;
  int GetNumberFromTag(std::string_view tagValue) const;
  static std::string PersistentPath();
  static bool ISRunningLowMemory(float requiredSpace);
  /// Draws the pyramid's next colour, of so many: each comes once before any comes again.
  void InitializeSpriteCycling(int colours);
  void ShowReportTranslationToast(bool isNetworkError);
  void DisableReportTranslationToast();
  /// Sends a grown-up's comment.
  void postuserfeedback(const std::string& feedback, const std::string& language);

  // What the current language has
  bool IsRTLlangugaes() const;
  static bool isGameplayLocalize();
  static bool isSpeechAvailable();
  static bool IsMessageForAdultsEnable();
  static bool IsInspringTextAvailable() { return true; }
  static bool isShortOurStory();
  static bool InspireTextBottom();
  static bool IsHindiLikeLanguage();
  static bool IsFullContentOurStory();
  static bool IsShortOurStoryLang();
  static bool ISForParentsAvilable();
  static bool IsLocalizedNumberLanguage();
  void gameplayLocalizationtrigger() { GameplayLocalization.raise(); }

 protected:
  void onFirstFrame() override;
};
