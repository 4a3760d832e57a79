#pragma once

#include <pugixml.hpp>
#include <string>
#include <vector>

#include "engine/object/FieldType.h"
#include "engine/object/Resources.h"

namespace engine {

/// Data written in XML whose faults are told with file and line. Templates, animators and the sources of the
/// asset builder are read with it.
class XmlFile {
 public:
  /// `name` is only told in faults.
  XmlFile(std::string name, std::string text);
  XmlFile(const Bundle& bundle, const std::string& file);
  XmlFile(const XmlFile&) = delete;

  const std::string& name() const { return name_; }
  pugi::xml_node root() const { return document_.document_element(); }
  int lineOf(pugi::xml_node element) const { return data::lineAt(text_, element.offset_debug()); }
  DataError fault(pugi::xml_node element, const std::string& what) const;
  /// A fault when the element has other attributes or children than these; names between blanks.
  void expect(pugi::xml_node element, std::string_view attributes, std::string_view children = {}) const;

  // Attributes
  /// A fault when it is missing.
  std::string text(pugi::xml_node element, const char* attribute) const;
  double number(pugi::xml_node element, const char* attribute) const;
  double number(pugi::xml_node element, const char* attribute, double otherwise) const;
  /// Numbers between blanks; as many as there are.
  std::vector<double> numbers(pugi::xml_node element, const char* attribute) const;
  bool flag(pugi::xml_node element, const char* attribute, bool otherwise = false) const;

 private:
  std::string name_, text_;
  pugi::xml_document document_;
};

}  // namespace engine
