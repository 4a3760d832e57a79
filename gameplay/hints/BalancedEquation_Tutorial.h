#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Text.h"
#include "gameplay/questions/BalancedEquations.h"

/// Puts a balanced equation on a pair of scales: they hang askew until the missing number falls into its
/// place.
class BalancedEquation_Tutorial : public Popup {
 public:
  // Of the template: what holds the numbers by their names, and the beam with its pans
  Ref<Object> QuestionContent, beam;

  /// Called right after the screen was opened. The colour is that of the question's row on the board.
  void SetupQuestion(const BalancedEquation_Details& questionDetails, Colour txtColor);
  void onBackButtonClick(Ref<Object> button);

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  Ref<engine::Text> text(std::string_view name) const;
  void swing(bool leftIsLighter);
};
