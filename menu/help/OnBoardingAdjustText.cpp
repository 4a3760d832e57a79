#include "menu/help/OnBoardingAdjustText.h"

#include "core/language/CurrentLanguage.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"

void OnBoardingAdjustText::onActive() {
  ShapeAdapter::onActive();
  LocaleManager::OnLocaleChangedEvent.add(this, &OnBoardingAdjustText::OnLocaleChanged);
  UpdateResolution();
}

void OnBoardingAdjustText::onInactive() {
  ShapeAdapter::onInactive();
  LocaleManager::OnLocaleChangedEvent.remove(this, &OnBoardingAdjustText::OnLocaleChanged);
}

void OnBoardingAdjustText::UpdateResolution() {
  const bool isEnglish = CurrentLanguage::code() == "EN";
  if (isBestFitChange) object().get<engine::Text>()->setBestFit(!isEnglish);
  if (const Ref<Object> icon = object().child("Icon")) icon->setActive(isEnglish);
}
