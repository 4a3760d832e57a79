#include "profiles/ShownName.h"

#include "localisation/LocaleManager.h"
#include "profiles/MultiUserController.h"

std::string shownName(const std::string& name) {
  if (name != MultiUserController::DefaultChildName || !LocaleManager::HasInstance()) return name;
  const std::string called = LocaleManager::Instance()->GetTextFromID("txt_firstChild");
  return called.empty() ? name : called;
}
