#pragma once

#include "playareas/garden/GardenStateInfo.h"

/// The wobbling pear: he kicks it, or punches it at every other visit, and laughs. Then it swings back.
class WoobleToyActivity : public GardenStateInfo {
 public:
  // Of the template: the pear with its two faces, and its shadow
  Ref<Object> body, face, faceHit, _WoobleToyShadow;

  /// A finger has pushed it.
  void onTapped();

 protected:
  Status status() const override { return Status::WoobleToyActivity; }
  Sequence visit() override;
  void onEvent(const std::string& event) override;
  void reset() override;
  void onFrame() override;

 private:
  void isHit();
  /// It hits him, and springs back from him.
  void hits();
  /// It leans away from him, and lets go.
  Sequence swingBack();
  Sequence stagger();
  void push(float speed, bool hurts);
  void showEffect(Object& where, bool isFirst) const;

  /// Next time he punches it.
  bool WoobleToyPunchAnimation = false;
  /// In degrees, to the left; and where it wants to be.
  float angle_ = 0, speed_ = 0, wanted_ = 0;
  bool hurts_ = false;
};
