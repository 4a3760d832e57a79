#pragma once

#include "engine/object/Object.h"

namespace engine {

/// Base of what arranges rectangles by rule: groups place children, a fitter sizes its own rectangle. It
/// works at the end of a frame in which something it depends on has changed, and only then, so that code may
/// move things about in between. Switched off or removed, it leaves everything where it is.
class Layout : public Component {
 public:
  /// Called by the canvases.
  virtual void layOut() = 0;
  /// Something it depends on has changed.
  void changed();

 protected:
  void onActive() override { changed(); }
  void onSizeChange() override { changed(); }
  void onChildrenChange() override { changed(); }

 private:
  friend class Canvases;
  bool due_ = false;
};

}  // namespace engine
