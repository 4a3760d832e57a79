#pragma once

#include "engine/time/Tween.h"
#include "playareas/room/SideRoom.h"

class RoomProp;

/// Zorbi's friends: Pemmi, Mossa and Tumbo, who comes late half of the time. While nobody touches them, all
/// four dance every so often.
class FreindsRoomAnimations : public SideRoom {
 public:
  FreindsRoomAnimations();
  Clip DanceLoopSound;
  /// They rise while everybody dances.
  Ref<Object> notes;
  /// Join in, one more at each dance.
  std::vector<Ref<RoomProp>> toys;

 protected:
  void onActive() override;
  void prepare() override;
  Sequence introduce() override;
  Sequence SetIDleAnimation() override;
  void calmDown() override;

 private:
  Sequence introduceInShort();
  Sequence introduceAtLength();
  /// Tumbo runs to his place; at its end he does all this.
  Sequence runIn(std::vector<std::string> then);
  Sequence missTumbo();
  void joinIn(std::size_t beat);

  Ref<Object> tumbo_;
  float tumboPlace_ = 0;
  engine::Tween run_;
  bool TumboIsOutSideScreen = false;
  std::size_t dances_ = 0;
};
