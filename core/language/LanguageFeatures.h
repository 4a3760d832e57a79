#pragma once

#include <string>

#include "engine/object/Event.h"

/// What the current language has, and what the game shows or leaves out in it. Nothing is remembered: each
/// answer holds at the moment of asking.
class LanguageFeatures {
 public:
  static inline const std::string MultiplicationSign = "×";
  /// The edition for a store that has fewer languages.
  static inline bool isAmazonStoreSubmission = false;

  static bool IsRTLlangugaes();
  static bool IsHindiLikeLanguage();
  static bool isSpeechAvailable();

  // Numbers in the language's own digits
  /// Is the game played in them?
  static bool isGameplayLocalize();
  static bool IsLocalizedNumberLanguage();
  /// They were switched on or off: numbers are written anew.
  static inline engine::Event<> GameplayLocalization;
  static void gameplayLocalizationtrigger() { GameplayLocalization.raise(); }
  /// May the choice between digits still be explained?
  static inline bool showNLBhelp = true;

  // Pages for parents
  static bool ISForParentsAvilable();
  static bool IsMessageForAdultsEnable();
  static bool IsInspringTextAvailable() { return true; }
  static bool InspireTextBottom();
  static bool isShortOurStory();
  static bool IsShortOurStoryLang();
  static bool IsFullContentOurStory();
};
