#include "engine/animation/Animator.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/object/Types.h"
#include "engine/time/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"

namespace engine {

// States

void Animator::setData(Asset<AnimatorData> data) {
  data_ = std::move(data);
  values_.assign(data_ ? data_->parameters.size() : 0, 0);
  moved_.clear();
  enter(0);
  wanted_.reset();
  if (active()) rebind();
}

void Animator::setValue(std::string_view name, AnimatorData::Parameter::Kind kind, int value) {
  for (std::size_t i = 0; i < values_.size(); ++i) {
    const AnimatorData::Parameter& parameter = data_->parameters[i];
    if (parameter.name != name || parameter.kind != kind) continue;
    values_[i] = value;
    changed_ = true;
    return;
  }
  log::warning(print(), " knows no \"", name, "\"");
}

void Animator::setTrigger(std::string_view name) {
  if (active()) setValue(name, AnimatorData::Parameter::Kind::Trigger, 1);
}
void Animator::resetTrigger(std::string_view name) {
  setValue(name, AnimatorData::Parameter::Kind::Trigger, 0);
}
void Animator::setNumber(std::string_view name, int value) {
  setValue(name, AnimatorData::Parameter::Kind::Number, value);
}
void Animator::setSwitch(std::string_view name, bool on) {
  setValue(name, AnimatorData::Parameter::Kind::Switch, on);
}

void Animator::play(std::string_view state) { play(hash(state)); }

void Animator::play(int number) {
  if (!data_) return;
  const auto& states = data_->states;
  const auto named = [number](const auto& state) { return hash(state.name) == number; };
  const auto found = std::find_if(states.begin(), states.end(), named);
  if (number == 0)
    wanted_ = state_;
  else if (found != states.end())
    wanted_ = static_cast<std::size_t>(found - states.begin());
  else
    log::warning(print(), " has no such state");
  changed_ = true;
}

int Animator::hash(std::string_view state) {
  std::uint32_t number = 2166136261u;
  for (const char letter : state) number = (number ^ static_cast<unsigned char>(letter)) * 16777619u;
  return static_cast<int>(number);
}

std::string_view Animator::state() const { return data_ ? data_->states[state_].name : std::string_view(); }

void Animator::enter(std::size_t state) {
  state_ = state;
  head_.rewind();
  for (Moved& moved : moved_)
    if (moved.property >= AnimatorData::FirstField) moved.written.reset();
}

void Animator::rebind() {
  if (!data_) return;
  bind();
  for (std::size_t i = 0; i < values_.size(); ++i)
    if (data_->parameters[i].kind == AnimatorData::Parameter::Kind::Trigger) values_[i] = 0;
  wanted_ = 0;
  changed_ = true;
}

bool Animator::isOpen(const AnimatorData::Way& way) const {
  using Kind = AnimatorData::Parameter::Kind;
  if (way.atEnd && !head_.atEnd()) return false;
  bool triggered = false;
  for (const AnimatorData::Way::Condition& condition : way.conditions) {
    if (values_[condition.parameter] != condition.value) return false;
    triggered |= data_->parameters[condition.parameter].kind == Kind::Trigger;
  }
  // What stays true must not start its own state over and over.
  return way.to != state_ || triggered;
}

bool Animator::takeWay() {
  for (const auto* ways : {&data_->states[state_].ways, &data_->ways})
    for (const AnimatorData::Way& way : *ways) {
      if (!isOpen(way)) continue;
      for (const AnimatorData::Way::Condition& condition : way.conditions)
        if (data_->parameters[condition.parameter].kind == AnimatorData::Parameter::Kind::Trigger)
          values_[condition.parameter] = 0;
      enter(way.to);
      return true;
    }
  return false;
}

// Time

void Animator::onActive() {
  animations().join(*this);
  rebind();
}

void Animator::onInactive() { animations().leave(*this); }

void Animator::animate() { advance(clock().now() - animatedAt_); }

void Animator::settle() {
  if (changed_) advance(0);
}

void Animator::advance(double seconds) {
  animatedAt_ = clock().now();
  const Asset<AnimatorData> data = data_;  // an event may exchange it
  if (!data) return;
  double left = wanted_ ? 0 : seconds;  // what is wanted begins now
  if (wanted_) enter(*std::exchange(wanted_, std::nullopt));
  // States that lead on to each other without taking any time end the round, not the game.
  for (int steps = 0; steps < 100 && active() && data == data_; ++steps) {
    const AnimatorData::State& state = data->states[state_];
    const bool ended = head_.atEnd();
    if (takeWay()) {
      if (!ended) left = 0;  // it begins now
      continue;
    }
    if (ended && state.next != state_) {
      enter(state.next);
      continue;
    }
    if (ended && !state.loop) break;
    if (ended) head_.rewind();
    const Playhead::Stop stop = head_.go(left, state.events, state.length);
    if (stop == Playhead::Stop::Nothing) break;
    if (stop == Playhead::Stop::Event) call(state.events[head_.event()].name);
  }
  if (data != data_) return;
  changed_ = false;
  if (active()) apply();
}

void Animator::call(const std::string& name) {
  for (const Ref<Component>& component : object().components()) {
    const Operation* operation = component ? component->type().operation(name) : nullptr;
    if (operation) log::guarded(name, *component, [&] { operation->call(*component, {}); });
  }
}

// What it moves

void Animator::bind() {
  for (const AnimatorData::State& state : data_->states)
    for (const Track& track : state.tracks) {
      const auto same = [&](const Moved& m) { return m.part == track.part && m.property == track.property; };
      if (std::none_of(moved_.begin(), moved_.end(), same))
        moved_.push_back(Moved{track.part, track.property, {}, {}, 0, {}});
    }
  for (Moved& moved : moved_) bind(moved);
}

void Animator::bind(Moved& moved) {
  const std::string& path = data_->parts[moved.part];
  moved.object = path.empty() ? Ref<Object>(object()) : object().child(path);
  if (!moved.object) {
    log::warning(print(), " finds no \"", path, "\"");
    return;
  }
  if (moved.property == AnimatorData::Alpha) {
    moved.component = moved.object->get<CanvasGroup>();
    if (!moved.component) moved.component = moved.object->get<Graphic>();
  }
  if (moved.property >= AnimatorData::FirstField) {
    const std::string& type = data_->fields[moved.property - AnimatorData::FirstField].component;
    for (const Ref<Component>& component : moved.object->components())
      if (component->type().name() == type) moved.component = component;
    return;
  }
  // What it has left there itself is not how the thing was.
  if (const float now = read(moved); !moved.written || now != *moved.written) moved.original = now;
}

float Animator::read(const Moved& moved) const {
  const Placement& placement = moved.object->placement();
  switch (moved.property) {
    case AnimatorData::X:
      return placement.anchoredPosition().x;
    case AnimatorData::Y:
      return placement.anchoredPosition().y;
    case AnimatorData::Rotation:
      return placement.rotation().z;
    case AnimatorData::ScaleX:
      return placement.scale().x;
    case AnimatorData::ScaleY:
      return placement.scale().y;
    case AnimatorData::Width:
      return placement.sizeDelta().x;
    case AnimatorData::Height:
      return placement.sizeDelta().y;
    case AnimatorData::Active:
      return moved.object->activeSelf();
    case AnimatorData::Alpha:
      if (const auto* group = dynamic_cast<CanvasGroup*>(moved.component.get())) return group->alpha();
      if (const auto* graphic = dynamic_cast<Graphic*>(moved.component.get())) return graphic->colour().a;
  }
  return 0;
}

void Animator::write(const Moved& moved, float value) const {
  Placement& placement = moved.object->placement();
  const Vec2 position = placement.anchoredPosition(), size = placement.sizeDelta();
  const Vec3 scale = placement.scale();
  switch (moved.property) {
    case AnimatorData::X:
      return placement.setAnchoredPosition({value, position.y});
    case AnimatorData::Y:
      return placement.setAnchoredPosition({position.x, value});
    case AnimatorData::Rotation:
      return placement.setRotation(value);
    case AnimatorData::ScaleX:
      return placement.setScale({value, scale.y, scale.z});
    case AnimatorData::ScaleY:
      return placement.setScale({scale.x, value, scale.z});
    case AnimatorData::Width:
      return placement.setSizeDelta({value, size.y});
    case AnimatorData::Height:
      return placement.setSizeDelta({size.x, value});
    case AnimatorData::Active:
      return moved.object->setActive(value != 0);
    case AnimatorData::Alpha:
      if (auto* group = dynamic_cast<CanvasGroup*>(moved.component.get())) return group->setAlpha(value);
      if (auto* graphic = dynamic_cast<Graphic*>(moved.component.get())) return graphic->setAlpha(value);
      return;
  }
  const AnimatorData::Field& field = data_->fields[moved.property - AnimatorData::FirstField];
  if (moved.component)
    moved.component->type()
        .field(field.name)
        ->read(dynamic_cast<void*>(moved.component.get()), data_->texts[static_cast<std::size_t>(value)],
               {moved.object.get(), &moved.object->root(), data_->bundle});
}

void Animator::apply() {
  const std::vector<Track>& tracks = data_->states[state_].tracks;
  for (std::size_t i = 0; i < moved_.size(); ++i) {
    Moved& moved = moved_[i];
    if (!moved.object) continue;
    const auto same = [&](const Track& t) { return t.part == moved.part && t.property == moved.property; };
    const auto track = std::find_if(tracks.begin(), tracks.end(), same);
    const bool isField = moved.property >= AnimatorData::FirstField;
    if (isField && track == tracks.end()) continue;
    const bool fromThere = moved.property == AnimatorData::X || moved.property == AnimatorData::Y;
    float value = moved.original;
    if (track != tracks.end())
      value = track->curve.at(static_cast<float>(head_.time())) + (fromThere ? moved.original : 0);
    const bool stands = isField ? moved.written == value : read(moved) == value;
    moved.written = value;
    if (!stands) log::guarded("animator", *this, [&] { write(moved, value); });
  }
}

}  // namespace engine
