#pragma once

#include "core/language/Locale.h"
#include "core/screens/Popup.h"
#include "engine/ui/ScrollView.h"

/// In the parents' settings: all languages, with a mark on the present one. A tap asks for its voices, and
/// the language changes when they are there.
class SelectLanguageFromSetting : public Popup {
 public:
  // Of the template: the list, and what each of its entries is copied from
  Ref<Object> FlagPanel, FlagPattern;
  Ref<engine::ScrollView> scroll;

  void onFlag_btnClick(Ref<Object> flag);
  void onCloseBtn();
  void ScrollToSelectedItem();  // called by name

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  void OnDownloadAssetBundle(std::string packName);
  void OnLocaleChanged(Locale locale);
};
