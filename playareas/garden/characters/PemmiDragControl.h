#pragma once

#include "playareas/garden/characters/CharacterDragControl.h"

/// Pemmi stands waiting in the garden, and answers when Zorbi calls her.
class PemmiDragControl : public CharacterDragControl {
 public:
  CharacterName characterName() const override { return CharacterName::Pemmi; }

 protected:
  Sequence intro() override;
};
