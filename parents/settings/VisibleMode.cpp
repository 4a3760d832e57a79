#include "parents/settings/VisibleMode.h"

#include "core/ModeCard.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Image.h"
#include "parents/panel/PanelPress.h"
#include "profiles/MultiUserController.h"

using engine::Toggle;

void VisibleMode::onCreate() {
  for (const Ref<Object>& card : mainContainer->children()) {
    card->setActive(hasMode(card->name()));
    if (!card->activeSelf()) continue;
    modes_.push_back(card->get<Toggle>());
    modes_.back()->setOn(MultiUserController::Instance()->GetCurrentChildValueInt("isMode" + card->name()) ==
                         0);
  }
  lockLast();
  isEnableToClick = true;
}

void VisibleMode::GamePlayModeVisible(Ref<Object> toggle) {
  if (!isEnableToClick) return;
  pressedInPanel(toggle, 0);
  lockLast();
  MultiUserController::Instance()->SetCurrentChildModeValue("isMode" + toggle->name(),
                                                            toggle->get<Toggle>()->on() ? "0" : "1", true);
}

void VisibleMode::lockLast() {
  const auto shown = std::count_if(modes_.begin(), modes_.end(), [](const auto& mode) { return mode->on(); });
  for (const Ref<Toggle>& mode : modes_) {
    const bool isLast = shown == 1 && mode->on();
    mode->setInteractable(!isLast);
    const Object& card = mode->object();
    card.child("Face/Locked")->setActive(isLast);
    card.child("Face/Shown")->setActive(mode->on() && !isLast);
    card.child("Face/Hidden")->setActive(!mode->on());
    card.child("Face/Picture")->get<engine::Image>()->setColour(Colour::hex(0xFFFFFF, mode->on() ? 1 : 0.3f));
  }
}

void VisibleMode::OnCloseButtonPressed(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) engine::once(*this, "leave", 0.35);
}
