#include "parents/gate/NumberPad.h"

#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"

void NumberPad::onFirstFrame() {
  for (const Ref<engine::Text>& key : object().getAllBelow<engine::Text>()) {
    const std::string western = key->string();
    const std::string own =
        ArabicLanguageController::Instance()->NumberConvertToArabic(western, nullptr, 0, true, false);
    if (own == western) continue;
    key->setString(own + "/" + western);
    LocaleManager::Instance()->ChangeFontForText(*key);
  }
}
