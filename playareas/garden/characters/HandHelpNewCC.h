#pragma once

#include "core/Engine.h"

class ICharacter;

/// A hand that shows a child who has never done it how to carry Zorbi: it takes a pale copy of him along,
/// again and again, until somebody is grabbed. The copy never passes over Pemmi.
class HandHelpNewCC : public Component {
 public:
  // Of the template: what moves, and on it the hand and the copy that hangs from it
  Ref<Object> mover, hand, Zorbi;

 protected:
  void onActive() override;

 private:
  Sequence demonstrate();
  Sequence carry(Vec2 from, float aside);
  /// She has walked there meanwhile.
  bool isOverPemmi(const ICharacter& zorbi) const;
};
