#include "modes/fun/CarRacingBubble.h"

#include <algorithm>

#include "gameplay/Round.h"

using namespace engine;

void CarRacingBubble::Initialize(int a, int b, bool isCorrect) {
  A = a;
  B = b;
  IsCorrect = isCorrect;
  object().child("Text")->get<Text>()->setString(Round::written(a) + " × " + Round::written(b));
}

void CarRacingBubble::StartFloating(float amplitude, double seconds) {
  floatTween.kill();
  floatTween =
      tweenY(*this, placement().anchoredPosition().y + amplitude, seconds).ease(Ease::InOutSine).endless();
}

void CarRacingBubble::onInactive() { killTweens(object()); }

Sequence CarRacingBubble::PlayWrongBlowUpAndDestroy(float flyUp, double seconds, float shake) {
  floatTween.kill();
  const Ref<Image> skin = object().get<Image>();
  const Colour usual = skin->colour();
  shakePosition(*this, {std::max(shake, 1.f), 0, 0}, 0.3, 10, 0).ease(Ease::InOutSine);
  tweenColour(skin, {1, 0, 0, std::min(usual.a, 0.2f)}, 0.12).ease(Ease::OutSine);
  co_await engine::seconds(0.12);
  tweenColour(skin, usual, 0.18).ease(Ease::InOutSine);
  co_await engine::seconds(0.2);
  tweenAlpha(object().get<CanvasGroup>(), 0, seconds).ease(Ease::InQuad);
  co_await tweenY(*this, placement().anchoredPosition().y + flyUp, seconds).ease(Ease::InQuad).end();
  destroy(*object().parent());
}

Sequence CarRacingBubble::passBehind(Ref<Object> farSide, float speed) {
  constexpr float way = 800;
  const Ref<Object> whole = object().parent();
  whole->setParent(&*farSide, Keep::PlaceOnScreen);
  tweenScale(whole, 0.8f, 0.4);
  co_await tweenX(whole, whole->placement().anchoredPosition().x - way, way / speed).ease(Ease::Linear).end();
  destroy(*whole);
}
