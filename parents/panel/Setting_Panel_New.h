#pragma once

#include "core/LiveInstance.h"
#include "core/screens/ScreenManners.h"
#include "parents/panel/PanelTab.h"

/// The parents' panel behind the grown-up gate: a row of tabs over their pages. It opens on the first tab,
/// and closing or going back leads there from any other. Buttons on its pages answer with `pressedInPanel`.
class Setting_Panel_New : public Component, public LiveInstance<Setting_Panel_New>, public ScreenManners {
 public:
  enum ScreenList { Home, Settings, ZorbiFriends, ParentApps, Worksheets };
  ScreenList currentActiveScreen = Home;

  // Of the template
  /// In the order of the list above, each named "tab_" and its name there.
  std::vector<Ref<PanelTab>> tabs;
  /// All of it, which is drawn for a screen of the usual shape.
  Ref<Object> Content;
  Ref<Object> pages;

  /// The first one instead, while that tab isn't there.
  void selectDisplayTab(ScreenList tab);
  void TapOnTopObjectToScreenChanges(Ref<Object> tab);
  void onCloseButtonPressed(Ref<Object> button);
  void DeviceBackCall() { selectDisplayTab(Home); }
  Back goBack() override;

  /// What a press on a page is answered with: the panel's own click, and a ring at the finger.
  void onButtonClickSoundForSetting();
  void BtnClickRingParticle();

  /// Five stars were given: after a while the store asks for a review, or its page is offered.
  void RateUSCallFrom5Star(float Delay);

  // Called by name
  void Close();
  void CallNativeReview();
  void ResetmainScreenButtons();

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;
  void onSizeChange() override;

 private:
  /// Where the panel opens.
  ScreenList first() const;
  /// The one way to change pages: the page that is open goes first.
  void change(ScreenList tab);

  Ref<PanelTab> open_;
};
