#pragma once

#include "core/Engine.h"
#include "core/language/Locale.h"
#include "engine/animation/Skeleton.h"

/// Where a parent arrives behind the gate: the makers' spoken message, or a greeting in languages that have
/// none, and beside it the ways on. What leads out of the game is there only where its address is set; with
/// links there are more of them, and the page is arranged for them.
///
/// It is also here that the game asks for stars by itself.
class Setting_Home : public Component {
 public:
  /// Somebody is on the way to something else: whatever speaks here ends.
  static inline Event<> OnWayOutEvent;

  // Of the template
  /// All but the friends.
  Ref<Object> block;
  /// One of them is there.
  Ref<Object> message, greeting;
  /// The two arrangements of the ways on.
  Ref<Object> plain, full;
  // In the first one
  /// From above, and the last of them only where there is something for it.
  std::vector<Ref<Object>> rows;
  Ref<Object> btnRateUs, feedbackbtn;
  // In the second one
  Ref<Object> btnRateUs_2, feedbackbtn_2, btn_Youtube, shopPage;
  /// Look over the panel's edge, as far as the tabs leave room. The last one is also seen in the greeting.
  std::vector<Ref<engine::Skeleton>> friends;

  void onSocialPlatfomFollowButtonClicked(Ref<Object> button);
  void onRateUsButtonClicked(Ref<Object> button);
  void onOurStoreVideoButtonClicked(Ref<Object> button);
  void onLetterClicked(Ref<Object> button);
  void onWorksheetsClicked(Ref<Object> button);
  void onPrintAbleButtonClicked(Ref<Object> button) { openLink(button); }
  void OnShopButtonClick(Ref<Object> button) { openLink(button); }
  void onGiphyButtonClicked(Ref<Object> button) { openScreen(button, "Animatedgifs_Popup"); }
  void onTranslationFeedbackButtonClicked(Ref<Object> button);
  void CheckRateusConditions();  // called by name

 protected:
  void onActive() override;
  void onInactive() override;
  void onSizeChange() override;

 private:
  void OnLocaleChanged(Locale) { arrange(); }
  void arrange();
  Sequence show(Ref<Object> part);
  void UpdateRightSizeButtonsVisibility();
  void fillHeight();
  void placeFriends();
  Sequence wave();
  /// The button was pressed, and may lead away.
  static bool leads(const Ref<Object>& button);
  void openScreen(const Ref<Object>& button, const char* screen);
  /// The page that belongs to the button's name.
  void openLink(const Ref<Object>& button);
  Sequence openLater(std::string url);
  Sequence openLetter();
  Sequence showRateUsAutoLaunch();
};
