#pragma once

#include "playareas/garden/ICharacter.h"

/// Signs at the edges of the screen with a friend's face, for as long as he is out of sight there. A tap
/// brings the garden to him.
class FriendFinder : public Component {
 public:
  CharacterName whom = CharacterName::Zorbi;
  /// Named from his side: "left" stands at the right edge.
  Ref<Object> ArrowLeft, ArrowRight;

  void ArrowButtonClicked(Ref<Object> sign);

 protected:
  void onFrame() override;

 private:
  static void show(const Ref<Object>& sign, bool on);
};
