/*
 * Serves the drill and the quiz with one class: isUsedForQuizMode picks the texts, the third level
 * and the key under which the tables are saved.
 */
#include "gameplay/setup/Practics_Mode_SelectRange.h"

#include "core/storage/ChildLists.h"

#include <algorithm>

void Practics_Mode_SelectRange::onFirstFrame() {
  for (const Ref<Object>& level : Difficulties_Panel->children()) {
    level->child("Text_Equation_Quiz")->setActive(isUsedForQuizMode);
    level->child("Text_Equation")->setActive(!isUsedForQuizMode);
  }
  Difficulties_Panel->child("Button_3")->setActive(isUsedForQuizMode);
  SelectRange::onFirstFrame();
}

bool Practics_Mode_SelectRange::isChosen(int table) const {
  return std::find(listSelectedNumbers.begin(), listSelectedNumbers.end(), table) !=
         listSelectedNumbers.end();
}

void Practics_Mode_SelectRange::toggle(int table) {
  // One always stays.
  if (listSelectedNumbers == std::vector{table}) return;
  // erase() returns how many it removed, so 0 means that the table is new. From {2, 5} a tap on 5
  // leaves {2}, then 7 gives {2, 7}.
  if (std::erase(listSelectedNumbers, table) == 0) listSelectedNumbers.push_back(table);
  ChildLists::UpdatePreferenceValuesFromIntList(
      isUsedForQuizMode ? "QuizMode_SelectedNumber" : "MultiplicationDrill_SelectedNumber",
      listSelectedNumbers);
}
