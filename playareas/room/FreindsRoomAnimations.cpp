#include "playareas/room/FreindsRoomAnimations.h"

#include "engine/object/Random.h"
#include "engine/time/Tween.h"
#include "playareas/room/RoomProp.h"
#include "playareas/room/ZorbiRoomAudioController.h"

using namespace engine;

namespace {

const std::string his = "Room_Game/Friends/Zo_N_", late = "This is.. wait where did Tumbo go",
                  there = "This is Tumbo Hes always";

/// One of the three dances, in steps of a second.
struct Dance {
  std::string name, call;
  std::vector<std::string> steps;
};
const std::vector<std::string> eight = {"_P", "", "", "_EB", "", "", "_EB", "_R"};
const Dance dances[] = {
    {"Room_Game/Dance/Dance_HipMove", "HeyLetsDance", eight},
    {"Room_Game/Dance/Dance_Legs_Up_Penguin", "LetsDanceTogether", {"_P", "", "_EB", "", "_EB", "_R"}},
    {"Room_Game/Dance/Jump_Dance", "HeyLetsDance", eight}};

}  // namespace

FreindsRoomAnimations::FreindsRoomAnimations()
    : SideRoom(FriendsRoom, "Left", his + "That was a fun day at the beach", "FriendsBeachSound") {}

void FreindsRoomAnimations::onActive() {
  SideRoom::onActive();
  tumbo_ = Ref<Object>(skeletonOf("Tumbo")->object());
  tumboPlace_ = tumbo_->placement().anchoredPosition().x;
}

// Zorbi introduces them

void FreindsRoomAnimations::prepare() {
  constexpr float outside = 530;  // from his place, beyond the end of the house
  TumboIsOutSideScreen = engine::random().coin();
  stop("runIn");
  run_.kill();
  tumbo_->placement().setAnchoredPosition(
      {tumboPlace_ + (TumboIsOutSideScreen ? outside : 0), tumbo_->placement().anchoredPosition().y});
}

Sequence FreindsRoomAnimations::introduce() {
  if (!TumboIsOutSideScreen && engine::random().coin())
    co_await introduceInShort();
  else
    co_await introduceAtLength();
}

Sequence FreindsRoomAnimations::introduceInShort() {
  const std::string clips = "Room_Game/N/";
  const Presentation all[] = {
      {"Pemmi", clips + "PM_N_This is Pemmi the Rabbit", clips + "Zo_N_This is Pemmi the Rabbit",
       "PemmitheRabbit"},
      {"Mossa", clips + "Mo_This is Mossa the Cat", clips + "Zo_N_This is Mossa the Cat", "MossatheCat"},
      {"Tumbo", clips + "T1_N_This is Tumbo the Bear", clips + "Zo_N_This is Tumbo the Bear",
       "TumbotheBear"}};
  for (const Presentation& one : all) co_await present(one, 0);
  const std::string together = "My name is Zorbi and we are";
  PlaySpecificAnimation(clips + "PM_N_" + together, skeletonOf("Pemmi"));
  PlaySpecificAnimation(clips + "Mo_" + together, skeletonOf("Mossa"));
  PlaySpecificAnimation(clips + "T1_N_" + together, skeletonOf("Tumbo"));
  co_await say(clips + "Zo_N_" + together, "MyNameisZorbi");
}

Sequence FreindsRoomAnimations::introduceAtLength() {
  const Presentation two[] = {
      {"Mossa", "Room_Game/Mo_Heres Mossa She always", his + "Heres Mossa She always", "MossaIntro"},
      {"Pemmi", "Room_Game/PM_N_This is my Friend Pemmi She", his + "This is my Friend Pemmi She",
       "PemmiIntro"}};
  co_await say(his + "Lets meet my amazing friends", "FriendsRoomIntro1");
  for (const Presentation& one : two) co_await present(one, 0);
  if (TumboIsOutSideScreen)
    co_await missTumbo();
  else
    PlaySpecificAnimation("Room_Game/T1_N_" + there, skeletonOf("Tumbo"));
  co_await say(his + there, "TumboIntro2");
  co_await say(his + "They are my best friends, just_L", "TheyareMyBestFriends");
}

/// The others look for him, and there he comes.
Sequence FreindsRoomAnimations::missTumbo() {
  speak(his + late, "TumboIntro1");
  co_await seconds(2);
  PlayAndAddAnimation({"Room_Game/Mo_" + late, "Room_Game/Mo_" + there}, skeletonOf("Mossa"));
  PlayAndAddAnimation({"Room_Game/PM_N_" + late, "Room_Game/PM_N_" + there}, skeletonOf("Pemmi"));
  co_await seconds(1);
  const std::string teases = "N2/T1_Tease";
  start(runIn({teases + "_P", teases, teases, teases, teases + "_R", "Room_Game/T1_N_" + late,
               "Room_Game/T1_N_" + there}),
        "runIn");
  co_await seconds(2);
}

Sequence FreindsRoomAnimations::runIn(std::vector<std::string> then) {
  constexpr float speed = 410, skid = 90;  // units a second; units that he needs to stop
  const Ref<Skeleton> body = skeletonOf("Tumbo");
  const float way = tumbo_->placement().anchoredPosition().x - tumboPlace_ - skid;
  if (way > 0) {
    PlaySpecificAnimation("Room_Game/T1_N_Entry_Left", body, true);
    run_ = tweenX(tumbo_, tumboPlace_ + skid, way / speed).ease(Ease::Linear);
    co_await run_.end();
  }
  // Somebody may have touched him on his way.
  if (way <= 0 || body->current().loop) PlayAndAddAnimation(then, body);
  run_ = tweenX(tumbo_, tumboPlace_, 0.46).ease(Ease::OutQuad);
  co_await run_.end();
  TumboIsOutSideScreen = false;
}

void FreindsRoomAnimations::calmDown() {
  SideRoom::calmDown();
  notes->setActive(false);
  stop("runIn");
  run_.kill();
  if (tumbo_->placement().anchoredPosition().x > tumboPlace_)
    start(runIn({"N2/T1_Tease_P", "N2/T1_Tease_R"}), "runIn");
}

// They dance

Sequence FreindsRoomAnimations::SetIDleAnimation() {
  FriendsIDleCoroutineRunning = true;
  showDoors(false, 0.4);
  const Dance& dance = dances[dances_ % std::size(dances)];
  ++dances_;
  co_await say(his + "Hey Friends Lets dance", dance.call);
  ZorbiRoomAudioController::Instance()->PlayClip(DanceLoopSound, 0, true);
  notes->setActive(true);
  std::size_t beat = 0;
  for (const std::string& step : dance.steps) {
    for (const char* who : {"Pemmi", "Mossa", "Tumbo", "Zorbi"})
      PlaySpecificAnimation(dance.name + step, skeletonOf(who));
    joinIn(beat++);
    co_await seconds(GetAnimationDuartion());
  }
  ZorbiRoomAudioController::Instance()->StopLoopAudio();
  notes->setActive(false);
  FriendsIDleCoroutineRunning = false;
  showDoors(true, 0.4);
  co_await seconds(10);
}

/// The toys follow, each a beat after the other.
void FreindsRoomAnimations::joinIn(std::size_t beat) {
  const std::size_t many = std::min(toys.size(), dances_ + 1);
  const Ref<RoomProp>& toy = toys[beat % many];
  toy->play(toy->states.front());
}
