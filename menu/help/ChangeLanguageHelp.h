#pragma once

#include "core/language/Locale.h"
#include "core/screens/Popup.h"
#include "menu/help/Spotlight.h"

/// Shows grown-ups round the menu, page by page: where the language is chosen, and where their own corner is.
/// The back key does nothing until they have looked at the story. A child who is alone with it gets out by a
/// tap beside what Zorbi says, or by waiting.
class ChangeLanguageHelp : public Popup {
 public:
  // Of the template: the pages "Screen-1" to "Screen-3", and a hint that comes when somebody taps what is
  // only shown
  Ref<Object> screenContainer, completeHelpText;
  /// Leads to the story's film, where there is one.
  Ref<Object> videoButton;

  int currentPageCount = 1;

  void onNextButtonClick(Ref<Object> button);
  void onButtonClick(Ref<Object> button);
  void onOurStoryButtonClick(Ref<Object> button);
  void onPlayVideoButtonClick(Ref<Object> button);
  void onVeilClick();

  // Called by name
  void leave() { close(true); }

 protected:
  void onCreate() override;
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;
  void onSizeChange() override { showMaskLayer(currentPageCount); }

 private:
  Ref<Object> page(int number) const;
  Sequence onScreenAnim();
  Sequence hint();
  /// Over this page, which comes back afterwards.
  Sequence openScreen(std::string screen);
  /// Lets Zorbi and the button be seen that the page is about; with 0 nothing, since something else has
  /// opened.
  void showMaskLayer(int pageCount);
  void writeCount(Locale);
  void onScreenChange(bool isStatus, std::string screen);
  /// Half a minute from now it ends by itself, unless somebody taps.
  void waitForTap();

  Spotlight light_{*this};
};
