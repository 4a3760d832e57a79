#include "profiles/AddEditUserPopUp.h"

#include "core/screens/PressedButton.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "localisation/sound/AudioManager.h"
#include "profiles/DeleteUserDataPopup.h"
#include "profiles/MultiUserController.h"
#include "profiles/ShownName.h"
#include "profiles/UserNamePopup.h"
#include "profiles/sharing/NativeShareController.h"

using namespace engine;

namespace {
constexpr int mostChildren = 20;
constexpr float rowHeight = 80, mostRowsSeen = 4.4f;
/// The panel's, above and below the rows.
constexpr float margins = 206;
constexpr Colour activeName = Colour::hex(0xC2500A), otherName = Colour::hex(0x3D2A1E);

MultiUserController& store() { return *MultiUserController::Instance(); }
}  // namespace

void AddEditUserPopUp::onActive() {
  btnShare->setActive(store().IsNativeShareEnable());
  MultiUserController::onCurrentChildChange.add(this, &AddEditUserPopUp::showChildren);
}

void AddEditUserPopUp::onInactive() {
  MultiUserController::onCurrentChildChange.remove(this, &AddEditUserPopUp::showChildren);
}

void AddEditUserPopUp::onFirstFrame() {
  HintImage->setActive(preferences().number("IsFirstTimeUserAdd", 0) == 0);
  showChildren();
}

void AddEditUserPopUp::showChildren() {
  const std::vector<std::string> names = store().LoadCreatedUserDataFromAddUser();
  const int count = static_cast<int>(names.size());
  const bool isOther = OptionSelection->childCount() != count;
  while (OptionSelection->childCount() < count) copy(*goStudentDetail, &*OptionSelection)->setActive(true);
  while (OptionSelection->childCount() > count) destroyNow(*OptionSelection->child(0));
  int row = count;
  for (const std::string& name : names) showChild(*OptionSelection->child(--row), name);
  const float rowsSeen = std::min(static_cast<float>(count), mostRowsSeen);
  Panel->placement().setSize({Panel->placement().size().x, margins + rowsSeen * rowHeight});
  Addbtn->setActive(count < mostChildren);
  txt_MaxLimit->setActive(count >= mostChildren);
  // A row that is tapped stays under the finger.
  if (!isOther) return;
  const auto active = std::find(names.begin(), names.end(), store().CurrentActiveChildName);
  const auto fromTop = static_cast<float>(names.end() - active);
  const bool isFar = count >= 4 && fromTop >= 4;
  OptionSelection->placement().setAnchoredPosition({0, isFar ? fromTop * rowHeight - rowHeight - 25 : 0});
}

void AddEditUserPopUp::showChild(Object& row, const std::string& name) {
  const bool isActive = name == store().CurrentActiveChildName;
  row.setName(name);
  row.child("Text")->get<Text>()->setString(shownName(name));
  row.child("Text")->get<Text>()->setColour(isActive ? activeName : otherName);
  row.child("Toggle")->get<Toggle>()->setOn(isActive);
  // Somebody has to be there.
  row.child("btn_DeleteStudent")->get<Button>()->setInteractable(store().CheckUsersCount() > 1);
}

void AddEditUserPopUp::OnBoolChange(Ref<Object> toggle) {
  const std::string name = toggle->parent()->name();
  const bool isActive = name == store().CurrentActiveChildName;
  // The list itself has switched it.
  if (toggle->get<Toggle>()->on() == isActive) return;
  AudioManager::Instance()->PlayButtonClickSound();
  if (isActive)
    toggle->get<Toggle>()->setOn(true);  // one of them always plays
  else
    store().SetCurrentActiveChild(name, true);
}

// Buttons

void AddEditUserPopUp::OnAddBtnClick(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  HintImage->setActive(false);
  if (AddChildSettingScreen) AddChildSettingScreen->setActive(false);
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
void AddEditUserPopUp::onShare() { NativeShareController::Instance()->onNativeShare("General", ""); }

void AddEditUserPopUp::OnClosebtnClick(Ref<Object> button) {
  if (pressed(button, 0.5f)) once(*this, "onClose", 0.4);
}
void AddEditUserPopUp::onClose() { StackManager::Instance()->OnBackButtonPressed(true); }
