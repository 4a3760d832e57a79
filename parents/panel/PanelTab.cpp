#include "parents/panel/PanelTab.h"

#include "engine/object/Template.h"
#include "engine/platform/Device.h"
#include "engine/platform/Settings.h"
#include "engine/time/Timeline.h"
#include "engine/ui/Preloading.h"

using namespace engine;

bool PanelTab::isThere() const {
  const bool leadsSomewhere =
      addresses.empty() || std::any_of(addresses.begin(), addresses.end(), [](const std::string& name) {
        return !settings().text(name).empty();
      });
  return leadsSomewhere && (isForCars || !device::isCarDisplay());
}

void PanelTab::open(Object& pages) {
  showChosen(true);
  if (page_)
    page_->setActive(true);
  else
    start(makePage(pages), "makePage");
}

Sequence PanelTab::makePage(Ref<Object> pages) {
  const Asset<Template> pattern = resources().load<Template>(page);
  // Bit by bit, so that no frame is late.
  Preloading pictures(pattern->prototype());
  while (!pictures.step()) co_await nextFrame();
  page_ = pattern->make(&*pages);
  page_->setName(pattern->prototype().name());
}

void PanelTab::close() {
  showChosen(false);
  stop("makePage");
  if (page_) page_->setActive(false);
}

void PanelTab::showChosen(bool isChosen) {
  object().child("On")->setActive(isChosen);
  object().child("Off")->setActive(!isChosen);
}

void PanelTab::hop() {
  Object& icon = *object().child("On/Icon");
  killTweens(icon);
  icon.placement().setScale(1);
  timeline()
      .append(tweenScale(icon, 1.3f, 0.15))
      .append(tweenScale(icon, 0.8f, 0.133))
      .append(tweenScale(icon, 1.1f, 0.116))
      .append(tweenScale(icon, 1, 0.1));
}
