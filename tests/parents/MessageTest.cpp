// The makers' spoken message: one recording at a time, and quiet as soon as something else begins.
#include "engine/platform/Settings.h"
#include "engine/ui/Button.h"
#include "localisation/sound/AudioManager.h"
#include "parents/home/FounderMessage.h"
#include "tests/PopupFixture.h"

using namespace engine;

namespace {

class MessageTest : public PopupFixture {
 protected:
  MessageTest() {
    settings().set("network", "wifi");
    open("Setting_Panel");
    EXPECT_TRUE(driver.waitForArrival([&] { return bool(driver.find("HomeTab")); }));
    page = driver.get("HomeTab");
    message = driver.get("Left/Message").get<FounderMessage>();
    driver.wait(0.6);
  }
  void press(const std::string& recording) {
    driver.waitUntil([] { return InputController::canInput(); });
    driver.tap(recording);
    driver.wait(0.1);
  }
  bool plays(int recording) {
    return driver.waitForArrival(
        [&] { return message->CurrentPlayClip == recording && message->thisAudioSource->isPlaying(); });
  }
  std::string time() { return message->txtCurrentTime->string() + " " + message->txtRemainingTime->string(); }
  static bool isMusicOn() { return AudioManager::Instance()->MusicStatus; }

  Ref<Object> page;
  Ref<FounderMessage> message;
};

}  // namespace

TEST_F(MessageTest, WhatArrivesUnderAnotherPageStaysSilent) {
  press("Sound_1");
  StackManager::Instance()->SpawnUIScreen("ReportCard");
  ASSERT_TRUE(driver.waitForArrival([&] { return driver.get("Sound_1").get<Button>()->interactable(); }));
  driver.wait(1);
  EXPECT_FALSE(message->thisAudioSource->isPlaying());
  EXPECT_TRUE(isMusicOn());
  StackManager::Instance()->OnBackButtonPressed(true);
  driver.wait(1);
  press("Sound_1");
  EXPECT_TRUE(plays(1));
}

TEST_F(MessageTest, OneRecordingAtATime) {
  press("Sound_1");
  ASSERT_TRUE(plays(1)) << "its pack is fetched by the tap";
  EXPECT_FALSE(isMusicOn());
  const Asset<AudioClip> clip = message->thisAudioSource->clip();
  const float turned = message->disc->placement().rotation().z;
  driver.wait(5);
  EXPECT_NE(message->disc->placement().rotation().z, turned);
  EXPECT_EQ(message->light->alpha(), 1);
  EXPECT_EQ(time().substr(0, 8), "00:05 - ");
  EXPECT_NEAR(message->ProgressBarParent->value(), 5 / clip->length(), 0.01);

  press("Sound_1");
  EXPECT_TRUE(isMusicOn());
  const double held = message->thisAudioSource->time();
  driver.wait(3);
  EXPECT_EQ(message->thisAudioSource->time(), held);
  EXPECT_EQ(message->light->alpha(), 0);
  press("Sound_1");
  EXPECT_TRUE(plays(1) && !isMusicOn());

  press("Sound_3");
  EXPECT_TRUE(plays(3));
  EXPECT_TRUE(driver.find("Sound_1/Normal") && driver.find("Sound_3/PlayMode/btn_Pause"));
  driver.wait(message->thisAudioSource->clip()->length());
  EXPECT_EQ(message->CurrentPlayClip, -1);
  EXPECT_TRUE(driver.find("Sound_3/Normal"));
  EXPECT_TRUE(isMusicOn());
}

TEST_F(MessageTest, TheMusicComesBackWhateverHappens) {
  press("Sound_0");
  ASSERT_TRUE(plays(0));
  open("ReportCard");
  EXPECT_TRUE(isMusicOn() && !message->thisAudioSource->isPlaying()) << "something lies over it";
  StackManager::Instance()->OnBackButtonPressed(true);
  driver.wait(1);
  press("Sound_0");
  ASSERT_TRUE(plays(0)) << "it goes on";

  page->setActive(false);
  EXPECT_TRUE(isMusicOn()) << "another tab";
  page->setActive(true);
  EXPECT_EQ(message->CurrentPlayClip, -1);
  driver.wait(1);
  press("Sound_2");
  ASSERT_TRUE(plays(2));
  while (top() != "MainScreen") {
    StackManager::Instance()->OnBackButtonPressed(true);
    driver.wait(1);
  }
  EXPECT_TRUE(isMusicOn()) << "the panel is closed";
}

TEST_F(MessageTest, WithoutAConnectionTheNextTapTriesAgain) {
  settings().set("network", "none");
  press("Sound_0");
  EXPECT_EQ(top(), "NoInternetConnectionErrorPopup");
  StackManager::Instance()->OnBackButtonPressed(true);
  settings().set("network", "wifi");
  driver.wait(1);
  press("Sound_0");
  EXPECT_TRUE(plays(0));
}
