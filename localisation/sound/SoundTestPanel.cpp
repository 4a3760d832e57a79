/*
 * Handles the three buttons of the panel: two change the number, one has it spoken. Each press
 * must first get through enter(), which shuts input for half a second.
 */
#include "localisation/sound/SoundTestPanel.h"

#include "content/AssetDeliveryGoogleController.h"
#include "core/screens/InputController.h"
#include "engine/platform/Wording.h"
#include "localisation/sound/AudioManager.h"

bool SoundTestPanel::enter() {
  if (!InputController::canInput()) return false;
  InputController::Instance()->DisableInputForDelay(0.5f);
  return true;
}

void SoundTestPanel::step(int by) {
  if (!enter()) return;
  // Counting starts from what the field says: 41 typed in and a step of 1 give 42.
  currentNumber = engine::wholeNumber(inputNo->text(), currentNumber) + by;
  inputNo->setText(std::to_string(currentNumber));
}

void SoundTestPanel::OnPlaySoundButtonClick() {
  if (!enter()) return;
  if (const auto& voices = AssetDeliveryGoogleController::Current_SoundsBundle.now())
    txtBundleName->setString(voices->name());
  AudioManager::Instance()->PlayMergeNumbersSounds(currentNumber, object().getOrAdd<engine::AudioSource>());
}
