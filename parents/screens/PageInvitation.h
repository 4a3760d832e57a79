#pragma once

#include "core/screens/ParentsRoute.h"
#include "core/screens/Popup.h"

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
