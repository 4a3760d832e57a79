#pragma once

#include "playareas/garden/GardenStateInfo.h"

/// The trampoline: up three times with a different leap each, once more, and off it with a somersault.
class TrampolineActivity : public GardenStateInfo {
 public:
  // Of the template: the mat at rest, with feet in it, and as they leave it
  Ref<Object> mat, matDown, matUp;

 protected:
  Status status() const override { return Status::TrampolineActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override;

 private:
  /// Gives under his feet at each of so many landings.
  Sequence swingMat(int landings);
  void showMat(const Ref<Object>& shown);

  int Counter = 0, TrampolineCounter = 0;
};
