/*
 * Keeps the marks on the buttons in step with what is chosen. A tap on a level is written to the
 * child's values and read back by markLevel(), which also sets modeName; a tap on a number goes to
 * the derived class's toggle() and is shown through its isChosen(). Play calls takeOver() before
 * begin().
 */
#include "gameplay/setup/SelectRange.h"

#include "core/storage/ChildLists.h"
#include "engine/platform/Wording.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

// "Level_3" gives "3". Without an underscore rfind() returns npos, which wraps to 0 with the 1
// added, and the whole name comes back.
std::string endOf(const Object& button) { return button.name().substr(button.name().rfind('_') + 1); }
int numberOf(const Object& button) { return wholeNumber(endOf(button), 0); }

}  // namespace

void SelectRange::onFirstFrame() {
  // Tables start at 2, so a highest number of 20 makes 19 buttons.
  activeNumbersObjects = ChildLists::MaxNumberRange() - 1;
  // Stands when no button bears the stored level; markLevel() replaces it otherwise.
  modeName = modePrefix() + "1";
  markLevel();
  markNumbers();
  for (int i = 0; i < Number_Panel->childCount(); ++i)
    Number_Panel->child(i)->setActive(i < activeNumbersObjects);
}

void SelectRange::markLevel() {
  const std::string level = MultiUserController::Instance()->GetCurrentChildValueString(levelKey());
  for (const Ref<Object>& button : Difficulties_Panel->children()) {
    const bool isLevel = endOf(*button) == level;
    button->child("Background/Checkmark")->setActive(isLevel);
    if (isLevel) modeName = modePrefix() + level;
  }
}

void SelectRange::markNumbers() {
  for (const Ref<Object>& button : Number_Panel->children())
    button->child("EnableNumber")->setActive(isChosen(numberOf(*button)));
}

void SelectRange::OnDifficultiesButtonClick(Ref<Object> button) {
  if (!pressed(button, 0.6f)) return;
  MultiUserController::Instance()->SetCurrentChildValue(levelKey(), endOf(*button), true);
  markLevel();
}

void SelectRange::onNumberButtonClick(Ref<Object> button) {
  if (!pressed(button, 0.6f)) return;
  toggle(numberOf(*button));
  markNumbers();
}

void SelectRange::onPlaybuttonPressed(Ref<Object> button) {
  if (!pressed(button, 2)) return;
  takeOver();
  begin(modeName);
}
