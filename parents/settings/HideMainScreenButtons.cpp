#include "parents/settings/HideMainScreenButtons.h"

#include "engine/time/DelayedCalls.h"
#include "parents/panel/PanelPress.h"
#include "profiles/MultiUserController.h"

using engine::Toggle;

void HideMainScreenButtons::onCreate() {
  const std::pair<Ref<Toggle>, const MenuButton&> rows[] = {
      {IsMoreBtn, MenuButton::shop}, {IsOurStorybtn, MenuButton::story}, {IsZorbiRoombtn, MenuButton::room}};
  for (const auto& [toggle, button] : rows) {
    toggle->object().parent()->setActive(button.isThere());
    toggle->setOn(button.isHidden());
  }
  playAudio = true;
}

void HideMainScreenButtons::store(const MenuButton& button, const Ref<Object>& toggle) {
  if (!playAudio) return;
  pressedInPanel(nullptr, 0);
  MultiUserController& children = *MultiUserController::Instance();
  children.SetCurrentChildValue(button.key, toggle->get<Toggle>()->on() ? "1" : "0", true);
  children.onMoreAppOptionClicked();
}

void HideMainScreenButtons::IsMoreApp(Ref<Object> toggle) { store(MenuButton::shop, toggle); }
void HideMainScreenButtons::IsOurStory(Ref<Object> toggle) { store(MenuButton::story, toggle); }
void HideMainScreenButtons::IsZorbiRoom(Ref<Object> toggle) { store(MenuButton::room, toggle); }

void HideMainScreenButtons::onCloseClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.9f)) engine::once(*this, "leave", 0.3);
}
