#include "engine/object/Types.h"

#include "modes/learning/CountBy_Colours.h"
#include "modes/learning/CountBy_Mode.h"
#include "modes/learning/Multiplication_Mode.h"

void registerModeTypes(engine::Types& types) {
  types.add<CountBy_Mode>("CountBy_Mode")
      .inherit<TileMode>()
      .field("TopPanel_Clone", &CountBy_Mode::TopPanel_Clone)
      .field("CountBy_Result", &CountBy_Mode::CountBy_Result)
      .field("FlowerShow", &CountBy_Mode::FlowerShow)
      .field("FlowerOpenClose", &CountBy_Mode::FlowerOpenClose)
      .operation("FlowerParticles", &CountBy_Mode::FlowerParticles)
      .operation("onLeafClick", &CountBy_Mode::onLeafClick);
  types.add<CountBy_Mode_Font_Color>("CountBy_Mode_Font_Color")
      .field("Display_1_FontColor", &CountBy_Mode_Font_Color::Display_1_FontColor)
      .field("Display_2_FontColor", &CountBy_Mode_Font_Color::Display_2_FontColor)
      .field("Display_3_FontColor", &CountBy_Mode_Font_Color::Display_3_FontColor);
  types.add<CountBy_Mode_Image_Changes>("CountBy_Mode_Image_Changes")
      .field("Display_1_Image", &CountBy_Mode_Image_Changes::Display_1_Image)
      .field("Display_2_Image", &CountBy_Mode_Image_Changes::Display_2_Image)
      .field("Display_3_Image", &CountBy_Mode_Image_Changes::Display_3_Image);
  types.add<Multiplication_Mode>("Multiplication_Mode").inherit<DragAnswerRound>();
}
