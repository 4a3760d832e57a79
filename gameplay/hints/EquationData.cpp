#include "gameplay/hints/EquationData.h"

std::vector<std::string> EquationData::unitsRow() const {
  const int units = FirstNumber % 10;
  return {std::to_string(units), "×", std::to_string(SecondNumber), "=",
          std::to_string(units * SecondNumber)};
}

std::vector<std::string> EquationData::tensRow() const {
  const int tens = FirstNumber / 10;
  std::vector<std::string> row{std::to_string(tens), "×", std::to_string(SecondNumber)};
  if (Carry != 0) row.insert(row.end(), {"+", std::to_string(Carry)});
  row.insert(row.end(), {"=", std::to_string(tens * SecondNumber + Carry)});
  return row;
}
