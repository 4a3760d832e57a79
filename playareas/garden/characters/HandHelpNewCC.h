#pragma once

#include "core/Engine.h"

class GardenStateInfo;
class ICharacter;

/// A hand that shows a child who has never done it how to carry Zorbi: it takes a pale copy of him along and
/// lets it down on a toy, again and again, until somebody is grabbed. The copy never passes over Pemmi.
class HandHelpNewCC : public Component {
 public:
  // Of the template: what moves, and on it the hand and the copy that hangs from it
  Ref<Object> mover, hand, Zorbi;
  /// Where the copy may play; they stand near the house, where Zorbi waits.
  Ref<GardenStateInfo> bench, radio;

 protected:
  void onActive() override;

 private:
  Sequence demonstrate();
  /// None while somebody is there, or Pemmi on the way.
  Ref<GardenStateInfo> toyFor(const ICharacter& zorbi) const;
  Vec2 placeOf(const GardenStateInfo& toy) const;
  Sequence carry(Vec2 from, Ref<GardenStateInfo> toy);
  void play(const char* clip);
  /// She has walked there meanwhile.
  bool isOverPemmi(const ICharacter& zorbi) const;
};
