// The report card: what parents read of what their children have solved.
#include <gmock/gmock.h>

#include <fstream>

#include "core/GameUIController.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/text/Characters.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "profiles/MultiUserController.h"
#include "tests/HttpsServer.h"
#include "tests/PopupFixture.h"
#include "tests/Speech.h"
#include "tools/play/Child.h"

using namespace engine;

namespace {

class ReportCardTest : public PopupFixture {
 protected:
  static MultiUserController& store() { return *MultiUserController::Instance(); }
  std::string text(const std::string& path) { return driver.get(path).get<Text>()->string(); }
  int rows() { return driver.get("ReportCard/Panel/List/Rows").childCount(); }
  std::string rowText(int number, const std::string& part) {
    return text("ReportData_" + std::to_string(number) + "/" + part);
  }
};

}  // namespace

TEST_F(ReportCardTest, TwoChildrenFindWhatTheyPlayed) {
  Child child(driver);
  const std::map<std::string, std::vector<std::pair<const char*, const char*>>> played = {
      {"Mia",
       {{"Learning", "Groups"},
        {"Multiplication", "Add again"},
        {"Multiplicationew", "Tens"},
        {"MultiplyByLines", "Sticks"},
        {"LearnTable_1", "Times tables"},
        {"CountBy", "Flower"}}},
      {"Leo",
       {{"MultiplicationChart", "Multiplication chart"},
        {"Practics_1", "Practice"},
        {"Exam_1", "Quiz"},
        {"Exam_2", "Quiz"},
        {"BalancedEquation", "Balance"},
        {"MathMunchies", "Feed me"},
        {"MultiplicationNegative", "Below zero"}}}};
  for (const auto& [name, modes] : played) {
    store().OnAddNewUser(name, true);
    for (const auto& [mode, title] : modes) {
      SCOPED_TRACE(mode);
      GameUIController::Instance()->setGameModeAndName(mode);
      StackManager::Instance()->SpawnUIScreen("GamePlay");
      ASSERT_TRUE(child.waitForQuestion());
      const auto lines = [] {
        const auto all = store().getCurrentChildData("ReportData").children();
        return std::distance(all.begin(), all.end());
      };
      const auto before = lines();
      for (int i = 0; i < 40 && lines() == before; ++i) {
        child.answer(true);
        ASSERT_TRUE(child.waitForQuestion());
      }
      ASSERT_GT(lines(), before);
      ASSERT_TRUE(child.leave());
    }
  }
  for (const auto& [name, modes] : played) {
    store().SetCurrentActiveChild(name, true);
    open("ReportCard");
    EXPECT_EQ(text("ReportCard/Panel/UserName"), name);
    std::vector<std::string> titles, expected;
    for (int row = 1; row <= rows(); ++row) {
      titles.push_back(rowText(row, "Mode"));
      EXPECT_THAT(rowText(row, "Equation"), testing::MatchesRegex("(−)?[0-9]+ × .* = .*")) << titles.back();
      EXPECT_TRUE(driver.get("ReportData_" + std::to_string(row) + "/Picture").get<Image>()->picture());
    }
    titles.erase(std::unique(titles.begin(), titles.end()), titles.end());
    for (auto mode = modes.rbegin(); mode != modes.rend(); ++mode) expected.emplace_back(mode->second);
    expected.erase(std::unique(expected.begin(), expected.end()), expected.end());
    EXPECT_EQ(titles, expected) << "the newest first";
    press("ReportCard/Panel/Close");
    EXPECT_EQ(top(), "MainScreen");
  }
}

TEST_F(ReportCardTest, FiftyLinesCanBeReadAndDeleted) {
  for (int i = 1; i <= 52; ++i)
    store().OnWriteReportData(std::to_string(i) + " X 2 = ?", "txt_count_by", i % 3);
  open("ReportCard");
  ASSERT_EQ(rows(), 50);
  EXPECT_FALSE(driver.find("ReportCard/Panel/UserName")) << "the first child has no name";
  EXPECT_EQ(rowText(1, "Equation"), "52 × 2 = ?");
  EXPECT_EQ(rowText(1, "Retry"), "1");
  EXPECT_TRUE(driver.find("ReportData_1/Wrong") && driver.find("ReportData_2/Right"));
  EXPECT_EQ(rowText(50, "Equation"), "3 × 2 = ?");
  driver.get("ReportCard/Panel/List").get<ScrollView>()->setVerticalPosition(0);
  driver.wait(0.2);
  EXPECT_LT(driver.middle("ReportData_50").y, driver.middle("ReportCard/Panel").y);

  press("ReportCard/Panel/Delete");
  ASSERT_EQ(top(), "DeleteReportCard");
  press("Buttons/No");
  EXPECT_EQ(rows(), 50);
  press("ReportCard/Panel/Delete");
  press("Buttons/Yes");
  EXPECT_EQ(top(), "ReportCard");
  EXPECT_TRUE(driver.find("NoReportCard"));
  EXPECT_FALSE(driver.find("ReportCard/Panel/Delete"));
}

TEST_F(ReportCardTest, EquationsRunAsInTheirRound) {
  store().OnWriteReportData("2 X 6 = 3 X ?", "txt_BalanceEquation", 0);
  const struct {
    const char *language, *ownDigits;
    std::u32string fromTheLeft;
  } cases[] = {{"AR", "false", U"؟3=62"}, {"FA", "true", U"؟۳=۶۲"}, {"UR", "false", U"26=3؟"}};
  for (const auto& [language, ownDigits, fromTheLeft] : cases) {
    preferences().set("isGameplayLocalize", ownDigits);
    LocaleManager::Instance()->ChangeLocale(language);
    ASSERT_TRUE(driver.waitForArrival(hasTexts));
    open("ReportCard");
    const Ref<Text> equation = driver.get("ReportData_1/Equation").get<Text>();
    const std::u32string shown = characters(equation->string());
    float last = -1000;
    for (const char32_t sign : fromTheLeft) {
      const float place = equation->caret(static_cast<int>(shown.find(sign))).x;
      EXPECT_GT(place, last) << language;
      last = place;
    }
    press("ReportCard/Panel/Close");
  }
}

TEST_F(ReportCardTest, AWrongWordIsTold) {
  const Ref<Object> popup = open("ReportTranslationerror");
  const auto canSend = [&] { return driver.get("Buttons/Send").get<Button>()->interactable(); };
  EXPECT_FALSE(canSend());
  driver.tap("Side/Field");
  driver.type("  ");
  EXPECT_FALSE(canSend());
  driver.type("Tabels");
  ASSERT_TRUE(canSend());
  settings().set("network", "none");
  press("Buttons/Send");
  ASSERT_EQ(top(), "ReportTranslationerror");
  EXPECT_TRUE(driver.find("ToastMessage/Panel/Offline")) << "the parent knows, and the words are still there";
  EXPECT_TRUE(canSend());

  const TemporaryFolder folder;
  std::ofstream(folder.path + "/words") << "thanks";
  HttpsServer server(folder.path);
  settings().set("certificates", server.certificate());
  settings().set("translation feedback address", server.address() + "/words");
  settings().set("network", "wifi");
  server.fault = HttpsServer::Fault::Missing;
  driver.wait(3);
  press("Buttons/Send");
  ASSERT_TRUE(driver.waitForArrival(canSend));
  EXPECT_TRUE(driver.find("ToastMessage/Panel/Offline")) << "nobody is thanked for what went nowhere";
  cleanLog.taken();
  server.fault = HttpsServer::Fault::None;
  press("Buttons/Send");
  EXPECT_TRUE(driver.waitForArrival([] { return top() == "MainScreen"; }));
  EXPECT_TRUE(driver.find("ToastMessage/Panel/Sent"));
}
