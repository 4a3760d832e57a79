#include "gameplay/choosing/NumberSelection_Gameplay.h"

#include <numeric>

#include "core/CurrentMode.h"
#include "core/keys/ExplicitKeyboardNavigation.h"
#include "core/motion/CommonAnimationController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/object/Log.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "gameplay/Round.h"
#include "gameplay/choosing/TableChoice.h"
#include "gameplay/choosing/TableRound.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "localisation/texts/LocaleText_uGUI.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr std::string_view itemName = "Item_";
/// Who only waits isn't kept in the shade.
constexpr double explained = 6;

/// In the language's font, and in its digits if the parents want them.
void write(Text& label, const std::string& text) {
  label.setString(text);
  ArabicLanguageController::Instance()->SetTablenamelocalization(label, false);
  LocaleManager::Instance()->ChangeFontForText(label);
}

/// 1 for the first time ever, 2 for the first time since the app was started, else 0.
int takeHint(const TableChoice& choice) {
  MultiUserController& child = *MultiUserController::Instance();
  const bool isFirstInRun = std::exchange(choice.isFirstInRun(), false);
  if (child.GetCurrentChildValueInt(choice.explained) != 0 ||
      child.GetCurrentChildValueInt(choice.explainedElsewhere) != 0)
    return isFirstInRun ? 2 : 0;
  child.SetCurrentChildValue(choice.explained, "1", true);
  return 1;
}

}  // namespace

NumberSelection_Gameplay& NumberSelection_Gameplay::over(Object& mode) {
  Ref<Object> selector = mode.child("NumberSelection_Gameplay");
  if (!selector)
    selector = StackManager::Instance()->SpawnPrefabFromResources("Prefabs/GameMode/NumberSelection_Gameplay",
                                                                  true, mode, true);
  return *selector->get<NumberSelection_Gameplay>();
}

void NumberSelection_Gameplay::onCreate() {
  replaceInstance(*this);
  for (const Ref<Text>& number : blackHelp->getAllBelow<Text>(Inactive::Include))
    write(*number, number->string());
  makeItems();
}

void NumberSelection_Gameplay::onActive() { showChoice(); }

// What there is to choose

Ref<Object> NumberSelection_Gameplay::list() const {
  return TableChoice::current().isRange ? RangeSelection : NumberSelection;
}

Ref<Object> NumberSelection_Gameplay::itemFor(int choice) const {
  const Ref<Object>& items = TableChoice::current().isRange ? RangeContainer : numbersContainer;
  return items->child(std::string(itemName) + std::to_string(choice));
}

void NumberSelection_Gameplay::makeItems() {
  const int last = TableChoice::current().last();
  if (TableChoice::current().isRange) {
    for (const Ref<Object>& item : RangeContainer->children()) {
      const int range = item->siblingIndex() + 1;
      item->setActive(range <= last);
      item->child("Line")->setActive(range < last);
    }
    return;
  }
  for (int table = 2; table <= last; ++table) {
    const Ref<Object> item = copy(*cloneNumbers, &*numbersContainer);
    item->setName(std::string(itemName) + std::to_string(table));
    write(*item->child("Text")->get<Text>(), nameOf(table));
    item->child("Line")->setActive(table < last);
    item->setActive(true);
  }
}

std::string NumberSelection_Gameplay::nameOf(int choice) const {
  const LocaleManager& texts = *LocaleManager::Instance();
  if (TableChoice::current().isRange) {
    const Ref<Object> known = itemFor(choice), item = known ? known : itemFor(1);
    return texts.GetTextFromID(item->child("Text")->get<LocaleText_uGUI>()->txtID);
  }
  std::string name = texts.GetTextFromID("txt_xx_times_table");
  if (const std::size_t gap = name.find("###"); gap != name.npos)
    name.replace(gap, 3, std::to_string(choice));
  return name;
}

void NumberSelection_Gameplay::FillNumbersList(int range) {
  const auto [first, last] = range == 2   ? std::pair(7, 12)
                             : range == 3 ? std::pair(13, 20)
                             : range == 4 ? std::pair(2, 20)
                                          : std::pair(2, 6);
  std::vector<int>& tables = CurrentMode::Instance()->lstCurrentTimesTables;
  tables.resize(static_cast<std::size_t>(last - first + 1));
  std::iota(tables.begin(), tables.end(), first);
}

void NumberSelection_Gameplay::showChoice() {
  const int chosen = TableChoice::current().chosen();
  if (TableChoice::current().isRange) FillNumbersList(chosen);
  for (int choice = 1; choice <= 20; ++choice)
    if (const Ref<Object> item = itemFor(choice)) item->child("Icon_Select")->setActive(choice == chosen);
  write(*btnNumberSelect->child("Text")->get<Text>(), nameOf(chosen));
}

// Choosing

void NumberSelection_Gameplay::SetKeyboardHighlight() {
  // In touch mode screens have none.
  const Ref<ExplicitKeyboardNavigation> keys = object().getAbove<ExplicitKeyboardNavigation>();
  if (!keys) return;
  const Ref<Object> chosen =
      list()->activeSelf() ? itemFor(TableChoice::current().chosen()) : btnNumberSelect;
  keys->LastSelected = chosen ? chosen->get<Selectable>() : nullptr;
  keys->SelectFirstSelectableAfterDelay(0);
}

void NumberSelection_Gameplay::cover(bool on) {
  shade->setActive(on);
  // Above Zorbi, the tiles and the way out.
  object().get<Canvas>()->setOverridesSorting(on);
  if (const Ref<Round> round = object().parent()->get<Round>()) round->setCovered(on);
  SetKeyboardHighlight();
}

void NumberSelection_Gameplay::close() {
  cancel(*this, "CloseButtonClick");
  blackHelp->setActive(false);
  hideHand();
  list()->setActive(false);
  cover(false);
}

void NumberSelection_Gameplay::OnDropDownButtonClick(Ref<Object> pressed) {
  if (!InputController::canInput()) return;
  log::trace("<b> GameModeName: ", CurrentMode::Instance()->gameModeName, "</b>");
  InputController::Instance()->DisableInputForDelay(0.5f);
  AudioManager::Instance()->PlayButtonClickSound();
  CommonAnimationController::Instance()->Object_Scale_Animation(pressed, 0);
  if (list()->activeSelf()) return CloseButtonClick();
  close();
  list()->setActive(true);
  cover(true);
  // The first time it has no length yet.
  canvases().layOut(*list());
  if (const Ref<Object> item = itemFor(TableChoice::current().chosen()))
    if (const Ref<ScrollView> scroll = list()->getBelow<ScrollView>()) scroll->centre(*item);
  OnNumberSelectionButtonHelpClicked.raise();
}

void NumberSelection_Gameplay::CloseButtonClick() {
  close();
  OnNumberSelectionButtonHelpClicked.raise();
  if (std::exchange(IsfromHelp, false))
    if (const Ref<TableRound> round = object().parent()->get<TableRound>()) round->OnSelectorHelpClosed();
}

void NumberSelection_Gameplay::OnNumberItemClick(Ref<Object> item) {
  if (!InputController::canInput()) return;
  InputController::Instance()->DisableInputForDelay(0.5f);
  AudioManager::Instance()->PlayButtonClickSound();
  SetSelectedItem(std::stoi(item->name().substr(itemName.size())));
}

void NumberSelection_Gameplay::onShownNumberClick(Ref<Object> number) {
  TableChoice::current().isRange ? CloseButtonClick() : OnNumberItemClick(number);
}

void NumberSelection_Gameplay::SetSelectedItem(int newValue) {
  const TableChoice& choice = TableChoice::current();
  if (choice.chosen() == newValue) return CloseButtonClick();
  close();
  IsfromHelp = false;
  choice.choose(newValue);
  showChoice();
  object().parent()->get<Round>()->stopBoard();
  object().parent()->get<TableRound>()->AgainResetDataForNextDisplay();
}

bool NumberSelection_Gameplay::OnBackButton() {
  if (!list()->activeSelf()) return false;
  CloseButtonClick();
  return true;
}

void NumberSelection_Gameplay::HideButton() {
  close();
  EnableDisableNumberSelectButton(false);
  tweenScale(btnNumberSelect, 0, 0.3);
}

void NumberSelection_Gameplay::EnableDisableNumberSelectButton(bool isEnable) {
  btnNumberSelect->get<Button>()->setInteractable(isEnable);
}

// Hints

int NumberSelection_Gameplay::CheckForHelp_NumberSelector() {
  const TableChoice& choice = TableChoice::current();
  const int hint = takeHint(choice);
  if (!hint) return 0;
  IsfromHelp = (hint == 1) != choice.handComesFirst;
  if (choice.handComesFirst) preferences().set("HelpForTimeTable", IsfromHelp ? 0 : 1);
  btnNumberSelect->child("Hand_ClickParent")->setActive(true);
  blackHelp->setActive(IsfromHelp);
  // Where the table is being recited meanwhile, the hand taps beside it.
  if (IsfromHelp || !choice.handComesFirst) {
    cover(true);
    once(*this, "CloseButtonClick", explained);
  }
  return hint;
}

void NumberSelection_Gameplay::hideHand() { btnNumberSelect->child("Hand_ClickParent")->setActive(false); }

bool NumberSelection_Gameplay::IsNumberSelectionHelpRunning() const {
  return btnNumberSelect->child("Hand_ClickParent")->activeSelf();
}
