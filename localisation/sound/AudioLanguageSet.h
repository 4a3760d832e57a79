#pragma once

#include "core/Engine.h"
#include "engine/audio/AudioSource.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

/// On a test page: steps through the numbers that the current language speaks.
class AudioLanguageSet : public Component {
 public:
  Ref<engine::InputField> fieldBtn;
  Ref<engine::Text> labeltext, number;
  int value = 1;
  Ref<engine::AudioSource> thisAudioSource;

  void leftButtonPressed();
  void rightButtonPressed();
  void OnplayButtonClicked();
  void OnEndEditClicked();
  void OnBackClicked(Ref<Object> mainobject);

 protected:
  void onFirstFrame() override;
};
