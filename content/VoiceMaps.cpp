#include "content/VoiceMaps.h"

#include "core/storage/XMLParser.h"
#include "engine/object/FieldType.h"
#include "engine/platform/Wording.h"

namespace {

constexpr std::string_view packLanguages =
    "englishsound_en=EN norwegiansound=NO romaniansound=RO filipinosound=FIL lithuaniansound=LT "
    "marathisound=MR persiansound=FA dutchsound=NL malaysound=MS hindisound=HI hungariansound=HU "
    "danishsound=DA croatiansound=HR indonesiansound=IN chinesesimplifiedsound=ZHSI swahilisound=SW "
    "italiansound=IT ukrainiansound=UK vietnamesesound=VI catalansound=CA serbiansound=SR frenchsound=FR "
    "chinesetraditionalsound=ZHTR czechsound=CS greeksound=EL arabicsound=AR germansound=DE "
    "koreansound=KO swedishsound=SV slovaksound=SK russiansound=RU polishsound=PL japanesesound=JA "
    "spanishsound=ES portugeasesound=PT finnishsound=FI afrikaanssound=AF turkishsound=TR thaisound=TH "
    "nepalisound=NE";

/// Calls `take` with a reader of the attributes of each such element; false when the map can't be read.
template <class Take>
bool forEach(const char* map, const char* element, Take take) {
  const XMLParser::Document file =
      XMLParser::ParseXML(std::string("DataFiles/") + map, XMLParser::ApplicationResource, false);
  if (!file) return false;
  for (const pugi::xml_node one : file->document_element().children(element))
    take([&one](const char* name) { return one.attribute(name).value(); });
  return true;
}

}  // namespace

LanguagesBundleNames LanguagesBundleNames::read() {
  LanguagesBundleNames names;
  (void)forEach("LanguagesBundleNames", "Language", [&names](const auto& text) {
    names.lstLanguagesBundleNames.push_back(
        {text("LangName"), text("LangCode"), text("LangBundleName"), text("S3BundleName")});
  });
  return names;
}

std::string LanguagesBundleNames::packOf(std::string_view code) const {
  for (const Language& language : lstLanguagesBundleNames)
    if (engine::upperCase(language.LangCode) == engine::upperCase(code)) return language.LangBundleName;
  return {};
}

std::string LanguagesBundleNames::languageOfOldPack(std::string_view pack) {
  return engine::data::valueIn(packLanguages, engine::lowerCase(pack), "NA");
}

std::optional<SoundsDetails> SoundsDetails::read() {
  SoundsDetails details;
  const bool isThere = forEach("SoundsDetails", "SoundFile", [&details](const auto& text) {
    details.lstSoundFiles.push_back({text("OldName"), text("NewName")});
  });
  return isThere ? std::optional(details) : std::nullopt;
}
