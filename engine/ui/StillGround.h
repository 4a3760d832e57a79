#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <utility>
#include <vector>

#include "engine/render/Mesh.h"

namespace engine {

class Texture;

/// What rests below all that moves, drawn once and kept as a picture of the whole target. Each of its tiles
/// goes by itself and holds as many items, counted from the lowest, as have rested there for a while: a
/// swaying tree costs the tiles that it sways over, and no others. Where all moves nothing is kept.
class StillGround {
 public:
  StillGround();
  ~StillGround();

  /// Another picture of the target begins.
  void begin() { ++now_; }
  /// Forgets everything; from now on the target has this size in pixels.
  void reset(Vec2 size);
  /// Only so many items, from the lowest, are still the same ones.
  void keepOrder(std::size_t count);
  /// An item looks different in this part of the target.
  void change(std::size_t item, Rect part);
  /// So much does that it isn't worth looking where.
  void changeAll();
  /// Whether what is drawn from it is out of date, asked once a picture.
  bool hasChanged() { return std::exchange(changed_, false); }

  /// Adds the parts of the picture that hold more than the items below the lowest one in sight.
  void addTo(Mesh& mesh, std::size_t lowest) const;
  /// Adds where in this part an item has to be drawn, since the picture doesn't hold it.
  void addOpen(std::size_t item, Rect part, std::vector<Rect>& open) const;

  /// Whether it is time to look for tiles to draw anew.
  bool isDue() const { return now_ >= next_; }
  /// Chooses some, few enough that no frame gets longer; false when there is nothing to gain. The items are
  /// given by the rectangles around them; those below the lowest are out of sight.
  bool choose(std::span<const Rect> items, std::size_t lowest);
  /// Adds where in this part an item belongs on the chosen tiles.
  void addChosen(std::size_t item, Rect part, std::vector<Rect>& chosen) const;
  /// Draws the chosen tiles: this is what belongs on them.
  void draw(const Mesh& mesh);

  /// For so many pictures an item that has changed is not on the ground.
  static constexpr long patience = 20;

 private:
  struct Tile {
    // So many items, from the lowest: on the picture, soon to be on it, and without one that changes.
    std::size_t kept = 0, chosen = 0, resting = 0;
    int layers = 0, gained = 0;  // of those that rest here: all, and those that the picture doesn't hold
    /// The lowest that has changed here lately.
    std::size_t moving = nobody;
    // Since when it has been that, when it changed last, and when any item did.
    long since = 0, last = 0, any = 0;
  };
  static constexpr std::size_t nobody = ~std::size_t{0};

  struct Range;
  template <class Act>
  void forEach(Rect part, Act act);
  template <class Holds>
  void addParts(Rect part, std::vector<Rect>& parts, Holds holds) const;
  const Tile& at(int column, int row) const {
    return tiles_[static_cast<std::size_t>(row) * static_cast<std::size_t>(columns_) +
                  static_cast<std::size_t>(column)];
  }

  Vec2 size_;
  int columns_ = 0, rows_ = 0;
  std::vector<Tile> tiles_;
  std::unique_ptr<const Texture> picture_;
  long now_ = 0, next_ = 0;  // pictures of the target; the one at which to look for tiles again
  long allChanged_ = 0;      // when so much changed that nobody looked where
  bool changed_ = false, empty_ = true;
};

}  // namespace engine
