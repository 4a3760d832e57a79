#pragma once

#include "tools/builder/PicturePacker.h"

namespace builder {

/// A sheet that tells where it stands (data-foot="x y" on the drawing itself) becomes templates, too, so that
/// nobody writes down again where its pictures lie and how large they are:
///
///   <object name="Room" include="rooms/zorbi">                    the whole sheet
///     <object name="teddy"><Button onClick="…"/></object>         one of its things does more
///     <object name="people"><object include="…"/></object>        somebody stands between them
///   </object>
///   <object name="Fence" include="garden/scenery/fence" position="560 -322" scale=".9"/>     one thing of it
///
/// Both are objects without a size of their own, and the foot comes to stand at their position; with
/// data-foot="each", where things only lie side by side, the pivot of the one thing. Within, each thing has
/// its group's name and an Image, and turns and grows about its
///   data-pivot="x y"        else about the foot
///   data-parent="pot"       it stands in that object and moves along. What lies behind its parent has it
///                           beside itself: "pot/flower", then "pot/pot". Only what lies between other things
///                           stays with them
///   data-seat, data-grip, data-pegs="x y …"     are empty objects in it: "seat", or "seat-1", "seat-2" …
///   display="none"          it isn't active at first
/// An empty group with a data-pivot is an empty object, a place for what the template brings.
void writeSheetTemplates(Output& output, const std::string& name, const SvgSheet& sheet,
                         const std::vector<Drawing>& drawings);

}  // namespace builder
