#include "parents/report/DeleteReportcard.h"

#include "engine/time/DelayedCalls.h"
#include "parents/panel/PanelPress.h"
#include "profiles/MultiUserController.h"

void DeleteReportcard::YesButton(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) engine::once(*this, "empty", 0.3);
}
void DeleteReportcard::empty() {
  MultiUserController::Instance()->onCurrentChildData("ReportData", true);
  onClose();
}
void DeleteReportcard::NoButton(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) engine::once(*this, "onClose", 0.3);
}
