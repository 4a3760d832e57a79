#include "profiles/UserNamePopup.h"

#include <unicode/uchar.h>

#include "core/screens/PressedButton.h"
#include "core/screens/StackManager.h"
#include "engine/object/FieldType.h"
#include "engine/platform/Preferences.h"
#include "engine/text/Font.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "profiles/MultiUserController.h"
#include "profiles/ShownName.h"

using namespace engine;

namespace {

/// Names are written in the family's own letters: "Zoë-Lou", "O'Neil", "ليلى", "ज़ोया". Their marks and
/// joiners belong to them; other signs don't, nor do letters that no font can show.
char32_t MyValidate(char32_t c) {
  constexpr std::u32string_view signs = U" -'’\u200C\u200D";
  const auto character = static_cast<UChar32>(c);
  const bool isMark = (U_GET_GC_MASK(character) & U_GC_M_MASK) != 0;
  const bool fits = u_isalnum(character) || isMark || signs.find(c) != signs.npos;
  return fits && Font::usual()->face(c, true) ? c : 0;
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
      cancel(*this, "hideMessage");
      once(*this, "hideMessage", 4);
      return once(*this, "ToastAlreadyAddText", 1);
    case Outcome::DiskIsFull:
      store().TellNoRoom();
  }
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
  InputField->setText(shownName(currentChildName));
}

UserNamePopup::Outcome EditUserDetails::take(const std::string& name) {
  if (name == shownName(currentChildName) && !isUpdateText) return Outcome::Done;
  if (store().IsStudentAddAlready(name)) return Outcome::NameIsTaken;
  return store().OnEditUserDetails(name, currentChildName) ? Outcome::Done : Outcome::DiskIsFull;
}
