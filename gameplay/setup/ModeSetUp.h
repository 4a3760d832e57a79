#pragma once

#include "core/screens/Popup.h"

/// Base of the popups that ask what to play before a mode starts. What can be chosen is a button that bears
/// the name of its mode.
class ModeSetUp : public Popup {
 public:
  void SelectGameMode(Ref<Object> button);
  void onClosebuttonPressed(Ref<Object> button);
  // Called by name
  virtual void StartGame();
  void leave() { close(true); }

 protected:
  /// In seconds from the press on: how long the input gate is shut, and when the round opens behind the book.
  struct Pace {
    float gateShut;
    double start;
  };
  static constexpr Pace quick{2, 0.5}, slow{2, 0.8};
  virtual Pace pace() const { return quick; }

  /// The mode that a button stands for.
  virtual std::string chosenMode(const Object& button) { return button.name(); }
  void begin(const std::string& mode);
};
