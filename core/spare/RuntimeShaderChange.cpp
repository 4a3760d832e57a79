/*
 * While active, hears which kind of answer is asked for and greys its text or image when the tile
 * is of the other kind.
 */
#include "core/spare/RuntimeShaderChange.h"

#include "core/looks/AnswerMarks.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace engine;

void RuntimeShaderChange::onActive() {
  AnswerMarks::onCurrentAnsTypeChange.add(this, &RuntimeShaderChange::onCurrentAnsTypeChange);
}
void RuntimeShaderChange::onInactive() {
  AnswerMarks::onCurrentAnsTypeChange.remove(this, &RuntimeShaderChange::onCurrentAnsTypeChange);
}

void RuntimeShaderChange::onCurrentAnsTypeChange(bool isNumberType) {
  const Ref<Graphic> look = isText ? Ref<Graphic>(object().get<Text>()) : Ref<Graphic>(object().get<Image>());
  // Equal flags mean a mismatch: a sign tile (true) is off when a number is asked for (true).
  const bool isOff = isNumberType == isCurrentSignObject;
  look->setMaterial(isOff ? std::optional(grayoutMaterial) : std::nullopt);
  if (!isText) look->setTakesTouches(!isOff);
}
