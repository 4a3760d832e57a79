#pragma once

#include <map>

#include "core/Singleton.h"
#include "engine/ui/Text.h"
#include "localisation/Locale.h"

/// The languages, the current one, and its table of texts. While a change is under way the table is empty;
/// the event comes when the new one is complete.
class LocaleManager : public Singleton<LocaleManager> {
 public:
  static inline Event<Locale> OnLocaleChangedEvent;
  /// The device's own language, as a code.
  static inline std::string DeviceSystemLanguage = "EN";

  std::vector<Locale> locales;
  Locale currentLocale;

  /// The empty text when there is none.
  std::string GetTextFromID(std::string_view id) const;
  std::string GetIDFromText(std::string_view text) const;
  std::string GetTextFromIDByLocaleCode(std::string_view id, std::string_view code);
  /// Returns at once; the event follows. A language that is current already, or unknown, changes nothing.
  void ChangeLocale(const std::string& code);
  const Locale* GetLocaleFromCode(std::string_view code) const;
  const Locale* GetLocaleFromName(std::string_view name) const;
  const Locale* GetCurrentLocale() const;
  std::string getlangname(std::string_view code, bool isname = true) const;
  /// The font of the current language, or of the device's; a language without one leaves the text's own.
  void ChangeFontForText(engine::Text& text, bool isSystemFont = false, bool isnepalitohindi = false);
  void ChangetoOtherFontForText(engine::Text& text, std::string_view targetLocale,
                                const Asset<engine::Font>& targetFont);

  // Voice packs and the device's language
  std::string GetLocaleNameFromAssetBundle(std::string_view bundleName) const;
  std::string GetAssetBundleNameFromCountryCode(std::string_view code) const;
  std::string GetLanguageName(std::string_view code) const;
  std::string getSystemLanguageCode(bool isIgnoreHindi = false) const;

 protected:
  void onCreate() override;

 private:
  using Table = std::map<std::string, std::string, std::less<>>;
  Sequence change(std::string code);

  Table xDocLocaleDic;
  std::string Prelocale;
  // The table of another language that was asked for last.
  Table otherTable_;
  std::string LastParseXml;
};
