#pragma once

#include "engine/render/Picture.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// A picture on a canvas, or a plain coloured rectangle when it has none.
class Image : public Graphic {
 public:
  /// Whole stretches the picture over the rectangle; one with slice marks keeps its corners. Tiled repeats
  /// it. The others show a part that grows with the fill amount; the last two turn about the middle, from the
  /// top on.
  enum class Style { Whole, Tiled, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise };

  const Asset<Picture>& picture() const { return picture_; }
  void setPicture(Asset<Picture> picture);
  Style style() const { return style_; }
  void setStyle(Style style);
  /// Shown as large as fits without distortion.
  bool keepsAspect() const { return keepsAspect_; }
  void setKeepsAspect(bool on);
  /// 0 to 1.
  float fillAmount() const { return fillAmount_; }
  void setFillAmount(float amount);
  /// Gives the rectangle the picture's own size.
  void setNativeSize();

  void draw(Mesh& mesh, float pixelsPerUnit) override;
  Vec2 preferredSize() const override;

 protected:
  Crisp crisp() const override { return Crisp::Edges; }

 private:
  Asset<Picture> picture_;
  Style style_ = Style::Whole;
  bool keepsAspect_ = false;
  float fillAmount_ = 1;
};

}  // namespace engine
