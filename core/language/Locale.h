#pragma once

#include "core/Engine.h"
#include "engine/object/FieldType.h"
#include "engine/object/Record.h"
#include "engine/text/Font.h"

enum class LanguageType { LTR = 0, RTL = 1 };

/// A country in which a language is offered early, and its place there.
struct LangaugeRegion {
  std::string regionId;
  int langaugeOrder = 0;
};

/// Written as "CH 3".
template <>
struct engine::FieldType<LangaugeRegion> : PlainField<LangaugeRegion> {
  static LangaugeRegion read(std::string_view text, const ReadPlace&) {
    const auto parts = data::split(text, ' ');
    if (parts.size() != 2) throw DataError("a region is a country and a place in its list");
    return {std::string(parts[0]), static_cast<int>(data::number(parts[1]))};
  }
};

/// A language that the game is offered in.
struct Locale {
  std::string languageName;    // in English
  std::string languageTitle;   // in its own script
  std::string languageLocale;  // its code, as "EN" or "ZHsi"
  LanguageType languageType = LanguageType::LTR;
  bool isAvailable = true;
  int langaugeSequence = 0;
  Asset<engine::Font> LanguageFont;
  std::vector<LangaugeRegion> regionData;
};

/// The list of all languages, the built-in resource "Locale".
struct LocaleData : engine::Record {
  std::vector<Locale> LocaleManagerData;
};
