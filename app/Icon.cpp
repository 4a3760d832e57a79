/*
 * Draws the zorbi skeleton into a mesh and captures that as a square picture, which needs a
 * Runtime to exist already.
 */
#include "app/Icon.h"

#include "engine/animation/SkeletonData.h"
#include "engine/render/Renderer.h"

using namespace engine;

PixelImage gameIcon(int size) {
  // On the sheet that he is drawn on.
  constexpr Vec2 corner{92, 14};
  constexpr float width = 416;
  const Asset<SkeletonData> zorbi = resources().load<SkeletonData>("characters/zorbi");
  // A size of 128 gives a zoom of 128 / 416, about 0.31.
  const float zoom = static_cast<float>(size) / width;
  const Vec2 ground = (SkeletonData::ground - corner) * zoom;
  Mesh mesh;
  zorbi->draw(zorbi->pose(nullptr, 0), mesh, Affine{zoom, 0, 0, -zoom, ground.x, ground.y});
  return renderer().capture(size, size, [&] { renderer().draw(mesh); });
}
