#pragma once

#include "core/screens/Popup.h"

/// Asks before the report card is emptied.
class DeleteReportcard : public Popup {
 public:
  void YesButton(Ref<Object> button);
  void NoButton(Ref<Object> button);
  // Called by name
  void empty();
  void onClose() { close(true); }
};
