#include "modes/learning/CountBy_Colours.h"

#include "engine/platform/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace {
int colour() { return engine::preferences().number("CountByDisplay_Bg", 0); }
}  // namespace

void CountBy_Mode_Image_Changes::onCreate() {
  object().get<engine::Image>()->setPicture(colour() == 3   ? Display_3_Image
                                            : colour() == 2 ? Display_2_Image
                                                            : Display_1_Image);
}

void CountBy_Mode_Font_Color::onCreate() {
  object().get<engine::Text>()->setColour(colour() == 3   ? Display_3_FontColor
                                          : colour() == 2 ? Display_2_FontColor
                                                          : Display_1_FontColor);
}
