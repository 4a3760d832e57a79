#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

class Folder;

/// What the device remembers for all children: whole numbers and texts under one set of keys, written at
/// once. The default is given at each read, since callers differ; a value of the other kind reads as that
/// default.
class Preferences {
 public:
  explicit Preferences(const Folder& folder);
  /// Waits until the disk has them.
  ~Preferences();

  int number(std::string_view key, int otherwise = 0) const;
  std::string text(std::string_view key, std::string_view otherwise = "") const;
  bool has(std::string_view key) const { return values_.contains(key); }
  void set(std::string_view key, int value) { put(key, value); }
  void set(std::string_view key, std::string_view value) { put(key, std::string(value)); }
  void remove(std::string_view key);
  void removeAll();
  /// Waits until the disk has everything.
  void save() { write(true); }
  /// False while the disk refuses the last change.
  bool isSaved() const { return isSaved_; }

 private:
  using Value = std::variant<int, std::string>;
  void put(std::string_view key, Value value);
  void write(bool lasting);
  /// False when the file isn't there, or holds anything that no preferences have written.
  bool read(std::string_view name);

  const Folder& folder_;
  std::map<std::string, Value, std::less<>> values_;
  bool isSaved_ = true;
};

Preferences& preferences();

}  // namespace engine
