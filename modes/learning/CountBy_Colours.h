#pragma once

#include "core/Engine.h"
#include "engine/render/Picture.h"

/// The flower has another colour in each round. On one of its pictures: what it looks like in the first, the
/// second and the third.
class CountBy_Mode_Image_Changes : public Component {
 public:
  Asset<engine::Picture> Display_1_Image, Display_2_Image, Display_3_Image;

 protected:
  void onCreate() override;
};

/// The same for what is written on it.
class CountBy_Mode_Font_Color : public Component {
 public:
  Colour Display_1_FontColor, Display_2_FontColor, Display_3_FontColor;

 protected:
  void onCreate() override;
};
