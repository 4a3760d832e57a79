#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/render/PixelImage.h"
#include "engine/ui/CanvasDrawer.h"

namespace engine {

class Canvas;
class Layout;

/// The interface as a whole: canvases fill the screen, are laid out and drawn in order, and tell what lies
/// under a finger.
///
/// Three measures meet here. *Pixels* count from the screen's lower left corner, y up, as the input reports
/// them. *Layout units* count from the middle of the view, y up, as Placement::toScreen gives them. *World
/// units* are 64 layout units.
class Canvases {
 public:
  /// From the lowest up.
  static constexpr std::string_view layers[] = {"Default", "UI", "NewCC"};

  // The screen
  /// The part of the screen that the main camera fills, 0 0 1 1 being all of it; around it lie bars. Canvases
  /// and pointer positions follow it.
  Rect view() const { return view_; }
  void setView(Rect partOfScreen);
  /// What the bars show: an off-screen canvas, as large as the screen and below the view; none leaves them
  /// black.
  void setSurround(Ref<Canvas> canvas);
  float pixelsPerUnit() const { return pixelsPerUnit_; }

  // From one measure to another
  Vec2 toUnits(Vec2 pixels) const;
  Vec2 toPixels(Vec2 units) const;
  Vec3 toWorld(Vec2 pixels, float depth = 0) const;
  /// In the rectangle's own coordinates, pivot at 0; none when it is squashed to nothing.
  std::optional<Vec2> toLocal(Vec2 pixels, const Placement& rectangle) const;
  Vec2 fromLocal(Vec2 point, const Placement& rectangle) const;

  /// What a touch there hits: the highest graphic, as they are drawn, that takes touches.
  Ref<Graphic> topmost(Vec2 pixels);

  // Layout
  /// Lays out what has changed, and tells components of new sizes. Code that needs the result within its call
  /// may ask for it as well.
  void layOut();
  /// The same, and all groups and fitters at and below this object whether they have changed or not.
  void layOut(Object& object);
  /// The size that the content of this object asks for: its layout element, layout group, text or picture; 0
  /// when it has none.
  static Vec2 preferredSize(const Object& object);

  // Drawing
  /// On what the renderer draws on now.
  void draw();
  /// A picture of the screen.
  PixelImage capture();
  /// A picture of one canvas that isn't on the screen, a unit a pixel.
  PixelImage capture(Canvas& canvas, int width, int height);

  // For canvases and layouts
  void add(Canvas& canvas);
  /// A scaler, the view or the window has changed.
  void fitScreen();
  /// The order of drawing has changed, though the tree hasn't.
  void reorder() { drawer_.reorder(); }
  void drawAnew() { drawer_.drawAnew(); }
  void layOutSoon(Layout& layout);

 private:
  const Mesh& mesh();
  void drawSurround();
  void fit(Canvas& canvas);
  /// In pixels.
  Rect viewOnScreen() const;

  Rect view_{0, 0, 1, 1};
  Ref<Canvas> surround_;
  std::optional<CanvasDrawer> surroundDrawer_;
  Vec2 fittedTo_;
  float pixelsPerUnit_ = 1;
  std::vector<Ref<Canvas>> canvases_;
  std::vector<Ref<Layout>> due_;
  int layingOut_ = 0;
  CanvasDrawer drawer_;
};

Canvases& canvases();

}  // namespace engine
