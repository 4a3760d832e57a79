#include "modes/learning/Learning_Mode_Main_Object.h"

#include "gameplay/GamePlaySounds.h"
#include "modes/learning/Learning_Mode_Object.h"

using namespace engine;

void Learning_Mode_Main_Object::Object_Instantiate(int firstNumber, int secondNumber) {
  First_Number = firstNumber;
  Second_Number = secondNumber;
  ObjectDisplayCount = 0;
  const Learing_Main_Object_Details& places = placesFor(First_Number, lstLearingMainObject);
  for (int i = 1; i <= First_Number; ++i) {
    const Ref<Object> group = copy(*Object_Option, &object());
    group->setName("Object_" + std::to_string(i));
    group->placement().setScale(places.objectScale);
    group->placement().setAnchoredPosition(places.lstObjectPosition.at(static_cast<std::size_t>(i - 1)));
    group->setActive(true);
  }
}

Sequence Learning_Mode_Main_Object::Starting_Animation() {
  for (int i = 1; i <= First_Number; ++i) {
    object()
        .child("Object_" + std::to_string(i))
        ->get<Learning_Mode_Object>()
        ->onGenerateChildObject(Second_Number, First_Number);
    co_await seconds(0.1);
  }
}

Sequence Learning_Mode_Main_Object::ObjectVisiableDelay(bool isObjectVisiableDelay) {
  if (isObjectVisiableDelay) co_await seconds(0.6);
  const Ref<GamePlaySounds> sounds = GamePlaySounds::Instance();
  if (First_Number != 1) sounds->start(sounds->PlayClip(sounds->ObjLearningShowScreen, 0));
  co_await seconds(0.1);
  const Ref<Object> next = object().child("Object_" + std::to_string(++ObjectDisplayCount));
  next->get<Learning_Mode_Object>()->onMainObjectClick();
}
