// The languages: how one is changed for another, and how texts follow.

#include <thread>

#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "localisation/LocaleManager.h"
#include "localisation/languages/LanguageChangeHandler.h"
#include "localisation/texts/LocaleText_uGUI.h"
#include "localisation/texts/LocalizationExtention.h"
#include "tests/GameTest.h"

namespace {

using Codes = std::vector<std::string>;

// Each oddity serves a test: "hello" stands twice, once inside a group and with markup, one string
// has no name, one is empty and one is only "@". The table of ZHsi is stored in capitals, the
// Finnish one is broken, and Klingon is marked as not available and has no table.
const std::vector<TestAsset> assets = {
    {"record", "Locale", R"(<LocaleData>
      <Locale languageName="English" languageTitle="English" languageLocale="EN"/>
      <Locale languageName="German" languageTitle="Deutsch" languageLocale="DE"/>
      <Locale languageName="Simplified Chinese" languageTitle="简体中文" languageLocale="ZHsi"/>
      <Locale languageName="Finnish" languageTitle="Suomi" languageLocale="FI"/>
      <Locale languageName="Klingon" languageLocale="TLH" isAvailable="false"/></LocaleData>)"},
    {"text", "Locales/strings-EN", R"(<strings><string name="txtloading">Loading</string>
      <group><string name="hello">Hello <b>you</b></string></group><string name="hello">Hi</string>
      <string>Nameless</string><string name="none"/><string name="blank">@</string></strings>)"},
    {"text", "Locales/strings-DE", R"(<strings><string name="txtloading">Gleich geht es los</string>
      <string name="hello">Hallo</string></strings>)"},
    {"text", "Locales/strings-ZHSI", R"(<strings><string name="hello">你好</string></strings>)"},
    {"text", "Locales/strings-FI", "<strings><string>"}};

class LanguageTest : public GameTest {
 protected:
  LanguageTest() : GameTest(assets) {}
  // The event is static and outlives the test, while the listener holds a pointer to it. Without
  // this a later change would call into a destroyed object.
  ~LanguageTest() override { LocaleManager::OnLocaleChangedEvent.removeAll(); }

  /// The manager, as it stands once its first language is there.
  LocaleManager& manager() {
    // Creates the manager on first use. The listener is added before settling, so the first
    // language is recorded too and "EN" opens the list of changes.
    LocaleManager& manager = *LocaleManager::Instance();
    // One listener for the whole test. It stays when the manager is destroyed and made anew, and a
    // second one would record each change twice.
    if (!listens_)
      LocaleManager::OnLocaleChangedEvent.add(
          engine::unowned([this](Locale locale) { changes.push_back(locale.languageLocale); }));
    listens_ = true;
    settle();
    return manager;
  }
  /// Until the table of the current language is there.
  void settle() {
    // An empty "hello" is the sign that a table is still on its way. Real milliseconds let the
    // file be read, and the frames let the game take it over. After 5000 rounds it gives up
    // without failing; the expectations that follow then show it.
    for (int i = 0; i < 5000 && LocaleManager::Instance()->GetTextFromID("hello").empty(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      frames(1);
    }
    frames(2);
  }

  // The codes in the order in which they were announced, as the list of languages spells them:
  // "de" arrives here as "DE".
  Codes changes;

 private:
  bool listens_ = false;
};

}  // namespace

TEST_F(LanguageTest, TheTableIsEmptyUntilTheNewOneIsComplete) {
  LocaleManager& languages = manager();
  EXPECT_EQ(languages.GetTextFromID("hello"), "Hello you");
  languages.ChangeLocale("de");
  // The language and the stored code change at once, but the texts of the old language are gone
  // before the new ones are there.
  EXPECT_EQ(languages.GetTextFromID("hello"), "");
  EXPECT_EQ(languages.currentLocale.languageTitle, "Deutsch");
  EXPECT_EQ(engine::preferences().text("currentLocaleCode"), "DE");
  settle();
  EXPECT_EQ(languages.GetTextFromID("hello"), "Hallo");
  // The loading text is stored together with its language, so both have to belong to the table
  // that has just arrived.
  EXPECT_EQ(engine::preferences().text("DisplayLoadingScreen"), "Gleich geht es los");
  EXPECT_EQ(engine::preferences().text("DisplayLoadingScreenLocale"), "DE");
  EXPECT_EQ(changes, (Codes{"EN", "DE"}));
}

TEST_F(LanguageTest, OfSeveralRequestsTheLastCounts) {
  // The cases share one manager, so each starts in the language the one before has left. The
  // fourth starts in German: English is asked for first, "zhSI" overtakes it, and only ZHsi is
  // announced.
  const struct {
    Codes asked, changes;
    std::string hello;
  } cases[] = {
      {{"EN"}, {}, "Hello you"},
      {{"TLH", "", "nonsense"}, {}, "Hello you"},
      {{"DE", "DE"}, {"DE"}, "Hallo"},
      {{"EN", "zhSI"}, {"ZHsi"}, "你好"},
      {{"DE", "ZHSI", "EN", "DE"}, {"DE"}, "Hallo"},
      // A broken file leaves the texts that are there, and can be asked for again.
      {{"FI"}, {}, "Hallo"},
      {{"FI", "DE"}, {"DE"}, "Hallo"},
  };
  LocaleManager& languages = manager();
  for (const auto& [asked, expected, hello] : cases) {
    SCOPED_TRACE(testing::PrintToString(asked));
    changes.clear();
    // No frame passes between the requests, so the later ones meet the earlier ones unfinished.
    for (const std::string& code : asked) languages.ChangeLocale(code);
    settle();
    EXPECT_EQ(changes, expected);
    EXPECT_EQ(languages.GetTextFromID("hello"), hello);
  }
  // Finnish is asked for in two cases, and each reports its broken table once, even where German
  // was asked for right after it.
  EXPECT_EQ(std::count_if(errors.begin(), errors.end(),
                          [](const std::string& error) { return error == "no texts in FI"; }),
            2);
}

TEST_F(LanguageTest, ALanguageThatIsGoneOrBrokenStartsInEnglish) {
  for (const std::string stored : {"TLH", "FI"}) {
    // Stored before the manager is made, as a new manager starts from this code. TLH stands for a
    // language that is no longer available, FI for one whose table cannot be read.
    engine::preferences().set("currentLocaleCode", stored);
    EXPECT_EQ(manager().currentLocale.languageLocale, "EN") << stored;
    EXPECT_EQ(manager().GetTextFromID("hello"), "Hello you") << stored;
    // Without this the next round would get the same manager again and the code it stores would
    // not be read.
    engine::destroy(manager().object());
    frames(1);
  }
}

TEST_F(LanguageTest, TextsAreFoundByIdAndIdsByText) {
  LocaleManager& languages = manager();
  // An empty id, an id with an empty text and an unknown id all give an empty text.
  for (const std::string missing : {"", "none", "nowhere"}) EXPECT_EQ(languages.GetTextFromID(missing), "");
  EXPECT_EQ(languages.GetIDFromText("Hello you"), "hello");
  // "Hi" is the second text under the id "hello". The first one wins, so this one cannot be found
  // either.
  EXPECT_EQ(languages.GetIDFromText("Hi"), "");
  // Reads the table of another language without changing the current one, and capitals in the code
  // do not matter.
  EXPECT_EQ(languages.GetTextFromIDByLocaleCode("hello", "zhsi"), "你好");
  EXPECT_EQ(languages.GetTextFromIDByLocaleCode("hello", "EN"), "Hello you");
  EXPECT_EQ(languages.GetTextFromIDByLocaleCode("hello", "TLH"), "");
  // By default the name comes in brackets; with false it is the title the language gives itself. A
  // language that is not available has neither.
  EXPECT_EQ(languages.getlangname("de"), "(German)");
  EXPECT_EQ(languages.getlangname("zhsi", false), "简体中文");
  EXPECT_EQ(languages.getlangname("TLH"), "");
}

TEST_F(LanguageTest, TheDeviceSpeaksALanguageOfTheGameOrEnglish) {
  // Chinese depends on the country: with CN it is ZHsi, with TW there is nothing in this list and
  // English is taken. Finnish is chosen although its table is broken, as only the list of
  // languages counts here.
  const struct {
    std::string language, country, code;
  } cases[] = {
      {"de", "AT", "DE"}, {"zh", "CN", "ZHsi"}, {"zh", "TW", "EN"}, {"fi", "FI", "FI"}, {"ta", "IN", "EN"}};
  for (const auto& [language, country, code] : cases) {
    engine::settings().set("language", language);
    engine::settings().set("country", country);
    EXPECT_EQ(manager().getSystemLanguageCode(), code) << language;
  }
}

TEST_F(LanguageTest, ATextFollowsTheLanguage) {
  LocaleManager& languages = manager();
  // "Named" gets its text by id. "Found" has no id and is recognised by the English text it shows.
  // "Set" has an id without a text and "Plain" has no component for it, until the code below gives
  // them ids.
  const engine::Ref<engine::Object> root = make(R"(<object>
    <object name="Named"><Text string="?"/><LocaleText_uGUI txtID="hello"/></object>
    <object name="Found"><Text string="Hello you"/><LocaleText_uGUI/></object>
    <object name="Set"><Text string="?"/><LocaleText_uGUI txtID="none"/></object>
    <object name="Plain"><Text string="?"/></object></object>)");
  const auto text = [&](const char* name) -> engine::Text& {
    return *root->child(name)->get<engine::Text>();
  };
  EXPECT_EQ(text("Named").string(), "Hello you");
  // An id without a text leaves what is there.
  EXPECT_EQ(text("Set").string(), "?");
  LocalizationExtention::setTextWithID(text("Set"), "hello");
  // The text "@" stands for an intended blank, so it replaces the "?", unlike the missing text
  // above.
  LocalizationExtention::setTextWithID(text("Plain"), "blank");
  EXPECT_EQ(text("Plain").string(), "");

  languages.ChangeLocale("DE");
  settle();
  for (const char* name : {"Named", "Found", "Set"}) EXPECT_EQ(text(name).string(), "Hallo") << name;
  EXPECT_EQ(text("Plain").string(), "");
}

TEST_F(LanguageTest, ThoseWhoWorkOnTheGameStepThroughTheLanguages) {
  LocaleManager& languages = manager();
  // The component removes its object when the game is no development build. The frame gives it
  // time for that, and the reference then counts as empty.
  const auto switcher = [this] {
    const Ref<Object> made = make(
        R"(<object><LanguageChangeHandler languageName="Name"/><object name="Name"><Text/></object></object>)");
    frames(1);
    return made;
  };
  EXPECT_FALSE(switcher()) << "not for players";
  engine::settings().set("development build", "yes");
  const Ref<Object> made = switcher();
  LanguageChangeHandler& steps = *made->get<LanguageChangeHandler>();
  // Each round checks the name on show and then steps on, so the last step already asks for
  // Finnish.
  for (const std::string language : {"English", "German", "Simplified Chinese"}) {
    EXPECT_EQ(steps.languageName->string(), language);
    steps.OnNextButtonPressed();
    settle();
  }
  languages.ChangeLocale("EN");
  settle();
  // Back from the first language leads to the last available one; Klingon, which comes after it in
  // the list, is passed over.
  steps.OnPreviousButtonPressed();
  EXPECT_EQ(languages.currentLocale.languageName, "Finnish") << "the last one";
  // No settling before this step: the broken Finnish table would otherwise fail and the current
  // language could be another one. From the last language the next is the first.
  steps.OnNextButtonPressed();
  settle();
  EXPECT_EQ(steps.languageName->string(), "English");
}
