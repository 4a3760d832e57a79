#pragma once

#include "playareas/garden/GardenEggControl.h"
#include "playareas/garden/GardenStateInfo.h"

/// Three masks on their pegs. Somebody puts one on, sings the animal's song and its call, and hangs it back:
/// first the cow, then the duck and the pig in any order.
class AnimalMaskActivity : public GardenStateInfo {
 public:
  // Of the template: the masks at the stand, and who listens beside it
  Ref<Object> _cow, _ducky, _pig;
  Ref<GardenEggControl> listener;

 protected:
  Status status() const override { return Status::AnimalMaskActivity; }
  Sequence visit() override;
  bool sings() const override { return true; }
  void onEvent(const std::string& event) override;
  void reset() override;

 private:
  struct Animal {
    Ref<Object> mask;
    const char *song, *call;
  };
  Animal next();
  /// The mask flies out of his paw back to its peg.
  void hangUp();

  Ref<Object> worn_;
  /// Those still to come.
  std::vector<Animal> AnimalSelectablelst;
};
