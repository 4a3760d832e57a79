/*
 * Builds objects and records from XML, including the styles and templates they refer to. A
 * DataReader serves one reading: apply sets up an object from its element, first through the
 * styles, then the included template, then the element's own attributes and the parts below it, so
 * that later steps override earlier ones. Steps and parts run guarded: a fault is reported and
 * costs only its part, except for the limit on objects, which ends the reading. Fields that need
 * the whole tree are queued and read in finish, before the result is handed out. Parsed files stay
 * in the reader, as the queue points into them.
 */
#include "engine/object/Template.h"

#include <algorithm>
#include <cstring>
#include <map>
#include <set>

#include "engine/object/Expression.h"
#include "engine/object/Log.h"
#include "engine/object/Types.h"
#include "engine/object/World.h"
#include "engine/object/XmlFile.h"

namespace engine {

/// The file of styles, read once.
struct StyleSheet {
  std::unique_ptr<XmlFile> source;
  std::map<std::string, pugi::xml_node, std::less<>> styles;
};
template <>
struct AssetLoader<StyleSheet> {
  static constexpr std::string_view kind = "styles";
  // Queued fields keep pointers into this sheet after the Asset that fetched it is gone, which
  // holds only because releaseUnused leaves the sheet alone.
  static constexpr Kept kept = Kept::ForGood;
  static std::shared_ptr<const StyleSheet> load(const Bundle& bundle, const AssetEntry& entry) {
    auto sheet = std::make_shared<StyleSheet>();
    sheet->source = std::make_unique<XmlFile>(bundle, entry.file);
    for (pugi::xml_node style : sheet->source->root().children("style"))
      sheet->styles[style.attribute("name").value()] = style;
    return sheet;
  }
};

namespace {

// Any other attribute of an object element is passed on as an argument. One that place reads must
// stand here too, or it is reported as unknown where no style or template takes it.
constexpr std::string_view ownAttributes[] = {"name",     "tag",   "active", "anchors", "pivot",
                                              "position", "depth", "size",   "offsets", "scale",
                                              "rotation", "style", "include"};
bool isOwn(std::string_view name) {
  return std::find(std::begin(ownAttributes), std::end(ownAttributes), name) != std::end(ownAttributes);
}

/// Builds objects, or records, from XML elements.
class DataReader {
 public:
  DataReader(const Bundle& bundle, const FaultHandler& onFault) : bundle_(bundle), onFault_(onFault) {}

  std::unique_ptr<Object> readObject(const std::string& file) { return readObject(open(bundle_, file)); }
  std::unique_ptr<Object> readObject(const XmlFile& source) {
    std::unique_ptr<Object> root = Object::makeLoose(source.root().attribute("name").value());
    // Being given something, even nothing, marks the root as a template's first element: its
    // further attributes become arguments with their own text as the default instead of being
    // reported as unknown.
    Given nothing;
    apply(source.root(), *root, {&source, {}, root.get(), 0}, &nothing);
    finish();
    return root;
  }

  std::shared_ptr<Record> readRecord(const std::string& file) {
    const XmlFile& source = open(bundle_, file);
    const TypeInfo* type = types().find(source.root().name());
    if (!type || !type->makeRecord)
      throw DataError(file + ": no record type \"" + source.root().name() + "\"");
    std::shared_ptr<Record> record = type->makeRecord();
    fill(
        source.root(), *type, [&record] { return dynamic_cast<void*>(record.get()); },
        {&source, {}, nullptr, 0}, nullptr);
    finish();
    return record;
  }

 private:
  /// What the user of a style or template passes to it, and which of it was wanted.
  struct Given {
    Arguments values;
    std::set<std::string> used;
  };
  /// The file that is being read, what stands for {…} in it, and the object that its paths start from.
  struct Scope {
    const XmlFile* source;
    Arguments arguments;
    Object* root;
    int depth;
  };
  /// A field that can be read only once the whole tree stands.
  struct Later {
    std::function<void()> read;
    const XmlFile* source;
    pugi::xml_node element;
  };

  const XmlFile& open(const Bundle& bundle, const std::string& file) {
    // Each file is parsed once per reading. The pointer keeps the document in place while the map
    // grows; after a failure it stays empty, and the next use tries again.
    std::unique_ptr<XmlFile>& source = sources_[{&bundle, file}];
    if (!source) source = std::make_unique<XmlFile>(bundle, file);
    return *source;
  }

  /// Ends the reading as a whole, where all else that is wrong only leaves out its own part.
  struct Endless : DataError {
    using DataError::DataError;
  };
  /// A template that repeats or includes itself over and over would fill the memory.
  void count(const XmlFile& source, pugi::xml_node element) {
    // Elements, components and rounds of a repeat share one counter, also across files: a repeat
    // of 10000 inside another would be 100 million rounds, and ends at the 100001st count.
    constexpr int most = 100000;
    if (++made_ > most) throw Endless(source.fault(element, "makes too many objects").what());
  }

  template <class F>
  void guarded(const XmlFile& source, pugi::xml_node element, F&& part) {
    try {
      part();
    } catch (const Endless&) {
      throw;
    } catch (const std::exception& failure) {
      fault(source, element, failure.what());
    }
  }
  void fault(const XmlFile& source, pugi::xml_node element, const std::string& what) {
    onFault_({source.name(), source.lineOf(element), what});
  }

  void finish() {
    for (const Later& later : later_) guarded(*later.source, later.element, later.read);
    later_.clear();
  }

  /// Sets up `object` as the element says. The first element of a style or template comes with what it was
  /// `given`: its further attributes name its arguments.
  void apply(pugi::xml_node element, Object& object, Scope scope, Given* given) {
    // The scope is this call's own copy, so depth counts nesting, not elements. Level 101 throws,
    // the step above reports it, and the levels outside stay as they are.
    if (++scope.depth > 100) throw DataError("objects, styles or templates stand in each other without end");
    count(*scope.source, element);
    Given passed;
    guarded(*scope.source, element, [&] { takeArguments(element, scope, given, passed); });
    const auto text = [&](const char* name) {
      return substitute(element.attribute(name).value(), scope.arguments);
    };
    guarded(*scope.source, element, [&] { useStyles(text("style"), object, scope, passed); });
    guarded(*scope.source, element, [&] { useTemplate(text("include"), object, scope, passed); });
    if (given) given->used.merge(passed.used);
    // An element that was given its values leaves the report to its user. With include="Button"
    // label="Play" colour="red", and a template whose first element names only label, the fault is
    // for colour.
    for (const auto& [name, value] : passed.values)
      if (!given && !passed.used.contains(name))
        fault(*scope.source, element, "no attribute \"" + name + "\"");
    guarded(*scope.source, element, [&] { place(element, object, text); });
    // Listed only now, after styles and template, so that the parts below can find what those
    // made, objects by name and components by type, and change it instead of adding to it.
    applyBelow(element, object, scope, object.children(), object.components());
  }

  /// Finds out what stands for {…} below the element, and what goes on to the styles and the template that it
  /// is made of: its own attributes, and those it was given and doesn't name.
  void takeArguments(pugi::xml_node element, Scope& scope, const Given* given, Given& passed) {
    if (given) passed.values = given->values;
    for (pugi::xml_attribute attribute : element.attributes()) {
      const std::string name = attribute.name();
      if (isOwn(name)) continue;
      const std::string own = substitute(attribute.value(), scope.arguments);
      // A given value wins, as try_emplace leaves it alone: with label="OK" on a template's first
      // element and label="Play" from its user, {label} is Play. There an attribute can also draw
      // on those written before it.
      const std::string& value = passed.values.try_emplace(name, own).first->second;
      // An ordinary object's attributes go to its styles and template only; what stands for {…}
      // below it stays as it was.
      if (!given) continue;
      scope.arguments[name] = value;
      passed.used.insert(name);
    }
  }

  void useStyles(const std::string& names, Object& object, const Scope& scope, Given& given) {
    // Names are applied from left to right, so the last one wins where two styles set the same
    // thing.
    for (std::string_view name : data::split(names, ' ')) {
      if (name.empty()) continue;
      const Asset<StyleSheet> sheet = resources().load<StyleSheet>("styles");
      if (!sheet || !sheet->styles.contains(name)) throw DataError("no style \"" + std::string(name) + "\"");
      // The arguments start empty: a style sees only what its own attributes name, not the user's
      // {…} values. Depth runs on, so that a style naming itself comes to an end.
      apply(sheet->styles.find(name)->second, object, {sheet->source.get(), {}, &object, scope.depth},
            &given);
    }
  }

  void useTemplate(const std::string& name, Object& object, const Scope& scope, Given& given) {
    if (name.empty()) return;
    // A template of the bundle being read goes before a built-in one of the same name, and its
    // file is opened from the bundle that it was found in.
    const Bundle& bundle = bundle_.has("template", name) ? bundle_ : resources();
    const AssetEntry* entry = bundle.entry("template", name);
    if (!entry) throw DataError("no template \"" + name + "\"");
    const XmlFile& source = open(bundle, entry->file);
    apply(source.root(), object, {&source, {}, &object, scope.depth}, &given);
  }

  template <class Text>
  void place(pugi::xml_node element, Object& object, const Text& text) {
    Placement& placement = object.placement();
    const auto numbers = [&](const char* name, std::size_t count, auto&& use) {
      if (element.attribute(name)) use(data::numbers(text(name), count));
    };
    // On a style element the name is the style's own and must not rename the object.
    if (element.attribute("name") && std::strcmp(element.name(), "style") != 0) object.setName(text("name"));
    if (element.attribute("tag")) object.setTag(text("tag"));
    if (element.attribute("active")) object.setActive(FieldType<bool>::read(text("active"), {}));
    // Anchors and pivot come first because the offsets are measured from the anchors, and setting
    // the pivot after them would shift the picture.
    numbers("anchors", 4, [&](const auto& n) { placement.setAnchors({n[0], n[1]}, {n[2], n[3]}); });
    numbers("pivot", 2, [&](const auto& n) { placement.setPivot({n[0], n[1]}); });
    numbers("size", 2, [&](const auto& n) { placement.setSizeDelta({n[0], n[1]}); });
    // The file gives all four as distances inwards. With anchors 0 0 1 1, "4 4 10 5" leaves 4 at
    // the left and bottom, 10 at the right and 5 at the top, as the upper offset becomes (-10,
    // -5).
    numbers("offsets", 4, [&](const auto& n) { placement.setOffsets({n[0], n[1]}, {-n[2], -n[3]}); });
    numbers("position", 2, [&](const auto& n) { placement.setAnchoredPosition({n[0], n[1]}); });
    numbers("depth", 1, [&](const auto& n) { placement.setDepth(n[0]); });
    numbers("rotation", 1, [&](const auto& n) { placement.setRotation(n[0]); });
    if (element.attribute("scale")) {
      const std::string scale = text("scale");
      // "2" scales all three axes, "2 1" gives (2, 1, 1).
      if (scale.find(' ') == std::string::npos)
        placement.setScale(static_cast<float>(data::number(scale)));
      else
        numbers("scale", 2, [&](const auto& n) { placement.setScale({n[0], n[1], 1}); });
    }
  }

  void applyBelow(pugi::xml_node element, Object& object, const Scope& scope,
                  const std::vector<Ref<Object>>& madeBefore, const std::vector<Ref<Component>>& hadBefore) {
    for (pugi::xml_node part : element.children()) {
      if (part.type() != pugi::node_element) continue;
      guarded(*scope.source, part, [&] {
        const std::string_view kind = part.name();
        if (kind == "object")
          addObject(part, object, scope, madeBefore);
        else if (kind == "repeat")
          repeat(part, object, scope, madeBefore, hadBefore);
        else
          addComponent(part, object, scope, hadBefore);
      });
    }
  }

  void addObject(pugi::xml_node element, Object& parent, const Scope& scope,
                 const std::vector<Ref<Object>>& madeBefore) {
    const std::string name = substitute(element.attribute("name").value(), scope.arguments);
    const auto known =
        std::find_if(madeBefore.begin(), madeBefore.end(), [&](const auto& o) { return o->name() == name; });
    Object& object = known != madeBefore.end() ? **known : *Object::make(name, &parent);
    apply(element, object, scope, nullptr);
  }

  void repeat(pugi::xml_node element, Object& object, const Scope& scope,
              const std::vector<Ref<Object>>& madeBefore, const std::vector<Ref<Component>>& hadBefore) {
    if (element.attribute("rows")) return repeatRows(element, object, scope, madeBefore, hadBefore);
    const double times = data::number(substitute(element.attribute("count").value(), scope.arguments));
    if (times < 0 || times > 10000) throw DataError("a repeat makes 0 to 10000 copies");
    // Count 3 gives the counter the texts 0, 1 and 2. The arguments are a copy, so the counter
    // ends with the repeat; the parts of each round go straight into `object`.
    Scope inner = scope;
    for (int i = 0; i < times; ++i) {
      count(*scope.source, element);
      inner.arguments[element.attribute("counter").as_string("i")] = std::to_string(i);
      applyBelow(element, object, inner, madeBefore, hadBefore);
    }
  }

  /// The first row names the columns. What a row leaves out at its end is empty.
  void repeatRows(pugi::xml_node element, Object& object, const Scope& scope,
                  const std::vector<Ref<Object>>& madeBefore, const std::vector<Ref<Component>>& hadBefore) {
    const std::string table = substitute(element.attribute("rows").value(), scope.arguments);
    // For "item cost; axe 5; bow" there are two rounds, with {cost} 5 and then empty. These are
    // views into `table`, which has to outlive the loop.
    std::vector<std::string_view> names;
    for (const std::string_view row : data::split(table, ';')) {
      std::vector<std::string_view> cells = data::split(row, ' ');
      std::erase(cells, "");
      if (cells.empty()) continue;
      if (names.empty()) {
        names = cells;
        continue;
      }
      if (cells.size() > names.size())
        throw DataError("a row has more than its columns: " + std::string(row));
      count(*scope.source, element);
      Scope inner = scope;
      for (std::size_t i = 0; i < names.size(); ++i)
        inner.arguments[std::string(names[i])] = i < cells.size() ? cells[i] : "";
      applyBelow(element, object, inner, madeBefore, hadBefore);
    }
  }

  void addComponent(pugi::xml_node element, Object& object, const Scope& scope,
                    const std::vector<Ref<Component>>& hadBefore) {
    count(*scope.source, element);
    const TypeInfo* type = types().find(element.name());
    if (!type || !type->isComponent())
      throw DataError(std::string("no component type \"") + element.name() + "\"");
    const auto known =
        std::find_if(hadBefore.begin(), hadBefore.end(), [&](const auto& c) { return &c->type() == type; });
    Component& component = known != hadBefore.end() ? **known : object.add(*type);
    // Queued fields may be read after the component has gone; the reference then gives null and
    // they are skipped.
    const Ref<Component> alive = component;
    fill(
        element, *type, [alive] { return dynamic_cast<void*>(alive.get()); }, scope, &object);
    // Works for a component type without such a field. A type that has its own field of that name
    // has had it set by fill.
    if (const auto enabled = element.attribute("enabled"); enabled && !type->field("enabled"))
      component.setEnabled(FieldType<bool>::read(substitute(enabled.value(), scope.arguments), {}));
  }

  /// Sets the fields of a component, or of one of its items. `owner` finds it anew, since lists of items
  /// move.
  void fill(pugi::xml_node element, const TypeInfo& type, const std::function<void*()>& owner,
            const Scope& scope, Object* object) {
    const ReadPlace where{object, scope.root, &bundle_};
    for (pugi::xml_attribute attribute : element.attributes()) {
      const Field* field = type.field(attribute.name());
      if (!field && !std::strcmp(attribute.name(), "enabled")) continue;
      guarded(*scope.source, element, [&] {
        if (!field) throw DataError(type.name() + " has no field \"" + attribute.name() + "\"");
        const std::string text = substitute(attribute.value(), scope.arguments);
        // Captures by value, as a queued read runs in finish, when this call and its locals are
        // gone.
        const auto read = [this, field, owner, text, where] {
          if (void* target = owner()) field->read(target, text, where);
        };
        if (field->needsTree)
          later_.push_back({read, scope.source, element});
        else
          read();
      });
    }
    for (pugi::xml_node item : element.children()) {
      if (item.type() != pugi::node_element) continue;
      guarded(*scope.source, item, [&] {
        const ItemList* list = type.items(item.name());
        if (!list) throw DataError(type.name() + " has no list \"" + item.name() + "\"");
        // Items are added, never matched with those that a style or template left there. The
        // index, unlike an address, still finds the item after the list has grown.
        const std::size_t index = list->append(owner());
        fill(
            item, *list->itemType,
            [owner, list, index] { return owner() ? list->at(owner(), index) : nullptr; }, scope, object);
      });
    }
  }

  const Bundle& bundle_;
  const FaultHandler& onFault_;
  std::map<std::pair<const Bundle*, std::string>, std::unique_ptr<XmlFile>> sources_;
  std::vector<Later> later_;
  int made_ = 0;
};

}  // namespace

void logFault(const DataFault& fault) { log::error(fault.file, ":", fault.line, ": ", fault.what); }

std::shared_ptr<const Template> readTemplate(const Bundle& bundle, const AssetEntry& entry,
                                             const FaultHandler& onFault) {
  return std::make_shared<Template>(DataReader(bundle, onFault).readObject(entry.file));
}

std::shared_ptr<const Template> writtenTemplate(std::string text, const FaultHandler& onFault,
                                                const Bundle& bundle) {
  // May be a local because readObject reads the queued fields before it returns. Its name stands
  // in faults where a file's would.
  const XmlFile source("template in code", std::move(text));
  return std::make_shared<Template>(DataReader(bundle, onFault).readObject(source));
}

std::vector<std::string> styleNames() {
  std::vector<std::string> names;
  // Sorted by name, as the map is; empty when there is no sheet.
  if (const Asset<StyleSheet> sheet = resources().load<StyleSheet>("styles"))
    for (const auto& [name, style] : sheet->styles) names.push_back(name);
  return names;
}

std::shared_ptr<Record> readRecord(const Bundle& bundle, const AssetEntry& entry,
                                   const FaultHandler& onFault) {
  return DataReader(bundle, onFault).readRecord(entry.file);
}

std::shared_ptr<const Template> AssetLoader<Template>::load(const Bundle& bundle, const AssetEntry& entry) {
  return readTemplate(bundle, entry, logFault);
}

}  // namespace engine
