// What children did is kept: values, records and children, older data, and files that come to harm.

#include <gmock/gmock.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <random>

#include "app/Game.h"
#include "core/storage/DataEncryptor.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "profiles/MultiUserController.h"
#include "tests/CleanLog.h"
#include "tests/Fixture.h"
#include "tests/FullDisk.h"

using engine::dataFolder, engine::preferences;
using testing::ElementsAre, testing::MatchesRegex;
using XMLParser::PersistantResource;
using Names = std::vector<std::string>;

namespace {

/// The game's types and texts, and no scene.
engine::Setup bareGame() {
  engine::Setup setup = gameSetup();
  setup.scenes.clear();
  setup.data.clear();
  return setup;
}

std::string fixture(const std::string& name) {
  std::ifstream in(std::filesystem::path(gameSetup().assets) / "../../../tests/profiles" / name);
  return {std::istreambuf_iterator<char>(in), {}};
}

std::string print(pugi::xml_node node) {
  std::ostringstream text;
  node.print(text, "", pugi::format_raw);
  return text.str();
}

class ProfileTest : public EngineTest {
 protected:
  ProfileTest() : EngineTest(bareGame()) {}
  ~ProfileTest() override {
    MultiUserController::onCurrentChildChange.removeAll();
    MultiUserController::onLoadChildData.removeAll();
    MultiUserController::onVisibleModeChange.removeAll();
  }

  /// The store as the game finds it when it starts again.
  MultiUserController& start() {
    if (store_) engine::destroy(store_->object());
    frames(1);
    dataFolder().finish();
    store_ = MultiUserController::Instance();
    return *store_;
  }
  /// What the file holds now.
  pugi::xml_node stored(const std::string& file) {
    frames(1);
    documents_.push_back(XMLParser::ParseXML(file, PersistantResource, true));
    return documents_.back() ? documents_.back()->document_element() : pugi::xml_node();
  }
  void put(const std::string& file, const std::string& content) {
    frames(1);
    dataFolder().finish();
    ASSERT_TRUE(dataFolder().write(file, content));
  }
  /// Data of an older version: Tom plays, Mia has the same profile.
  void putOldData(int version, const std::string& profile) {
    preferences().set("CurrentActiveChild", "Tom");
    preferences().set("LastVersionForUpdateXML", version);
    put("UserData.xml",
        R"(<Users><StudentName Name="Mia" IsActive="false"/><StudentName Name="Tom" IsActive="true"/></Users>)");
    for (const char* file : {"Mia.xml", "Tom.xml"}) put(file, DataEncryptor::Encrypt(profile));
  }
  /// Writes down what the store tells the others, a letter each.
  void listen() {
    const auto note = [this](char what) { return engine::unowned([this, what] { told += what; }); };
    MultiUserController::onLoadChildData.add(note('l'));
    MultiUserController::onCurrentChildChange.add(note('c'));
    MultiUserController::onVisibleModeChange.add(note('v'));
  }

  std::string told;

 private:
  engine::Ref<MultiUserController> store_;
  std::vector<XMLParser::Document> documents_;
};

}  // namespace

TEST_F(ProfileTest, TheFirstLaunchMakesTheFirstChild) {
  MultiUserController& store = start();
  EXPECT_EQ(print(stored("UserData.xml")),
            R"(<UserData><StudentName Name="Child 1" IsActive="true"/></UserData>)");
  EXPECT_EQ(preferences().text("CurrentActiveChild"), "Child 1");
  EXPECT_EQ(preferences().number("LastVersionForUpdateXML"), 33);
  EXPECT_EQ(store.GetCurrentChildValueInt("isSoundEnabled"), 0);
  EXPECT_EQ(dataFolder().read("Child 1.xml")->find('<'), std::string::npos);
  EXPECT_EQ(errors, Names());
}

TEST_F(ProfileTest, ValuesAreTextsThatMayReadAsNumbers) {
  const std::tuple<std::string, int> cases[] = {{"", 1}, {"word", 0}, {"2,3", 0}, {"-1", -1}, {" 7 ", 7}};
  for (const auto& [text, number] : cases) {
    start().SetCurrentChildValue("QuizMode_SelectedNumber", text, true);
    MultiUserController& store = start();
    EXPECT_EQ(store.GetCurrentChildValueString("QuizMode_SelectedNumber"), text);
    EXPECT_EQ(store.GetCurrentChildValueInt("QuizMode_SelectedNumber"), number) << text;
  }
  for (const char* text : {"-1", "0", "word", "2147483647", "99999999999"}) {
    start().SetCurrentChildValue("MemoryMatchCards_CurrentLevel", text, true);
    EXPECT_EQ(start().GetCurrentChildLevel("MemoryMatchCards_CurrentLevel", 1), 1) << text;
  }
  MultiUserController& store = start();
  store.SetCurrentChildValue("unknown", "5", true);
  EXPECT_EQ(store.GetCurrentChildValueInt("unknown"), 1);
  EXPECT_EQ(store.GetCurrentChildValueString("unknown"), "");
  EXPECT_EQ(errors, Names{"Else: there is no value \"unknown\""});
}

TEST_F(ProfileTest, NoTreasureIsTakenAwayByALaterOne) {
  MultiUserController& store = start();
  store.OnWriteStickersData("91", "Block1");
  for (int won = 0; won < 60; ++won) store.OnWriteGiftData(std::to_string(won % 3));
  for (int sticker = 1; sticker <= 91; ++sticker)
    store.OnWriteStickersData(std::to_string(sticker), "Block2");
  start();
  const pugi::xml_node gifts = stored("Child 1.xml").child("GiftsData"),
                       stickers = stored("Child 1.xml").child("StickersData");
  EXPECT_EQ(std::distance(gifts.begin(), gifts.end()), 50);
  EXPECT_EQ(std::distance(stickers.begin(), stickers.end()), 91);
  EXPECT_STREQ(stickers.first_child().attribute("StickerName").value(), "1");
}

TEST_F(ProfileTest, TheLastFiftyRecordsStay) {
  MultiUserController& store = start();
  EXPECT_FALSE(store.isEnableShowCase);
  for (int i = 1; i <= 52; ++i) store.OnWriteReportData(std::to_string(i), "txt_count_by", 2);
  store.OnWriteStickersData("91", "Block18");
  store.OnWriteStampData("33", "Block2");
  store.OnWriteGiftData("45");
  EXPECT_TRUE(start().isEnableShowCase);

  const pugi::xml_node profile = stored("Child 1.xml");
  const pugi::xml_node reports = profile.child("ReportData");
  EXPECT_EQ(std::distance(reports.begin(), reports.end()), 50);
  EXPECT_STREQ(reports.first_child().attribute("Equation").value(), "3");
  std::string report;
  for (const pugi::xml_attribute part : reports.last_child().attributes())
    report += std::string(part.name()) + "=" + part.value() + " ";
  EXPECT_THAT(report,
              MatchesRegex("Date=[0-3][0-9]-[01][0-9]-20[0-9][0-9] time=[01][0-9]:[0-5][0-9]:[0-5][0-9] "
                           "[AP]M Equation=52 ModeName=txt_count_by Retry=2 "));
  EXPECT_STREQ(profile.child("StampsData").child("Stamp").attribute("StampParentName").value(), "Block2");

  start().onCurrentChildData("ReportData", true);
  EXPECT_FALSE(stored("Child 1.xml").child("ReportData").first_child());
}

TEST_F(ProfileTest, ChildrenComeGoAndChangeTheirNames) {
  MultiUserController& store = start();
  store.OnAddNewUser("Mia", true);
  store.SetCurrentChildValue("ModeLearnTill", "3", true);
  store.OnAddNewUser("Tom", false);
  put("Mia_Difficulties.xml", "hard");
  listen();

  store.OnEditUserDetails("Mia B", "Mia");
  EXPECT_EQ(std::exchange(told, ""), "lcvc");
  EXPECT_EQ(store.CurrentActiveChildName, "Mia B");
  EXPECT_EQ(store.GetCurrentChildValueInt("ModeLearnTill"), 3);
  EXPECT_EQ(dataFolder().read("Mia B_Difficulties.xml"), "hard");
  EXPECT_TRUE(dataFolder().exists("Mia B.xml.previous"));
  EXPECT_FALSE(dataFolder().exists("Mia.xml") || dataFolder().exists("Mia.xml.previous"));
  store.OnEditUserDetails(std::string(300, 'x'), "Mia B");
  EXPECT_EQ(std::exchange(told, ""), "lcvc");
  EXPECT_EQ(store.CurrentActiveChildName, "Mia B") << "no file can have such a name";
  EXPECT_EQ(store.GetCurrentChildValueInt("ModeLearnTill"), 3);
  store.OnEditUserDetails("Tim", "Tom");
  store.OnEditUserDetails("Tim", "Tim");
  EXPECT_EQ(std::exchange(told, ""), "c");

  store.OnDeleteXml("Tim");
  EXPECT_EQ(std::exchange(told, ""), "c");
  store.OnDeleteXml("Mia B");
  EXPECT_EQ(std::exchange(told, ""), "lcvc");
  for (const char* file : {"Mia B.xml", "Mia B.xml.previous", "Mia B_Difficulties.xml"})
    EXPECT_FALSE(dataFolder().exists(file)) << file;
  store.OnDeleteXml("Child 1");
  EXPECT_EQ(std::exchange(told, ""), "") << "the last child stays";
  EXPECT_EQ(print(stored("UserData.xml")),
            R"(<UserData><StudentName Name="Child 1" IsActive="true"/></UserData>)");
}

TEST_F(ProfileTest, NamesNeverLeadToOtherFiles) {
  MultiUserController& store = start();
  for (const char* name : {"Mia", "Änne", "ΣΟΦΊΑ"}) store.OnAddNewUser(name, false);
  for (const char* name :
       {"MIA", "child 1", "ÄNNE", "A\u0308nne", "σοφία", "UserData", "userdata", "Mia_difficulties"})
    EXPECT_TRUE(store.IsStudentAddAlready(name)) << name;
  EXPECT_FALSE(store.IsStudentAddAlready("Anne"));
  EXPECT_FALSE(store.IsStudentAddAlready("Mi"));

  // As a roster from elsewhere may have them.
  const std::string roster = print(stored("UserData.xml"));
  for (const char* name : {"UserData", "../outside", "a/b", ".."}) {
    store.SetCurrentActiveChild(name, false);
    store.SetCurrentChildValue("ModeLearnTill", "2", true);
    EXPECT_EQ(store.GetCurrentChildValueInt("ModeLearnTill"), 2) << "the child plays on in memory";
    store.OnDeleteXml(name);
  }
  EXPECT_EQ(stored("UserData.xml").find_child_by_attribute("Name", "Mia").name(), std::string("StudentName"));
  EXPECT_FALSE(std::filesystem::exists(folder.path + "/../outside.xml"));
}

TEST_F(ProfileTest, AFileThatCameToHarmGivesWayToTheOneBefore) {
  start().OnAddNewUser("Mia", true);
  put("Mia.xml", "garbage");
  EXPECT_EQ(start().CurrentActiveChildName, "Mia") << "though she has hardly begun";
  start().SetCurrentChildValue("ModeLearnTill", "2", true);
  start().SetCurrentChildValue("ModeLevelOptions", "2", true);
  for (const std::string file : {"UserData.xml", "Mia.xml"}) {
    const std::string whole = *dataFolder().read(file);
    const std::string damages[] = {"", "garbage", whole.substr(0, whole.size() / 2), "<Student>",
                                   std::string(5000, '\0')};
    for (const std::string& damage : damages) {
      put(file, damage);
      MultiUserController& store = start();
      EXPECT_EQ(store.CurrentActiveChildName, "Mia");
      EXPECT_EQ(store.LoadCreatedUserDataFromAddUser(), (Names{"Child 1", "Mia"}));
      EXPECT_EQ(store.GetCurrentChildValueInt("ModeLearnTill"), 2);
      EXPECT_EQ(dataFolder().read(file + ".damaged"), damage);
      // The next save has one before it again.
      store.OnAddNewUser("Tom", false);
      store.OnDeleteXml("Tom");
      store.SetCurrentChildValue("ModeLevelOptions", "1", true);
      const CleanLog cleanLog;  // once is enough
      start();
    }
  }
}

TEST_F(ProfileTest, WithoutAnyWholeFileTheFirstChildPlays) {
  start().OnAddNewUser("Mia", true);
  put("Mia.xml", "garbage");
  dataFolder().remove("Mia.xml.previous");
  MultiUserController& store = start();
  EXPECT_EQ(store.CurrentActiveChildName, "Child 1");
  EXPECT_EQ(dataFolder().read("Mia.xml"), "garbage");
  store.SetCurrentActiveChild("Mia", true);
  EXPECT_EQ(dataFolder().read("Mia.xml.damaged"), "garbage");
  EXPECT_EQ(store.GetCurrentChildValueInt("ModeLearnTill"), 1);

  store.OnDeleteXml("Child 1");
  put("Ida.xml", "of somebody who isn't listed");
  store.OnEditUserDetails("Ida", "Mia");
  EXPECT_EQ(dataFolder().read("Ida.xml.damaged"), "of somebody who isn't listed");
  put("Ida.xml", "garbage");
  dataFolder().remove("Ida.xml.previous");
  EXPECT_EQ(start().CurrentActiveChildName, "Ida") << "nobody plays who isn't listed";
}

TEST_F(ProfileTest, ALostListIsMadeAnewFromTheChildrensFiles) {
  start().OnAddNewUser("Tom", true);
  start().OnAddNewUser("Mia", true);
  start().OnAddNewUser("Ida", true);
  start().OnDeleteXml("Ida");
  start().SetCurrentActiveChild("Mia", true);
  start().SetCurrentChildValue("ModeLearnTill", "3", true);
  put("Mia_Difficulties.xml", "<Difficulties/>");
  put("Tom.xml", "garbage");
  put("UserData.xml", "garbage");
  put("UserData.xml.previous", "garbage");
  MultiUserController& store = start();
  EXPECT_EQ(store.LoadCreatedUserDataFromAddUser(), (Names{"Child 1", "Mia", "Tom"}));
  EXPECT_EQ(store.CurrentActiveChildName, "Mia");
  EXPECT_EQ(store.GetCurrentChildValueInt("ModeLearnTill"), 3);
  EXPECT_EQ(dataFolder().read("UserData.xml.damaged"), "garbage");
  EXPECT_EQ(
      print(stored("UserData.xml")),
      R"(<UserData><StudentName Name="Child 1" IsActive="false"/>)"
      R"(<StudentName Name="Mia" IsActive="true"/><StudentName Name="Tom" IsActive="false"/></UserData>)");
}

TEST_F(ProfileTest, AChildLostFromTheListComesBack) {
  start().OnAddNewUser("Mia", true);
  start().SetCurrentChildValue("ModeLearnTill", "3", true);
  start().OnAddNewUser("Tom", true);
  const auto takeCopies = [] {
    for (const char* file : {"UserData.xml", "Mia.xml"}) dataFolder().remove(std::string(file) + ".previous");
  };
  const std::string roster = *dataFolder().read("UserData.xml"), mia = *dataFolder().read("Mia.xml");
  const std::string withoutMia =
      R"(<UserData><StudentName Name="Child 1" IsActive="false"/><StudentName Name="Tom" IsActive="true"/></UserData>)";
  const auto check = [this](const std::string& what) {
    MultiUserController& store = start();
    Names names = store.LoadCreatedUserDataFromAddUser();
    std::sort(names.begin(), names.end());
    EXPECT_EQ(names, (Names{"Child 1", "Mia", "Tom"})) << what;
    EXPECT_EQ(store.CurrentActiveChildName, "Tom") << what;
    store.SetCurrentActiveChild("Mia", true);
    EXPECT_EQ(store.GetCurrentChildValueInt("ModeLearnTill"), 3) << what;
    for (const char* change : {"1", "2"}) {
      store.SetCurrentChildValue("ModeLevelOptions", change, true);
      frames(1);
    }
    store.SetCurrentActiveChild("Tom", true);
  };
  put("UserData.xml", withoutMia);
  takeCopies();
  check("a list that names some");
  put("Mia.xml", roster);
  check("another file in the place of the profile");
  put("UserData.xml", mia);
  check("a profile in the place of the list");
  // One bit each time: the text of an encrypted file becomes noise there, and may still be XML.
  std::mt19937 random(5);
  for (int round = 0; round < 60; ++round) {
    const std::string file = round % 2 == 0 ? "UserData.xml" : "Mia.xml";
    std::string flipped = *dataFolder().read(file);
    const std::size_t at = random() % flipped.size();
    flipped[at] = static_cast<char>(flipped[at] ^ 1 << random() % 7);
    put(file, flipped);
    if (round % 4 == 0) takeCopies();
    check("bit at " + std::to_string(at) + " of " + file);
  }
}

TEST_F(ProfileTest, WhatWasSetAsideUnreadComesBack) {
  start().OnAddNewUser("Mia", true);
  start().SetCurrentChildValue("ModeLearnTill", "3", true);
  // With another's rights the game could neither read her file nor its copy, and has begun a new one.
  start();
  ASSERT_TRUE(dataFolder().move("Mia.xml", "Mia.xml.damaged"));
  dataFolder().remove("Mia.xml.previous");
  start();
  EXPECT_EQ(start().LoadCreatedUserDataFromAddUser(), (Names{"Child 1", "Mia", "Mia 2"}));
  start().SetCurrentActiveChild("Mia 2", true);
  EXPECT_EQ(start().GetCurrentChildValueInt("ModeLearnTill"), 3);
}

TEST_F(ProfileTest, WhateverKeyAProfileLacksIsThereWhenItIsOpened) {
  start().OnAddNewUser("Mia", true);
  for (const char* file : {"Child 1.xml", "Mia.xml"})
    put(file, "<Student><Prefference><ModeLearnTill Value=\"3\"/><isModeBingo/></Prefference></Student>");
  for (const char* child : {"Mia", "Child 1"}) {
    start().SetCurrentActiveChild(child, true);
    MultiUserController& store = start();
    EXPECT_EQ(store.GetCurrentChildValueInt("ModeLearnTill"), 3);
    EXPECT_EQ(store.GetCurrentChildValueInt("isModeBingo"), 0) << "shown, not hidden";
    store.SetCurrentChildValue("TileCrashModeCurrentLevel", "2", true);
    EXPECT_EQ(start().GetCurrentChildValueInt("TileCrashModeCurrentLevel"), 2);
  }
}

TEST_F(ProfileTest, WhatTheDeviceCountedGoesToTheChildWhoPlaysFirst) {
  start().OnAddNewUser("Mia", true);
  preferences().set("MultiplicationMatch_CurrentLevel", 7);
  preferences().set("isHelpFirstTime", 2);
  EXPECT_EQ(start().GetCurrentChildLevel("MultiplicationMatch_CurrentLevel"), 7);
  EXPECT_EQ(start().GetCurrentChildLevel("isHelpFirstTime"), 2);
  EXPECT_EQ(start().GetCurrentChildLevel("MemoryMatchCards_CurrentLevel", 1), 1);
  for (const char* sibling : {"Child 1", "Tom"}) {
    start().IsStudentAddAlready(sibling) ? start().SetCurrentActiveChild(sibling, true)
                                         : start().OnAddNewUser(sibling, true);
    EXPECT_EQ(start().GetCurrentChildLevel("MultiplicationMatch_CurrentLevel"), 0) << sibling;
    EXPECT_EQ(start().GetCurrentChildLevel("isHelpFirstTime"), 0) << sibling;
  }
}

TEST_F(ProfileTest, AChildWhoseFirstStartWasCutShortPlays) {
  start().OnAddNewUser("Mia", true);
  start().OnAddNewUser("Tom", false);
  preferences().set("CurrentActiveChild", "Tom");
  EXPECT_EQ(start().CurrentActiveChildName, "Tom") << "and no third one";
  EXPECT_TRUE(dataFolder().exists("Tom.xml"));
}

TEST_F(ProfileTest, WithoutPreferencesTheSameChildPlays) {
  start().OnAddNewUser("Mia", true);
  preferences().removeAll();
  EXPECT_EQ(start().CurrentActiveChildName, "Mia");
  EXPECT_EQ(preferences().text("CurrentActiveChild"), "Mia");
}

TEST_F(ProfileTest, AFullDiskTakesNothing) {
  MultiUserController& store = start();
  store.OnAddNewUser("Mia", true);
  store.SetCurrentChildValue("ModeLearnTill", "2", true);
  frames(1);
  const auto before = dataFolder().read("Mia.xml");

  auto disk = std::make_unique<FullDisk>(1024);  // with room for the list, but not for a profile
  store.SetCurrentChildValue("ModeLearnTill", "3", true);
  store.SetCurrentActiveChild("Child 1", true);
  EXPECT_EQ(store.GetCurrentChildValueInt("ModeLearnTill"), 1);
  store.OnEditUserDetails("Mia B", "Mia");
  store.SetCurrentActiveChild("Mia B", true);
  EXPECT_EQ(store.GetCurrentChildValueInt("ModeLearnTill"), 3);
  disk.reset();
  EXPECT_EQ(dataFolder().read("Mia B.xml"), before);

  disk = std::make_unique<FullDisk>();
  EXPECT_FALSE(store.OnEditUserDetails("Mia C", "Mia B"));
  EXPECT_EQ(store.CurrentActiveChildName, "Mia B");
  disk.reset();

  // With room again, whatever is saved next takes the rest along.
  store.SaveAllChildDataXML();
  EXPECT_EQ(start().GetCurrentChildValueInt("ModeLearnTill"), 3);
}

TEST_F(ProfileTest, AChildDeletedOnAFullDiskStaysAway) {
  start().OnAddNewUser("Mia", true);
  start().OnAddNewUser("Tom", true);
  put("Tom_Difficulties.xml", "hard");
  {
    const FullDisk disk;
    start().OnDeleteXml("Tom");
    EXPECT_EQ(start().LoadCreatedUserDataFromAddUser(), (Names{"Child 1", "Mia"})) << "still no room";
  }
  EXPECT_NE(print(stored("UserData.xml")).find("Tom"), std::string::npos);
  EXPECT_EQ(start().LoadCreatedUserDataFromAddUser(), (Names{"Child 1", "Mia"}));
  EXPECT_EQ(start().CurrentActiveChildName, "Child 1");
  EXPECT_EQ(print(stored("UserData.xml")).find("Tom"), std::string::npos);
  for (const std::string& file : dataFolder().names()) EXPECT_FALSE(file.starts_with("Tom")) << file;

  start().OnAddNewUser("Tom", true);
  {
    const FullDisk disk;
    MultiUserController& store = start();
    store.OnDeleteXml("Tom");
    store.OnAddNewUser("Tom", true);
    EXPECT_EQ(start().CurrentActiveChildName, "Tom") << "another one, who came to stay";
  }
}

// Older data

TEST_F(ProfileTest, FilesOfEveryVersionAreBroughtUpToDate) {
  const XMLParser::Document newProfile =
      XMLParser::ParseXML("DataFiles/DefaultChildUser", XMLParser::ApplicationResource, true);
  for (const int version : {1, 20}) {
    const std::string old = fixture("version-" + std::to_string(version) + ".xml");
    ASSERT_FALSE(old.empty());
    putOldData(version, old);
    start();
    EXPECT_EQ(preferences().number("LastVersionForUpdateXML"), 33);
    pugi::xml_document before;
    before.load_string(old.c_str());
    for (const char* file : {"Mia.xml", "Tom.xml"}) {
      const pugi::xml_node after = stored(file);
      const pugi::xml_node values = after.child("Prefference");
      std::map<std::string, std::string> expected, found;
      for (const pugi::xml_node key : newProfile->document_element().child("Prefference"))
        expected[key.name()] = key.attribute("Value").value();
      for (const pugi::xml_node key : before.document_element().child("Prefference"))
        expected[key.name()] = key.attribute("Value").value();
      // Only the child who plays sees the way to other apps turned round, once.
      if (version < 11 && file[0] == 'T') expected["isMoreApps"] = "0";
      for (const pugi::xml_node key : values)
        EXPECT_TRUE(found.emplace(key.name(), key.attribute("Value").value()).second)
            << key.name() << " twice";
      EXPECT_EQ(found, expected) << version;
      EXPECT_STREQ(after.child("ReportData").first_child().attribute("Equation").value(),
                   before.document_element().child("ReportData").first_child().attribute("Equation").value());
    }
  }
}

TEST_F(ProfileTest, FilesOfTodayStayAsTheyAre) {
  putOldData(33, fixture("version-33.xml"));
  const std::string before = print(stored("Tom.xml"));
  start();
  EXPECT_EQ(print(stored("Tom.xml")), before);
  EXPECT_EQ(print(stored("Mia.xml")), before);
}

TEST_F(ProfileTest, EachVersionBringsItsKeysAndResets) {
  struct Case {
    int version;
    const char *brought, *reset, *notReset;
  };
  // Also the newest preference that was there already, and the oldest that wasn't.
  const Case cases[] = {{0, "isModeLearnTableHelp", "OurMissionAppLaunchCount", ""},
                        {10, "isHideShopButton", "isnewZorbiRoomOpened", "OurMissionAppLaunchCount"},
                        {18, "isModeBalancedEquation", "isnewZorbiRoomOpened", ""},
                        {22, "isModeMultiplySquare", "MultiplicationSqauresHint", "isnewZorbiRoomOpened"},
                        {32, "isModeMultiplicationMatch", "FunModeBadge", "MultiplyPyramidBadge"}};
  for (const Case& c : cases) {
    putOldData(c.version, "<Student><Prefference/></Student>");
    for (const char* name : {c.reset, c.notReset, "RateUsDone"}) preferences().set(name, 1);
    start();
    const pugi::xml_node values = stored("Mia.xml").child("Prefference");
    EXPECT_TRUE(values.child(c.brought)) << c.brought;
    EXPECT_EQ(preferences().number(c.reset, 1), 0) << c.reset;
    EXPECT_EQ(preferences().number(c.notReset), 1) << c.notReset;
    EXPECT_EQ(preferences().number("isOnceNewRateUsOpen"), 1);
  }
}

TEST_F(ProfileTest, WithoutNetworkOldVoicesGiveWayToEnglish) {
  for (const char* network : {"wifi", "none"}) {
    const bool offline = network == std::string("none");
    putOldData(10, fixture("version-1.xml"));
    engine::settings().set("network", network);
    preferences().set("OtherLanguageIs", "spanishsound");
    start();
    EXPECT_EQ(preferences().text("SelectedLanguageForDownload"), "ES");
    EXPECT_EQ(preferences().text("IsMergeLangBundlePatchCompleted"), offline ? "1" : "0");
    EXPECT_EQ(preferences().number("isForceChangeToEnglishForMergeAsset"), offline ? 1 : 0);
  }
}

TEST_F(ProfileTest, StickersMoveToTheEighteenPlacesOfTheNewBoard) {
  putOldData(14, fixture("version-1.xml"));
  start();
  Names places;
  const pugi::xml_node profile = stored("Mia.xml");
  for (const pugi::xml_node sticker : profile.child("StickersData"))
    places.push_back(sticker.attribute("StickerParentName").value());
  ASSERT_EQ(places.size(), 20u);
  EXPECT_EQ(places[18], places[0]);
  EXPECT_EQ(places[19], places[1]);
  std::set<std::string> different(places.begin(), places.end());
  EXPECT_EQ(different.size(), 18u);
  EXPECT_TRUE(different.contains("Block1") && different.contains("Block18"));
}

TEST_F(ProfileTest, FilesThatAnotherProgramEncryptedAreRead) {
  preferences().set("CurrentActiveChild", "Mia");
  // openssl enc -aes-256-ecb | base64
  put("UserData.xml",
      "D/mK3XNmwp/KiNuK1jFwKcp3KT/0JsJNRT3alGpjjeWyUdI7JGuKRqyeqkc/3+EHqU1rn9cZiHqmoCJpZ/"
      "MjG2ZlI+d2afHccCynnQhx3ab"
      "s98yb8tlJs6tPWrkTFcn7NN7yMZv9Hjvd5s887R+wnQ==");
  EXPECT_EQ(start().LoadCreatedUserDataFromAddUser(), (Names{"Tom", "Mia"}));
}

// Kills

namespace {

/// Three children play in a process that is killed again and again. Each is known by a number, whatever its
/// name, and has a count that only grows.
struct KilledGame {
  static constexpr int children = 3;
  std::atomic<int> saved[children];
  std::atomic<bool> playing;
  /// While one child takes another's place.
  std::atomic<bool> changing;
  char from[40], to[40];

  static int numberOf(const MultiUserController& store) {
    return store.GetCurrentChildValueInt("ModeLearnTill") - 10;
  }
  static constexpr const char* count = "WordProblemModeLevelCount";

  static void begin(MultiUserController& store) {
    for (int i = 0; i < children; ++i) {
      if (i > 0) store.OnAddNewUser("Child " + std::to_string(i + 1), true);
      store.SetCurrentChildValue("ModeLearnTill", std::to_string(10 + i), true);
      store.SetCurrentChildValue(count, "0", true);
    }
  }
  /// What was lost, if anything.
  std::string check(MultiUserController& store) {
    const std::string& active = store.CurrentActiveChildName;
    if (changing.exchange(false) && active != from && active != to)
      return active + " plays instead of " + from + " or " + to;
    const Names names = store.LoadCreatedUserDataFromAddUser();
    if (std::find(names.begin(), names.end(), store.CurrentActiveChildName) == names.end())
      return store.CurrentActiveChildName + " plays but isn't listed";
    std::set<int> found;
    for (const std::string& name : names) {
      store.SetCurrentActiveChild(name, true);
      const int number = numberOf(store);
      if (number < 0) continue;  // the guest
      if (!found.insert(number).second) return name + " is there twice";
      if (store.GetCurrentChildValueInt(count) < saved[number]) return name + " lost something";
    }
    return found.size() == children ? "" : "a child is lost";
  }
  void play(MultiUserController& store, std::mt19937& random) {
    const Names names = store.LoadCreatedUserDataFromAddUser();
    const std::string name = names[random() % names.size()];
    const int number = numberOf(store);
    switch (random() % 8) {
      case 0:
        from[store.CurrentActiveChildName.copy(from, sizeof from - 1)] = to[name.copy(to, sizeof to - 1)] = 0;
        changing = true;
        store.SetCurrentActiveChild(name, true);
        changing = false;
        return;
      case 1:
        (void)store.OnEditUserDetails(name.ends_with('x') ? name.substr(0, name.size() - 1) : name + "x",
                                      name);
        return;
      case 2:
        return names.size() > children ? store.OnDeleteXml(names.back())
                                       : store.OnAddNewUser("Guest", random() % 2 == 0);
      case 3:
        return store.OnWriteReportData("3 x 4 = 12", "txt_count_by", 0);
      default:
        if (number < 0) return;
        store.SetCurrentChildValue(count, std::to_string(saved[number] + 1), true);
        // Before the child has seen the frame, it has won nothing.
        engine::runtime().frame(0.01);
        ++saved[number];
    }
  }
};

}  // namespace

TEST(ProfileKillTest, NothingThatWasSavedIsLost) {
  const TemporaryFolder folder;
  engine::Setup setup = bareGame();
  setup.headless = true;
  setup.data = folder.path;
  void* shared = mmap(nullptr, sizeof(KilledGame), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  KilledGame& game = *new (shared) KilledGame();
  std::mt19937 random(7);
  for (int round = 0; round <= 300; ++round) {
    game.playing = false;
    const pid_t process = fork();
    if (process == 0) {
      engine::Runtime runtime(setup);
      MultiUserController& store = *MultiUserController::Instance();
      if (round == 0) {
        KilledGame::begin(store);
        runtime.frame(0.01);
        _exit(0);
      }
      if (const std::string lost = game.check(store); !lost.empty()) {
        std::fprintf(stderr, "%s\n", lost.c_str());
        _exit(1);
      }
      game.playing = true;
      random.seed(static_cast<unsigned>(round));
      for (;;) game.play(store, random);
    }
    int status = 0;
    if (round > 0) {
      // Every fourth is killed while it starts.
      const bool whilePlaying = round % 4 != 0;
      while (whilePlaying && !game.playing && waitpid(process, &status, WNOHANG) == 0) usleep(100);
      usleep(static_cast<useconds_t>(random() % (whilePlaying ? 5000 : 40000)));
      kill(process, SIGKILL);
    }
    waitpid(process, &status, 0);
    ASSERT_FALSE(WIFEXITED(status) && WEXITSTATUS(status) != 0) << "round " << round;
  }
  EXPECT_GT(game.saved[0] + game.saved[1] + game.saved[2], 30) << "it hardly played";
  munmap(shared, sizeof(KilledGame));
}
