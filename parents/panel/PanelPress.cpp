#include "parents/panel/PanelPress.h"

#include "core/screens/PressedButton.h"
#include "core/screens/ScreenPreparation.h"
#include "core/screens/StackManager.h"
#include "parents/panel/Setting_Panel_New.h"

bool pressedInPanel(const Ref<Object>& button, float gateShutFor) {
  const Ref<Setting_Panel_New>& panel = Setting_Panel_New::Instance();
  if (!panel) return pressed(button, gateShutFor);
  if (!InputController::canInput()) return false;
  if (gateShutFor > 0) InputController::Instance()->DisableInputForDelay(gateShutFor);
  CommonAnimationController::Instance()->Object_Scale_Animation(button, 0);
  panel->onButtonClickSoundForSetting();
  panel->BtnClickRingParticle();
  return true;
}

Sequence openFromPanel(std::string screen) {
  co_await prepareScreen(screen, 0.4f);
  if (StackManager::Instance()->PeekScreen() == &Setting_Panel_New::Instance()->object())
    StackManager::Instance()->SpawnUIScreen(screen);
}
