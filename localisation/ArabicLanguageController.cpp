/*
 * Passes numbers through unchanged, and reads a number back as whatever the object's Text says, or
 * as "" when it has no Text.
 */
#include "localisation/ArabicLanguageController.h"

#include "engine/ui/Text.h"

std::string ArabicLanguageController::NumberConvertToArabic(const std::string& number, const Ref<Object>&,
                                                            int, bool, bool) {
  return number;
}

std::string ArabicLanguageController::GetEnglishNumber(const Object& obj) const {
  const Ref<engine::Text> text = obj.get<engine::Text>();
  return text ? text->string() : "";
}
