#pragma once

#include "core/Engine.h"
#include "engine/ui/PointerEvent.h"

/// Where a tile belongs: it takes the one that carries its value, and says so when another is tried. Touched
/// without a tile, its question mark answers.
class DropZone : public Component,
                 public engine::PointerDownHandler,
                 public engine::PointerEnterHandler,
                 public engine::PointerExitHandler,
                 public engine::DropHandler {
 public:
  /// With the tile.
  static inline Event<Ref<Object>> OnResultSuccessfully;
  /// With the zone's own object.
  static inline Event<Ref<Object>> OnResultWrong;

  int finalResultValue = 0;

  void onPointerDown(engine::PointerEvent& event) override;
  void onPointerEnter(engine::PointerEvent& event) override;
  void onPointerExit(engine::PointerEvent& event) override;
  void onDrop(engine::PointerEvent& event) override;
};
