#pragma once

#include "core/screens/ParentsRoute.h"

/// The question that stands in front of every place for parents, as far as those know it who send somebody
/// there.
class GrownUpGate {
 public:
  using Place = NEXTOPEN_PARENTSHARESCREEN;

  /// Asks for a grown-up, who is led to the place after the right answer.
  static Ref<GrownUpGate> open(Place place);
  /// A grown-up has answered and the gate is closed. It has opened the parents' own screens and those for
  /// languages and digits; whoever owns another place opens it.
  static inline Event<Place> OnPassedEvent;

  /// Another child shall play, whose name waits in "SelectChildName"; nothing else opens then.
  bool isChildChange = false;
  /// The screen that it guards, where there is one.
  std::string txtCurrentOpenScreen;

 protected:
  ~GrownUpGate() = default;
};
