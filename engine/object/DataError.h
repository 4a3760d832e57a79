#pragma once

#include <functional>
#include <stdexcept>
#include <string>

namespace engine {

/// Data that can't be read. The builder refuses the file, a running game logs it and leaves the field as it
/// was.
class DataError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// A fault in a data file, and the place where it stands.
struct DataFault {
  std::string file;
  int line = 0;
  std::string what;
};
using FaultHandler = std::function<void(const DataFault&)>;
void logFault(const DataFault& fault);

}  // namespace engine
