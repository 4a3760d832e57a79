#pragma once

#include "engine/animation/Skeleton.h"
#include "engine/audio/AudioClip.h"

/// Somebody who lives in one of Zorbi's side rooms, on his skeleton's object. Whatever he is told to play, he
/// goes on by himself afterwards: nobody there ever stands frozen.
class Resident : public Component {
 public:
  /// What he does while nobody wants anything of him, over and over. The first comes after everything else.
  std::vector<std::string> pastimes;
  /// Heard at the events of the same name in his clips.
  std::vector<Asset<engine::AudioClip>> sounds;

  /// He leaves off whatever he does but his pastimes.
  void rest();
  /// He was touched, and tells about himself. While somebody else speaks he only does the last of his
  /// pastimes.
  void answer();

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  bool isPastime(std::string_view clip) const;
  void play(std::string_view clip);
  Sequence begin();
  void goOn(const engine::AnimationEntry& ended);
  void makeSound(const engine::AnimationEntry& clip, const std::string& event);

  Ref<engine::Skeleton> body_;
  std::size_t next_ = 0;
};
