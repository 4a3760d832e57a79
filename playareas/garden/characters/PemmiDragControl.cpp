#include "playareas/garden/characters/PemmiDragControl.h"

using engine::seconds;

namespace {

/// Zorbi is on his way to her, and hasn't called yet.
bool isComing() {
  const Ref<ICharacter> zorbi = ICharacter::find(CharacterName::Zorbi);
  return zorbi && zorbi->CurrentStatus() == Status::Intro &&
         zorbi->CharcterSkeleton().current().name != "Vocals/Zo_Hey_Pemmi";
}

}  // namespace

Sequence PemmiDragControl::intro() {
  for (const std::string look : {"_P", "_EB", "", "_R"}) {
    const double length = play("Look_Right/Zo_N_Look_Right" + look);
    co_await seconds(length);
  }
  while (isComing()) co_await seconds(play("Idle"));
  if (const Ref<ICharacter> zorbi = ICharacter::find(CharacterName::Zorbi);
      zorbi && zorbi->CurrentStatus() == Status::Intro) {
    co_await seconds(play("Vocals/Zo_Hey_Pemmi"));
    co_await seconds(play("Vocals/Zo_yes_Zorbi _PEMMI"));
  }
  standInGarden();
}
