#pragma once

#include "core/Engine.h"

/// Places for so many groups.
struct Learing_Main_Object_Details {
  int totalNumber = 0;
  float objectScale = 1;
  std::vector<Vec2> lstObjectPosition;
};

/// The picture under the equation: as many groups as the first number says. It brings them in, and opens them
/// one after another to be counted.
class Learning_Mode_Main_Object : public Component {
 public:
  // Of the template
  /// The pattern of a group.
  Ref<Object> Object_Option;
  std::vector<Learing_Main_Object_Details> lstLearingMainObject;

  void Object_Instantiate(int firstNumber, int secondNumber);
  void Object_Starting_Animation() { start(Starting_Animation()); }
  /// The next group comes to the middle, at once or after a breath.
  void ObjectVisiable(bool isObjectDelay) { start(ObjectVisiableDelay(isObjectDelay)); }

 private:
  Sequence Starting_Animation();
  Sequence ObjectVisiableDelay(bool isObjectVisiableDelay);

  int First_Number = 1, Second_Number = 1;
  /// Groups opened so far.
  int ObjectDisplayCount = 0;
};
