#include "gameplay/GamePlayUI.h"

#include "content/AssetDeliveryGoogleController.h"
#include "core/Constants.h"
#include "core/CurrentMode.h"
#include "core/ExtentionMenthods.h"
#include "core/GameUIController.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/keys/nextbuttonHiglight.h"
#include "core/motion/CommonAnimationController.h"
#include "core/motion/TweenObjectKill.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/object/Log.h"
#include "engine/object/Template.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "gameplay/GamePlayBackground.h"
#include "gameplay/GamePlayClose.h"
#include "gameplay/GamePlaySounds.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Round.h"
#include "gameplay/choosing/NumberSelection_Gameplay.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;
using ExtentionMenthods::isOneOf;

namespace {

/// Boards and backgrounds wait so long after an instance was made before they slide.
constexpr double slideDelay = 0.75;

/// What modes remember from one round to the next.
constexpr std::string_view roundKeys[] = {
    "Exam_Mode_3_Display_Number", "Mode_First_Number",     "Mode_Second_Number",   "LastDisplayGamePlayBG",
    "Mode_Display_Number_1",      "Mode_Display_Number_2", "Mode_Display_Number_3"};

Ref<Object> boardOf(const Ref<Object>& instance) {
  return instance ? instance->child("ModeGameplay/Main-Board") : nullptr;
}

Ref<Round> roundOf(const Ref<Object>& instance) { return instance ? instance->get<Round>() : nullptr; }

/// What is shown with an instance, or slides in.
std::vector<Ref<Object>> boardsOf(const Ref<Object>& instance) {
  std::vector<Ref<Object>> boards{boardOf(instance)};
  if (const Ref<Round> round = roundOf(instance); round && round->slidesAnswerBoard)
    boards.push_back(instance->child("ModeGameplay/Answer-Board"));
  std::erase(boards, nullptr);
  return boards;
}

}  // namespace

void GamePlayUI::onCreate() {
  if (Instance() && Instance() != this) return destroy(object());
  takeInstance(*this);
}

void GamePlayUI::onActive() {
  OnOpenEvent.raise(true);
  ResetAllData();
}

void GamePlayUI::onInactive() {
  OnOpenEvent.raise(false);
  remove(currentGameMode);
  remove(outgoing_);
  currentGameMode = nullptr;
  if (BackgroundMusicController::HasInstance()) BackgroundMusicController::Instance()->stopSpeaking();
  Constants::isWordProblemModeFirstSession = Constants::isMultiplyPyramidFirstSession =
      Constants::isMultiplicationCarryFirstSession = true;
  ResetAllData();
}

void GamePlayUI::ResetAllData() {
  IsQuizAdvanceModeFirstLevel = true;
  GameModeScreenCount = 0;
  DisableLionCanvas();
  HideExitToast();
  IsSliderCall = false;
  for (const std::string_view key : roundKeys) preferences().set(key, 0);
  CurrentMode& current = *CurrentMode::Instance();
  current.displayAnswerInMode = current.mode().answers;
  isReportGenerate = MultiUserController::Instance()->GetCurrentChildValueInt("isReportGenerate") == 0;
  tapObjectCount = totalObjectCount = 0;
  isLevelStartFirstTime = true;
  isDragObject = isLearingObjectTap = isHelpLevel = false;
  DisableNextAndReplayButton();
  DisableCloseButton();
}

// Instances

Ref<Object> GamePlayUI::dismissInstance() {
  const Ref<Object> outgoing = currentGameMode;
  currentGameMode = nullptr;
  if (!outgoing) return nullptr;
  // The next one may bear the same name, and of that there must be only one.
  outgoing->setName("swich_CurrentGameMode");
  isHelpLevel = false;
  return outgoing;
}

void GamePlayUI::StartCurrentMode() {
  const Mode& mode = CurrentMode::Instance()->mode();
  if (mode.pack.empty()) return StartGameMode();
  StartGameModeFromBundle(std::string(mode.pack), std::string(mode.packTemplate));
}

Asset<Template> GamePlayUI::modeInBundle(std::string_view BundleName, std::string_view GameModeName) {
  const Ref<AssetDeliveryGoogleController> delivery = AssetDeliveryGoogleController::Instance();
  const auto bundle = delivery && delivery->gameAssetManager
                          ? delivery->gameAssetManager->GetAssetBundleForName(std::string(BundleName))
                          : nullptr;
  return bundle ? bundle->load<Template>(GameModeName) : nullptr;
}

void GamePlayUI::StartGameMode() {
  StartGameModeFromBundle("", CurrentMode::Instance()->gameModeName + "_Mode");
}

void GamePlayUI::StartGameModeFromBundle(const std::string& BundleName, const std::string& GameModeName) {
  isDragObject = true;
  const Ref<Object> outgoing = dismissInstance();
  ++GameModeScreenCount;
  const Asset<Template> mode = BundleName.empty() ? nullptr : modeInBundle(BundleName, GameModeName);
  if (!mode && !BundleName.empty()) log::error("BundleName not found: ", BundleName);
  const std::string path = "Prefabs/GameMode/" + GameModeName;
  if (mode)
    currentGameMode = mode->make(&object());
  else if (resources().has("template", path))
    currentGameMode = StackManager::Instance()->SpawnPrefabFromResources(path, true, object(), false);
  else
    log::warning("there is no mode \"", path, "\"");
  showInstance(outgoing, isLevelStartFirstTime);
}

void GamePlayUI::MoveCurrentMode(const std::string& NextScreen) {
  const Ref<Object> outgoing = dismissInstance();
  const std::string path = "Prefabs/GamePlayAnimation/" + NextScreen;
  if (resources().has("template", path))
    currentGameMode = StackManager::Instance()->SpawnPrefabFromResources(path, true, object(), false);
  if (currentGameMode)
    slideIn(*currentGameMode);
  else
    log::error("currentGameMode is null");
  if (outgoing) slideOut(*outgoing);
  LionCanvas->object().setSiblingIndex(object().childCount());
}

void GamePlayUI::showInstance(const Ref<Object>& outgoing, bool atOnce) {
  if (!atOnce && currentGameMode)
    slideIn(*currentGameMode);
  else
    for (const Ref<Object>& board : boardsOf(currentGameMode)) board->setActive(true);
  if (outgoing) slideOut(*outgoing);
  tapObjectCount = totalObjectCount = 0;
  isLearingObjectTap = true;
  isLevelStartFirstTime = false;
  // Zorbi stays in front of the new board.
  LionCanvas->object().setSiblingIndex(object().childCount());
}

void GamePlayUI::slideIn(Object& instance) {
  const float way = XpositionMove;
  const double time = LionSpineAnimationController::Instance()->LionTransationTime;
  const Ref<Round> round = roundOf(instance);
  for (const Ref<Object>& board : boardsOf(instance)) {
    if (round && round->hidesBoardAtFirst) board->setActive(false);
    TweenObjectKill::watch(*board);
    const float x = board->placement().anchoredPosition().x;
    tweenX(board, x + way, 0).onComplete(bind([board] { board->setActive(true); }));
    tweenX(board, x, time).after(slideDelay).ease(Ease::Linear);
  }
}

void GamePlayUI::slideOut(Object& instance) {
  const Ref<Object> outgoing = outgoing_ = instance;
  const Ref<Object> board = boardOf(outgoing);
  if (!board) return remove(outgoing);
  const double time = LionSpineAnimationController::Instance()->LionTransationTime;
  if (const Ref<Object> rabbit = board->parent()->child("Rabbit"))
    tweenX(rabbit, -XpositionMove, time).after(slideDelay).ease(Ease::Linear);
  tweenX(board, -XpositionMove, time).after(slideDelay).ease(Ease::Linear).onComplete(bind([this, outgoing] {
    GameUIController::Instance()->ParticleDespawnerCalled();
    // The effects get a moment to leave.
    delayedCalls().once(0.1, bind([this, outgoing] { remove(outgoing); }));
  }));
}

void GamePlayUI::remove(const Ref<Object>& instance) {
  if (instance) destroy(*instance);
}

void GamePlayUI::StartGamePlay() {
  EnableLionCanvas();
  OnGameStartEvent.raise();
}

bool GamePlayUI::isGameInBackground() const {
  return !currentGameMode ||
         !isOneOf(currentGameMode->name(), {"GoodJob", "GiftBox", "CollectSticker", "StampCollection"});
}

// The way out

void GamePlayUI::EnableCloseButton() {
  gameplayCloseTransform->setSiblingIndex(object().childCount());
  gameplayCloseTransform->setActive(true);
  gameplayCloseTransform->child("Slider")->setActive(true);
  if (const Ref<GamePlayClose> close = GamePlayClose::Instance(); close && close->Handle)
    close->Handle->get<Canvas>()->setEnabled(true);
}

void GamePlayUI::DisableCloseButton() { gameplayCloseTransform->setActive(false); }
void GamePlayUI::DisableCloseSlider() { gameplayCloseTransform->child("Slider")->setActive(false); }

bool GamePlayUI::OnBackButton() {
  if (const auto selector = NumberSelection_Gameplay::Instance(); selector && selector->OnBackButton())
    return IsSliderCall = false;
  if (ExitToast->enabled() || IsSliderCall) {
    // What is still held then is never dropped.
    eventSystem().loseAll();
    return true;
  }
  ShowExitToast();
  return false;
}

GamePlayUI::Back GamePlayUI::goBack() {
  if (!OnBackButton()) return Back::Stays;
  // Nobody explains anything behind the book that closes.
  if (currentGameMode)
    for (const Ref<Component>& part : currentGameMode->getAll<Component>()) part->stopAll();
  LionSpineAnimationController::Instance()->stopAll();
  BackgroundMusicController::Instance()->stopSpeaking();
  return Back::Leaves;
}

void GamePlayUI::ShowExitToast() {
  ExitToast->setEnabled(true);
  once(*this, "HideExitToast", 2);
}

void GamePlayUI::HideExitToast() {
  cancel(*this, "HideExitToast");
  ExitToast->setEnabled(false);
}

// Next and Replay

void GamePlayUI::EnableNextButton() {
  const Ref<Button> button = nextButtonTransform->child("NextButton")->get<Button>();
  button->setInteractable(false);
  nextButtonTransform->placement().setScale(1);
  nextButtonTransform->child(0)->placement().setScale(1);
  nextButtonTransform->setActive(true);
  // It may be on its way out.
  killTweens(nextButtonTransform);
  TweenObjectKill::watch(*nextButtonTransform);
  tweenY(nextButtonTransform, 10, 0.2).ease(Ease::Linear).onComplete(bind([this, button] {
    button->setInteractable(true);
    const Ref<Object> picture = nextButtonTransform->child(0);
    TweenObjectKill::watch(*picture);
    tweenScale(picture, 1.12f, 0.5).ease(Ease::Linear).endless();
    if (const auto highlight = picture->get<nextbuttonHiglight>()) highlight->SelectthisObject();
  }));
}

void GamePlayUI::DisableNextButton() {
  nextButtonTransform->child("NextButton")->get<Button>()->setInteractable(false);
  killTweens(nextButtonTransform);
  tweenY(nextButtonTransform, -244, 0.2).ease(Ease::Linear).onComplete(bind([this] {
    nextButtonTransform->setActive(false);
  }));
}

void GamePlayUI::DisableReplayButton() {
  tweenY(replayButtonTransfrom, -180, 0.2).ease(Ease::Linear).onComplete(bind([this] {
    replayButtonTransfrom->setActive(false);
  }));
}

void GamePlayUI::OnNextAndReplayButtonEnable() {
  EnableNextButton();
  DisableReplayButton();
  isHelpLevel = false;
}

void GamePlayUI::DisableNextAndReplayButton() {
  DisableReplayButton();
  DisableNextButton();
  DisableCloseSlider();
}

void GamePlayUI::OnNextButtonPressed(Ref<Object> pressed) {
  if (!InputController::canInput()) return;
  // Another finger may still hold a tile or the slider.
  eventSystem().loseAll();
  const Ref<Object> picture = nextButtonTransform->child(0);
  killTweens(*picture);
  picture->placement().setScale(1);
  InputController::Instance()->DisableInputForDelay(5);
  CommonAnimationController::Instance()->Object_Scale_Animation(pressed, 0);
  AudioManager::Instance()->PlayButtonClickSound();
  DisableNextAndReplayButton();
  OnNextClickedEvent.raise();
  start(OnChangeAndMoveBackground());
}

void GamePlayUI::AutomaticNext() {
  if (!InputController::canInput()) return;
  log::trace("AutoNext");
  OnNextButtonPressed(nextButtonTransform->child(0));
}

void GamePlayUI::OnReplayButtonPressed(Ref<Object> pressed) {
  if (!InputController::canInput() || !KeyboardNavigationController::isKeyBoardNavigation) return;
  InputController::Instance()->DisableInputForDelay(5);
  AudioManager::Instance()->PlayButtonClickSound();
  CommonAnimationController::Instance()->Object_Scale_Animation(pressed, 0);
  DisableReplayButton();
  OnReplayClickedEvent.raise();
}

Sequence GamePlayUI::OnChangeAndMoveBackground() {
  StackManager::Instance()->ReleaseAllMemeory();
  co_await seconds(0.5);
  const std::string mode = CurrentMode::Instance()->gameModeName;
  log::trace("gameModeName: ", mode);
  const Mode& known = CurrentMode::Instance()->mode();
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  const Ref<Round> round = roundOf(currentGameMode);
  const bool staysInLevel =
      known.next == Mode::Next::NewInstanceAfterLevel && round && !round->isLevelCompleted();
  // The mode itself brings the next board, and Zorbi has no act in between that would end his dance.
  if (known.next == Mode::Next::SameInstance || staysInLevel) co_return lion->ResetIdleLoop();
  const Ref<GamePlayBackground> ground = object().getBelow<GamePlayBackground>();
  ground->start(ground->MoveGamePlayBackground());
  const bool isDancing =
      known.act == Mode::Act::Usual || (known.act == Mode::Act::UsualOrQuiet && !Constants::IsMissingSound());
  lion->start(lion->LionTransation(isDancing, known.act == Mode::Act::Walk));
}

void GamePlayUI::PlaySoundTaskOverCondition() {
  const Ref<GamePlaySounds> sounds = GamePlaySounds::Instance();
  const int round = GameModeScreenCount % 10;
  if (round == 2 || round == 6) sounds->start(sounds->PlayClip(sounds->TaskCompleteTone, 0.25f));
  if (round == 4 || round == 8) sounds->start(sounds->PlayClip(sounds->CrowdCheerYayyy, 0.25f));
}

void GamePlayUI::OnLearingModeCount() {
  if (const Ref<Round> round = roundOf(currentGameMode);
      round && preferences().number("IsLeaningHelp", 0) == 0)
    round->EnableButtonAndHelp();
  OnLearingModeCountEvent.raise();
}

void GamePlayUI::SetDotPostion(Vec3 NewPostion, int Horizontal_Id, int Verticle_ID) {
  if (const Ref<Round> round = roundOf(currentGameMode))
    round->SetDotPostion(NewPostion, Horizontal_Id, Verticle_ID);
}

void GamePlayUI::onLearingModeSuccessfullyAnswerPlace() {
  isLearingObjectTap = true;
  OnLearingModeSuccessfullyEvent.raise();
}
