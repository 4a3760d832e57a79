#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

#include "engine/object/Names.h"

namespace engine {

/// Thrown when an absent reference is used. The frame loop catches and logs it, so that a handler which
/// reaches for something that is gone ends only itself.
class AbsentReference : public std::runtime_error {
 public:
  /// Has what was expected been there before?
  explicit AbsentReference(std::string_view type, bool hasGone = false)
      : std::runtime_error(hasGone ? "the " + std::string(type) + " that was expected has gone"
                                   : "no " + std::string(type) + " where one was expected") {}
};

/// Base of objects and components: whatever others may hold on to without owning it. From `endLife` on, every
/// reference to it reads as none, even while the running handler still finishes on it.
class Referable {
 public:
  Referable() : life_(new Life) {}
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;

 protected:
  ~Referable() {
    endLife();
    if (life_->holders == 0)
      delete life_;
    else
      life_->orphaned = true;
  }
  void endLife() { life_->alive = false; }
  bool alive() const { return life_->alive; }

 private:
  template <class>
  friend class Ref;
  /// Outlives its target for as long as somebody still asks about it.
  struct Life {
    std::uint32_t holders = 0;
    bool alive = true;
    bool orphaned = false;
  };
  Life* life_;
};

/// A reference that does not own: it reads as none once its target is gone, and throws when used then.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target) {
    if (target) hold(target->life_);
  }
  Ref(T& target) : Ref(&target) {}
  /// An interface of `owner`, which needn't be Referable itself.
  Ref(const Referable& owner, T* target) : target_(target) { hold(owner.life_); }
  Ref(const Ref& other) : target_(other.target_) { hold(other.life_); }
  Ref(Ref&& other) noexcept
      : target_(std::exchange(other.target_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : target_(other.target_) {
    hold(other.life_);
  }
  ~Ref() { release(); }

  Ref& operator=(Ref other) noexcept {
    std::swap(target_, other.target_);
    std::swap(life_, other.life_);
    return *this;
  }

  /// The target for the length of the running call, or nullptr.
  T* get() const { return life_ && life_->alive ? target_ : nullptr; }
  explicit operator bool() const { return get() != nullptr; }
  T& operator*() const {
    if (T* target = get()) return *target;
    throw AbsentReference(typeName<T>(), life_ && !life_->alive);
  }
  T* operator->() const { return &**this; }

  friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return a.get() == nullptr; }

 private:
  template <class>
  friend class Ref;
  using Life = Referable::Life;

  void hold(Life* life) {
    life_ = life;
    if (life_) ++life_->holders;
  }
  void release() {
    if (life_ && --life_->holders == 0 && life_->orphaned) forget(life_);
    life_ = nullptr;
  }
  /// Out of the compiler's sight, which otherwise sees several holders of one life and warns of the last
  /// one's end.
  [[gnu::noinline]] static void forget(Life* life) { delete life; }

  T* target_ = nullptr;
  Life* life_ = nullptr;
};

/// A loaded resource (picture, sound, font, template …), shared by all who use it and never changed. Like
/// Ref, it reads as none when missing and throws when used then.
template <class T>
class Asset {
 public:
  Asset() = default;
  Asset(std::nullptr_t) {}
  Asset(std::shared_ptr<const T> data) : data_(std::move(data)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Asset(std::shared_ptr<U> data) : data_(std::move(data)) {}

  const T* get() const { return data_.get(); }
  explicit operator bool() const { return data_ != nullptr; }
  const T& operator*() const {
    if (!data_) throw AbsentReference(typeName<T>());
    return *data_;
  }
  const T* operator->() const { return &**this; }
  const std::shared_ptr<const T>& shared() const { return data_; }

  friend bool operator==(const Asset& a, const Asset& b) = default;

 private:
  std::shared_ptr<const T> data_;
};

}  // namespace engine
