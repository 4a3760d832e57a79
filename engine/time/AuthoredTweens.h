#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/Tween.h"

namespace engine {

/// Movements that a template draws up for its object, to be played by their id:
///
///   <AuthoredTweens>
///     <move id="BoardUP" to="0 -40" seconds="0.5" ease="OutBack"/>
///     <fade id="BoardUP" to="1" seconds="0.3" delay="0.1"/>
///   </AuthoredTweens>
///
/// Played again, they begin where they began the first time.
class AuthoredTweens : public Component {
 public:
  template <class T>
  struct Entry {
    std::string id;
    T to{};
    double seconds = 0.3, delay = 0;
    Ease ease = defaultEase;
    /// 0 is endless.
    int loops = 1;
    Loop loop = Loop::Restart;
  };
  /// An id that plays whenever the object is active.
  std::string atOnce;
  std::vector<Entry<Vec2>> moves;
  std::vector<Entry<float>> scales, turns, fades;

  void play(std::string_view id);

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  template <class T, class Start>
  void make(std::string_view id, const std::vector<Entry<T>>& entries, Start start);
  std::map<std::string, std::vector<std::shared_ptr<TweenState>>, std::less<>> played_;
};

/// Plays all of that id on the first object, from this one upwards, that carries any tweens.
void playTweens(Object& from, std::string_view id);

}  // namespace engine
