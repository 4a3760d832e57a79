#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/audio/SoundStream.h"

namespace engine {

/// One sound on its way to the loudspeaker. Whoever started it steers it by these values; once let go of, it
/// sounds on to its end.
struct Voice {
  std::atomic<float> volume = 1;
  std::atomic<bool> looping = false, paused = false, stopped = false;
  /// Stopped, it takes a moment to go, as everything does that goes round.
  std::atomic<bool> soft = false;
};

/// Mixes all voices and plays them, on a thread of its own. While there is no loudspeaker, or when the
/// game runs without a window, nothing is decoded and the game doesn't notice: it keeps its own time.
class Mixer {
 public:
  explicit Mixer(bool silent);
  ~Mixer();

  std::shared_ptr<Voice> play(std::unique_ptr<SoundStream> stream, float volume, bool looping = false);
  /// The whole app waits.
  void setPaused(bool paused);

  /// For tests and tools, in place of a loudspeaker: mixes in memory from now on.
  void listen();
  /// The next seconds of what is heard, left and right in turn.
  std::vector<float> hear(double seconds);
  static constexpr int hearingRate = 48000;

 private:
  struct Sounding;
  struct Output;

  void serve();
  void takeBegun();
  bool keepDevice();
  bool isTryDue();
  bool turn();
  bool advance(Sounding& sounding);
  void refill(Sounding& sounding);

  std::mutex mutex_;
  std::condition_variable wake_;
  std::vector<std::unique_ptr<Sounding>> begun_;
  bool ending_ = false, paused_ = false;
  bool deaf_;
  std::thread thread_;
  // Used by the thread alone, or by whoever listens in memory.
  std::unique_ptr<Output> output_;
  std::vector<std::unique_ptr<Sounding>> sounding_;
  std::chrono::steady_clock::time_point nextTry_{};
  std::chrono::seconds rest_{};  // until the one after that
};

Mixer& mixer();

}  // namespace engine
