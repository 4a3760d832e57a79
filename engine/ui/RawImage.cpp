#include "engine/ui/RawImage.h"

#include "engine/ui/PictureMesh.h"

namespace engine {

void RawImage::setPicture(Asset<Picture> picture) {
  if (picture_ == picture) return;
  picture_ = std::move(picture);
  redraw();
}

void RawImage::setTexture(std::shared_ptr<const Texture> texture) {
  setPicture(texture ? Asset<Picture>(std::make_shared<const Picture>("", std::move(texture))) : nullptr);
}

void RawImage::setWindow(Rect window) {
  if (std::exchange(window_, window) != window) redraw();
}

void RawImage::draw(Mesh& mesh, float) {
  const Rect room = placement().rect();
  if (!picture_) return mesh.quad(nullptr, room, {});
  for (const Material::Pass& pass : material().value_or(Material()).passes())
    if (pass.colour != Rgba{0, 0, 0, 0}) addRepeated(mesh, {*picture_, pass}, window_, room);
}

}  // namespace engine
