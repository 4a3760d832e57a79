#pragma once

#include "core/Engine.h"
#include "engine/ui/Text.h"

/// Asks whether a child, with all that it has won, is really to be deleted.
class DeleteUserDataPopup : public Component {
 public:
  Ref<engine::Text> ObjText;
  /// The child's row in the list, set by whoever opens the screen.
  Ref<Object> ObjToDelete;

  void OnYesBtnClick();
  void OnNoBtnClick() { OnCloseBtnClick(); }
  void OnCloseBtnClick();

 protected:
  void onFirstFrame() override;
};
