#pragma once

#include "playareas/garden/characters/CharacterDragControl.h"

/// Zorbi runs into the garden, greets the child and calls Pemmi.
class ZorbiDragControl : public CharacterDragControl {
 public:
  CharacterName characterName() const override { return CharacterName::Zorbi; }

 protected:
  Sequence intro() override;

 private:
  /// Moves on for so long, and the garden with him once he is in the picture.
  Sequence run(double time, float speed);
};
