#pragma once

#include "parents/friends/WaysOut.h"

/// Base of those pages for the child: screens over the menu's landscape, where each way out leads through the
/// grown-up gate, and from there to what was pressed last.
class ChildsWaysOut : public WaysOut {
 public:
  void OnCloseButtonClick(Ref<Object> button);
  // Called by name
  void leave();
  void goOn() { open(chosenPlace_, chosen_); }

 protected:
  void onActive() override;
  void onInactive() override;
  void lead(Place place, const std::string& button) override;
  bool isOnTop() const;

 private:
  void onPassed(Place place);

  Place chosenPlace_ = Place::otherScreen;
  std::string chosen_;
};
