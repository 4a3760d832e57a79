#pragma once

#include "core/language/Locale.h"
#include "core/screens/Popup.h"
#include "engine/ui/Text.h"

/// Shall numbers in the game be written in the language's own digits, or in Western ones?
class SelectNumber_locale : public Popup {
 public:
  // Of the template: the marks of both options, and the samples of digits
  Ref<Object> btn_1, btn_2;
  std::vector<Ref<engine::Text>> NumList;

  void OnNumberLocalizeButtonClick(Ref<Object> option);
  void onCloseButtonClick(Ref<Object> button);
  void closePopup() { close(true); }  // called by name

  /// Opens it over the menu once for a language that has digits of its own.
  static void offer();
  /// Another language has been chosen.
  static void askAnew();

 protected:
  void onCreate() override;
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  void showChoice();
  void showSamples(Locale locale);
  Ref<Object> previousObj;
  /// The samples in Western digits.
  std::vector<std::string> samples_;
};
