#pragma once

#include "core/Engine.h"
#include "engine/ui/InputField.h"

/// Where a grown-up writes a child's name: in the family's own letters. A name that is taken is refused with
/// a message, which stays long enough to be read.
class UserNamePopup : public Component {
 public:
  // Of the template
  Ref<engine::InputField> InputField;
  Ref<Object> AlreadyAddText, ConfirmButton;

  void OnStartField();
  void OnADDBtnClick(Ref<Object> button);
  void OnCloseButtonPressed(Ref<Object> button);

  // Called by name
  void ToastAlreadyAddText() { tryAgain(); }
  void hideMessage() { AlreadyAddText->setActive(false); }
  void onClose();

 protected:
  void onActive() override;
  enum class Outcome { Done, NameIsTaken, DiskIsFull };
  /// Does with the name what the screen is for.
  virtual Outcome take(const std::string& name) = 0;
  /// After the message that the name is taken.
  virtual void tryAgain() {}
};

/// For another child.
class AddUserPopupScript : public UserNamePopup {
 protected:
  void onActive() override;
  Outcome take(const std::string& name) override;
  void tryAgain() override { InputField->setText(""); }
};

/// For a child that is there already.
class EditUserDetails : public UserNamePopup {
 public:
  /// Its row in the list, set by whoever opens the screen.
  Ref<Object> currentSelectObject;

  void OnInputFieldText() { isUpdateText = true; }

 protected:
  void onFirstFrame() override;
  Outcome take(const std::string& name) override;
  void tryAgain() override { isUpdateText = false; }

 private:
  std::string currentChildName;
  /// Somebody has written in it: then even the old name counts as taken.
  bool isUpdateText = false;
};
