#include "gameplay/pages/EquationGap.h"

#include "core/effects/ParticleSpawner.h"
#include "core/motion/CommonAnimationController.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "gameplay/DropZone.h"
#include "localisation/texts/ArabicLanguageController.h"

using namespace engine;

namespace {
Ref<Graphic> textOf(const Ref<Object>& part) { return part->get<Text>(); }
Ref<Graphic> imageOf(const Ref<Object>& part) { return part->get<Image>(); }
}  // namespace

void EquationGap::ask(int missing) {
  object().get<DropZone>()->finalResultValue = missing;
  object().child("SubResult/txt-answer")->get<Text>()->setString(ArabicLanguageController::questionMark());
}

void EquationGap::show() {
  CommonAnimationController::Instance()->Text_Object_Scale_Fading_Animation(
      *object().child("SubResult/txt-answer"), false);
  tweenAlpha(imageOf(object().child("SubResult/ans-gray")), 1, 0.6);
}

void EquationGap::showAll(const std::vector<Ref<Object>>& parts) {
  for (const Ref<Object>& part : parts)
    if (const Ref<EquationGap> gap = part->get<EquationGap>())
      gap->show();
    else
      CommonAnimationController::Instance()->Text_Object_Scale_Fading_Animation(*part, false);
}

void EquationGap::lightUp(Colour tone) {
  tweenAlpha(imageOf(object().child("SubResult/Now")), 1, 0.3);
  tweenColour(textOf(object().child("SubResult/txt-answer")), tone, 0.3);
}

void EquationGap::fill(Ref<Object> tile, Ref<Object> number, Action<> then) {
  destroy(*object().get<DropZone>());
  destroy(*object().child("SubResult"));
  ParticleSpawner::ParticlePool->spawn("font_back_effect", *object().child("Light"));
  punchScale(tile, {0.3f, 0.3f, 0}, 0.2, 3, 0.2f).onComplete(bind([this, tile, number, then] {
    turnInto(*number, *tile);
    then();
  }));
}

void EquationGap::turnInto(Object& number, Object& tile) {
  number.setActive(true);
  number.placement().setAnchoredPosition(placement().anchoredPosition());
  number.placement().setScale(0);
  tweenScale(number, 1, 0.3);
  tweenAlpha(number.get<Text>(), 1, 0.4);

  const Ref<Object> button = tile.child("Ans_Button");
  tweenScale(tile, 0.5, 0.3);
  tweenAlpha(textOf(button->child("Text")), 0, 0.2);
  tweenAlpha(imageOf(button), 0, 0.3).onComplete(bind([this] { object().setActive(false); }));
}
