#include "engine/object/Types.h"

#include "modes/learning/LearnTable_Gameplay_Mode.h"
#include "modes/learning/Multiplication_Mode.h"

void registerModeTypes(engine::Types& types) {
  using TableType = LearnTable_Gameplay_Mode::learnTableModeType;
  types.values<TableType>({{"Beginner", TableType::Beginner},
                           {"Intermediate", TableType::Intermediate},
                           {"Advanced", TableType::Advanced}});
  types.add<LearnTable_Gameplay_Mode>("LearnTable_Gameplay_Mode")
      .inherit<TileMode>()
      .field("learnTableType", &LearnTable_Gameplay_Mode::learnTableType);
  types.add<Multiplication_Mode>("Multiplication_Mode").inherit<DragAnswerRound>();
}
