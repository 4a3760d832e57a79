#include "engine/object/Types.h"

#include "modes/learning/LearnTable_Gameplay_Mode.h"
#include "modes/learning/Learning_Mode.h"
#include "modes/learning/Learning_Mode_Main_Object.h"
#include "modes/learning/Learning_Mode_Object.h"
#include "modes/learning/Multiplication_Mode.h"

namespace {

void registerGroups(engine::Types& types) {
  types.add<Learning_Object_Name>("Learning_Object_Name")
      .field("number", &Learning_Object_Name::number)
      .field("lstObjectDisplayName", &Learning_Object_Name::lstObjectDisplayName);
  types.add<LearningModeScriptable>("LearningModeScriptable")
      .items("row", &LearningModeScriptable::lstLearningObjectName);
  types.add<Learning_Mode>("Learning_Mode")
      .inherit<DragAnswerRound>()
      .field("learingModeScriptableData", &Learning_Mode::learingModeScriptableData);

  types.add<Learing_Main_Object_Details>("Learing_Main_Object_Details")
      .field("totalNumber", &Learing_Main_Object_Details::totalNumber)
      .field("objectScale", &Learing_Main_Object_Details::objectScale)
      .field("lstObjectPosition", &Learing_Main_Object_Details::lstObjectPosition);
  types.add<Learning_Mode_Main_Object>("Learning_Mode_Main_Object")
      .field("Object_Option", &Learning_Mode_Main_Object::Object_Option)
      .items("groups", &Learning_Mode_Main_Object::lstLearingMainObject);

  types.add<Learning_Object_Details>("Learning_Object_Details")
      .field("totalNumber", &Learning_Object_Details::totalNumber)
      .field("lstAlignmentData", &Learning_Object_Details::lstAlignmentData);
  types.add<Learning_Mode_Object>("Learning_Mode_Object")
      .field("flashMainAmount", &Learning_Mode_Object::flashMainAmount)
      .field("lstDisplaySprite", &Learning_Mode_Object::lstDisplaySprite)
      .items("things", &Learning_Mode_Object::lstObjectDetails)
      .operation("OnObjectClick", &Learning_Mode_Object::OnObjectClick)
      .operation("EnableObjectClick", &Learning_Mode_Object::EnableObjectClick)
      .operation("ShowObjectAnimation", &Learning_Mode_Object::ShowObjectAnimation)
      .operation("HelpAnimation", &Learning_Mode_Object::HelpAnimation);
}

}  // namespace

void registerModeTypes(engine::Types& types) {
  registerGroups(types);
  using TableType = LearnTable_Gameplay_Mode::learnTableModeType;
  types.values<TableType>({{"Beginner", TableType::Beginner},
                           {"Intermediate", TableType::Intermediate},
                           {"Advanced", TableType::Advanced}});
  types.add<LearnTable_Gameplay_Mode>("LearnTable_Gameplay_Mode")
      .inherit<TileMode>()
      .field("learnTableType", &LearnTable_Gameplay_Mode::learnTableType);
  types.add<Multiplication_Mode>("Multiplication_Mode").inherit<DragAnswerRound>();
}
