#pragma once

#include <map>

#include "core/Engine.h"
#include "engine/ui/PointerEvent.h"
#include "playareas/garden/drawing/Painting.h"
#include "playareas/garden/drawing/Stroke.h"

class Duster;

/// The sheet of the garden's drawing board, on which a child paints, with as many fingers as it likes. The
/// painting is there again at the next visit. On an object with a RawImage as large as the sheet.
class TexturePainter : public Component,
                       public engine::PointerDownHandler,
                       public engine::PointerUpHandler,
                       public engine::DragHandler {
 public:
  // Of the template
  /// Slid out when somebody paints who hasn't chosen one.
  Ref<Object> firstPencil;
  Ref<Duster> duster;

  /// A pencil was tapped: it slides out, and paints from now on.
  void CycleToNextColor(Ref<Object> pencil);
  /// While the duster is in use, no pencil is out.
  void putPencilAway(bool away);

  /// The duster goes from one place to another, in layout units on the screen. Returns the colour that it has
  /// wiped off, if there was any.
  std::optional<std::uint32_t> wipe(Vec2 from, Vec2 to);
  bool isEmpty() const { return !painting_ || painting_->isEmpty(); }

  void onPointerDown(engine::PointerEvent& event) override;
  void onPointerUp(engine::PointerEvent& event) override;
  /// Who paints doesn't scroll the garden.
  void onDrag(engine::PointerEvent&) override {}

 protected:
  void onCreate() override;
  void onFrame() override;
  void onPause(bool paused) override;
  void onInactive() override;

 private:
  /// From a place on the screen to one on the sheet, counted in its dots.
  Vec2 onSheet(Vec2 place) const;
  void follow(int finger, Stroke& stroke);
  Sequence saveSoon();
  void save();
  void saveAtOnce();

  const Brush pencilBrush_{5}, dusterBrush_{25};
  std::optional<Painting> painting_;
  /// By their fingers
  std::map<int, Stroke> strokes_;
  Ref<Object> ActivePencil;
  std::uint32_t paintColor32_ = 0;
  int DusterHelpCounter = 0;
  /// There is something that the disk doesn't have yet.
  bool isUnsaved_ = false;
  std::shared_ptr<engine::PixelImage> copy_;
};
