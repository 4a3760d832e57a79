#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Object.h"
#include "engine/object/Resources.h"

namespace engine {

/// A subtree written as data, kept as a prototype that never becomes active; `make` copies it.
///
///   <object name="QuitConfirmPopup" anchors="0 0 1 1">
///     <QuitGamePopup/>
///     <object name="Yes" style="button-primary" label="Yes" position="0 -80">
///       <Button onClick="QuitGamePopup.onYesButtonClick"/>
///     </object>
///     <object name="Close" include="Prefabs/Common/Close"/>
///     <repeat count="10" counter="i">
///       <object name="Cell{i}" position="{i*80} 0"/>
///     </repeat>
///     <repeat rows="what x y; tree 90 40; bush 260 12">          the first row names the columns
///       <object include="garden/{what}" position="{x} {y}"/>
///     </repeat>
///   </object>
///
/// Elements with a capital letter are components, their attributes fields. An object can be made of styles
/// and of another template; what stands below it then changes what they made (the button above) or adds to
/// it. Paths in a style or template start from its own first object.
///
/// Pictures place themselves: a sheet that tells where it stands is a template, and so is each thing on it
/// (tools/builder/SheetTemplates.h says how).
///
///   <object name="Room" include="rooms/zorbi">                   all of it, in its order
///     <object name="duck"><Button onClick="…"/></object>
///   </object>
///   <object include="garden/scenery/bush-1" position="930 -430"/>     one thing, its foot there
///
/// An object's own attributes: name, tag, active, anchors (minimum x y, maximum x y), pivot, position
/// (anchored), depth, size (size delta), offsets (left bottom right top, inwards), scale, rotation. Any other
/// is an argument of its styles or of the template it includes, which use it as {argument} (see
/// `substitute`); they name their arguments, with defaults, as attributes of their own first element, and
/// pass on the rest to the styles that they are made of. Styles stand in `styles.xml` as <style name="…"> and
/// are written like objects; a later style of an object changes what an earlier one made.
class Template {
 public:
  explicit Template(std::unique_ptr<Object> prototype) : prototype_(std::move(prototype)) {}
  const Object& prototype() const { return *prototype_; }
  /// A copy below the parent, named like the template plus "(Clone)".
  Ref<Object> make(Object* parent = nullptr) const { return copy(*prototype_, parent); }

 private:
  std::unique_ptr<Object> prototype_;
};

template <>
struct AssetLoader<Template> {
  static constexpr std::string_view kind = "template";
  static constexpr Kept kept = Kept::UntilReleased;
  static std::shared_ptr<const Template> load(const Bundle& bundle, const AssetEntry& entry);
};

/// Builds a template. Faults are handed over one by one and the rest goes on: the asset builder refuses the
/// file, a running game logs them.
std::shared_ptr<const Template> readTemplate(const Bundle& bundle, const AssetEntry& entry,
                                             const FaultHandler& onFault);

/// One that stands in code instead of a file, for tools and tests.
std::shared_ptr<const Template> writtenTemplate(std::string text, const FaultHandler& onFault = logFault,
                                                const Bundle& bundle = resources());

/// All styles of the sheet.
std::vector<std::string> styleNames();

}  // namespace engine
