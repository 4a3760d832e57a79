#include "engine/object/Types.h"

#include "parents/StoreEventManager.h"
#include "parents/gate/ModifyGrownUpScreen.h"
#include "parents/gate/NumberPad.h"
#include "parents/gate/ParentSectionScript.h"
#include "parents/screens/ScrollPositionManager.h"

void registerParentTypes(engine::Types& types) {
  types.add<StoreEventManager>();
  types.add<NumberPad>();
  types.add<ParentSectionScript>()
      .fields<&ParentSectionScript::UserGuide, &ParentSectionScript::RandomPassword,
              &ParentSectionScript::NewInput, &ParentSectionScript::MiniText,
              &ParentSectionScript::passwordText, &ParentSectionScript::PasswordContent,
              &ParentSectionScript::InputBack, &ParentSectionScript::Father, &ParentSectionScript::Mother>()
      .operations<&ParentSectionScript::OnNumberClick, &ParentSectionScript::OnInputBack,
                  &ParentSectionScript::OnCloseButtonPressed, &ParentSectionScript::leave>();
  types.add<ModifyGrownUpScreen>()
      .fields<&ModifyGrownUpScreen::defaultoption, &ModifyGrownUpScreen::add, &ModifyGrownUpScreen::sub,
              &ModifyGrownUpScreen::mul, &ModifyGrownUpScreen::Numbers, &ModifyGrownUpScreen::numbersChild>()
      .operations<&ModifyGrownUpScreen::onDefaultSelect, &ModifyGrownUpScreen::onAddSelect,
                  &ModifyGrownUpScreen::onSubSelect, &ModifyGrownUpScreen::onMulSelect,
                  &ModifyGrownUpScreen::onCloseButtonClick, &ModifyGrownUpScreen::closePopup>();
  types.add<ScrollPositionManager>()
      .fields<&ScrollPositionManager::_mainContainer, &ScrollPositionManager::scrollArea_Container,
              &ScrollPositionManager::sectionHeaders, &ScrollPositionManager::sectionButtons,
              &ScrollPositionManager::minSectionGap, &ScrollPositionManager::sixthButtonUpwardOffset,
              &ScrollPositionManager::scrollRectToReset>()
      .operations<&ScrollPositionManager::CalculateAllPositions,
                  &ScrollPositionManager::CalculateAllPositionsWithoutReset>();
}
