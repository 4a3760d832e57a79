// Numbers in the digits of the language, texts that run from right to left, and screens that turn with them.
#include <thread>

#include "core/GameUIController.h"
#include "engine/platform/Preferences.h"
#include "engine/text/Characters.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "localisation/texts/HarfeloCore.h"
#include "tests/GameTest.h"

using namespace engine;

namespace {

std::string table(const std::vector<std::string>& digits) {
  std::string text = "<strings><string name=\"hello\">x</string>";
  for (std::size_t i = 0; i < digits.size(); ++i)
    text += "<string name=\"txt_" + std::to_string(i) + "\">" + digits[i] + "</string>";
  return text + "</strings>";
}

std::vector<TestAsset> languages() {
  std::vector<TestAsset> assets = {{"record", "Locale", "<LocaleData>"}};
  const std::map<std::string, std::vector<std::string>> digits = {
      {"EN", {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9"}},
      {"HI", {"०", "१", "२", "३", "४", "५", "६", "७", "८", "९"}},
      {"TA", {"௦", "௧", "௨", "௩", "௪", "௫", "௬", "௭", "௮", "௯", "௰"}},
      {"AR", {}},
      {"FA", {}},
      {"FR", {}},
      {"IW", {}},
      {"UR", {}}};
  for (const auto& [code, list] : digits) {
    assets[0].text += "<Locale languageLocale=\"" + code + "\"/>";
    assets.push_back({"text", "Locales/strings-" + code, table(list)});
  }
  assets[0].text += "</LocaleData>";
  return assets;
}

class DigitsTest : public GameTest {
 protected:
  DigitsTest() : GameTest(languages()) { speak("EN"); }

  void speak(const std::string& code) {
    LocaleManager::Instance()->ChangeLocale(code);
    for (int i = 0; i < 5000 && LocaleManager::Instance()->GetTextFromID("hello").empty(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      frames(1);
    }
    frames(2);
  }
  static ArabicLanguageController& digits() { return *ArabicLanguageController::Instance(); }
};

}  // namespace

TEST_F(DigitsTest, ALabelShowsItsLanguagesDigitsAndKeepsItsValue) {
  const struct {
    std::string language, choice, number, shown;
  } cases[] = {
      {"HI", "true", "24", "२४"},  {"HI", "True", "-7", "-७"}, {"HI", "false", "24", "24"},
      {"HI", "", "24", "24"},      {"AR", "true", "24", "٢٤"}, {"FA", "true", "24", "۲۴"},
      {"AR", "false", "24", "24"}, {"EN", "true", "24", "24"}, {"FR", "true", "120", "120"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.language + " " + one.choice + " " + one.number);
    speak(one.language);
    preferences().set("isGameplayLocalize", one.choice);
    const Ref<Object> label = make("<object name=\"Label\"><Text/></object>");
    const std::string shown = digits().NumberConvertToArabic(one.number, label, 0, true, false);
    EXPECT_EQ(shown, one.shown);
    label->get<Text>()->setString(shown);
    EXPECT_EQ(digits().GetEnglishNumber(*label), one.number);
  }
}

TEST_F(DigitsTest, AnOpenScreenFollowsTheLanguageAndTheChoiceOfDigits) {
  const Ref<Object> screen = make(R"(<object>
    <object name="Number"><Text/></object>
    <object name="Equation"><Text string="12 x 5"/><EnglishToCurrentLocaleTextConvert/></object>
    <object name="Sign"><Text/></object>
    <SelectNumber_locale btn_1="Own/Mark" btn_2="Western/Mark" NumList="Sample"/>
    <object name="Sample"><Text string="1 2"/></object>
    <object name="Own"><object name="Mark"/></object>
    <object name="Western"><object name="Mark"/></object></object>)");
  Text &number = *screen->child("Number")->get<Text>(), &sign = *screen->child("Sign")->get<Text>();
  for (Text* label : {&number, &sign})
    label->setString(digits().NumberConvertToArabic("24", label->object(), 0, true, false));
  sign.setString("=");
  const struct {
    std::string language, choice, number, equation, sample;
  } cases[] = {{"HI", "true", "२४", "१२ x ५", "१ २"},
               {"AR", "true", "٢٤", "١٢ x ٥", "١ ٢"},
               {"AR", "false", "24", "12 x 5", "١ ٢"},
               {"HI", "true", "२४", "१२ x ५", "१ २"},
               {"EN", "true", "24", "12 x 5", "1 2"}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.language + " " + one.choice);
    preferences().set("isGameplayLocalize", one.choice);
    speak(one.language);
    GameUIController::GameplayLocalization.raise();
    EXPECT_EQ(number.string(), one.number);
    EXPECT_EQ(digits().GetEnglishNumber(*copy(number.object())), "24");
    // Copied in one language, read in the next
    const Ref<Object> equation = screen->child("Equation");
    EXPECT_EQ(equation->get<Text>()->string(), one.equation);
    copy(*equation, &*screen)->setName("Equation");
    destroy(*equation);
    EXPECT_EQ(sign.string(), "=");
    EXPECT_EQ(screen->child("Sample")->get<Text>()->string(), one.sample);
  }
  number.object().setActive(false);
  speak("HI");
  number.object().setActive(true);
  EXPECT_EQ(number.string(), "२४") << "it was hidden meanwhile";
}

TEST_F(DigitsTest, TamilCountsInTens) {
  const std::pair<std::string, std::string> cases[] = {{"5", "௫"},   {"10", "௰"},   {"15", "௰௫"},
                                                       {"20", "௨௰"}, {"23", "௨௰௩"}, {"100", "100"}};
  for (const auto& [number, shown] : cases)
    EXPECT_EQ(digits().NumberConvertToArabic(number, "TA", nullptr, 0, false, true), shown);
}

TEST_F(DigitsTest, DigitsAreReadBack) {
  EXPECT_EQ(ArabicLanguageController::ConvertArabicNumberToEnglishNumber("٢ و ٤"), "2 و 4");
  EXPECT_EQ(ArabicLanguageController::ConvertPersianNumberToEnglishNumber("۲۴ ٢"), "24 ٢");
}

TEST_F(DigitsTest, OnlyAChangeOfDirectionIsTold) {
  int changes = 0;
  ArabicLanguageController::LanguageChange.add(unowned([&] { ++changes; }));
  digits();
  for (const char* language : {"FR", "AR", "FA", "EN", "HI"}) speak(language);
  EXPECT_EQ(changes, 2);
  ArabicLanguageController::LanguageChange.removeAll();
}

TEST_F(DigitsTest, TextsAreTurnedForALineFromLeftToRight) {
  const auto reversed = [](const std::string& text) {
    std::u32string all = characters(text);
    std::reverse(all.begin(), all.end());
    return utf8(all);
  };
  // "book", whose letters join
  const std::string word = "كتاب", shaped = reversed("ﻛﺘﺎﺏ");
  const std::pair<std::string, std::string> cases[] = {
      {"ab 12", "12 ab"},
      {word, shaped},
      {word + " 12 " + word, shaped + " 12 " + shaped},
      {"<b>" + word + "</b> " + word, shaped + " <b>" + shaped + "</b>"},
      {"<COLOR=#FF0000>" + word + "</color>", "<COLOR=#FF0000>" + shaped + "</color>"},
      {"2 < 3", "3 < 2"},
      {"", ""},
  };
  for (const auto& [text, shown] : cases) EXPECT_EQ(HarfeloCore::CorrectString(text), shown);
  EXPECT_EQ(HarfeloCore::CorrectString("7", 7), "7");
  EXPECT_THROW(HarfeloCore::CorrectString("<b>" + word), std::exception);
}

TEST_F(DigitsTest, WhatIsReadBeginsWhereItsLanguageDoes) {
  const Ref<Object> screen = make(R"(
    <object name="Screen" size="400 100">
      <object name="Label"><Text alignment="MiddleLeft"/><LTR_RTL_Arabic/></object>
      <object name="Story"><Text alignment="UpperLeft"/><LTR_RTL_Arabic isProse="true"/></object>
    </object>)");
  frames(2);
  const auto isAtTheRight = [&](const char* name) {
    return engine::partsOf(screen->child(name)->get<Text>()->alignment()).x == 1;
  };
  for (const char* language : {"EN", "IW", "AR", "UR", "EN", "AR", "EN", "UR", "EN"}) {
    speak(language);
    const std::string_view code = language;
    EXPECT_EQ(isAtTheRight("Story"), code != "EN") << code;
    EXPECT_EQ(isAtTheRight("Label"), code == "AR") << code;
  }
}

TEST_F(DigitsTest, AScreenTurnsWithTheDirection) {
  const Ref<Object> screen = make(R"(
    <object name="Screen" size="400 100">
      <object name="Side" anchors="0 .5 0 .5" pivot="0 .5" position="40 10" size="200 20">
        <Text string="x" alignment="MiddleLeft"/><LTR_RTL_Arabic/></object>
      <object name="Turned" anchors="0 .5 0 .5" pivot="0 .5" position="40 10" size="200 20">
        <LTR_RTL_Arabic IsDirectionChange="true"/></object>
      <object name="Middle" position="40 10"><LTR_RTL_Arabic/></object>
      <object name="Wide" anchors="0 0 1 1" offsets="30 0 10 0"><LTR_RTL_Arabic/></object>
      <object name="Group"><MirrorDirectionForAllChild/><object name="Part" scale="-1 1"/></object>
    </object>)");
  frames(2);
  const auto state = [&] {
    std::string all;
    for (const char* name : {"Side", "Turned", "Middle", "Wide", "Group", "Group/Part"}) {
      const Placement& place = screen->child(name)->placement();
      const Rect box = place.boundsIn(screen->placement());
      all += std::string(name) + " " + std::to_string(static_cast<int>(box.x)) + " " +
             std::to_string(static_cast<int>(place.scale().x)) + "; ";
    }
    return all;
  };
  const std::string before = state();
  speak("AR");
  // Each on the other side, as far from the edge as it was
  EXPECT_EQ(state(),
            "Side -40 1; Turned -40 -1; Middle -10 1; Wide -190 1; Group -50 -1; Group/Part -50 1; ");
  EXPECT_EQ(screen->child("Side")->get<Text>()->alignment(), Alignment::MiddleRight);
  const std::string turned = state();
  for (const char* name : {"Side", "Turned", "Wide", "Group"}) {
    const Ref<Object> original = screen->child(name);
    copy(*original, &*screen)->setName(name);
    destroy(*original);
  }
  frames(2);
  EXPECT_EQ(state(), turned) << "a copy is turned already";
  speak("FA");
  speak("EN");
  EXPECT_EQ(state(), before);
  EXPECT_EQ(screen->child("Side")->get<Text>()->alignment(), Alignment::MiddleLeft);
}
