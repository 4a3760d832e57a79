#include "parents/home/SloganUpdate.h"

#include "engine/time/Tween.h"
#include "engine/ui/Text.h"
#include "localisation/texts/LocalizationExtention.h"

using namespace engine;

void SloganUpdate::onActive() { start(ShowDisplayText()); }

Sequence SloganUpdate::ShowDisplayText() {
  const Ref<Text> label = object().child(0)->get<Text>();
  killTweens(label);
  label->setAlpha(0);
  co_await seconds(1.2);
  for (int line = 0;; line = (line + 1) % 3) {
    LocalizationExtention::setTextWithID(*label, "txt_slogan" + std::to_string(line + 1));
    tweenAlpha(label, 1, 1).ease(Ease::Linear);
    tweenAlpha(label, 0, 1).after(6).ease(Ease::Linear);
    co_await seconds(7.8);
  }
}
