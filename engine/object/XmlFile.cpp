/*
 * Parses XML and reads attributes from it, turning what is wrong into a DataError with file and
 * line. The constructor keeps the text beside the parsed document, because lines are counted in it
 * later. The readers below report through fault, which finds the line of the element at hand.
 */
#include "engine/object/XmlFile.h"

#include <algorithm>

namespace engine {

namespace {
DataError faultAt(const std::string& name, int line, const std::string& what) {
  return DataError(name + ":" + std::to_string(line) + ": " + what);
}
std::string textOf(const Bytes& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }
}  // namespace

XmlFile::XmlFile(std::string name, std::string text) : name_(std::move(name)), text_(std::move(text)) {
  // load_buffer parses a copy, so text_ stays as written and offsets, here and in lineOf, can be
  // turned into lines.
  const pugi::xml_parse_result result = document_.load_buffer(text_.data(), text_.size());
  if (!result) throw faultAt(name_, data::lineAt(text_, result.offset), result.description());
}

XmlFile::XmlFile(const Bundle& bundle, const std::string& file) : XmlFile(file, textOf(bundle.read(file))) {}

DataError XmlFile::fault(pugi::xml_node element, const std::string& what) const {
  return faultAt(name_, lineOf(element), what);
}

// An unknown attribute is blamed on the element's own line, an unknown child on the child's. Text
// between children passes, since only element nodes are compared.
void XmlFile::expect(pugi::xml_node element, std::string_view attributes, std::string_view children) const {
  const auto known = [](std::string_view names, std::string_view name) {
    const std::vector<std::string_view> all = data::split(names, ' ');
    return std::find(all.begin(), all.end(), name) != all.end();
  };
  for (pugi::xml_attribute attribute : element.attributes())
    if (!known(attributes, attribute.name()))
      throw fault(element, std::string(element.name()) + " has no \"" + attribute.name() + "\"");
  for (pugi::xml_node child : element.children())
    if (child.type() == pugi::node_element && !known(children, child.name()))
      throw fault(child, std::string(element.name()) + " has no <" + child.name() + ">");
}

std::string XmlFile::text(pugi::xml_node element, const char* attribute) const {
  if (!element.attribute(attribute))
    throw fault(element, std::string(element.name()) + " needs \"" + attribute + "\"");
  return element.attribute(attribute).value();
}

std::vector<double> XmlFile::numbers(pugi::xml_node element, const char* attribute) const {
  std::vector<double> numbers;
  try {
    // A missing attribute reads as an empty string and so gives no numbers; empty pieces, as from
    // doubled blanks, are skipped.
    for (const std::string_view piece : data::split(element.attribute(attribute).value(), ' '))
      if (!piece.empty()) numbers.push_back(data::number(piece));
  } catch (const DataError& failure) {
    throw fault(element, std::string(attribute) + ": " + failure.what());
  }
  return numbers;
}

double XmlFile::number(pugi::xml_node element, const char* attribute, double otherwise) const {
  // The default stands in only for a missing attribute: one that is present but empty holds no
  // number and is a fault.
  return element.attribute(attribute) ? number(element, attribute) : otherwise;
}

double XmlFile::number(pugi::xml_node element, const char* attribute) const {
  const std::vector<double> all = numbers(element, attribute);
  if (all.size() != 1)
    throw fault(element, std::string(element.name()) + " needs a number \"" + attribute + "\"");
  return all.front();
}

bool XmlFile::flag(pugi::xml_node element, const char* attribute, bool otherwise) const {
  const std::string_view value = element.attribute(attribute).value();
  // Unlike in number, an empty value counts as missing. The words are matched exactly, so "Yes" is
  // a fault.
  if (value.empty()) return otherwise;
  if (value == "yes" || value == "true") return true;
  if (value == "no" || value == "false") return false;
  throw fault(element, std::string(attribute) + ": neither yes nor no: \"" + std::string(value) + "\"");
}

}  // namespace engine
