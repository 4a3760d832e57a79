#pragma once

#include "core/LiveInstance.h"

struct TableChoice;

/// The button at the top of a board that says which times table is being played, or which range of them, and
/// the list that it opens. A mode that offers this is a TableRound. The child's file keeps the choice, and
/// the board is built anew in its place; while the list is open, the board waits below it in the shade.
class NumberSelection_Gameplay : public Component, public LiveInstance<NumberSelection_Gameplay> {
 public:
  /// The button was pressed, or what it had opened was closed.
  static inline Event<> OnNumberSelectionButtonHelpClicked;

  // Of the template: the list of tables and what its items are copied from, the list of ranges, the shade
  // over the board, the first explanation, and the button
  Ref<Object> NumberSelection, numbersContainer, cloneNumbers, RangeSelection, RangeContainer, shade,
      blackHelp, btnNumberSelect;

  /// Over a mode's board; made when it isn't there yet.
  static NumberSelection_Gameplay& over(Object& mode);
  /// The tables that the modes with ranges draw from.
  static void FillNumbersList(int range);

  /// Explains itself when the child is here for the first time, by an overlay (1), or for the first time
  /// since the app was started, by a hand (2). Else it is 0, and the mode may show its own hint.
  int CheckForHelp_NumberSelector();
  bool IsNumberSelectionHelpRunning() const;
  /// The child is busy with something else.
  void hideHand();
  /// The overlay was shown, and the child hasn't been back on the board since.
  bool IsfromHelp = false;

  /// False when there was nothing to close.
  bool OnBackButton();
  /// The round is solved: no other table now.
  void HideButton();
  void EnableDisableNumberSelectButton(bool isEnable);

  // Called by name
  void OnDropDownButtonClick(Ref<Object> pressed);
  void OnNumberItemClick(Ref<Object> item);
  /// One of the numbers that the explanation shows: who taps it wants that table.
  void onShownNumberClick(Ref<Object> number);
  void CloseButtonClick();

 protected:
  void onCreate() override;
  void onActive() override;

 private:
  Ref<Object> list() const;
  Ref<Object> itemFor(int choice) const;
  void makeItems();
  std::string nameOf(int choice) const;
  void showChoice();
  void SetSelectedItem(int newValue);
  /// The board lies in the shade, or is free again.
  void cover(bool on);
  void close();
  /// On what is chosen in the open list, or on the button.
  void SetKeyboardHighlight();
};
