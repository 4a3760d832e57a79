#include "parents/report/ReportCard.h"

#include "core/Modes.h"
#include "core/language/LanguageFeatures.h"
#include "core/storage/ChildLists.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Image.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "parents/panel/PanelPress.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* section = "ReportData";
constexpr Colour rightRow = Colour::hex(0xFFFFFF), wrongRow = Colour::hex(0xFFE3D9);
constexpr Colour rightTone = Colour::hex(0x17422B), wrongTone = Colour::hex(0x5C1420);

/// Of the card that leads to the mode which writes such lines.
Asset<Picture> pictureOf(std::string_view report) {
  for (const Mode& mode : allModes())
    if (!report.empty() && mode.report == report)
      return resources().load<Picture>("modes/" + std::string(mode.cardName()));
  return nullptr;
}

/// Stored lines have letters and hyphens for the signs.
std::string withSign(const std::string& part) {
  if (part == "x" || part == "X") return LanguageFeatures::MultiplicationSign;
  if (part == "?") return ArabicLanguageController::questionMark();
  return part.starts_with('-') ? "−" + part.substr(1) : part;
}

/// As it stands in a round, while stored lines run from left to right.
std::string asInRound(const std::string& equation) {
  std::string shown;
  for (const std::string& part : ChildLists::StringToListConvert(equation, ' ', '0')) {
    const std::string word = withSign(part), gap = shown.empty() ? "" : " ";
    shown = ArabicLanguageController::Instance()->IsArabicLanguage ? word + gap + shown : shown + gap + word;
  }
  // The Arabic mark would turn the line round once more: it is to be drawn from left to right as it stands.
  return ArabicLanguageController::questionMark() == "?" ? shown : "\u202D" + shown + "\u202C";
}

/// In the current language's font, and its digits where the family has chosen them: as the child has seen it.
void writeIn(Object& row, const char* part, const std::string& words) {
  Text& text = *row.child(part)->get<Text>();
  text.setString(words);
  ArabicLanguageController::Instance()->SetTablenamelocalization(text, false);
  LocaleManager::Instance()->ChangeFontForText(text, false, true);
}

}  // namespace

void ReportCard::onActive() {
  MultiUserController::onRemoveCurrentChildData.add(this, &ReportCard::onRemoveCurrentChildData);
  MultiUserController::onCurrentChildChange.add(this, &ReportCard::showChild);
}
void ReportCard::onInactive() {
  MultiUserController::onRemoveCurrentChildData.remove(this, &ReportCard::onRemoveCurrentChildData);
  MultiUserController::onCurrentChildChange.remove(this, &ReportCard::showChild);
}

void ReportCard::onRemoveCurrentChildData(std::string name) {
  if (name == section) showChild();
}

void ReportCard::showChild() {
  const MultiUserController& children = *MultiUserController::Instance();
  const std::string& name = children.CurrentActiveChildName;
  UserName->setString(name);
  UserName->object().setActive(name != MultiUserController::DefaultChildName);
  const bool hasLines = bool(children.getCurrentChildData(section).first_child());
  for (const Ref<Object>& part : {List, Bar, DeleteButton, Titlebar}) part->setActive(hasLines);
  NoReportCard->setActive(!hasLines);
  for (const Ref<Object>& row : ReportcardContent->children()) destroyNow(*row);
  stop("lines");
  start(showLines(), "lines");
}

Sequence ReportCard::showLines() {
  constexpr int seenAtOnce = 6, inOneFrame = 2;
  std::vector<pugi::xml_node> records;
  for (const pugi::xml_node record :
       MultiUserController::Instance()->getCurrentChildData(section).children("Report"))
    records.push_back(record);
  const int count = static_cast<int>(records.size());
  for (int number = 1; number <= count; ++number) {
    if (number > seenAtOnce && number % inOneFrame == 0) co_await nextFrame();
    const Ref<Object> row = copy(*DataRow, &*ReportcardContent);
    row->setName("ReportData_" + std::to_string(number));
    write(*row, number, records[static_cast<std::size_t>(count - number)]);
    row->setActive(true);
  }
}

void ReportCard::write(Object& row, int number, const pugi::xml_node& record) const {
  const auto value = [&record](const char* name) { return std::string(record.attribute(name).value()); };
  const std::string mode = value("ModeName"), tries = value("Retry");
  const bool isRight = tries == "0";
  writeIn(row, "No", std::to_string(number));
  writeIn(row, "Equation", asInRound(value("Equation")));
  writeIn(row, "Mode", LocaleManager::Instance()->GetTextFromID(mode));
  writeIn(row, "Retry", tries);
  writeIn(row, "DateTime", value("Date") + "\n" + value("time"));
  row.get<Image>()->setColour(isRight ? rightRow : wrongRow);
  row.child("Retry")->get<Text>()->setColour(isRight ? rightTone : wrongTone);
  row.child("Right")->setActive(isRight);
  row.child("Wrong")->setActive(!isRight);
  const Asset<Picture> picture = pictureOf(mode);
  row.child("Picture")->setActive(picture != nullptr);
  row.child("Picture")->get<Image>()->setPicture(picture);
}

void ReportCard::OnDeleteButtonPress(Ref<Object> button) {
  if (pressedInPanel(button, 1)) once(*this, "askToDelete", 0.3);
}
void ReportCard::askToDelete() {
  if (isOnTop()) StackManager::Instance()->SpawnUIScreen("DeleteReportCard");
}

void ReportCard::OnCloseButtonPressed(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) once(*this, "onClose", 0.3);
}
