#pragma once

#include "playareas/room/CharacterManager.h"

/// A room beside Zorbi's own. He walks in and introduces those who live there; from then on they do something
/// by themselves every so often, until he leaves. Whoever is tapped tells about himself: that ends whatever
/// is going on, and a while later they go on by themselves.
class SideRoom : public CharacterManager {
 public:
  /// The log with the doors; it is up while he is here.
  Ref<Object> Bottompanel;
  /// All that is said here but what somebody tells when he is tapped.
  std::vector<Clip> voices;

  /// False: not now, somebody else is speaking, or they dance.
  bool OnChacterButtonClick(Ref<Object> character);
  /// He answers to a touch like those who live here; false: he may be tickled.
  bool OnZorbiTouched();
  /// Shows the next picture. The first one reminds Zorbi of something, so it stays until he has told that.
  void OnClickonPhotoFrame(Ref<Object> frame);

  bool takesTouches() const override { return ItemsClickble && !FriendsIDleCoroutineRunning; }
  void giveTime(double seconds) override;

 protected:
  /// With the side to which he walks here, by his own directions, and what he says to the photo.
  SideRoom(PresentRoom room, std::string side, std::string photoClip, std::string photoVoice)
      : room_(room),
        side_(std::move(side)),
        photoClip_(std::move(photoClip)),
        photoVoice_(std::move(photoVoice)) {}
  void onActive() override;
  void onInactive() override;

  /// He sets off to this room.
  virtual void prepare() {}
  virtual Sequence introduce() = 0;
  /// What they do by themselves after each quiet spell.
  virtual Sequence SetIDleAnimation() = 0;
  /// The log with the doors.
  void showDoors(bool on, double seconds);
  /// Everybody leaves off what he does, Zorbi excepted.
  virtual void calmDown();

  /// Zorbi says something; `say` waits for its end.
  void speak(const std::string& clip, std::string_view voice);
  Sequence say(std::string clip, std::string voice);
  /// He introduces somebody, who begins to act so many seconds before.
  struct Presentation {
    std::string who, theirClip, clip, voice;
  };
  Sequence present(Presentation one, double before);

 private:
  void onWalkToFamily(float duration) { follow(FamilyRoom, duration); }
  void onWalkToFriends(float duration) { follow(FriendsRoom, duration); }
  void onWalkHome() { follow(ZorbiRoom, 0); }
  void follow(PresentRoom to, float duration);
  void enter(float walk);
  void leave();
  Sequence receive(double delay);
  /// He is almost there: one after another sees him and waves.
  Sequence greet();
  /// Those who live here are only there while somebody can see them.
  void populate(bool on);
  Sequence empty();
  void calmAll();
  void goOnAfter(double delay);
  Sequence goOn(double delay);
  Sequence remember(Ref<Object> frame);
  /// Nobody else is heard for so long.
  Sequence listen(double duration);

  const PresentRoom room_;
  const std::string side_, photoClip_, photoVoice_;
  bool ItemsClickble = false, _Characterisclickable = true, introduces_ = false, zorbiTells_ = false;
  double askedAt_ = 0;  // when Zorbi began to tell about himself
};
