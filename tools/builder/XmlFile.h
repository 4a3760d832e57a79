#pragma once

#include "engine/object/XmlFile.h"
#include "tools/builder/Build.h"

namespace builder {

/// A source written in XML.
class XmlFile : public engine::XmlFile {
 public:
  explicit XmlFile(const Path& file) : engine::XmlFile(file.string(), readFile(file)) {}
};

}  // namespace builder
