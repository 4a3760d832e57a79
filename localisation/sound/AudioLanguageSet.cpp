/*
 * Drives a test page on which a number is typed or stepped and then spoken in the current
 * language. The text of the input field is what the buttons read and change; value just remembers
 * the last readable number.
 */
#include "localisation/sound/AudioLanguageSet.h"

#include "engine/object/Log.h"
#include "engine/platform/Wording.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioManager.h"

namespace {
constexpr int largest = 250;
// Gives -1 for a text that is no number, which the callers refuse.
int numberIn(const engine::InputField& field) { return engine::wholeNumber(field.text(), -1); }
}  // namespace

void AudioLanguageSet::onFirstFrame() {
  const Ref<LocaleManager> languages = LocaleManager::Instance();
  labeltext->setString(languages->GetAssetBundleNameFromCountryCode(languages->currentLocale.languageLocale));
  value = engine::wholeNumber(number->string(), value);
}

void AudioLanguageSet::leftButtonPressed() {
  const int now = numberIn(*fieldBtn);
  if (now < 2 || now >= largest) return;
  fieldBtn->setText(std::to_string(now - 1));
  engine::log::trace(fieldBtn->text());
}

void AudioLanguageSet::rightButtonPressed() {
  engine::log::trace(fieldBtn->text());
  const int now = numberIn(*fieldBtn);
  // 249 still goes up to 250, where it stops; 0 may be stepped up too.
  if (now >= 0 && now < largest) fieldBtn->setText(std::to_string(now + 1));
}

void AudioLanguageSet::OnplayButtonClicked() {
  if (const int now = numberIn(*fieldBtn); now >= 0)
    AudioManager::Instance()->PlayMergeNumbersSounds(now, thisAudioSource);
}

// An unreadable text leaves the old value as it was.
void AudioLanguageSet::OnEndEditClicked() { value = engine::wholeNumber(fieldBtn->text(), value); }
void AudioLanguageSet::OnBackClicked(Ref<Object> mainobject) { mainobject->setActive(false); }
