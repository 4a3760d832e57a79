#include "localisation/ArabicLanguageController.h"

std::string ArabicLanguageController::NumberConvertToArabic(const std::string& number, const Ref<Object>&,
                                                            int, bool, bool) {
  return number;
}
