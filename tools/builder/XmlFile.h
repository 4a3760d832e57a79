#pragma once

#include <sstream>

#include "engine/object/XmlFile.h"
#include "tools/builder/Build.h"

namespace builder {

/// A source written in XML.
class XmlFile : public engine::XmlFile {
 public:
  explicit XmlFile(const Path& file) : engine::XmlFile(file.string(), readFile(file)) {}
};

/// An element with all that it holds, as XML on one line.
inline std::string written(pugi::xml_node element) {
  std::ostringstream text;
  element.print(text, "", pugi::format_raw);
  return std::move(text).str();
}

}  // namespace builder
