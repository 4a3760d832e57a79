/*
 * Spreads mode cards over two shelves, turns the shelves' order round for Arabic reading and hides
 * a shelf that has nothing to show.
 */
#include "menu/CardShelves.h"

#include "engine/ui/LayoutGroup.h"
#include "localisation/texts/ArabicLanguageController.h"

void putOnShelves(const std::vector<Ref<Object>>& cards, int above, Object& upper, Object& lower) {
  for (Object* shelf : {&upper, &lower})
    shelf->child("Cards")->get<engine::LayoutGroup>()->setReversed(
        ArabicLanguageController::Instance()->IsArabicLanguage);
  int place = 0;
  for (const Ref<Object>& card : cards) {
    // With five cards and above = 3, places 0 to 2 go to the upper shelf, 3 and 4 to the lower.
    card->setParent(&*(place < above ? upper : lower).child("Cards"));
    card->setSiblingIndex(place++);
  }
  // After the loop, place is the number of cards.
  upper.setActive(above > 0);
  lower.setActive(place > above);
}
