#include "parents/about/Sharing.h"

#include "parents/panel/Setting_Panel_New.h"
#include "profiles/sharing/NativeShareController.h"

engine::Sequence shareAsGrownUp(GrownUpGate::Place place) {
  co_await engine::seconds(0.4);
  if (Setting_Panel_New::Instance())
    NativeShareController::Instance()->onNativeShareWithImage("");
  else
    GrownUpGate::open(place);
}
