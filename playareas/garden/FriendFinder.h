#pragma once

#include "playareas/garden/ICharacter.h"

/// Signs at an edge of the screen, with the faces of those friends who are out of sight there. A tap brings
/// the garden to them.
class FriendFinder : public Component {
 public:
  /// At the right edge.
  bool isRight = false;
  Ref<Object> Zorbi, Pemmi;

  void ArrowButtonClicked(Ref<Object> sign);

 protected:
  void onFrame() override;

 private:
  bool isBeyond(CharacterName whom) const;
  static void show(const Ref<Object>& sign, bool on);
};
