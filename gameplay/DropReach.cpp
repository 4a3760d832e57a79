#include "gameplay/DropReach.h"

#include "gameplay/GamePlayUI.h"

bool DropReach::covers(engine::Vec2 point) const {
  return GamePlayUI::Instance()->isDragObject && Image::covers(point);
}
