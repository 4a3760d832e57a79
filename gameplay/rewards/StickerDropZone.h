#pragma once

#include "core/Engine.h"

/// Where a StickerDraggable can be let go: its object's rectangle takes the one that carries its value.
class StickerDropZone : public Component {
 public:
  /// With the item and the target.
  static inline Event<Ref<Object>, Ref<Object>> OnResultSuccessfully, OnResultWrong;

  /// Without one, nothing fits.
  std::string dragDropValue;

  void PostObjectMatched(Object& DragStartObj);
};
