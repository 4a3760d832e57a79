#pragma once

#include <algorithm>

#include "core/Engine.h"
#include "engine/render/Picture.h"

/// Places for so many things on a body.
struct Learning_Object_Details {
  int totalNumber = 0;
  /// Of each thing: to the right, up, and how far it is turned.
  std::vector<Vec3> lstAlignmentData;
};

/// The places for so many; the template has some for every number that its object is used with.
template <class Details>
const Details& placesFor(int number, const std::vector<Details>& all) {
  const auto found = std::ranges::find(all, number, &Details::totalNumber);
  if (found == all.end()) throw engine::DataError("no places for " + std::to_string(number));
  return *found;
}

/// One group of the picture: a body, such as a plate, and the things on it. It waits in its place, pale,
/// comes to the middle to be counted, thing by thing, and goes back. Each thing that is touched says and
/// shows the running number, and counts once.
///
/// Its object holds "Grey_Body" with the things, "Object_1" and on; each has its number as its first child,
/// and another one that floats away beside the body, "Object_1_Text".
class Learning_Mode_Object : public Component {
 public:
  // Of the template
  /// How pale the body is while its things are counted.
  float flashMainAmount = 0.4f;
  std::vector<Learning_Object_Details> lstObjectDetails;
  /// What the things turn into when it is their turn; none leaves them as they are.
  std::vector<Asset<engine::Picture>> lstDisplaySprite;

  /// Comes in with so many things; there are so many groups.
  void onGenerateChildObject(int count, int first_Number);
  /// To the middle, to be counted.
  void onMainObjectClick();

  // Called by name
  void OnObjectClick(Ref<Object> tapObject);
  void EnableObjectClick() { isObjectClick = false; }
  void ShowObjectAnimation();
  void HelpAnimation();

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void OnLearingModeCountCalled();
  void OnSuccessfullyPlaceClicked();
  Sequence onTotalDisplayCountOver();
  void goBack();

  Ref<Object> thing(int number) const;
  /// It is still to be counted.
  bool isLeft(int number) const;
  /// "Fish" are large, and shrink when they share their bowl.
  float sizeOfThings() const;
  void addThing(int number, Vec3 place);
  /// Ends what it is doing, and lays it back.
  void calm(Object& thing) const;
  void wiggle(Object& thing, double delay, int times) const;
  void showCount(Object& thing);
  void removeHand();
  void wake();
  void tintBody(bool on);
  /// All things and the body: 0 shows their true colours.
  void wash(float amount, double seconds = 0.3);
  /// Those that have been counted.
  void fadeNumbers(float alpha, float outline);

  Ref<Object> Grey_Body;
  std::string objectName;
  int FirstNumber = 1, displayTotalObjects = 0, tapCount = 0;
  /// Its place among the others.
  Vec2 obj_ancherPosition;
  Vec3 obj_scale;
  /// A tap was counted a moment ago.
  bool isObjectClick = false;
  /// It is in the middle now.
  bool isMainObjectClick = false;
  Ref<Object> ClickHint;
};
