/*
 * Turns a touch on Zorbi into a movement and a sound. onPointerDown finds the place with placeAt
 * and hands it to touch, which drops it while he is busy or lets a side room take it. What is left
 * goes to CallAnimationClip, where answerAt chooses the reaction from the table of places and the
 * last answers in lstPlayedAnim. The answer is noted before it is played, so each touch shapes the
 * next one.
 */
#include "playareas/room/ZorbiTouchController.h"

#include <algorithm>
#include <cmath>

#include "core/screens/InputController.h"
#include "engine/animation/Skeleton.h"
#include "engine/object/Log.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"
#include "playareas/room/RoomSounds.h"
#include "playareas/room/SideRoom.h"
#include "playareas/room/ZorbiRoomCharacterAnimations.h"
#include "playareas/room/ZorbiRoomRewamp.h"

using namespace engine;

namespace {

const std::string clips = "Intro/Zorbi_Room_Touch/";

/// What he does at one of his places. After so many touches there, one after another, comes the second
/// answer, and to that the third.
struct Place {
  std::string_view name, usual;
  /// The beginning of the names that count as the same.
  std::string_view group;
  // How many of the latest answers must belong to the group before the second one comes.
  // lstPlayedAnim keeps three, so a larger number would never be reached.
  std::size_t patience;
  std::string_view second;
  // Seconds in which further touches are ignored as long as this answer is still playing; 0 shuts
  // nothing.
  float secondShuts;
  std::string_view third = {};
  float thirdShuts = 0;
};
constexpr std::string_view face = "Touch_Face_";
// The left leg answers three times with Touch_Left_Leg, the fourth time with the jump, the fifth
// with Touch_left_Leg2, and then begins anew. The tummy has a patience of 1, so its second answer
// comes at the second touch. A hand has no third answer and goes back to the usual one.
constexpr Place places[] = {
    {"Ray_Tummy", "Touch_Tummy1", "Touch_Tummy1", 1, "Touch_Tummy4", 0, "Touch_Tummy3", 1.5f},
    {"Ray_Left_Leg", "Touch_Left_Leg", "Touch_Left_Leg", 3, "Touch_Left_Leg_Jump", 0, "Touch_left_Leg2",
     2.5f},
    {"Ray_Right_Leg", "Touch_Right_Leg", "Touch_Right_Leg", 3, "Touch_Right_Leg_Jump", 0, "Touch_Right_Leg2",
     2.5f},
    {"Ray_Left_Hand", "Touch_Left_Hand", "Touch_Left_Hand", 3, "Saying_No_1", 0.8f},
    {"Ray_Right_Hand", "Touch_Right_Hand", "Touch_Right_Hand", 3, "Saying_No", 0.8f},
    {"Ray_Face_Left", "Touch_Face_Left", face, 3, "Touch_Face_Fun", 2.6f},
    {"Ray_Face_Right", "Touch_Face_Right", face, 3, "Touch_Face_Fun", 2.6f},
    {"Ray_Face_Mid", "Touch_Face_Mid", face, 3, "Touch_Face_Fun", 2.6f},
};

}  // namespace

std::string ZorbiTouchController::placeAt(Vec2 point) const {
  constexpr double pause = 1.5;
  constexpr float fingertip = 28;
  // Measured from the latest touch and not from the first, so a tapping finger may wander slowly.
  // A tap 20 units away after one second keeps the place; one 30 units away asks the body again.
  const Vec2 way = point - last_.point;
  const bool goesOn = !last_.place.empty() && engine::clock().now() - last_.time < pause &&
                      std::hypot(way.x, way.y) < fingertip;
  return goesOn ? last_.place : bodyAt(point);
}

std::string ZorbiTouchController::bodyAt(Vec2 point) const {
  const std::string part =
      body->partAt(point, {"head", "arm-left", "arm-right", "leg-left", "leg-right", "body", "hips"});
  // The parts are named as the child sees them.
  if (part == "arm-left") return "Ray_Right_Hand";
  if (part == "arm-right") return "Ray_Left_Hand";
  if (part == "leg-left") return "Ray_Right_Leg";
  if (part == "leg-right") return "Ray_Left_Leg";
  if (part != "head") return part.empty() ? "" : "Ray_Tummy";
  const SkeletonData& data = *body->data();
  const auto muzzle = std::find_if(data.parts.begin(), data.parts.end(),
                                   [](const SkeletonData::Part& one) { return one.name == "face"; });
  // The number serves as an index at once, so the skeleton's data must have a part named "face".
  const auto number = static_cast<std::size_t>(muzzle - data.parts.begin());
  const float middle = data.place(body->pose())[number].apply(muzzle->joint).x - SkeletonData::ground.x;
  // Brings the finger into the units of the skeleton's data. With zoom times size at 0.5, a point
  // at 50 becomes 100; if the middle of the face is at 40, it lies 60 beside it, more than 38, and
  // that is his left cheek.
  const float beside = point.x / (body->zoom() * data.size) - middle;
  constexpr float halfNose = 38;
  return beside < -halfNose ? "Ray_Face_Right" : beside > halfNose ? "Ray_Face_Left" : "Ray_Face_Mid";
}

void ZorbiTouchController::onPointerDown(PointerEvent& event) {
  const auto point = canvases().toLocal(event.position, placement());
  if (!point) return;
  // Only a real touch is remembered here. covers asks placeAt as well, but leaves last_ alone.
  last_ = {placeAt(*point), *point, engine::clock().now()};
  touch(last_.place);
}

void ZorbiTouchController::touch(const std::string& place) {
  if (!InputController::canInput() || ZorbiRoomCharacterAnimations::Instance()->isBeyondHimself()) return;
  // The funniest answers are seen to their end, unless something else has come between.
  if (engine::clock().now() < feelsAgainAt_ && body->current().name == clips + lstPlayedAnim.back()) return;
  // The first side room that takes the touch ends it, and lstPlayedAnim doesn't count it.
  for (const Ref<SideRoom>& room : ZorbiRoomRewamp::Instance()->object().getAllBelow<SideRoom>())
    if (room->OnZorbiTouched()) return;
  CallAnimationClip(place);
}

bool ZorbiTouchController::wereLast(std::size_t count, std::string_view group) const {
  const auto belongs = [&](const std::string& one) {
    // Left, right and middle count together. Touch_Face_Fun is left out: otherwise right, middle
    // and fun would make three again, and the fun would follow itself.
    return group == face ? one.starts_with(face) && one != "Touch_Face_Fun" : one == group;
  };
  // The size is checked first, since stepping back further than the beginning of the list isn't
  // allowed.
  return lstPlayedAnim.size() >= count &&
         std::all_of(lstPlayedAnim.end() - static_cast<std::ptrdiff_t>(count), lstPlayedAnim.end(), belongs);
}

ZorbiTouchController::Answer ZorbiTouchController::answerAt(std::string_view name) const {
  for (const Place& place : places) {
    if (place.name != name) continue;
    if (wereLast(place.patience, place.group)) return {std::string(place.second), place.secondShuts};
    if (place.third.empty() || !wereLast(1, place.second)) return {std::string(place.usual)};
    // The coin is tossed for the tummy alone; half the time he refuses, and the touch is shut for
    // as long as with the third answer.
    const bool hasEnough = place.name == "Ray_Tummy" && !engine::random().coin();
    return {hasEnough ? "Saying_No_2" : std::string(place.third), place.thirdShuts};
  }
  // An unknown place becomes its own answer; CallAnimationClip then usually finds no such clip and
  // only logs it.
  return {std::string(name)};
}

void ZorbiTouchController::CallAnimationClip(const std::string& place) {
  preferences().set("ZorbiTouch", 1);
  const Answer answer = answerAt(place);
  // Saying_No_1 shuts for 0.8 seconds: a touch after 0.5 is ignored while it plays, one after 0.9
  // is answered.
  feelsAgainAt_ = engine::clock().now() + answer.shutFor;
  lstPlayedAnim.push_back(answer.name);
  if (lstPlayedAnim.size() > 3) lstPlayedAnim.erase(lstPlayedAnim.begin());
  if (!body->has(clips + answer.name)) return log::trace("he doesn't feel anything at ", place);
  // Must come before the new voice, because it silences the sources below the skeleton's object.
  // It is skipped when there is no clip, so he isn't interrupted for nothing.
  ZorbiRoomCharacterAnimations::Instance()->CheckCoruotineIsRunning();
  body->set(0, clips + answer.name, false);
  playInstead(*audioSource, voiceOf(answer.name));
}

const ZorbiTouchController::Clip& ZorbiTouchController::voiceOf(std::string_view reaction) const {
  struct Voice {
    std::string_view reaction;
    const Clip& clip;
  };
  // The names must match those in the table of places letter by letter, even the small l in
  // Touch_left_Leg2. Both hands share one sound, and so do Saying_No and Saying_No_1.
  const Voice voices[] = {{"Touch_Tummy1", Touch_Tummy1},
                          {"Touch_Tummy3", Touch_Tummy3},
                          {"Touch_Tummy4", Touch_Tummy4},
                          {"Touch_Left_Leg", Touch_Left_Leg},
                          {"Touch_Left_Leg_Jump", Touch_Left_Leg_Jump},
                          {"Touch_left_Leg2", Touch_left_Leg2},
                          {"Touch_Right_Leg", Touch_Right_Leg},
                          {"Touch_Right_Leg_Jump", Touch_Right_Leg_Jump},
                          {"Touch_Right_Leg2", Touch_Right_Leg2},
                          {"Touch_Left_Hand", Touch_Left_Hand},
                          {"Touch_Right_Hand", Touch_Left_Hand},
                          {"Touch_Face_Left", Touch_Face_Left},
                          {"Touch_Face_Right", Touch_Face_Right},
                          {"Touch_Face_Mid", Touch_Face_Mid},
                          {"Touch_Face_Fun", Touch_Face_Fun},
                          {"Saying_No", Saying_No},
                          {"Saying_No_1", Saying_No},
                          {"Saying_No_2", Saying_No_2}};
  const auto found = std::find_if(std::begin(voices), std::end(voices),
                                  [&](const Voice& voice) { return voice.reaction == reaction; });
  // The method returns a reference, so the empty clip has to outlive the call.
  static const Clip none;
  return found == std::end(voices) ? none : found->clip;
}
