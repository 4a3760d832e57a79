#include "profiles/AddEditUserPopUp.h"

#include "core/PressedButton.h"
#include "core/StackManager.h"
#include "engine/platform/Outside.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "localisation/LocaleManager.h"
#include "profiles/DeleteUserDataPopup.h"
#include "profiles/MultiUserController.h"
#include "profiles/UserNamePopup.h"

using namespace engine;

namespace {
constexpr std::size_t mostChildren = 20;
constexpr float rowHeight = 80;
constexpr Colour activeName = Colour::hex(0xC2500A), otherName = Colour::hex(0x3D2A1E);

MultiUserController& store() { return *MultiUserController::Instance(); }
}  // namespace

void AddEditUserPopUp::onActive() {
  btnShare->setActive(store().IsNativeShareEnable());
  MultiUserController::onCurrentChildChange.add(this, &AddEditUserPopUp::onCurrentChildChange);
}

void AddEditUserPopUp::onInactive() {
  MultiUserController::onCurrentChildChange.remove(this, &AddEditUserPopUp::onCurrentChildChange);
}

void AddEditUserPopUp::onFirstFrame() {
  HintImage->setActive(preferences().number("IsFirstTimeUserAdd", 0) == 0);
  showChildren();
}

void AddEditUserPopUp::cover(bool on) {
  isChildChange = !on;
  StopToggle->setTakesTouches(on);
}

void AddEditUserPopUp::addRow(const std::string& name) {
  const Ref<Object> row = copy(*goStudentDetail, &*OptionSelection);
  row->setName(name);
  row->child("Text")->get<Text>()->setString(name);
  row->setSiblingIndex(0);
  row->setActive(true);
}

void AddEditUserPopUp::showChildren() {
  cover(true);
  const std::vector<std::string> names = store().LoadCreatedUserDataFromAddUser();
  for (const std::string& name : names)
    if (!OptionSelection->child(name)) addRow(name);
  markActive();

  // The one that plays now is in view.
  const auto active = std::find(names.begin(), names.end(), store().CurrentActiveChildName);
  const auto fromTop = static_cast<float>(names.end() - active);
  const bool isFar = names.size() >= 4 && fromTop >= 4;
  OptionSelection->placement().setAnchoredPosition({0, isFar ? fromTop * rowHeight - rowHeight - 25 : 0});
  Addbtn->setActive(names.size() < mostChildren);
  txt_MaxLimit->setActive(names.size() >= mostChildren);
  cover(false);
}

void AddEditUserPopUp::markActive() {
  const bool isOnly = store().CheckUsersCount() <= 1;
  for (const Ref<Object>& row : OptionSelection->children()) {
    const bool isActive = row->name() == store().CurrentActiveChildName;
    row->child("Toggle")->get<Toggle>()->setOn(isActive);
    row->child("Text")->get<Text>()->setColour(isActive ? activeName : otherName);
    // Somebody has to be there.
    row->child("btn_DeleteStudent")->get<Button>()->setInteractable(!isOnly);
  }
}

void AddEditUserPopUp::onCurrentChildChange() { showChildren(); }

void AddEditUserPopUp::OnBoolChange(Ref<Object> toggle) {
  if (!isChildChange) return;
  AudioManager::Instance()->PlayButtonClickSound();
  cover(true);
  const std::string name = toggle->parent()->name();
  if (toggle->get<Toggle>()->on() && name != store().CurrentActiveChildName)
    store().SetCurrentActiveChild(name, true);
  // One of them always plays.
  markActive();
  cover(false);
}

void AddEditUserPopUp::forget(Object& row) {
  destroyNow(row);
  if (OptionSelection->childCount() == 1) preferences().set("IsFirstTimeUserAdd", 0);
  showChildren();
}

// Buttons

void AddEditUserPopUp::OnAddBtnClick(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  HintImage->setActive(false);
  preferences().set("DoesAddBtnClickedOnce", 1);
  once(*this, "AddUser", 0.4);
}
void AddEditUserPopUp::AddUser() { StackManager::Instance()->SpawnUIScreen("AddUserDetails"); }

void AddEditUserPopUp::OnEditClicked(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  selectChild = button->parent();
  once(*this, "editChild", 0.3);
}
void AddEditUserPopUp::editChild() {
  StackManager::Instance()->SpawnUIScreen("EditUserDetails")->get<EditUserDetails>()->currentSelectObject =
      selectChild;
}

void AddEditUserPopUp::OnDeleteClicked(Ref<Object> button) {
  if (store().CheckUsersCount() <= 1 || !pressed(button, 0.5f)) return;
  selectChild = button->parent();
  once(*this, "deleteChild", 0);
}
void AddEditUserPopUp::deleteChild() {
  StackManager::Instance()->SpawnUIScreen("DeleteUserFromGame")->get<DeleteUserDataPopup>()->ObjToDelete =
      selectChild;
}

void AddEditUserPopUp::onShareClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) once(*this, "onShare", 0.5);
}
void AddEditUserPopUp::onShare() {
  Sharing invitation;
  invitation.text = LocaleManager::Instance()->GetTextFromID("txt_shareGame");
  outside().share(invitation);
}

void AddEditUserPopUp::OnClosebtnClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) once(*this, "onClose", 0.4);
}
void AddEditUserPopUp::onClose() { StackManager::Instance()->OnBackButtonPressed(true); }
