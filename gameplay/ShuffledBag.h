#pragma once

#include "core/ExtentionMenthods.h"

/// Draws each of its entries once before any comes again.
class ShuffledBag {
 public:
  explicit ShuffledBag(std::vector<std::string> entries) : entries_(std::move(entries)) {}
  const std::string& draw() {
    if (next_ == 0 || next_ >= entries_.size()) {
      ExtentionMenthods::Shuffle(entries_);
      next_ = 0;
    }
    return entries_[next_++];
  }

 private:
  std::vector<std::string> entries_;
  std::size_t next_ = 0;
};
