#pragma once

#include "core/Engine.h"
#include "engine/audio/AudioSource.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvent.h"

namespace engine {
class Skeleton;
}

/// Where Zorbi feels a finger: tummy, paws, feet, cheeks and nose, each in its own way. Who goes on at one
/// place gets another answer, the third time or the fourth a funnier one. In a side room he first tells about
/// himself.
///
/// Nobody sees it. It lies over him, and takes a touch only where he really is at that moment.
class ZorbiTouchController : public engine::Graphic,
                             public engine::PointerDownHandler,
                             public engine::SubmitHandler {
 public:
  using Clip = Asset<engine::AudioClip>;
  Ref<engine::Skeleton> body;
  Ref<engine::AudioSource> audioSource;
  Clip Touch_Face_Left, Touch_Face_Right, Touch_Face_Mid, Touch_Face_Fun, Touch_Left_Hand, Touch_Left_Leg,
      Touch_left_Leg2, Touch_Left_Leg_Jump, Touch_Right_Leg, Touch_Right_Leg2, Touch_Right_Leg_Jump,
      Touch_Tummy1, Touch_Tummy3, Touch_Tummy4, Saying_No, Saying_No_2;

  /// "Ray_Tummy", "Ray_Left_Hand" …; left and right are his own. Empty beside him. A finger that taps on at
  /// one spot means the same place, though a paw may lie on it now, or the foot be in the air.
  std::string placeAt(Vec2 point) const;
  void CallAnimationClip(const std::string& place);

  void onPointerDown(engine::PointerEvent& event) override;
  /// With the keys he is tickled on his tummy.
  void onSubmit() override { touch("Ray_Tummy"); }
  bool covers(Vec2 point) const override { return !placeAt(point).empty(); }
  void draw(engine::Mesh&, float) override {}

 private:
  std::string bodyAt(Vec2 point) const;
  /// He feels it, unless he is busy or has something to say.
  void touch(const std::string& place);
  struct Answer {
    std::string name;
    float shutFor = 0;
  };
  Answer answerAt(std::string_view place) const;
  const Clip& voiceOf(std::string_view reaction) const;
  bool wereLast(std::size_t count, std::string_view group) const;

  std::vector<std::string> lstPlayedAnim;
  struct {
    std::string place;
    Vec2 point;
    double time = 0;
  } last_;
};
