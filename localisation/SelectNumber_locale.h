#pragma once

#include "core/Engine.h"
#include "engine/ui/Text.h"

/// Shall numbers in the game be written in the language's own digits, or in Western ones?
class SelectNumber_locale : public Component {
 public:
  // Of the template: the marks of both options, and the samples of digits
  Ref<Object> btn_1, btn_2;
  std::vector<Ref<engine::Text>> NumList;

  void OnNumberLocalizeButtonClick(Ref<Object> option);
  void onCloseButtonClick(Ref<Object> button);
  void closePopup();  // called by name

 protected:
  void onActive() override;
  void onFirstFrame() override;

 private:
  void showChoice();
  Ref<Object> previousObj;
};
