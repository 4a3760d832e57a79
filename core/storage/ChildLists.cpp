#include "core/storage/ChildLists.h"

#include "core/storage/ChildValues.h"

std::string ChildLists::ListToStringConvert(const std::vector<std::string>& lstNew, char seperator) {
  std::string text;
  for (const std::string& item : lstNew) {
    if (&item != &lstNew.front()) text += seperator;
    text += item;
  }
  return text;
}

std::vector<std::string> ChildLists::StringToListConvert(std::string_view str, char seperator,
                                                         char seperatorNested) {
  std::vector<std::string> list;
  for (std::size_t from = 0; from < str.size();) {
    const std::size_t to = std::min(str.find(seperator, from), str.size());
    const std::string_view piece = str.substr(from, to - from);
    from = to + 1;
    if (piece.empty()) continue;
    if (seperatorNested == '0')
      list.emplace_back(piece);
    else
      for (std::string& part : StringToListConvert(piece, seperatorNested, '0'))
        list.push_back(std::move(part));
  }
  return list;
}

void ChildLists::UpdatePreferenceValuesFromIntList(const std::string& strPrefName,
                                                   const std::vector<int>& lstValues) {
  std::vector<std::string> texts;
  for (const int value : lstValues) texts.push_back(std::to_string(value));
  ChildValues::current->SetCurrentChildValue(strPrefName, ListToStringConvert(texts, ','), true);
}

int ChildLists::MaxNumberRange() {
  const int option = ChildValues::current->GetCurrentChildValueInt("NumberRangeOption");
  return option == 1 ? 6 : option == 2 ? 12 : 20;
}
