#include "profiles/MainScreenUserPopup.h"

#include "core/screens/GrownUpGate.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioManager.h"
#include "profiles/MultiUserController.h"
#include "profiles/ShownName.h"

using namespace engine;

void MainScreenUserPopup::onActive() {
  MultiUserController::onCurrentChildChange.add(this, &MainScreenUserPopup::LoadUserName);
  LocaleManager::OnLocaleChangedEvent.add(this, &MainScreenUserPopup::OnLocaleChanged);
  // Another child may play since the menu was last shown.
  if (Instance()) LoadUserName();
}

void MainScreenUserPopup::onFirstFrame() {
  takeInstance(*this);
  LoadUserName();
}

void MainScreenUserPopup::onFrame() {
  // The list closes by itself at a press elsewhere, and when the one who plays is picked again.
  if (DropDownBtn && Img_BlackBG->activeSelf() && !DropDownBtn->isOpen()) CloseDropDown();
}

void MainScreenUserPopup::onInactive() {
  MultiUserController::onCurrentChildChange.remove(this, &MainScreenUserPopup::LoadUserName);
  LocaleManager::OnLocaleChangedEvent.remove(this, &MainScreenUserPopup::OnLocaleChanged);
}

void MainScreenUserPopup::CheckUserBtnOnOff() {
  if (DropDownBtn) DropDownBtn->object().setActive(preferences().number("IsFirstTimeUserAdd", 0) == 1);
}

void MainScreenUserPopup::LoadUserName() {
  if (!DropDownBtn) return;
  CheckUserBtnOnOff();
  const std::string active = MultiUserController::Instance()->CurrentActiveChildName;
  names_ = MultiUserController::Instance()->LoadCreatedUserDataFromAddUser();
  std::erase(names_, active);
  names_.insert(names_.begin(), active);
  std::vector<std::string> shown;
  std::transform(names_.begin(), names_.end(), std::back_inserter(shown), shownName);
  DropDownBtn->setOptions(shown);
  DropDownBtn->setValue(0);
}

// The list itself has opened or closed by now.
void MainScreenUserPopup::OnPointerClickClick() {
  if (!InputController::canInput()) {
    if (!Img_BlackBG->activeSelf()) DropDownBtn->close();
    return;
  }
  if (Img_BlackBG->activeSelf()) return CloseDropDown();
  Img_BlackBG->setActive(true);
  AudioManager::Instance()->PlayButtonClickSound();
  StackManager::Instance()->EventFireForScreenChange(true);
}

void MainScreenUserPopup::CloseDropDown() {
  if (!Img_BlackBG->activeSelf() || !InputController::canInput()) return;
  InputController::Instance()->DisableInputForDelay(0.5f);
  AudioManager::Instance()->PlayButtonClickSound();
  Img_BlackBG->setActive(false);
  if (DropDownBtn) DropDownBtn->close();
  once(*this, "announceMenu", 0.4);
}

void MainScreenUserPopup::announceMenu() { StackManager::Instance()->EventFireForScreenChange(false); }

void MainScreenUserPopup::OnDropDown_UserChange(int index) {
  // The name of who plays stays.
  if (!InputController::canInput()) return DropDownBtn->setValue(0);
  if (index > 0) {
    DropDownBtn->setValue(0);
    preferences().set("SelectChildName", names_[static_cast<std::size_t>(index)]);
    GrownUpGate::open(GrownUpGate::Place::otherScreen)->isChildChange = true;
  }
  CloseDropDown();
}
