#pragma once

#include <optional>
#include <string>

namespace engine {

/// Sees to it that one copy of the program runs on a data folder: two would overwrite each other's records.
/// The first holds a lock, which the system takes back however that process ends. Each later one asks the
/// first to come to the front, and ends.
class OnlyCopy {
 public:
  explicit OnlyCopy(const std::string& dataFolder);
  ~OnlyCopy();
  OnlyCopy(const OnlyCopy&) = delete;
  OnlyCopy& operator=(const OnlyCopy&) = delete;

  enum class Start { First, OtherShown, OtherSilent };
  /// Takes up to `patience` seconds while there is another copy that doesn't answer: it may just be starting
  /// or ending. That copy is given the link with which this one was started.
  Start start(double patience = 10, const std::string& link = {});
  /// The link, or nothing, with which a later copy asks for this one; it is told that this one will be seen.
  /// None while nobody asks. Other users' programs get no answer.
  std::optional<std::string> call() const;

 private:
  bool hasAnswer(const std::string& link);
  void hangUp();

  int lock_ = -1;
  /// Where the first copy listens, or a later one waits for its answer.
  int line_ = -1;
};

}  // namespace engine
