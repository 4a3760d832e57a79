/*
 * Answers each question by looking the current language code up in a fixed list, in some cases
 * joined with a stored preference or the store edition. Where the list names the exceptions, a
 * newly added language gets a yes until it is entered.
 */
#include "core/language/LanguageFeatures.h"

#include "core/language/CurrentLanguage.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"

using namespace engine;

bool LanguageFeatures::IsRTLlangugaes() { return CurrentLanguage::isOneOf({"AR", "FA", "UR", "IW"}); }

bool LanguageFeatures::isGameplayLocalize() {
  // Both must hold: the language has its own digits and the choice is stored as "true", in
  // capitals or not.
  return CurrentLanguage::hasOwnDigits() && lowerCase(preferences().text("isGameplayLocalize")) == "true";
}

bool LanguageFeatures::isSpeechAvailable() {
  return preferences().text("getDeviceCodeforSpeech") == "EN" && CurrentLanguage::isOneOf({"EN"});
}

bool LanguageFeatures::IsMessageForAdultsEnable() {
  return !CurrentLanguage::isOneOf({"ET", "EU", "SQ", "LV", "SL"});
}

bool LanguageFeatures::isShortOurStory() {
  return CurrentLanguage::isOneOf({"TE", "KK", "KN", "MY", "ML", "YO", "SI", "SO", "IW", "SW"});
}

bool LanguageFeatures::InspireTextBottom() {
  return CurrentLanguage::isOneOf({"FA", "IW", "UR", "AR", "TH"});
}

bool LanguageFeatures::IsHindiLikeLanguage() {
  return CurrentLanguage::isOneOf(
      {"BHO", "TA", "TE", "KN", "BN", "MAI", "PA", "MR", "NE", "ML", "GU", "HI", "OD"});
}

bool LanguageFeatures::IsFullContentOurStory() {
  return CurrentLanguage::isOneOf({"FR", "EN", "ES", "DE", "PT", "RU"});
}

bool LanguageFeatures::IsShortOurStoryLang() { return CurrentLanguage::isOneOf({"KN", "ML", "TE"}); }

bool LanguageFeatures::ISForParentsAvilable() { return !CurrentLanguage::isOneOf({"IN", "BG", "VI"}); }

bool LanguageFeatures::IsLocalizedNumberLanguage() {
  // Wider than hasOwnDigits by TA, ML and UR. For these three this can be true while
  // isGameplayLocalize stays false.
  return !isAmazonStoreSubmission && CurrentLanguage::isOneOf({"TA", "TE", "KN", "TH", "BN", "PA", "MR", "NE",
                                                               "AR", "ML", "UR", "GU", "FA", "HI"});
}
