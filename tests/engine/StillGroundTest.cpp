// What rests below all that moves is drawn once: it costs less, and nobody sees that.
#include "tests/Fixture.h"

#include "engine/object/Random.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasDrawer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"

using namespace engine;

class StillGroundTest : public EngineTest {
 protected:
  int width = 300, height = 200;

  StillGroundTest() {
    canvas = Object::make("canvas");
    canvas->add<Canvas>();
    for (int i = 0; i < 60; ++i) add();
  }
  float number(int most) { return static_cast<float>(chance.whole(-most, most)); }
  Object& add() {
    Object& made = *Object::make("part", canvas.get());
    made.add<RawImage>().setColour({chance.real(), chance.real(), chance.real(), chance.coin() ? 1 : .5f});
    made.placement().setSizeDelta({90 + number(60), 70 + number(50)});
    made.placement().setAnchoredPosition({number(150), number(100)});
    made.placement().setRotation(chance.coin() ? 0 : number(90));
    return made;
  }
  Object& part(int number) const { return *canvas->children()[static_cast<std::size_t>(number)]; }

  /// The next picture, as the screen draws it.
  PixelImage draw(CanvasDrawer& drawer) {
    return renderer().capture(
        width, height,
        [&] {
          const Mesh& mesh =
              drawer.mesh({1, 0, 0, -1, static_cast<float>(width) / 2, static_cast<float>(height) / 2},
                          {static_cast<float>(width), static_cast<float>(height)});
          corners = mesh.vertices.size();
          lowest = mesh.runs.front().texture;
          renderer().draw(mesh);
          drawer.keepStill();
        },
        {0, 0, 0});
  }
  /// Pixels that anybody could tell from those of a game that draws everything anew.
  long wrong(const PixelImage& seen) {
    CanvasDrawer anew;
    const PixelImage right = draw(anew);
    const auto differs = [](std::uint32_t a, std::uint32_t b) {
      for (int shift = 0; shift < 32; shift += 8)
        if (std::abs(static_cast<int>(a >> shift & 255) - static_cast<int>(b >> shift & 255)) > 2)
          return true;
      return false;
    };
    long count = 0;
    for (std::size_t i = 0; i < seen.pixels.size(); ++i) count += differs(seen.pixels[i], right.pixels[i]);
    return count;
  }

  Random chance{7};
  Ref<Object> canvas;
  CanvasDrawer drawer;
  std::size_t corners = 0;
  const Texture* lowest = nullptr;
};

TEST_F(StillGroundTest, WhatRestsIsDrawnOnceUntilItChanges) {
  const auto texture = std::make_shared<Texture>(1, 1);
  const auto paint = [&](std::uint32_t colour) { texture->write(0, 0, 1, 1, std::span(&colour, 1)); };
  paint(0xff0000ff);
  part(20).get<RawImage>()->setTexture(texture);
  Ref<Object> popup;
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"nothing", [] {}},
      {"one moves away",
       [&] {
         part(5).placement().setAnchoredPosition({100, 60});
       }},
      {"one fades", [&] { part(8).get<RawImage>()->setAlpha(.3f); }},
      {"somebody paints on a texture", [&] { paint(0xff00ff00); }},
      {"the graphics card forgets what was drawn",
       [&] {
         draw(drawer);
         renderer().drawOn(*lowest, [] {}, {1, 0, 1});
         drawer.drawAnew();
       }},
      {"a popup opens", [&] { popup = add(); }},
      {"it closes", [&] { destroyNow(*popup); }},
      {"what lies on top moves away",
       [&] {
         part(59).placement().setAnchoredPosition({-90, 30});
       }},
      {"one comes to lie above", [&] { part(3).setSiblingIndex(40); }},
      {"one is cut", [&] { part(12).setParent(&part(30)), part(29).add<Mask>(); }},
      {"the cut moves",
       [&] {
         part(29).placement().setAnchoredPosition({-50, 20});
       }},
      {"all fade", [&] { canvas->add<CanvasGroup>().setAlpha(.7f); }},
  };
  for (const auto& [what, change] : changes) {
    change();
    for (int picture = 0; picture < 80; ++picture) {
      // One sways all the time.
      part(25).placement().setRotation(static_cast<float>(picture % 20));
      const PixelImage seen = draw(drawer);
      const std::size_t drawn = corners;
      if (picture % 9 == 0 || picture == 79) {
        ASSERT_LT(wrong(seen), 10) << what << ", picture " << picture
                                   << "; turned edges may run one pixel further";
      }
      if (picture == 79) {
        EXPECT_LT(drawn, corners) << what;
      }
    }
  }
}

/// One corner beyond the edge of a texture, be it by a rounding error, and the whole picture is refused.
TEST_F(StillGroundTest, ItReachesTheEdgeOfTheWindowFromAnywhere) {
  constexpr float tile = 32;
  for (const auto& [w, h] : {std::pair(1920, 1080), {891, 501}}) {
    SCOPED_TRACE(w);
    width = w, height = h;
    for (const int above : {58, 59}) {
      part(above).placement().setSizeDelta({2000, 1200});
      part(above).placement().setRotation(0);
      part(above).get<RawImage>()->setAlpha(.5f);
    }
    CanvasDrawer ground;
    for (int picture = 0; picture < 80; ++picture) {
      // At the left something moves in each row of tiles, one tile further than in the row above.
      for (int row = 0; row < 20; ++row) {
        const float length = tile * static_cast<float>(row + 1) - 4;
        Placement& moving = part(row).placement();
        moving.setRotation(0);
        moving.setSizeDelta({length, tile / 2});
        moving.setAnchoredPosition(
            {(length - static_cast<float>(w)) / 2 + 1 + static_cast<float>(picture % 2),
             (static_cast<float>(h) - tile) / 2 - tile * static_cast<float>(row)});
      }
      const PixelImage seen = draw(ground);
      if (picture < 79) continue;
      EXPECT_LT(wrong(seen), 100);
    }
  }
}
