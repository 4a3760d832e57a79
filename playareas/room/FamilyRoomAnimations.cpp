#include "playareas/room/FamilyRoomAnimations.h"

#include "engine/animation/Animator.h"
#include "engine/object/Random.h"

using namespace engine;

FamilyRoomAnimations::FamilyRoomAnimations()
    : SideRoom(FamilyRoom, "Right", "Room_Game/Family/Zo_N_That is my family on vacation",
               "FamilyonVacationSound") {}

Sequence FamilyRoomAnimations::introduce() {
  const std::string his = "Room_Game/Family/Zo_N_";
  co_await say(his + "Let me introduce you", "FamilyIntro");
  const Presentation family[] = {
      {"Father", "Room_Game/Dad_N1_This is my dad He is", his + "This is my dad He is", "FatherIntro"},
      {"Mother", "Room_Game/Mom_N_Meet my lovely mom", his + "Meet my lovely mom", "MotherIntro"},
      {"Baby", "Room_Game/BG_N1_Here is the baby Always", his + "Here is the baby Alway", "BabyIntro"}};
  for (const Presentation& one : family) co_await present(one, 0.5);
}

Sequence FamilyRoomAnimations::SetIDleAnimation() {
  static constexpr const char* order[] = {"Baby", "Father", "Mother"};
  const Ref<Skeleton> body = skeletonOf(order[next_++ % std::size(order)]);
  ChacterButtonClick(Ref<Object>(body->object()));
  co_await seconds(GetAnimationDuartion(body) + 3);
}

void FamilyRoomAnimations::OnCatButtonClick() {
  static constexpr const char* answers[] = {"Cat_N_Laugh", "Cat_N_Meaw", "Cat_N_Meaw_small",
                                            "Cat_N_Scared_jump", "Cat_Meaw_Laugh_P"};
  const std::string answer =
      std::string("Room_Game/") + answers[engine::random().whole(0, static_cast<int>(std::size(answers)))];
  if (answer.ends_with("_P"))
    PlayAndAddAnimation({answer, "Room_Game/Cat_Meaw_Laugh_R"}, Cat);
  else
    PlaySpecificAnimation(answer, Cat);
}

void FamilyRoomAnimations::OnLampAndWidowButtonClick() {
  IsLampon = !IsLampon;
  object().get<Animator>()->play(IsLampon ? "Lamp_On" : "Lamp_Off");
  PlayClip(LampSound, 0, true);
  PlayClip(IsLampon ? CurtainCloseSound : CurtainopenSound, 0, true);
}
