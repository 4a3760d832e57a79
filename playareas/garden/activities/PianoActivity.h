#pragma once

#include "playareas/garden/GardenStateInfo.h"

/// The crocodile with seven keys for teeth. Somebody hops along them to its tune, a key with each beat: it
/// goes down under his feet, lights up and lets a note of its colour rise.
class PianoActivity : public GardenStateInfo {
 public:
  // Of the template: the crocodile's upper jaw, and a note above each key
  Ref<Object> jaw, notes;

  /// A child plays on it.
  void OnKeyClicked(Ref<Object> key);
  void chooseSeat(float x) override;

 protected:
  Status status() const override { return Status::PianoActivity; }
  Sequence visit() override;
  Sequence leave() override;
  void onEvent(const std::string& event) override;
  void reset() override;
  void onCreate() override;

 private:
  /// The key goes down and comes up again. They count from the left, beginning with 1.
  Sequence strike(int key);
  void press(int key, bool down);
  /// All of them, one after the other.
  Sequence runOver();

  /// The tune that comes next.
  bool BgPianoSound1 = false;
  /// The key under his feet, and how many he has struck in this verse.
  int KeyCount = 0, jumpCount = 0;
  bool fromLeft_ = false;
  /// Of his seat while no key is down.
  float height_ = 0;
};
