#include "engine/animation/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Random.h"
#include "engine/time/Clock.h"

namespace engine {

Range FieldType<Range>::read(std::string_view text, const ReadPlace&) {
  if (text.find(' ') == std::string_view::npos) return static_cast<float>(data::number(text));
  const std::vector<float> ends = data::numbers(text, 2);
  return {ends[0], ends[1]};
}

namespace {

/// No effect needs more at once, whatever its data says.
constexpr float most = 2000;
/// What a child can hit.
constexpr float fingertip = 72;

constexpr float degree = std::numbers::pi_v<float> / 180;

/// Only for looks, so that the game's own draws don't depend on them.
Random& chance() {
  static Random source(5);
  return source;
}
float from(Range range) { return range.low == range.high ? range.low : chance().real(range.low, range.high); }
Vec2 towards(float degrees) { return {std::cos(degrees * degree), std::sin(degrees * degree)}; }

/// What is seen of a side that is turned away by so many degrees; the edge of paper is never quite nothing.
float turnedBy(float degrees) {
  const float seen = std::cos(degrees * degree);
  return std::copysign(std::max(std::abs(seen), .1f), seen);
}

/// The colours stand at equal distances over a life.
Colour between(const std::vector<Colour>& colours, float part) {
  if (colours.empty()) return {};
  const float at = part * static_cast<float>(colours.size() - 1);
  const auto index = std::min(static_cast<std::size_t>(at), colours.size() - 1);
  return mix(colours[index], colours[std::min(index + 1, colours.size() - 1)],
             at - static_cast<float>(index));
}

template <class Visit>
bool anyBelow(const Object& object, Visit&& visit) {
  return lookup::below<ParticleSystem>(object, Inactive::LeaveOut,
                                       [&](Component&, ParticleSystem* system) { return visit(*system); });
}

}  // namespace

// Playing

void ParticleSystem::onActive() {
  animations().join(*this);
  now_ = clock().now();
  particles_.clear();
  if (playsAtOnce) start();
}

void ParticleSystem::onInactive() {
  animations().leave(*this);
  playing_ = false;
  particles_.clear();
}

void ParticleSystem::start() {
  playing_ = played_ = true;
  begun_ = clock().now() + delay;
  released_ = -1;
  owed_ = 0;
  before_ = placement().toScreen();
}

void ParticleSystem::play() {
  anyBelow(object(), [](ParticleSystem& system) {
    system.start();
    return false;
  });
}

void ParticleSystem::stop() {
  anyBelow(object(), [](ParticleSystem& system) {
    system.playing_ = false;
    return false;
  });
}

void ParticleSystem::clear() {
  anyBelow(object(), [](ParticleSystem& system) {
    system.particles_.clear();
    system.redraw();
    return false;
  });
}

bool ParticleSystem::running() const {
  return anyBelow(object(),
                  [](ParticleSystem& system) { return system.playing_ || !system.particles_.empty(); });
}

void ParticleSystem::animate() {
  const auto passed = static_cast<float>(clock().now() - now_);
  now_ = clock().now();
  if (playing_ || !particles_.empty()) {
    if (leftBehind) keepBehind();
    for (Particle& particle : particles_) fly(particle, passed);
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
    if (playing_) release(now_ - begun_);
    redraw();
  }
  if (destroyedAtEnd && played_ && !running()) destroy(object());
}

// Being born

void ParticleSystem::release(double time) {
  if (time < 0) return;
  const double since = std::exchange(released_, time);
  const double end = loops ? time : std::min<double>(time, length);
  if (!loops && time >= length) playing_ = false;
  if (!emits_) return;
  owed_ += rate * static_cast<float>(std::max(0.0, end - std::max(since, 0.0)));
  add(owed_);
  owed_ -= std::floor(owed_);
  for (const Burst& burst : bursts)
    for (int i = 0; i < std::min(burst.times, 100); ++i) {
      double at = burst.at + burst.gap * static_cast<float>(i);
      if (loops && length > 0 && at <= since) at += length * (std::floor((since - at) / length) + 1);
      if (at > since && at <= time) add(std::round(from(burst.count)));
    }
}

void ParticleSystem::add(float wanted) {
  const int count = static_cast<int>(std::min(wanted, most - static_cast<float>(particles_.size())));
  for (int i = 0; i < count; ++i) {
    const float share = (static_cast<float>(i) + from({0.3f, 0.7f})) / static_cast<float>(count);
    particles_.push_back(born(evenly && count > 1 ? share : from({0, 1})));
  }
}

Vec2 ParticleSystem::birthplace(float share) const {
  const Vec2 half = (area == Vec2{} ? placement().size() : area) * .5f;
  switch (shape) {
    case Shape::Point:
      return {};
    case Shape::Disc:
      return towards(from({0, 360})) * half * std::sqrt(from({0, 1}));
    case Shape::Ring:
      return towards(360 * share) * half;
    case Shape::Box:
      return {half.x * (2 * share - 1), from({-half.y, half.y})};
    case Shape::Frame: {
      // Along two sides, and then back along the two across from them.
      const float sides = std::max(2 * (half.x + half.y), 1e-3f), way = std::fmod(2 * share * sides, sides);
      const Vec2 at = way < 2 * half.x ? Vec2{way - half.x, half.y} : Vec2{half.x, half.y + 2 * half.x - way};
      return share < .5f ? at : at * -1;
    }
  }
  return {};
}

ParticleSystem::Particle ParticleSystem::born(float share) {
  Particle one;
  const Vec2 place = birthplace(share);
  one.position = placement().rect().center() + place;
  const float away = outward && place != Vec2{} ? std::atan2(place.y, place.x) / degree : direction;
  const float fan = evenly && shape == Shape::Point ? share : from({0, 1});
  one.velocity = towards(away + spread * (fan - .5f)) * from(speed);
  one.rotation.z = from(angle);
  one.spin = {from(tumble), 0, from(spin)};
  if (one.spin.x != 0) one.rotation = {from({0, 360}), from({-50, 50}), one.rotation.z};
  one.life = std::max(from(life), 0.01f);
  one.size = from(size);
  // Dealt out in turn, so that none is missing: first the pictures, then the colours for each.
  const std::size_t kinds = std::max<std::size_t>(pictures.size(), 1);
  one.picture = static_cast<int>(dealt_ % kinds);
  if (!colours.empty()) one.colour = colours[dealt_ / kinds % colours.size()];
  ++dealt_;
  one.cell = chance().whole(0, std::max(columns, 1) * std::max(rows, 1));
  one.sway = from(sway);
  one.swayTime = std::max(from(swayTime), 0.01f);
  one.rock = from(rock);
  one.phase = from({0, 360});
  return one;
}

void ParticleSystem::emit(const Start& start) {
  Particle one;
  one.position = start.position;
  one.velocity = start.velocity;
  one.rotation = start.rotation;
  one.life = std::max(start.life, 0.01f);
  one.size = start.size;
  one.colour = start.colour;
  one.cell = start.cell;
  particles_.push_back(one);
  redraw();
}

// Living

void ParticleSystem::fly(Particle& particle, float seconds) const {
  particle.age += seconds;
  particle.velocity.y -= gravity * seconds;
  particle.velocity = particle.velocity * (1 / (1 + drag * seconds));
  particle.position += particle.velocity * seconds;
  particle.rotation += particle.spin * seconds;
}

void ParticleSystem::keepBehind() {
  const Affine& now = placement().toScreen();
  if (now == before_) return;
  const Affine change = now.inverse() * before_;
  before_ = now;
  for (Particle& particle : particles_) {
    particle.position = change.apply(particle.position);
    particle.velocity = change.applyToDirection(particle.velocity);
  }
}

// Being touched

std::vector<ParticleSystem::Particle>::const_iterator ParticleSystem::at(Vec2 point) const {
  const auto isThere = [&](const Particle& particle) {
    const Asset<Picture>& picture = pictureOf(particle);
    if (!picture) return false;
    const float size = particle.size * sizeOverLife.at(particle.age / particle.life);
    const Vec2 half = picture->size() * (size / 2), away = point - middle(particle);
    return std::abs(away.x) <= std::max(half.x, fingertip / 2) &&
           std::abs(away.y) <= std::max(half.y, fingertip / 2);
  };
  // The last one is drawn over the others.
  const auto found = std::find_if(particles_.rbegin(), particles_.rend(), isThere);
  return found == particles_.rend() ? particles_.end() : std::prev(found.base());
}

std::optional<Vec2> ParticleSystem::take(Vec2 point) {
  const auto taken = at(point);
  if (taken == particles_.end()) return std::nullopt;
  const Vec2 place = middle(*taken);
  particles_.erase(taken);
  redraw();
  return place;
}

// Drawing

const Asset<Picture>& ParticleSystem::pictureOf(const Particle& particle) const {
  static const Asset<Picture> none;
  if (pictures.empty()) return none;
  const float part = particle.age / particle.life;
  const auto number = picturesInTurn ? static_cast<std::size_t>(part * static_cast<float>(pictures.size()))
                                     : static_cast<std::size_t>(particle.picture);
  return pictures[std::min(number, pictures.size() - 1)];
}

float ParticleSystem::swing(const Particle& particle) {
  return std::sin((particle.phase + 360 * particle.age / particle.swayTime) * degree);
}

Vec2 ParticleSystem::middle(const Particle& particle) {
  return particle.position + Vec2{particle.sway * swing(particle) * std::min(1.f, particle.age * 2), 0};
}

void ParticleSystem::draw(Mesh& mesh, float) {
  for (const Particle& particle : particles_) drawOne(particle, mesh);
}

void ParticleSystem::drawOne(const Particle& particle, Mesh& mesh) const {
  const Asset<Picture>& picture = pictureOf(particle);
  if (!picture) return;

  // The cell, as far as the builder kept it; pictures measure from their lower left corner.
  const int across = std::max(columns, 1), down = std::max(rows, 1);
  const Vec2 cell = picture->size() * Vec2{1 / static_cast<float>(across), 1 / static_cast<float>(down)};
  const Vec2 low{cell.x * static_cast<float>(particle.cell % across),
                 cell.y * static_cast<float>(down - 1 - particle.cell / across)};
  const Rect drawn = picture->drawn(), source = picture->source();
  const Rect kept = across * down == 1 ? drawn : common(drawn, {low.x, low.y, cell.x, cell.y});
  if (kept.width <= 0 || kept.height <= 0) return;
  const Vec2 scale{source.width / drawn.width, source.height / drawn.height};
  const Rect from{source.x + (kept.x - drawn.x) * scale.x, source.y + (drawn.top() - kept.top()) * scale.y,
                  kept.width * scale.x, kept.height * scale.y};

  const float part = particle.age / particle.life;
  const float turned = facesWay ? std::atan2(particle.velocity.y, particle.velocity.x) / degree
                                : particle.rotation.z - particle.rock * swing(particle);
  const float size = particle.size * sizeOverLife.at(part);
  const Vec2 flat{turnedBy(particle.rotation.y), turnedBy(particle.rotation.x)};
  const Affine place = Affine::move(middle(particle)) * Affine::turn(turned) * Affine::scale(flat * size) *
                       Affine::move((low + cell * .5f) * -1);

  Colour colour = particle.colour * between(colourOverLife, part);
  colour.a *= opacityOverLife.at(part);
  // Paper is darker on its back.
  if (flat.x * flat.y < 0) colour = colour * Colour{.93f, .87f, .82f};
  mesh.quad(picture->texture(), kept, from, colour, place);
  if (shines)
    for (std::size_t i = mesh.vertices.size() - 4; i < mesh.vertices.size(); ++i)
      mesh.vertices[i].colour.a = 0;
}

}  // namespace engine
