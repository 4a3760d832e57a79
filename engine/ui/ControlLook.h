#pragma once

#include "engine/ui/Image.h"

namespace engine {

/// How a control looks while it is held, and while it can't be used: other pictures on its image, a tint over
/// some graphics, and its content sunk into it. A control without this component keeps its looks.
///
/// What the game changes meanwhile (a colour, the picture, where the content stands) stays as it was set.
class ControlLook : public Component {
 public:
  enum class State { Rest, Held, Off };
  void show(State state);

  /// None keeps the picture of the rest.
  Asset<Picture> heldPicture, offPicture;
  /// As strong as their opacity.
  Colour heldTint{0, 0, 0, 0}, offTint{0, 0, 0, 0};
  /// What the tint lies over; without any, the object's own graphic.
  std::vector<Ref<Graphic>> tinted;
  /// What sinks while the control is held, and how far.
  Ref<Object> content;
  float sink = 6;

 private:
  void changePicture(State state);
  void changeTint(State state);
  void moveContent(State state);

  State state_ = State::Rest;
  Asset<Picture> restPicture_, shownPicture_;
  Vec2 restPlace_, sunkPlace_;
};

}  // namespace engine
