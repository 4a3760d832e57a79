/*
 * Holds the list of languages, switches between them and answers questions for texts, codes and
 * fonts. A change has two stages: change() takes over the language and its file at once, then a
 * task builds the table, which publish() puts in place before it raises the event. In between,
 * texts can be read from the file itself but not from the table. Texts of other languages come
 * from a second file, kept apart so that the current language isn't disturbed.
 */
#include "localisation/LocaleManager.h"

#include "content/AssetDeliveryGoogleController.h"
#include "core/screens/StackManager.h"
#include "engine/object/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "engine/time/Tasks.h"
#include "localisation/languages/SelectNumber_locale.h"

using engine::lowerCase, engine::upperCase;

namespace {

/// As the device's system names languages.
constexpr std::string_view systemLanguages =
    "English=EN Danish=DA German=DE Spanish=ES French=FR Indonesian=IN Italian=IT Japanese=JA Korean=KO "
    "Dutch=NL Norwegian=NO Russian=RU Swedish=SV Turkish=TR Vietnamese=VI ChineseSimplified=ZHsi "
    "ChineseTraditional=ZHtr Portuguese=PT Czech=CS Polish=PL Malay=MS Afrikaans=AF Thai=TH Romanian=RO "
    "Zulu=ZU Hindi=HI Marathi=MR Hungarian=HU Greek=EL Swahili=SW Arabic=AR Bulgarian=BG Catalan=CA "
    "Croatian=HR Lithuanian=LT Nepali=NE Filipino=FIL Persian=FA Serbian=SR Slovak=SK Ukrainian=UK";

// The keys are in lower case because GetLanguageName lowers the code before it looks here.
constexpr std::string_view englishNames =
    "id=Indonesia ta=Tamil te=Telugu in=Hindi ko=Korean bn=Bengali es=Spanish it=Italy tr=Turkish "
    "ru=Russian sw=Swahili pa=Punjabi mr=Marathi fr=French de=Germany jp=Japanese pt=Portguese";

// The result points into `locales`, so it is valid only until that vector changes; null means that
// nothing matched.
template <class Matches>
const Locale* find(const std::vector<Locale>& locales, Matches matches) {
  const auto found = std::find_if(locales.begin(), locales.end(), matches);
  return found == locales.end() ? nullptr : &*found;
}

/// Goes through the texts of a file in its order, until `visit(name, element)` says that it has seen enough.
template <class Visit>
void visitStrings(const pugi::xml_document& file, Visit visit) {
  // find_node goes depth first and stops at the first node for which the predicate is true, so
  // `true` from `visit` ends the walk.
  file.find_node([&](pugi::xml_node node) {
    const pugi::xml_attribute name = node.attribute("name");
    return name && node.name() == std::string_view("string") && visit(name.value(), node);
  });
}

// Joins the values of all nodes below the element. Elements have no value of their own, so inner
// tags vanish and their words stay: "Save <b>all</b>" gives "Save all". The predicate returns
// false so that no node is left out.
std::string textOf(pugi::xml_node element) {
  std::string text;
  element.find_node([&](pugi::xml_node node) {
    text += node.value();
    return false;
  });
  return text;
}

XMLParser::Document fileOf(const std::string& code) {
  return XMLParser::ParseXML("Locales/strings-" + upperCase(code), XMLParser::ApplicationResource, false);
}

}  // namespace

void LocaleManager::onCreate() {
  AssetDeliveryGoogleController::OnLanguageReadyEvent.add(this, &LocaleManager::onLanguageReady);
  if (const Asset<LocaleData> data = engine::resources().load<LocaleData>("Locale"))
    std::copy_if(data->LocaleManagerData.begin(), data->LocaleManagerData.end(), std::back_inserter(locales),
                 [](const Locale& locale) { return locale.isAvailable; });
  // Has to come after `locales` is filled, because a code that isn't in that list is turned into
  // "EN".
  DeviceSystemLanguage = getSystemLanguageCode();
  engine::preferences().set("getDeviceSystemLanguage", DeviceSystemLanguage);
  engine::preferences().set("getDeviceCodeforSpeech", DeviceSystemLanguage);
  change(GetCurrentLocale());
  // It was taken out of the game since, or its file is broken.
  if (!xDocLocale) change(GetLocaleFromCode("EN"));
}

void LocaleManager::onFirstFrame() {
  if (engine::device::isDevelopmentBuild())
    StackManager::Instance()->SpawnPrefabFromResources("LanguageChangeHandler", false, nullptr, false);
}

void LocaleManager::onDestroy() {
  AssetDeliveryGoogleController::OnLanguageReadyEvent.remove(this, &LocaleManager::onLanguageReady);
  // This is a reference to CurrentLanguage::locale, not a member of its own, so it doesn't go away
  // with the manager and is emptied by hand.
  currentLocale = {};
}

// Calls made while the sequence is still running are absorbed, so they lead to one event and not
// to several.
void LocaleManager::endLanguageChoice() {
  if (!choiceEnds_.running()) choiceEnds_ = start(tellOfChoice());
}

Sequence LocaleManager::tellOfChoice() {
  co_await engine::nextFrame();
  const auto isMenuInFront = [] { return StackManager::Instance()->isMenuInFront(); };
  co_await engine::until(isMenuInFront);
  SelectNumber_locale::offer();
  // Waited for a second time, since the event promises a menu in front and offer() comes in
  // between.
  co_await engine::until(isMenuInFront);
  OnLanguageChosenEvent.raise();
}

void LocaleManager::ChangeLocale(const std::string& code) {
  engine::log::trace("ChangeLocale:", code);
  change(GetLocaleFromCode(code));
}

void LocaleManager::change(const Locale* language) {
  // Compared with Prelocale, which is set as soon as a change begins, so asking again for a
  // language whose table is still being built doesn't start a second task. Null comes from a
  // lookup that found nothing.
  if (!language || language->languageLocale.empty() || language->languageLocale == Prelocale) return;
  currentLocale = *language;
  Prelocale = currentLocale.languageLocale;
  engine::preferences().set("currentLocaleCode", Prelocale);
  const XMLParser::Document file = fileOf(Prelocale);
  if (!file) {
    engine::log::error("no texts in ", std::exchange(Prelocale, {}));  // it can be asked for again
    return;
  }
  // From here textIn() on this file gives the new texts, while GetTextFromID gives the empty text
  // until publish() has run.
  xDocLocale = file;
  xDocLocaleDic.clear();
  // tableOf is static and works on its own copy of the handle, so the task touches no member of
  // the manager. If DE is chosen while the table of FR is being built, xDocLocale is already the
  // file of DE when the FR table arrives, and that table is dropped. The locale is copied now, so
  // that the event names the language this table belongs to.
  engine::tasks().run([file] { return tableOf(*file); },
                      engine::Action<Table>(bind([this, file, locale = currentLocale](Table table) {
                        // Of several changes at a time only the last is completed.
                        if (file == xDocLocale) publish(std::move(table), locale);
                      })));
}

// The table goes in first: the loading text below is read from it, and listeners to the event may
// ask for texts at once.
void LocaleManager::publish(Table table, const Locale& language) {
  xDocLocaleDic = std::move(table);
  engine::preferences().set("DisplayLoadingScreen", GetTextFromID("txtloading"));
  engine::preferences().set("DisplayLoadingScreenLocale", upperCase(language.languageLocale));
  OnLocaleChangedEvent.raise(language);
}

LocaleManager::Table LocaleManager::tableOf(const pugi::xml_document& file) {
  Table table;
  visitStrings(file, [&table](const char* name, pugi::xml_node element) {
    // try_emplace keeps the first of several texts with the same name, as textIn does. The size
    // before the insertion serves as the place, so the names a, b, a, c get a=0, b=1 and c=2.
    table.try_emplace(name, Entry{textOf(element), static_cast<int>(table.size())});
    return false;
  });
  return table;
}

// Searches the file from its start on each call and stops at the first match, so it needs no
// table. No file or an empty id gives the empty text.
std::string LocaleManager::textIn(const XMLParser::Document& file, std::string_view id) {
  std::string text;
  if (file && !id.empty())
    visitStrings(*file, [&](const char* name, pugi::xml_node element) {
      if (name != id) return false;
      text = textOf(element);
      return true;
    });
  return text;
}

std::string LocaleManager::GetTextFromID(std::string_view id) const {
  const auto found = xDocLocaleDic.find(id);
  return found == xDocLocaleDic.end() ? std::string() : found->second.text;
}

// The map is sorted by name, not in the order of the file, so every entry is looked at and the
// lowest place wins. If "b_ok" at place 2 and "a_ok" at place 7 both say "OK", the result is
// "b_ok".
std::string LocaleManager::GetIDFromText(std::string_view text) const {
  const std::pair<const std::string, Entry>* first = nullptr;
  if (!text.empty())
    for (const auto& entry : xDocLocaleDic)
      if (entry.second.text == text && (!first || entry.second.place < first->second.place)) first = &entry;
  return first ? first->first : std::string();
}

std::string LocaleManager::GetTextFromIDByLocaleCode(std::string_view id, const std::string& code) {
  // The code is remembered even when its file couldn't be read, so repeated questions for that
  // language don't try the file again until another code has been asked for.
  if (LastParseXml != code) xDocLocale_SystemLang = fileOf(code);
  LastParseXml = code;
  return textIn(xDocLocale_SystemLang, id);
}

const Locale* LocaleManager::GetLocaleFromCode(std::string_view code) const {
  return find(locales, [asked = upperCase(code)](const Locale& locale) {
    return upperCase(locale.languageLocale) == asked;
  });
}

const Locale* LocaleManager::GetLocaleFromName(std::string_view name) const {
  return find(locales, [name](const Locale& locale) { return locale.languageName == name; });
}

// "EN" stands in only when nothing was saved. A saved code that is no longer in `locales` gives
// null, which change() ignores.
const Locale* LocaleManager::GetCurrentLocale() const {
  return GetLocaleFromCode(engine::preferences().text("currentLocaleCode", "EN"));
}

std::string LocaleManager::getlangname(std::string_view code, bool isname) const {
  const Locale* locale = GetLocaleFromCode(code);
  if (!locale) return {};
  return isname ? "(" + locale->languageName + ")" : locale->languageTitle;
}

void LocaleManager::ChangeFontForText(engine::Text& text, bool isSystemFont, bool isnepalitohindi) {
  if (currentLocale.languageLocale.empty()) return;
  const Locale* system = isSystemFont ? GetLocaleFromCode(DeviceSystemLanguage) : nullptr;
  // If the device's language is known but has no font, neither this font nor the code names one,
  // and the label keeps its own.
  ChangetoOtherFontForText(text, {}, system ? system->LanguageFont : currentLocale.LanguageFont);
  // Comes second so that the font of HI, if it has one, replaces the one just set.
  if (isnepalitohindi && currentLocale.languageLocale == "NE") ChangetoOtherFontForText(text, "HI");
}

// A given font goes before that of the language; with neither, the text isn't touched.
void LocaleManager::ChangetoOtherFontForText(engine::Text& text, std::string_view targetLocale,
                                             const Asset<engine::Font>& targetFont) {
  const Locale* target = GetLocaleFromCode(targetLocale);
  if (targetFont)
    text.setFont(targetFont);
  else if (target && target->LanguageFont)
    text.setFont(target->LanguageFont);
}

void LocaleManager::write(engine::Text& text, std::string_view id, const std::string& code,
                          const std::string& name) {
  std::string words = GetTextFromIDByLocaleCode(id, code);
  if (words.empty()) return;
  // Only the first "###" is replaced: "Hi ###!" with the name "Sam" becomes "Hi Sam!", and with no
  // name "Hi !".
  if (const std::size_t gap = words.find("###"); gap != words.npos) words.replace(gap, 3, name);
  text.setString(words);
  ChangetoOtherFontForText(text, code);
}

std::string LocaleManager::GetLocaleNameFromAssetBundle(std::string_view bundleName) const {
  return LanguagesBundleNames::languageOfOldPack(bundleName);
}

std::string LocaleManager::GetAssetBundleNameFromCountryCode(std::string_view code) const {
  return AssetDeliveryGoogleController::voicesOf(code);
}

std::string LocaleManager::GetLanguageName(std::string_view code) const {
  return engine::data::valueIn(englishNames, lowerCase(code), "NA");
}

std::string LocaleManager::getSystemLanguageCode(bool isIgnoreHindi) const {
  const std::string name = engine::device::languageName();
  std::string code = engine::data::valueIn(systemLanguages, name, "EN");
  // What the system has no name for, it still knows by a code.
  if (name == "Unknown" || name == "Finnish") {
    code = upperCase(engine::device::language());
    if (isIgnoreHindi && (code == "HI" || code == "MR")) code = "EN";
  }
  // "Polish" gives PL above, but PL is returned only if `locales` has it; otherwise the answer is
  // "EN".
  return GetLocaleFromCode(code) ? code : "EN";
}
