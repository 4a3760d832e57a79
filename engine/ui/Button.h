#pragma once

#include "engine/object/Bindings.h"
#include "engine/object/Event.h"
#include "engine/ui/Selectable.h"

namespace engine {

/// Something to tap. Its listeners get the button's object.
class Button : public Selectable, public PointerClickHandler, public SubmitHandler {
 public:
  Bindings onClick;
  Event<Ref<Object>> clicked;

  void onPointerClick(PointerEvent&) override { press(); }
  void onSubmit() override { press(); }

 private:
  void press();
};

}  // namespace engine
