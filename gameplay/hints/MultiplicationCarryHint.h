#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Text.h"
#include "gameplay/hints/EquationData.h"

/// Works out the question on the board in columns: first the units, whose ten a bird carries over, then the
/// tens.
class MultiplicationCarryHint : public Popup {
 public:
  // Of the template
  Ref<engine::Text> _carryNum, _num1FirstDigit, _num1SecondDigit, _num2;
  /// Rows for 5 × 3 = 15 and 2 × 3 + 1 = 7, and what their parts are copied from.
  Ref<Object> _equation1, _equation2, _equationElementPrefab;
  /// Hundreds, tens, units.
  std::vector<Ref<engine::Text>> _answerTexts;
  /// Shown only when there is something to carry.
  Ref<Object> carrier;

  void OnCloseButtonClicked(Ref<Object> button);
  void OnCloseButtonPressed() { close(true); }  // called by name

 protected:
  void onActive() override;

 private:
  void ShowEquations();
  void ShowEquationElement(const std::vector<std::string>& elements, Object& equation);

  EquationData equationData;
};
