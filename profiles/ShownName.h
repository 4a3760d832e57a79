#pragma once

#include <string>

/// How a child is called on the screen: as its family has written it. Who hasn't got a name yet is "Child 1"
/// in the files, and called so in the family's language.
std::string shownName(const std::string& name);
