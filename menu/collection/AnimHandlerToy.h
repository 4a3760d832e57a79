#pragma once

#include "core/Engine.h"
#include "engine/animation/Curve.h"
#include "engine/audio/AudioClip.h"

namespace engine {
class Template;
}

/// Brings a page of the treasure tree to life, from the object that holds its items: they pop up one after
/// another when the page is first seen, what was won answers a tap, and dots say how far the page has been
/// scrolled.
class AnimHandlerToy : public Component {
 public:
  // Of the template
  Asset<engine::AudioClip> stickerEntry, stickerClick;
  /// On what was tapped; it removes itself.
  Asset<engine::Template> particleEffect;
  /// How an item pops up.
  engine::Curve curve;
  /// Each page has one of them.
  Ref<Object> StickerDotContent, ToyDotContent, StampDotContent;

  void OnClick(Ref<Object> item);
  void OnValueChangedStickerContainer(Ref<Object> page) { showDot(*StickerDotContent, *page); }
  void OnValueChangedToyContainer(Ref<Object> page) { showDot(*ToyDotContent, *page); }
  void OnValueChangedStampContainer(Ref<Object> page) { showDot(*StampDotContent, *page); }

 protected:
  void onActive() override { showDots(true); }
  void onFirstFrame() override { start(SpawnHandler()); }
  void onInactive() override;

 private:
  Sequence SpawnHandler();
  void PlayClip(const Asset<engine::AudioClip>& CurrentClip);
  void showDots(bool on);
  static void showDot(const Object& row, const Object& page);
};
