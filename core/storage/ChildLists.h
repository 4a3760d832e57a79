#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Lists in the child's file, which keeps them as texts.
class ChildLists {
 public:
  static std::string ListToStringConvert(const std::vector<std::string>& lstNew, char seperator);
  /// Without empty items. Each is cut again at the nested separator, unless that is '0'.
  static std::vector<std::string> StringToListConvert(std::string_view str, char seperator,
                                                      char seperatorNested);
  static void UpdatePreferenceValuesFromIntList(const std::string& strPrefName,
                                                const std::vector<int>& lstValues);
  /// The highest table that the child is offered.
  static int MaxNumberRange();
};
