#include "core/ExtentionMenthods.h"

#include "core/screens/StackManager.h"
#include "core/screens/WindowTransition.h"
#include "engine/platform/Wording.h"

namespace ExtentionMenthods {

int TryParseInt(std::string_view value, int defaultValueToReturn) {
  return engine::wholeNumber(value, defaultValueToReturn);
}

float TryParseFloat(std::string_view value, float defaultValueToReturn) {
  try {
    return static_cast<float>(engine::data::number(value));
  } catch (const engine::DataError&) {
    return defaultValueToReturn;
  }
}

void ResetRectTransform(Object& object) { object.placement().reset(); }

bool OnWindowSpawned(Object& window) {
  const Ref<WindowTransition> transition = window.get<WindowTransition>();
  if (transition) transition->OnWindowSpawn();
  return bool(transition);
}

bool OnWindowDepawned(const Ref<Object>& window) {
  const Ref<WindowTransition> transition = window ? window->get<WindowTransition>() : nullptr;
  if (!transition) return false;
  transition->OnWindowDespawn();
  StackManager::Instance()->PopScreeen();
  return true;
}

}  // namespace ExtentionMenthods
