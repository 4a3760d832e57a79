/*
 * Flattens the object tree into one sorted list of graphics, builds a single mesh from it and
 * finds the graphic under a point. order() fills the lists of items, groups and masks, which refer
 * to each other by index. mesh() brings groups and masks up to date before the items, which read
 * both, and builds the mesh anew only if something changed. Each item from lowest_ up is then
 * placed, cut by its masks and by what hides it. keepStill() works with the boxes and rest counts
 * that mesh() leaves behind, so it belongs after it.
 */
#include "engine/ui/CanvasDrawer.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Log.h"
#include "engine/object/World.h"
#include "engine/render/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/StillGround.h"
#include "engine/ui/Storey.h"
#include "engine/ui/TouchedAsDrawn.h"

namespace engine {

CanvasDrawer::CanvasDrawer(Canvas* alone) : alone_(alone), ground_(std::make_unique<StillGround>()) {}
CanvasDrawer::~CanvasDrawer() = default;

// The order of drawing

namespace {

// The order, and the lift added later, each stay within 2^31 either way, so steps of 2^33 keep the
// layers apart. Rank 1 with order -5 gives 8589934587, still above any order in rank 0. An unknown
// layer counts as the first.
std::int64_t sortingOf(const Canvas& canvas) {
  const auto layer = std::find(std::begin(Canvases::layers), std::end(Canvases::layers), canvas.layer());
  const std::int64_t rank = layer == std::end(Canvases::layers) ? 0 : layer - std::begin(Canvases::layers);
  return rank * (std::int64_t{1} << 33) + canvas.order();
}

}  // namespace

CanvasDrawer::Part CanvasDrawer::partOf(const Component& component) {
  const auto [known, isNew] = parts_.try_emplace(&component.type(), Part::Other);
  if (isNew) {
    // Later tests overwrite earlier ones, so a shadow that is also a Graphic ends up as Shadow.
    // The answer is kept by type and mustn't depend on the state of one component.
    if (dynamic_cast<const Graphic*>(&component)) known->second = Part::Graphic;
    if (dynamic_cast<const Outline*>(&component)) known->second = Part::Outline;
    if (dynamic_cast<const Shadow*>(&component)) known->second = Part::Shadow;
    if (dynamic_cast<const Canvas*>(&component)) known->second = Part::Canvas;
    if (dynamic_cast<const CanvasGroup*>(&component)) known->second = Part::Group;
    if (dynamic_cast<const Mask*>(&component)) known->second = Part::Mask;
  }
  return known->second;
}

void CanvasDrawer::order() {
  structure_ = world().structureVersion();
  ordered_ = true;
  reordered_ = true;
  // The old lists are set aside for recognise(), and the walk starts with empty ones.
  const std::vector<Item> items = std::exchange(items_, {});
  const std::vector<Cut> masks = std::exchange(masks_, {});
  groups_.clear();
  if (alone_) {
    collect(alone_->object(), {});
  } else {
    for (const Scene* scene : {&world().scene(), &world().kept()})
      for (const auto& root : scene->roots()) collect(*root, {});
  }
  // Items of equal sorting keep the order of the walk, hence the stable sort: parents before
  // children, earlier siblings before later ones.
  const auto below = [](const Item& a, const Item& b) { return a.sorting < b.sorting; };
  if (!std::is_sorted(items_.begin(), items_.end(), below))
    std::stable_sort(items_.begin(), items_.end(), below);
  recognise(items, masks);
}

/// Most of what there was before the order was worked out anew still rests where it did.
void CanvasDrawer::recognise(const std::vector<Item>& items, const std::vector<Cut>& masks) {
  // Only an unbroken run from the start is carried over, because `above` and the items' `mask` are
  // indices and mean the same only while all before them match. A mask that isn't recognised keeps
  // version 0, so refreshMasks() works it out and marks it as moved.
  for (std::size_t i = 0; i < std::min(masks.size(), masks_.size()); ++i) {
    if (masks_[i].mask != masks[i].mask || masks_[i].above != masks[i].above) break;
    masks_[i] = masks[i];
  }
  std::size_t same = 0;
  for (; same < std::min(items.size(), items_.size()); ++same) {
    Item& item = items_[same];
    const Item& before = items[same];
    // From the first difference on, items keep a rest of -1 and count as changed: a graphic
    // inserted at index 3 renews everything from 3 up. The group isn't compared, since refresh()
    // notices its effect in the colour.
    if (item.graphic != before.graphic || item.mask != before.mask) break;
    item.colour = before.colour;
    item.rest = before.rest;
    item.box = before.box;
    item.textures = before.textures;
  }
  ground_->keepOrder(same);
}

/// Takes in what the object's own canvas and groups change; false when nothing of it is seen.
bool CanvasDrawer::enter(const Object& object, Context& context) {
  for (const auto& component : object.componentList()) {
    const Part part = partOf(*component);
    if (part == Part::Canvas && !component->doomed()) {
      auto& canvas = static_cast<Canvas&>(*component);
      // False drops the whole branch, not just this object. A canvas off the screen is let in only
      // by the drawer made for it.
      if (!canvas.enabled() || (canvas.offScreen() && alone_ != &canvas)) return false;
      const Ref<Raycaster> raycaster = object.get<Raycaster>();
      // Set afresh by each canvas rather than inherited, so a nested canvas without a raycaster
      // takes no touches even if the one above has one.
      context.touchable = raycaster && raycaster->enabled();
      if (const Ref<Storey> storey = object.get<Storey>()) context.lift += storey->lift();
      // A nested canvas that doesn't override keeps the inherited sorting and mask. Its lift stays
      // in the context and counts for the next overriding canvas below it.
      if (!canvas.overridesSorting() && !canvas.isTop()) continue;
      context.sorting = sortingOf(canvas) + context.lift;
      context.mask = -1;
    } else if (part == Part::Group && component->active()) {
      // A group enters the list before anything below it, so `above` is a smaller index than its
      // own. refreshGroups() relies on that.
      groups_.push_back({static_cast<CanvasGroup&>(*component), context.group});
      context.group = static_cast<int>(groups_.size()) - 1;
    }
  }
  return true;
}

// The context is passed by value: what enter() and the masks change here reaches the children but
// not the siblings.
void CanvasDrawer::collect(const Object& object, Context context) {
  if (!object.activeInHierarchy() || object.doomed() || !enter(object, context)) return;
  // Shadows and outlines stand behind what they belong to, in whatever order they were added.
  const auto isSeen = [this](const auto& c) { return partOf(*c) == Part::Graphic && c->active(); };
  // An object with shadows or outlines but no active graphic adds nothing.
  const auto& components = object.componentList();
  if (std::any_of(components.begin(), components.end(), isSeen))
    for (const Part wanted : {Part::Shadow, Part::Outline, Part::Graphic})
      for (const auto& component : components)
        if (partOf(*component) == wanted && component->active())
          items_.push_back({static_cast<Graphic&>(*component),
                            context.sorting,
                            context.group,
                            context.mask,
                            context.touchable,
                            {}});
  // Masks come after the object's own graphics, which therefore aren't cut by them; only the
  // children are. Several masks on one object form a chain through `above`.
  for (const auto& component : object.componentList())
    if (partOf(*component) == Part::Mask && component->active()) {
      masks_.push_back({static_cast<Mask&>(*component), context.mask, 0, false, {}, {}});
      context.mask = static_cast<int>(masks_.size()) - 1;
    }
  for (const auto& child : object.childList()) collect(*child, context);
}

Ref<Graphic> CanvasDrawer::topmost(Vec2 point) {
  if (!ordered_ || structure_ != world().structureVersion()) order();
  // A placement squashed to nothing has no way back from screen to local points, so it counts as
  // not touched.
  const auto under = [point](const Placement& placement, auto&& covers) {
    return std::abs(placement.toScreen().determinant()) > 1e-9f && covers(placement.fromScreen(point));
  };
  // True means the touch goes on to what lies lower. One group in the chain that doesn't block is
  // enough, and so is one mask that the point lies outside of. Graphics that aren't clipped ignore
  // the masks.
  const auto passes = [&](const Item& item) {
    for (int i = item.group; i >= 0; i = groups_[static_cast<std::size_t>(i)].above)
      if (!groups_[static_cast<std::size_t>(i)].group->blocksTouches()) return true;
    if (!item.graphic->clipped()) return false;
    for (int i = item.mask; i >= 0; i = masks_[static_cast<std::size_t>(i)].above) {
      const Placement& cut = masks_[static_cast<std::size_t>(i)].mask->placement();
      if (!under(cut, [&](Vec2 p) { return cut.rect().contains(p); })) return true;
    }
    return false;
  };
  for (auto item = items_.rbegin(); item != items_.rend(); ++item) {
    Graphic& graphic = *item->graphic;
    if (!item->touchable || !graphic.takesTouches()) continue;
    const auto takes = [&](Vec2 p) { return graphic.covers(p) && !TouchedAsDrawn::letsThrough(graphic, p); };
    if (under(graphic.placement(), takes) && !passes(*item)) return item->graphic;
  }
  return nullptr;
}

// The mesh

void CanvasDrawer::drawAnew() {
  ground_->reset({});
  // No target with a size equals this, so the next mesh() takes everything as changed.
  targetSize_ = {};
}

const Mesh& CanvasDrawer::mesh(const Affine& toTarget, Vec2 targetSize) {
  const bool isElsewhere = toTarget != toTarget_ || targetSize != targetSize_;
  toTarget_ = toTarget;
  targetSize_ = targetSize;
  ground_->begin();
  if (isElsewhere) ground_->reset(targetSize);
  if (!ordered_ || structure_ != world().structureVersion()) order();
  // A touch may have asked for the new order first.
  bool changed = std::exchange(reordered_, false) || isElsewhere;
  refreshGroups();
  // Every refresh has to run even when a change is already known, since each also stores the
  // versions that the next picture is compared with.
  if (refreshMasks(isElsewhere)) changed = true;
  if (refreshItems(isElsewhere)) changed = true;
  if (ground_->hasChanged()) changed = true;
  // Versions and rest counts are up to date by now, so the mesh of the last picture can be given
  // out again.
  if (!changed) return mesh_;
  findCovers();
  mesh_.clear();
  ground_->addTo(mesh_, lowest_);
  mesh_.endPiece();
  for (std::size_t i = 0; i < items_.size(); ++i) {
    // Below lowest_ nothing is seen, and items only get their textures loaded.
    i < lowest_ ? load(items_[i]) : place(items_[i]);
    mesh_.endPiece();
  }
  mesh_.gather();
  return mesh_;
}

/// From the highest down, until one hides all the others.
bool CanvasDrawer::refreshItems(bool all) {
  bool changed = false;
  moves_.clear();
  std::size_t lowest = items_.size();
  while (lowest > 0) {
    Item& item = items_[--lowest];
    const bool isCutAnew = item.mask >= 0 && masks_[static_cast<std::size_t>(item.mask)].moved;
    // refresh() stands first so that it runs whatever the other conditions say.
    if (refresh(item) || item.rest < 0 || isCutAnew || all) {
      changed = true;
      // Only an item that rested longer than the ground's patience can be part of the ground, so
      // only then does its old box matter. It must be read before the new one replaces it.
      moves_.push_back({lowest, item.rest > StillGround::patience ? item.box : Rect{}});
      item.rest = 0;
      item.box = boxOf(item);
    } else {
      ++item.rest;
    }
    // Items further down aren't touched and keep their old versions. Once they come into sight
    // again, refresh() finds the difference.
    if (hidesAll(item)) break;
  }
  // Has to be set before follow(), which counts the items from lowest_ up.
  if (std::exchange(lowest_, lowest) != lowest) changed = true;
  follow(moves_);
  return changed;
}

// One pass is enough, as the groups above come earlier in the list: a group of .5 inside another
// of .5 ends at .25.
void CanvasDrawer::refreshGroups() {
  // A group stands behind those above it.
  for (Group& group : groups_)
    group.alpha =
        group.group->alpha() * (group.above < 0 ? 1 : groups_[static_cast<std::size_t>(group.above)].alpha);
}

namespace {

float areaOf(Rect rect) { return rect.width * rect.height; }

bool liesIn(Rect inner, Rect outer) {
  return inner.x >= outer.x && inner.y >= outer.y && inner.right() <= outer.right() &&
         inner.top() <= outer.top();
}

/// Squashed to nothing: not even the thinnest line is left.
bool isNothing(const Affine& place) { return std::abs(place.determinant()) < 1e-6f; }

// Mirrored or upside down isn't turned, as the sides stay upright. A quarter turn is, though its
// sides are upright too.
bool isTurned(const Affine& place) { return std::abs(place.b) > 1e-5f || std::abs(place.c) > 1e-5f; }

/// The smallest upright rectangle around a placed one.
Rect around(const Affine& place, Rect rect) {
  // A quarter turn (a 0, b 1, c -1, d 0) makes 10 by 4 into 4 by 10.
  const Vec2 middle = place.apply(rect.center());
  const float width = std::abs(place.a) * rect.width + std::abs(place.c) * rect.height;
  const float height = std::abs(place.b) * rect.width + std::abs(place.d) * rect.height;
  return {middle.x - width / 2, middle.y - height / 2, width, height};
}

}  // namespace

bool CanvasDrawer::refreshMasks(bool all) {
  bool changed = false;
  for (Cut& cut : masks_) {
    const Placement& placement = cut.mask->placement();
    const std::uint32_t version = placement.version() + 1;  // 0 is never drawn
    // Masks above come first in the list, so a move passes down the whole chain in one go. Items
    // look only at their nearest mask for it.
    cut.moved =
        version != cut.placeVersion || (cut.above >= 0 && masks_[static_cast<std::size_t>(cut.above)].moved);
    if (!all && version == cut.placeVersion) continue;
    cut.placeVersion = version;
    changed = true;
    const Affine place = toTarget_ * placement.toScreen();
    const Rect rect = placement.rect();
    const Vec2 corners[] = {place.apply(rect.min()), place.apply({rect.x, rect.top()}),
                            place.apply({rect.right(), rect.top()}), place.apply({rect.right(), rect.y})};
    const Vec2 middle = place.apply(rect.center());
    cut.upright = isTurned(place) ? std::nullopt : std::optional(around(place, rect));
    if (isNothing(place) || rect.width * rect.height == 0) {
      // This half plane has a distance of -1 everywhere, so everything lies outside and
      // cutByMasks() leaves nothing.
      cut.edges.fill({0, 0, -1});
      continue;
    }
    // The middle tells which side of an edge is inside, since the corners run the other way round
    // on a mirrored mask.
    for (std::size_t i = 0; i < 4; ++i)
      cut.edges[i] = HalfPlane::through(corners[i], corners[(i + 1) % 4], middle);
  }
  return changed;
}

bool CanvasDrawer::refresh(Item& item) {
  Graphic& graphic = *item.graphic;
  Graphic::Drawn& drawn = graphic.drawn_;
  // Counted from 1, so that 0 is never drawn.
  const std::uint32_t version = graphic.placement().version() + 1;
  // The first picture of a graphic counts as moved but not as moving. When a movement ends,
  // `moving` changes once more, which gives one further picture with crisp edges and the right
  // fineness.
  const bool moved = version != drawn.placeVersion;
  const bool moving = moved && drawn.placeVersion != 0;
  bool changed = moved || moving != drawn.moving;
  drawn.placeVersion = version;
  drawn.moving = moving;
  Colour colour = graphic.shownColour();
  if (item.group >= 0) colour.a *= groups_[static_cast<std::size_t>(item.group)].alpha;
  if (std::exchange(item.colour, colour) != colour) changed = true;
  // What can't be seen gets no new triangles. It stays stale until its alpha rises.
  if (colour.a <= 0) return changed;
  if (redraw(graphic)) changed = true;
  std::uint32_t textures = 0;
  for (const Mesh::Run& run : drawn.mesh.runs)
    if (run.texture) textures += run.texture->version();
  // The exchange comes first, so the new sum is stored even when a change is already known.
  return std::exchange(item.textures, textures) != textures || changed;
}

/// Tells the ground which parts of the target look different.
void CanvasDrawer::follow(std::span<const Move> moves) {
  // Beyond two fifths of the items in sight, single areas aren't worth following: of 50 items, 20
  // are still followed one by one, 21 are not.
  if (moves.size() * 5 > (items_.size() - lowest_) * 2) return ground_->changeAll();
  for (const Move& move : moves) {
    ground_->change(move.item, move.from);
    const Item& item = items_[move.item];
    // An item that has gone out of sight changes only the place where it was.
    if (areaOf(item.box) <= 0) continue;
    constexpr std::size_t simple = 16;  // corners, of a picture with a frame
    const Mesh& mesh = item.graphic->drawn_.mesh;
    if (mesh.vertices.size() <= simple) {
      ground_->change(move.item, item.box);
      continue;
    }
    // Triangle by triangle, since leaves in the wind lie far apart.
    const Affine place = placeOf(*item.graphic);
    for (const Mesh::Run& run : mesh.runs)
      for (int i = run.firstIndex; i < run.firstIndex + run.indexCount; i += 3) {
        Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
        for (int corner = i; corner < i + 3; ++corner) {
          // Indices count from the first vertex of their run, not of the mesh.
          const int vertex = run.firstVertex + mesh.indices[static_cast<std::size_t>(corner)];
          const Vec2 at = place.apply(mesh.vertices[static_cast<std::size_t>(vertex)].position);
          low = {std::min(low.x, at.x), std::min(low.y, at.y)};
          high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
        ground_->change(move.item, {low.x, low.y, high.x - low.x, high.y - low.y});
      }
  }
}

namespace {

/// Moves and stretches by less than a pixel, so that a length from `low` to `high` ends on whole pixels.
void straighten(float& scale, float& shift, float low, float high) {
  // With scale 1.05, shift .3 and a length from 0 to 10, the ends .3 and 10.8 become 0 and 11, so
  // the scale is 1.1 and the shift 0. A negative scale keeps its sign. `high` must be above `low`,
  // which crisp() checks by the rectangle's size.
  const float from = scale * low + shift, to = scale * high + shift;
  const float start = std::round(std::min(from, to));
  const float end = std::max(std::round(std::max(from, to)), start + 1);  // thin lines don't vanish
  scale = (from < to ? end - start : start - end) / (high - low);
  shift = (from < to ? start : end) - scale * low;
}

}  // namespace

Affine CanvasDrawer::crisp(const Graphic& graphic, Affine place) {
  const Graphic::Crisp what = graphic.crisp();
  // The edges of something turned can't all lie on whole pixels.
  if (what == Graphic::Crisp::Nothing || isTurned(place)) return place;
  const Rect rect = graphic.placement().rect();
  // Only the position is rounded here; the scale stays as it is.
  if (what == Graphic::Crisp::Pivot) {
    place.tx = std::round(place.tx);
    place.ty = std::round(place.ty);
  } else if (rect.width > 0 && rect.height > 0) {
    straighten(place.a, place.tx, rect.x, rect.right());
    straighten(place.d, place.ty, rect.y, rect.top());
  }
  return place;
}

/// Has the graphic make its triangles where they are out of date or of the wrong fineness.
bool CanvasDrawer::redraw(Graphic& graphic) {
  Graphic::Drawn& drawn = graphic.drawn_;
  const float onScreen = std::abs(toTarget_.a);
  // The root of the determinant is the mean scale of both directions: 2 pixels a unit on the
  // target and a graphic scaled by 3 give a fineness of 6.
  const float fine = onScreen * std::sqrt(std::abs(graphic.placement().toScreen().determinant()));
  if (fine <= 0) {
    // What it showed before may be gone.
    if (graphic.stale_) drawn.mesh.clear();
    return false;
  }
  // What grows, shrinks or pops up keeps its triangles as long as they are fine enough.
  const bool fits =
      drawn.moving ? fine < drawn.pixelsPerUnit * 1.5f : std::abs(fine / drawn.pixelsPerUnit - 1) < .01f;
  // At rest the fineness may be off by one percent. In motion, triangles made for 2 pixels a unit
  // serve until 3.
  if (!graphic.stale_ && fits) return false;
  // A graphic that pops up from almost nothing gets triangles for its unscaled size at once,
  // instead of new ones at every small step.
  if (!fits) drawn.pixelsPerUnit = drawn.moving ? std::max(fine, onScreen) : fine;
  // Cleared before drawing, so a graphic that fails isn't tried again for every picture, and one
  // that marks itself stale while drawing stays so.
  graphic.stale_ = false;
  drawn.mesh.clear();
  log::guarded("drawing", graphic, [&] { graphic.draw(drawn.mesh, drawn.pixelsPerUnit); });
  drawn.low = drawn.high = drawn.mesh.empty() ? Vec2{} : drawn.mesh.vertices.front().position;
  for (const Vertex& vertex : drawn.mesh.vertices) {
    drawn.low = {std::min(drawn.low.x, vertex.position.x), std::min(drawn.low.y, vertex.position.y)};
    drawn.high = {std::max(drawn.high.x, vertex.position.x), std::max(drawn.high.y, vertex.position.y)};
  }
  return true;
}

Affine CanvasDrawer::placeOf(const Graphic& graphic) const {
  const Affine place = toTarget_ * graphic.placement().toScreen();
  // Rounding to whole pixels would make slow movements jerk, so it waits until the graphic rests.
  // Boxes, covers and triangles all take their place from here and so agree with each other.
  return graphic.drawn_.moving || isNothing(place) ? place : crisp(graphic, place);
}

/// What the item takes up of the target.
Rect CanvasDrawer::boxOf(const Item& item) const {
  const Graphic::Drawn& drawn = item.graphic->drawn_;
  const Affine place = placeOf(*item.graphic);
  // Masks aren't taken into account, so the box may be larger than what is seen.
  if (item.colour.a <= 0 || drawn.mesh.empty() || isNothing(place)) return {};
  // Much of a long strip or a garden lies beyond the edges.
  return common(
      around(place, {drawn.low.x, drawn.low.y, drawn.high.x - drawn.low.x, drawn.high.y - drawn.low.y}),
      {0, 0, targetSize_.x, targetSize_.y});
}

void CanvasDrawer::place(const Item& item) {
  // findHidden() also fills hidden_, which the rest of this method and cutHidden() read.
  if (areaOf(item.box) <= 0 || findHidden(item, item.box)) return;
  open_.assign(1, item.box);
  if (item.rest > StillGround::patience) {
    open_.clear();
    // The ground adds the parts that still have to be drawn; none means that it already shows the
    // whole item. The index comes from the address, so `item` must be an element of items_ and not
    // a copy.
    ground_->addOpen(static_cast<std::size_t>(&item - items_.data()), item.box, open_);
    if (open_.empty()) return;
  }
  const Graphic& graphic = *item.graphic;
  // A whole item with nothing to cut goes straight into the mesh, without the detour over placed_.
  const bool isWhole = open_.size() == 1 && liesIn(item.box, open_.front());
  if (isWhole && hidden_.empty() && (item.mask < 0 || !graphic.clipped()))
    mesh_.append(graphic.drawn_.mesh, placeOf(graphic), item.colour);
  else
    place(item, isWhole ? std::span<const Rect>() : open_, mesh_);
}

/// Places what of the item lies in these parts of the target, or all of it when there are none.
void CanvasDrawer::place(const Item& item, std::span<const Rect> parts, Mesh& into) {
  const Graphic& graphic = *item.graphic;
  placed_.clear();
  placed_.append(graphic.drawn_.mesh, placeOf(graphic), item.colour);
  if (item.mask >= 0 && graphic.clipped()) cutByMasks(item);
  cutHidden();
  if (parts.empty()) into.append(placed_);
  for (const Rect& part : parts) {
    // A point is inside where the distance to each line isn't negative. For a part from x 10 to
    // 30, x 15 gives 5 and 15, while x 35 gives 25 and -5 and falls away.
    const HalfPlane lines[] = {{1, 0, -part.x}, {-1, 0, part.right()}, {0, 1, -part.y}, {0, -1, part.top()}};
    addClipped(placed_, lines, into);
  }
}

void CanvasDrawer::keepStill() {
  if (!ground_->isDue()) return;
  boxes_.clear();
  // Hidden items are included too, so that a box has the same index as its item.
  for (const Item& item : items_) boxes_.push_back(item.box);
  if (!ground_->choose(boxes_, lowest_)) return;
  Mesh still;
  // hidden_ still belongs to the last item placed for the screen and would cut holes into the
  // ground.
  hidden_.clear();
  for (std::size_t i = lowest_; i < items_.size(); ++i) {
    const Item& item = items_[i];
    open_.clear();
    if (areaOf(item.box) > 0) ground_->addChosen(i, item.box, open_);
    if (open_.empty()) continue;
    for (const Mesh::Run& run : item.graphic->drawn_.mesh.runs)
      if (run.texture && !run.texture->load()) return;  // later, rather than wait for it
    place(item, open_, still);
    still.endPiece();
  }
  still.gather();
  ground_->draw(still);
}

/// Leaves of the graphic that has just been placed what the masks do.
void CanvasDrawer::cutByMasks(const Item& item) {
  lines_.clear();
  for (int i = item.mask; i >= 0; i = masks_[static_cast<std::size_t>(i)].above)
    for (const HalfPlane& edge : masks_[static_cast<std::size_t>(i)].edges) {
      // An edge that everything lies inside of needs no cutting; outside of one, nothing is left.
      bool inside = true, outside = true;
      // Each corner rules out one of the two: distances of 3 and -2 clear both flags, and only
      // such an edge is kept for cutting.
      for (const Vertex& vertex : placed_.vertices)
        (edge.distance(vertex.position) >= 0 ? outside : inside) = false;
      if (outside) return placed_.clear();
      if (!inside) lines_.push_back(edge);
    }
  if (lines_.empty()) return;
  left_.clear();
  addClipped(placed_, lines_, left_);
  std::swap(placed_, left_);
}

// What is hidden

/// The few largest: smaller ones cost more than they save.
void CanvasDrawer::findCovers() {
  constexpr std::size_t most = 5;
  // On a target of 1000 by 500, a cover needs at least 20000 square pixels.
  const float least = areaOf({0, 0, targetSize_.x, targetSize_.y}) / 25;
  covers_.clear();
  // Covers point into items_, so they hold only until the next order().
  for (std::size_t i = lowest_; i < items_.size(); ++i)
    if (const Rect part = coveredBy(items_[i]); areaOf(part) >= least) covers_.push_back({&items_[i], part});
  const auto larger = [](const Cover& a, const Cover& b) { return areaOf(a.part) > areaOf(b.part); };
  std::sort(covers_.begin(), covers_.end(), larger);
  covers_.resize(std::min(covers_.size(), most));
}

/// The part of the target in which nothing shines through the item.
Rect CanvasDrawer::coveredBy(const Item& item) const {
  const Graphic& graphic = *item.graphic;
  const Rect solid = graphic.drawn_.mesh.solid();
  // Any transparency in the item's colour lets what lies below shine through.
  if (item.colour.a < 1 || areaOf(solid) <= 0) return {};
  const Affine place = placeOf(graphic);
  if (isTurned(place)) return {};
  Rect part = common(around(place, solid), {0, 0, targetSize_.x, targetSize_.y});
  // The part shrinks to what all masks leave. A turned mask leaves no upright rectangle, so the
  // item then counts as hiding nothing.
  for (int i = graphic.clipped() ? item.mask : -1; i >= 0; i = masks_[static_cast<std::size_t>(i)].above) {
    const std::optional<Rect>& cut = masks_[static_cast<std::size_t>(i)].upright;
    if (!cut) return {};
    part = common(part, *cut);
  }
  constexpr float rounding = .01f;
  // Rounds inwards, as a pixel covered in part still shows what is below. The small allowance
  // absorbs errors of calculation: 10.004 to 99.996 counts as 10 to 100, not as 11 to 99.
  const Vec2 low{std::ceil(part.x - rounding), std::ceil(part.y - rounding)};
  return {low.x, low.y, std::max(0.f, std::floor(part.right() + rounding) - low.x),
          std::max(0.f, std::floor(part.top() + rounding) - low.y)};
}

bool CanvasDrawer::hidesAll(const Item& item) const {
  // The part is cut to the target, so reaching its width and height means filling it.
  const Rect part = coveredBy(item);
  return part.width >= targetSize_.x && part.height >= targetSize_.y;
}

/// Brings what is hidden closer to being drawn, without a wait: it may come into sight at any moment.
void CanvasDrawer::load(const Item& item) {
  if (item.graphic->stale_) return;  // what it showed before may be gone
  for (const Mesh::Run& run : item.graphic->drawn_.mesh.runs)
    if (run.texture) run.texture->load();
}

/// Notes which parts of the item are worth leaving out; true when that is all of it.
bool CanvasDrawer::findHidden(const Item& item, Rect box) {
  constexpr std::size_t mostCorners = 100;  // cutting letters takes longer than drawing them
  const float least = areaOf({0, 0, targetSize_.x, targetSize_.y}) / 50;
  const Mesh& mesh = item.graphic->drawn_.mesh;
  hidden_.clear();
  for (const Cover& cover : covers_) {
    // Items lie in the list in the order of drawing, so only one at a higher address can hide this
    // one.
    if (cover.item <= &item) continue;
    // Each cover is looked at alone: an item hidden only by two of them together is still placed.
    if (liesIn(box, cover.part)) {
      load(item);
      return true;
    }
    // Cutting has to save at least a fiftieth of the target.
    if (mesh.vertices.size() <= mostCorners && areaOf(common(box, cover.part)) >= least)
      hidden_.push_back(cover.part);
  }
  return false;
}

/// Leaves of the graphic that has just been placed what lies around the hidden parts.
void CanvasDrawer::cutHidden() {
  const auto keep = [this](std::initializer_list<HalfPlane> lines) { addClipped(placed_, lines, left_); };
  for (const Rect& part : hidden_) {
    const HalfPlane above{0, 1, -part.y}, below{0, -1, part.top()};  // the part's lower and upper edge
    left_.clear();
    // What is left consists of four pieces that don't overlap. For a part from 10 to 30 across and
    // 10 to 20 down, these are y up to 10, y from 20, and between those x up to 10 and x from 30.
    // Overlapping pieces would draw translucent triangles twice.
    keep({{0, -1, part.y}});
    keep({{0, 1, -part.top()}});
    keep({{-1, 0, part.x}, above, below});
    keep({{1, 0, -part.right()}, above, below});
    // The next hidden part is cut out of what this one has left.
    std::swap(placed_, left_);
  }
}

}  // namespace engine
