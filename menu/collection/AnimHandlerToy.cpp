#include "menu/collection/AnimHandlerToy.h"

#include "core/motion/Squash.h"
#include "core/screens/InputController.h"
#include "engine/object/Template.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "localisation/sound/PlayOnce.h"

using namespace engine;

void AnimHandlerToy::onInactive() {
  showDots(false);
  // None stays small when the page is left too soon.
  for (const Ref<Object>& item : object().children()) item->placement().setScale(1);
}

Sequence AnimHandlerToy::SpawnHandler() {
  int soundsLeft = 19;
  co_await seconds(0.3);
  const std::vector<Ref<Object>> items = object().children();
  for (const Ref<Object>& item : items) {
    tweenScale(item, 1, 0.4).ease(curve);
    if (soundsLeft-- > 0) PlayClip(stickerEntry);
    co_await seconds(0.03);
  }
}

void AnimHandlerToy::PlayClip(const Asset<AudioClip>& CurrentClip) {
  start(playOnce(object().get<AudioSource>(), CurrentClip));
}

void AnimHandlerToy::OnClick(Ref<Object> item) {
  const bool isWon = !item->get<Image>()->material();
  if (!isWon) return;
  // Hasty fingers are felt as well.
  squashRound(item);
  if (!InputController::canInput()) return;
  InputController::Instance()->DisableInputForDelay(1.5f);
  particleEffect->make(&*item)->placement().setAnchoredPosition({0, 0});
  PlayClip(stickerClick);
}

// Dots

void AnimHandlerToy::showDots(bool on) {
  for (const Ref<Object>& row : {StickerDotContent, ToyDotContent, StampDotContent})
    if (row) row->setActive(on);
}

void AnimHandlerToy::showDot(const Object& row, const Object& page) {
  const float seen = page.get<ScrollView>()->horizontalPosition();
  const int count = row.childCount();
  // A third ends at 0.33.
  const auto endOf = [count](int dot) { return static_cast<float>(100 * dot / count) / 100; };
  int current = 1;
  while (current < count && seen > endOf(current)) ++current;
  for (int i = 1; i <= count; ++i) {
    const Ref<Object> dot = row.child("Dot-" + std::to_string(i));
    dot->child("Selected")->setActive(i == current);
    dot->child("Deselected")->setActive(i != current);
  }
}
