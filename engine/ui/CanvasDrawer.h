#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/ui/Clipping.h"
#include "engine/ui/Graphic.h"

namespace engine {

class Canvas;
class CanvasGroup;
class Mask;
class StillGround;

/// What is seen, in the order in which it is drawn, as one mesh. The order is worked out anew when the tree
/// changes, the mesh when something on it does; on a still screen both are kept. What large pictures hide,
/// such as the landscape behind a board, isn't drawn, and what moves behind a screen that covers all isn't
/// even looked at. What rests below all that moves is drawn once.
class CanvasDrawer {
 public:
  /// Everything on the screen, or one canvas alone that is off it.
  explicit CanvasDrawer(Canvas* alone = nullptr);
  ~CanvasDrawer();

  /// `toTarget` places layout units on a target of that size, in pixels from its upper left corner, y down.
  const Mesh& mesh(const Affine& toTarget, Vec2 targetSize);
  /// Draws some of what rests once more, for the pictures to come. For a target that is black at first.
  void keepStill();
  /// The highest graphic at this point that takes touches; in layout units from the middle of the view.
  Ref<Graphic> topmost(Vec2 point);
  /// The order has changed though the tree hasn't.
  void reorder() { ordered_ = false; }
  /// The graphics side has forgotten what was drawn for later pictures.
  void drawAnew();

 private:
  struct Item {
    Ref<Graphic> graphic;
    std::int64_t sorting = 0;
    int group = -1, mask = -1;  // the nearest above, in the lists below
    bool touchable = false;
    Colour colour;               // as last drawn, with all groups' alphas
    long rest = -1;              // pictures since it last changed; less than none for what is new
    Rect box = {};               // on the target; without a size when nothing of it is in sight
    std::uint32_t textures = 0;  // the sum of their versions
  };
  /// An item that has changed, and the part of the target where it has rested before.
  struct Move {
    std::size_t item;
    Rect from;
  };
  struct Group {
    Ref<CanvasGroup> group;
    int above = -1;
    float alpha = 1;
  };
  struct Cut {
    Ref<Mask> mask;
    int above = -1;
    std::uint32_t placeVersion = 0;
    bool moved = false;  // or one above it
    std::array<HalfPlane, 4> edges;
    std::optional<Rect> upright;  // on the target, unless it is turned
  };
  /// A part of the target, on whole pixels, where an item hides all that was drawn before it.
  struct Cover {
    const Item* item;
    Rect part;
  };
  /// What holds for an object and for those below it.
  struct Context {
    std::int64_t sorting = 0;
    int lift = 0;
    int group = -1, mask = -1;
    bool touchable = false;
  };
  /// What a component is to the drawer; asked once a type, since the tree is walked often.
  enum class Part { Other, Canvas, Group, Mask, Shadow, Outline, Graphic };

  void order();
  void recognise(const std::vector<Item>& items, const std::vector<Cut>& masks);
  void collect(const Object& object, Context context);
  bool enter(const Object& object, Context& context);
  Part partOf(const Component& component);

  void refreshGroups();
  bool refreshMasks(bool all);
  bool refreshItems(bool all);
  bool refresh(Item& item);
  void follow(std::span<const Move> moves);
  bool redraw(Graphic& graphic);
  Affine placeOf(const Graphic& graphic) const;
  static Affine crisp(const Graphic& graphic, Affine place);
  Rect boxOf(const Item& item) const;
  void place(const Item& item);
  void place(const Item& item, std::span<const Rect> parts, Mesh& into);
  void cutByMasks(const Item& item);

  bool hidesAll(const Item& item) const;
  void findCovers();
  Rect coveredBy(const Item& item) const;
  static void load(const Item& item);
  bool findHidden(const Item& item, Rect box);
  void cutHidden();

  Ref<Canvas> alone_;
  bool ordered_ = false, reordered_ = false;  // and not yet drawn so
  std::uint32_t structure_ = 0;
  std::unordered_map<const TypeInfo*, Part> parts_;
  std::vector<Item> items_;
  std::size_t lowest_ = 0;  // of the items that may be seen; one that hides all below it
  std::vector<Group> groups_;
  std::vector<Cut> masks_;

  Affine toTarget_;
  Vec2 targetSize_;
  Mesh mesh_, placed_, left_;
  std::vector<HalfPlane> lines_;
  std::vector<Cover> covers_;
  std::vector<Rect> hidden_, open_;  // of the item that is being placed
  std::unique_ptr<StillGround> ground_;
  std::vector<Rect> boxes_;  // of all items, for the ground
  std::vector<Move> moves_;
};

}  // namespace engine
