#include "menu/MainScreen.h"

#include "core/InputController.h"
#include "core/StackManager.h"

void MainScreen::onCreate() { takeInstance(*this); }

void MainScreen::onFirstFrame() {
  StackManager::Instance()->PushScreen(object());
  start(openGate());
}

Sequence MainScreen::openGate() {
  co_await engine::seconds(0.5);
  InputController::Instance()->EnableInput();
}

bool MainScreen::OnBackButton() { return true; }

// The menu has no badges yet.
void MainScreen::SetBadgeAnimation() {}
