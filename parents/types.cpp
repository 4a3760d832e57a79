#include "engine/object/Types.h"

#include "parents/ScrollPositionManager.h"
#include "parents/StoreEventManager.h"

void registerParentTypes(engine::Types& types) {
  types.add<StoreEventManager>("StoreEventManager");
  types.add<ScrollPositionManager>("ScrollPositionManager")
      .field("_mainContainer", &ScrollPositionManager::_mainContainer)
      .field("scrollArea_Container", &ScrollPositionManager::scrollArea_Container)
      .field("sectionHeaders", &ScrollPositionManager::sectionHeaders)
      .field("sectionButtons", &ScrollPositionManager::sectionButtons)
      .field("minSectionGap", &ScrollPositionManager::minSectionGap)
      .field("sixthButtonUpwardOffset", &ScrollPositionManager::sixthButtonUpwardOffset)
      .field("scrollRectToReset", &ScrollPositionManager::scrollRectToReset)
      .operation("CalculateAllPositions", &ScrollPositionManager::CalculateAllPositions)
      .operation("CalculateAllPositionsWithoutReset",
                 &ScrollPositionManager::CalculateAllPositionsWithoutReset);
}
