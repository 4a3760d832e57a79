#pragma once

#include <map>

#include "core/Singleton.h"
#include "core/language/CurrentLanguage.h"
#include "core/storage/XMLParser.h"
#include "engine/ui/Text.h"

/// The languages, the current one, and its table of texts. While a change is under way the table is empty;
/// the event comes when the new one is complete.
class LocaleManager : public Singleton<LocaleManager> {
 public:
  static inline Event<Locale> OnLocaleChangedEvent;
  /// The screens that offered a language at the first start have closed, and the menu is in front again: who
  /// leads the family goes on.
  static inline Event<> OnLanguageChosenEvent;
  /// Raises it once that is so. Something may have to be said before.
  void endLanguageChoice();
  /// The device's own language, as a code; "EN" when the game doesn't speak it.
  static inline std::string DeviceSystemLanguage = "EN";

  std::vector<Locale> locales;
  /// Without a code when there is none.
  Locale& currentLocale = CurrentLanguage::locale;
  /// The file of the current language, which is there before its table is.
  XMLParser::Document xDocLocale;
  /// The first text of that name in a file; the empty text when there is none.
  static std::string textIn(const XMLParser::Document& file, std::string_view id);

  /// The empty text when there is none.
  std::string GetTextFromID(std::string_view id) const;
  /// The first one whose text is exactly this.
  std::string GetIDFromText(std::string_view text) const;
  /// Reads that language's file, and keeps the last one.
  std::string GetTextFromIDByLocaleCode(std::string_view id, const std::string& code);
  /// Returns at once; the event follows. A language that is current already, or unknown, changes nothing.
  void ChangeLocale(const std::string& code);
  // By code, in any letter case, and by English name
  const Locale* GetLocaleFromCode(std::string_view code) const;
  const Locale* GetLocaleFromName(std::string_view name) const;
  /// The one that was chosen last, also in earlier runs.
  const Locale* GetCurrentLocale() const;
  /// "(German)", or else the language's own name for itself.
  std::string getlangname(std::string_view code, bool isname = true) const;
  /// The font of the current language, or of the device's; a language without one leaves the text's own.
  void ChangeFontForText(engine::Text& text, bool isSystemFont = false, bool isnepalitohindi = false);
  void ChangetoOtherFontForText(engine::Text& text, std::string_view targetLocale,
                                const Asset<engine::Font>& targetFont = nullptr);
  /// Writes a text in any language, with its font. "###" in it gives way to `name`. A language without that
  /// text leaves the label as it is.
  void write(engine::Text& text, std::string_view id, const std::string& code, const std::string& name = {});

  // Voice packs and the device's language
  /// "NA" for a pack that isn't known.
  std::string GetLocaleNameFromAssetBundle(std::string_view bundleName) const;
  std::string GetAssetBundleNameFromCountryCode(std::string_view code) const;
  /// Of some languages, in English; "NA" for all others.
  std::string GetLanguageName(std::string_view code) const;
  /// The device's language as a code; "EN" when the game doesn't speak it.
  std::string getSystemLanguageCode(bool isIgnoreHindi = false) const;

 protected:
  void onCreate() override;
  void onFirstFrame() override;
  void onDestroy() override;

 private:
  struct Entry {
    std::string text;
    int place = 0;  // in the file
  };
  using Table = std::map<std::string, Entry, std::less<>>;
  static Table tableOf(const pugi::xml_document& file);

  void onLanguageReady(std::string code) { ChangeLocale(code); }
  void change(const Locale* language);
  void publish(Table table, const Locale& language);
  Sequence tellOfChoice();

  Table xDocLocaleDic;
  /// The language whose change was begun last.
  std::string Prelocale;
  XMLParser::Document xDocLocale_SystemLang;
  std::string LastParseXml;
  engine::SequenceHandle choiceEnds_;
};
