#pragma once

#include "core/screens/GrownUpGate.h"
#include "core/screens/Popup.h"
#include "engine/animation/Skeleton.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Text.h"

/// The grown-up gate: four digits written in words, or a small sum. Two parents wave, and a voice tells the
/// child to fetch somebody. After the right answer it closes and leads to what it has guarded.
class ParentSectionScript : public Popup, public GrownUpGate {
 public:
  // Of the template
  Ref<engine::Text> UserGuide;
  /// The digits in words, or the sum; and the same as the device writes it.
  Ref<engine::Text> RandomPassword, NewInput, MiniText;
  /// The places of the answer; each has a line below it until its digit is typed.
  std::vector<Ref<engine::Text>> passwordText;
  /// The sum and its answer, or the answer alone.
  Ref<engine::HorizontalLayout> PasswordContent;
  Ref<Object> InputBack;
  Ref<engine::Skeleton> Father, Mother;

  void OnNumberClick(int digit);
  void OnInputBack();
  void OnCloseButtonPressed(Ref<Object> button);
  void leave() { close(true); }  // called by name

 protected:
  void onActive() override;
  void onFrame() override;
  void onInactive() override;
  void onDestroy() override;

 private:
  void ask();
  void showTyped();
  void colourTyped(Colour tone);
  Sequence WrongPassword(bool isGuess);
  Sequence OnStringMatch();
  Sequence greet();
  void wave(bool on);

  /// In Western digits.
  std::string cmprDigit, combinedpassword;
  int wrongAnswers_ = 0;
};
