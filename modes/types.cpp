#include "engine/object/Types.h"

#include "modes/learning/Multiplication_Mode.h"

void registerModeTypes(engine::Types& types) {
  types.add<Multiplication_Mode>("Multiplication_Mode").inherit<DragAnswerRound>();
}
