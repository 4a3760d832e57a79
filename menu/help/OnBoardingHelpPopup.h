#pragma once

#include <optional>

#include "core/LiveInstance.h"
#include "core/screens/Popup.h"
#include "core/screens/ScreenManners.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

/// The pages for a new family; their objects bear these names.
enum class EnumOnBoardingHelp { OurImpactTab, OurstoryTab, ForParentsTab };

/// Shows a new family around, once: what the game is, its story, and a word to the parents. Next, a swipe or
/// the close button lead out of it; the back key does nothing meanwhile. It stands in the scene, and the
/// screen stack knows it.
class OnBoardingHelpPopup : public Popup,
                            public ScreenManners,
                            public LiveInstance<OnBoardingHelpPopup>,
                            public engine::DragBeginHandler,
                            public engine::DragHandler {
 public:
  // Of the template
  Ref<Object> screenContainer, BottomButtonPanel, closeButtonIcon, imgLogo;
  std::vector<Ref<engine::Image>> dots;
  Asset<engine::Picture> whiteDOT, GreenDOT;
  /// How far what pops in goes beyond its size.
  float titleBounceAmplitude = 1.7f;

  /// The pages that are shown, and the present one's place among them. They outlast a screen on top.
  std::vector<EnumOnBoardingHelp> lstActiveTabs;
  int currentPageCount = 0;

  void onNextButtonClick(Ref<Object> thisObject);
  void onPreviousButtonclick(Ref<Object> thisObject);
  void closeButton(Ref<Object> thisObject);
  void onDragBegin(engine::PointerEvent& event) override;
  void onDrag(engine::PointerEvent& event) override;
  void opened() override { setEnabled(true); }

  /// One that isn't in the list is the first page.
  EnumOnBoardingHelp GetActiveTab(int index) const;
  /// Some languages go without the story.
  static bool IsSecondPageAvailable();

  // Called by name
  void InitializePopup();
  void EnableClose() { closeButtonIcon->setActive(true); }
  void AutoClose();

 protected:
  void onCreate() override;
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  int pageCount() const { return static_cast<int>(lstActiveTabs.size()); }
  Object& page(int index) const;
  /// What stands side by side is read from the right, in Hebrew and Urdu as well, though the game isn't
  /// turned round for them.
  void turnTexts();
  Sequence onScreenAnim(bool isNextClick);
  void show(int index);
  void AnimateScreenElements(Object& page);
  void popIn(const Ref<Object>& element, double after, double scaling, double fading);

  /// Of a swipe that hasn't turned a page yet.
  std::optional<Vec2> touchDownPos;
};
