#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Which voice pack speaks a language; the built-in text "DataFiles/LanguagesBundleNames".
struct LanguagesBundleNames {
  struct Language {
    std::string LangName, LangCode, LangBundleName, S3BundleName;
  };
  std::vector<Language> lstLanguagesBundleNames;

  /// Has no languages when the text can't be read.
  static LanguagesBundleNames read();
  /// Empty for a language that isn't known.
  std::string packOf(std::string_view code) const;
  /// Older games had a pack for each language, as "frenchsound"; its code, or "NA" for any other name.
  static std::string languageOfOldPack(std::string_view pack);
};

/// What clips are called outside English, where that isn't their English name; the built-in text
/// "DataFiles/SoundsDetails".
struct SoundsDetails {
  struct SoundFile {
    std::string OldName, NewName;
  };
  std::vector<SoundFile> lstSoundFiles;

  /// None when the text can't be read.
  static std::optional<SoundsDetails> read();
};
