#pragma once

#include <functional>
#include <vector>

namespace engine {

class AudioClip;
class AudioSource;

/// Is told of each clip as it begins, with the source that it comes from, for as long as the listener lives:
/// for tools and tests that follow what is heard.
class Listener {
 public:
  using Hears = std::function<void(const AudioSource&, const AudioClip&)>;
  explicit Listener(Hears hears) : hears_(std::move(hears)) { all_.push_back(this); }
  Listener(const Listener&) = delete;
  ~Listener() { std::erase(all_, this); }

  static void tell(const AudioSource& source, const AudioClip& clip) {
    for (const Listener* one : all_) one->hears_(source, clip);
  }

 private:
  static inline std::vector<const Listener*> all_;
  Hears hears_;
};

}  // namespace engine
