#include "profiles/UserNamePopup.h"

#include "core/screens/PressedButton.h"
#include "core/screens/StackManager.h"
#include "engine/object/FieldType.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

char32_t MyValidate(char32_t c) {
  const bool isLetter = (c >= U'a' && c <= U'z') || (c >= U'A' && c <= U'Z');
  return isLetter || (c >= U'0' && c <= U'9') || c == U' ' ? c : 0;
}

MultiUserController& store() { return *MultiUserController::Instance(); }

}  // namespace

void UserNamePopup::onActive() {
  InputField->filter = MyValidate;
  AlreadyAddText->setActive(false);
  OnStartField();
}

void UserNamePopup::OnStartField() {
  ConfirmButton->get<Button>()->setInteractable(!data::trim(InputField->text()).empty());
}

void UserNamePopup::OnADDBtnClick(Ref<Object> button) {
  const std::string name(data::trim(InputField->text()));
  if (name.empty() || !pressed(button, 1)) return;
  preferences().set("IsFirstTimeUserAdd", 1);
  switch (take(name)) {
    case Outcome::Done:
      return once(*this, "onClose", 0.4);
    case Outcome::NameIsTaken:
      AlreadyAddText->setActive(true);
      return once(*this, "ToastAlreadyAddText", 1);
    case Outcome::DiskIsFull:
      store().TellNoRoom();
  }
}

void UserNamePopup::ToastAlreadyAddText() {
  AlreadyAddText->setActive(false);
  tryAgain();
}

void UserNamePopup::OnCloseButtonPressed(Ref<Object> button) {
  if (pressed(button, 0.5f)) once(*this, "onClose", 0.4);
}

void UserNamePopup::onClose() {
  const Ref<StackManager> screens = StackManager::Instance();
  if (screens->PeekScreen() == &object()) screens->OnBackButtonPressed(true);
}

void AddUserPopupScript::onActive() {
  InputField->setText("");
  UserNamePopup::onActive();
}

UserNamePopup::Outcome AddUserPopupScript::take(const std::string& name) {
  if (store().IsStudentAddAlready(name)) return Outcome::NameIsTaken;
  store().OnAddNewUser(name, true);
  return Outcome::Done;
}

void EditUserDetails::onFirstFrame() {
  currentChildName = currentSelectObject->name();
  InputField->setText(currentChildName);
}

UserNamePopup::Outcome EditUserDetails::take(const std::string& name) {
  if (name == currentChildName && !isUpdateText) return Outcome::Done;
  if (store().IsStudentAddAlready(name)) return Outcome::NameIsTaken;
  return store().OnEditUserDetails(name, currentChildName) ? Outcome::Done : Outcome::DiskIsFull;
}
