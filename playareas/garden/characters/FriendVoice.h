#pragma once

#include "playareas/garden/ICharacter.h"

namespace engine {
class AudioSource;
}

/// What is heard of a friend: his steps and calls, as his clips tell them, and what he says to being tapped,
/// grabbed, swung and thrown. Out of sight he falls silent. On his object.
class FriendVoice : public Component {
 public:
  engine::AudioSource& source() const;

  void isTapped();
  void isGrabbed();
  void isThrown();
  /// He hangs, turned by so many degrees; a wild swing tickles.
  void swings(float angle);

 protected:
  void onFirstFrame() override;
  void onFrame() override;

 private:
  const ICharacter& who() const;
  /// Has he been quiet for a moment? Then he calls now.
  bool mayCall();
  void hear(const engine::AnimationEntry& entry, const std::string& event);
  /// One of these two.
  const char* own(const char* zorbis, const char* pemmis) const;

  double calledAt_ = 0;
  bool isHeard_ = false;
};
