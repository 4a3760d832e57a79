#pragma once

#include "core/Engine.h"
#include "engine/ui/Graphic.h"

/// Greys out an answer tile while an answer of the other kind is asked: a sign while it is a number's turn,
/// and the other way round.
class RuntimeShaderChange : public Component {
 public:
  engine::Material grayoutMaterial = engine::Material::grey();
  bool isCurrentSignObject = false, isText = false;

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void onCurrentAnsTypeChange(bool isNumberType);
};
