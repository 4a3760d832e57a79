#pragma once

#include "core/screens/ParentsRoute.h"
#include "core/screens/Popup.h"
#include "engine/ui/Text.h"

/// Base of the small windows that lead a grown-up to a page outside the game, or close.
class PageInvitation : public Popup {
 public:
  void OnClosebtnPressed(Ref<Object> button);
  void OnYesbtnPressed(Ref<Object> button);
  // Called by name
  void OnClose() { close(true); }
  void OnYesButtonPress();

 protected:
  virtual std::string page() const = 0;
};

/// Leads to the pages from which moving pictures can be sent. Each has a button of its name.
class AnimatedGifsPopupScript : public PageInvitation {
 public:
  /// Their labels, which differ by a number.
  std::vector<Ref<engine::Text>> labels;
  void OnAnimatedGifsButtonClicked(Ref<Object> button);

 protected:
  void onActive() override;

 private:
  std::string page() const override { return url; }
  std::string url;
};

/// Asks before the game is left for the pinboard.
class PintrestConformationPopup : public PageInvitation {
 private:
  std::string page() const override;
};

/// Tells once of the videos that belong to the game.
class YoutubeWatchVideoScreen : public PageInvitation {
 protected:
  void onFirstFrame() override;

 private:
  std::string page() const override { return ParentsRoute::youTubeURL(); }
};
