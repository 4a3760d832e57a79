#pragma once

#include "core/ExtentionMenthods.h"

/// Draws each of its entries once before any comes again.
template <class Entry>
class BagOf {
 public:
  BagOf() = default;
  explicit BagOf(std::vector<Entry> entries) : entries_(std::move(entries)) {}
  bool empty() const { return entries_.empty(); }
  const Entry& draw() {
    if (next_ == 0 || next_ >= entries_.size()) {
      ExtentionMenthods::Shuffle(entries_);
      next_ = 0;
    }
    return entries_[next_++];
  }

 private:
  std::vector<Entry> entries_;
  std::size_t next_ = 0;
};

using ShuffledBag = BagOf<std::string>;
