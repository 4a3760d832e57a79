#include "localisation/LocaleManager.h"

void LocaleManager::onCreate() {}
std::string LocaleManager::GetTextFromID(std::string_view id) const {
  const auto found = xDocLocaleDic.find(id);
  return found == xDocLocaleDic.end() ? std::string() : found->second;
}
