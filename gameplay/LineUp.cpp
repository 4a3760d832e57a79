#include "gameplay/LineUp.h"

#include "engine/time/Tween.h"
#include "engine/ui/Text.h"
#include "localisation/texts/ArabicLanguageController.h"

using namespace engine;

namespace {
float widthOf(const Object& part) {
  const Ref<Text> text = part.get<Text>();
  return text ? text->preferredSize().x : part.placement().size().x;
}
}  // namespace

float lineUp(const std::vector<Ref<Object>>& parts, float spacing, double seconds) {
  float width = -spacing;
  for (const Ref<Object>& part : parts) width += widthOf(*part) + spacing;
  const float direction = ArabicLanguageController::Instance()->IsArabicLanguage ? -1 : 1;
  float at = -width / 2;
  for (const Ref<Object>& part : parts) {
    const float middle = direction * (at + widthOf(*part) / 2);
    if (seconds == 0)
      part->placement().setAnchoredPosition({middle, 0});
    else
      tweenX(part, middle, seconds);
    at += widthOf(*part) + spacing;
  }
  return width;
}
