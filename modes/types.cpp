#include "engine/object/Types.h"

#include "modes/learning/Multiplication_Mode.h"

void registerModeTypes(engine::Types& types) {
  types.add<Multiplication_Mode>("Multiplication_Mode")
      .inherit<DragAnswerRound>()
      .field("tras_Number", &Multiplication_Mode::tras_Number)
      .field("tras_Plus", &Multiplication_Mode::tras_Plus)
      .operation("onBottomPanelObjectClick", &Multiplication_Mode::onBottomPanelObjectClick)
      .operation("onBottomPanelAllObjectClick", &Multiplication_Mode::onBottomPanelAllObjectClick);
}
