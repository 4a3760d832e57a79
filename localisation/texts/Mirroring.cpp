/*
 * Turns layouts round for Arabic and Persian, and back again. Every turn is its own inverse, so a
 * second one would undo the first; each class therefore remembers its present direction and acts
 * only when the language asks for the other. LTR_RTL_Arabic swaps alignments and anchors, while
 * the Mirror classes flip the horizontal scale in their own turn().
 */
#include "localisation/texts/Mirroring.h"

#include "core/language/LanguageFeatures.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"

using engine::Alignment, engine::GridLayout;

namespace {

bool isArabic() { return ArabicLanguageController::Instance()->IsArabicLanguage; }

Alignment opposite(Alignment alignment) {
  switch (alignment) {
    case Alignment::UpperLeft:
      return Alignment::UpperRight;
    case Alignment::UpperRight:
      return Alignment::UpperLeft;
    case Alignment::MiddleLeft:
      return Alignment::MiddleRight;
    case Alignment::MiddleRight:
      return Alignment::MiddleLeft;
    case Alignment::LowerLeft:
      return Alignment::LowerRight;
    case Alignment::LowerRight:
      return Alignment::LowerLeft;
    default:
      // Centred alignments have no opposite.
      return alignment;
  }
}

GridLayout::Corner opposite(GridLayout::Corner corner) {
  using enum GridLayout::Corner;
  switch (corner) {
    case UpperLeft:
      return UpperRight;
    case UpperRight:
      return UpperLeft;
    case LowerLeft:
      return LowerRight;
    default:
      return LowerLeft;
  }
}

}  // namespace

void LTR_RTL_Arabic::onActive() {
  // LanguageChange comes only when the flag for Arabic and Persian flips; prose also asks
  // IsRTLlangugaes(), so it listens to every change of language.
  if (isProse) LocaleManager::OnLocaleChangedEvent.add(this, &LTR_RTL_Arabic::OnLocaleChanged);
  ArabicLanguageController::LanguageChange.add(this, &LTR_RTL_Arabic::ChangeAnchor);
  ChangeAnchor();
}
void LTR_RTL_Arabic::onInactive() {
  LocaleManager::OnLocaleChangedEvent.remove(this, &LTR_RTL_Arabic::OnLocaleChanged);
  ArabicLanguageController::LanguageChange.remove(this, &LTR_RTL_Arabic::ChangeAnchor);
}

void LTR_RTL_Arabic::turnText() {
  const bool isWanted = isArabic() || (isProse && LanguageFeatures::IsRTLlangugaes());
  // Kept apart from IsConvertedToArabic, because prose may turn in a language that leaves the
  // layout as it is.
  if (std::exchange(isTextTurned, isWanted) == isWanted) return;
  if (const Ref<engine::Text> text = object().get<engine::Text>(); text && IsTextDirectionChange)
    text->setAlignment(opposite(text->alignment()));
}

void LTR_RTL_Arabic::ChangeAnchor() {
  turnText();
  if (std::exchange(IsConvertedToArabic, isArabic()) == isArabic()) return;
  if (const Ref<GridLayout> grid = object().get<GridLayout>()) {
    grid->setStart(opposite(grid->start()));
    grid->setAlignment(opposite(grid->alignment()));
  }
  engine::Placement& place = placement();
  const Vec2 min = place.anchorMin(), max = place.anchorMax(), pivot = place.pivot(),
             at = place.anchoredPosition();
  // What is in the middle stays there.
  if (min.x == 0.5f && max.x == 0.5f) return;
  // Anchors from 0 to 0.25 become 0.75 to 1; the two change places so that the smaller one stays
  // the minimum. An offset of 30 becomes -30. The pivot is mirrored only when the scale isn't
  // flipped.
  place.setAnchors({1 - max.x, min.y}, {1 - min.x, max.y});
  place.setAnchoredPosition({-at.x, at.y});
  if (IsDirectionChange)
    place.setScale({-place.scale().x, place.scale().y, place.scale().z});
  else
    place.setPivot({1 - pivot.x, pivot.y});
}

void Mirror::onActive() {
  ArabicLanguageController::LanguageChange.add(this, &Mirror::ChangeDirection);
  // The first check waits for Delay. If the language changes before that, the turn happens then,
  // and the late call finds nothing to do.
  engine::once(*this, "ChangeDirection", Delay);
}
void Mirror::onInactive() { ArabicLanguageController::LanguageChange.remove(this, &Mirror::ChangeDirection); }

void Mirror::ChangeDirection() {
  // The new direction is stored before turn() runs, which may read it.
  if (std::exchange(IsDirectionChange, isArabic()) != isArabic()) turn();
}

void Mirror::turnRound(Object& element) {
  Vec3 scale = element.placement().scale();
  scale.x = -scale.x;
  element.placement().setScale(scale);
}

void MirrorDirectionForAllChild::turn() {
  turnRound(object());
  // A child also takes on its parent's flip, and -1 times -1 is 1: the children change sides, but
  // what they show stays readable.
  for (const Ref<Object>& child : object().children()) turnRound(*child);
}

void MirrorDirectionForAllChildMainmenu::turn() {
  turnRound(object());
  // This child keeps the parent's flip alone and so appears mirrored.
  for (const Ref<Object>& child : object().children())
    if (child->name() != "QueMark") turnRound(*child);
}

void MirrorDirectionForSingleObject::turn() {
  turnRound(object());
  // A PositionUpdate of zero means that the object keeps its place.
  if (IsDirectionChange && PositionUpdate != Vec3{}) placement().setAnchoredPosition(PositionUpdate.xy());
}
