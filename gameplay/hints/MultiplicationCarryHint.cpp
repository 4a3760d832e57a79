#include "gameplay/hints/MultiplicationCarryHint.h"

#include "engine/time/DelayedCalls.h"
#include "engine/ui/LayoutGroup.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"

using namespace engine;

namespace {

/// In the digits of the round.
void write(const Ref<Text>& label, const std::string& text) {
  label->setString(ArabicLanguageController::Instance()->NumberConvertToArabic(
      text, LocaleManager::Instance()->currentLocale.languageLocale, label->object(), 0, true, false));
}

bool isSign(const std::string& element) { return element == "×" || element == "+" || element == "="; }
constexpr Colour signTone = Colour::hex(0x9C5D30);

}  // namespace

void MultiplicationCarryHint::onActive() {
  equationData = EquationData::current;
  const std::string first = std::to_string(equationData.FirstNumber);
  const std::string answer = std::to_string(equationData.Result);
  write(_carryNum, equationData.Carry == 0 ? "" : std::to_string(equationData.Carry));
  carrier->setActive(equationData.Carry != 0);
  write(_num1FirstDigit, first.substr(0, 1));
  write(_num1SecondDigit, first.substr(1));
  write(_num2, std::to_string(equationData.SecondNumber));
  const std::size_t empty = _answerTexts.size() - std::min(_answerTexts.size(), answer.size());
  for (std::size_t i = empty; i < _answerTexts.size(); ++i)
    write(_answerTexts[i], answer.substr(i - empty, 1));
  ShowEquations();
}

void MultiplicationCarryHint::ShowEquations() {
  ShowEquationElement(equationData.unitsRow(), *_equation1);
  ShowEquationElement(equationData.tensRow(), *_equation2);
}

void MultiplicationCarryHint::ShowEquationElement(const std::vector<std::string>& elements,
                                                  Object& equation) {
  const bool isMirrored = ArabicLanguageController::Instance()->IsArabicLanguage;
  const Ref<HorizontalLayout> row = equation.get<HorizontalLayout>();
  row->setReversed(isMirrored);
  row->setAlignment(isMirrored ? Alignment::MiddleRight : Alignment::MiddleLeft);
  for (const Ref<Object>& old : equation.children()) destroyNow(*old);
  equation.setActive(true);
  for (const std::string& element : elements) {
    const Ref<Object> made = copy(*_equationElementPrefab, &equation);
    made->setActive(true);
    const Ref<Text> text = made->get<Text>();
    if (isSign(element)) text->setColour(signTone);
    write(text, element);
  }
}

void MultiplicationCarryHint::OnCloseButtonClicked(Ref<Object> button) {
  if (pressed(button, 0.5f)) once(*this, "OnCloseButtonPressed", 0.3);
}
