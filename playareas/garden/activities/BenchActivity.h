#pragma once

#include "engine/animation/Animator.h"
#include "playareas/garden/GardenStateInfo.h"

/// The bench: he nods off, a feather tickles him, and he sneezes so that the bench hops, the tree behind it
/// loses its leaves and the bird looks out of its house. Who was that?
class BenchActivity : public GardenStateInfo {
 public:
  // Of the template
  Ref<engine::Animator> bench, bird;
  Ref<Object> tree;

  /// With the bird house.
  void comeIntoView() override;

 protected:
  Status status() const override { return Status::BenchActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override;

 private:
  void sneeze();
};
