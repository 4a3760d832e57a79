#include "engine/object/Types.h"

#include "parents/ScrollPositionManager.h"
#include "parents/StoreEventManager.h"

void registerParentTypes(engine::Types& types) {
  types.add<StoreEventManager>();
  types.add<ScrollPositionManager>()
      .fields<&ScrollPositionManager::_mainContainer, &ScrollPositionManager::scrollArea_Container,
              &ScrollPositionManager::sectionHeaders, &ScrollPositionManager::sectionButtons,
              &ScrollPositionManager::minSectionGap, &ScrollPositionManager::sixthButtonUpwardOffset,
              &ScrollPositionManager::scrollRectToReset>()
      .operations<&ScrollPositionManager::CalculateAllPositions,
                  &ScrollPositionManager::CalculateAllPositionsWithoutReset>();
}
