/*
 * Registers the gameplay components with the engine, all in one function. An entry adds a class
 * and, where there is something to tell, names its base, the members that are fields and the
 * methods that are operations. On the reward and set-up screens the fields are the members that
 * their headers mark as the template's, and the operations answer buttons, touches and delayed
 * calls by name. A base that is registered here stands before the types that inherit it.
 */
#include "engine/object/Types.h"

#include "engine/object/Template.h"
#include "engine/ui/Canvas.h"
#include "gameplay/AdditionStrip.h"
#include "gameplay/AnswerSizes.h"
#include "gameplay/ChoiceRound.h"
#include "gameplay/DragAnswerRound.h"
#include "gameplay/Draggable.h"
#include "gameplay/DropReach.h"
#include "gameplay/DropZone.h"
#include "gameplay/EquationInfo.h"
#include "gameplay/GamePlayBackground.h"
#include "gameplay/GamePlayClose.h"
#include "gameplay/GamePlaySounds.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/LionSpineMultiplyByLinesMode.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "gameplay/Slerp.h"
#include "gameplay/choosing/NumberSelection_Gameplay.h"
#include "gameplay/hints/BalancedEquation_Tutorial.h"
#include "gameplay/hints/MultiplicatioModeHInt.h"
#include "gameplay/hints/MultiplicationCarryHint.h"
#include "gameplay/hints/MultiplicationNegativeHint.h"
#include "gameplay/pages/EquationGap.h"
#include "gameplay/pages/EquationPage.h"
#include "gameplay/questions/QuestionGenerator.h"
#include "gameplay/rewards/CollectSticker.h"
#include "gameplay/rewards/CollectToy.h"
#include "gameplay/rewards/EnableBalloonParticle.h"
#include "gameplay/rewards/PoppingBalloons.h"
#include "gameplay/rewards/StampCollection.h"
#include "gameplay/rewards/StickerDraggable.h"
#include "gameplay/rewards/goodjob.h"
#include "gameplay/setup/Chart_Mode_Difficulties.h"
#include "gameplay/setup/Exam_Mode.h"
#include "gameplay/setup/LearnTable_Mode.h"
#include "gameplay/setup/LearnTable_SelectRange.h"
#include "gameplay/setup/Practics_Mode.h"
#include "gameplay/setup/Practics_Mode_SelectRange.h"

// Naming a member pointer needs the full class, hence a header for each group above, and the
// member must be accessible: StartGame() and startHandClickAnimation() have to stay public. The
// compiler finds a renamed member here, but not in the strings that once() gets, so both need
// changing together.
void registerGameplayTypes(engine::Types& types) {
  types.add<AdditionStrip>()
      .fields<&AdditionStrip::tras_Number, &AdditionStrip::tras_Plus>()
      .operations<&AdditionStrip::onBottomPanelObjectClick, &AdditionStrip::onBottomPanelAllObjectClick>();
  types.add<Draggable>();
  // The only base in this function that belongs to the engine; the others are gameplay types.
  types.add<DropReach>().inherit<engine::Image>();
  types.add<DropZone>();
  types.add<EquationInfo>();
  // EquationPage below takes over these two fields through inherit, and adds just its own
  // operation.
  types.add<EquationBoard>().fields<&EquationBoard::EraserBoard, &EquationBoard::EraserBoardClip>();
  types.add<EquationGap>();
  types.add<EquationPage>().inherit<EquationBoard>().operations<&EquationPage::onTopPanelObjectClick>();
  types.add<GamePlayBackground>().operations<&GamePlayBackground::SoundChangeEventFire>();
  types.add<GamePlayBackgroundDisable>();
  // isDragObject isn't among the fields: it is static, one flag for the whole game, which
  // StickerDraggable sets and clears through the class name.
  types.add<GamePlayClose>()
      .fields<&GamePlayClose::slidermenu, &GamePlayClose::isClose>()
      .operations<&GamePlayClose::OnPointerDownSlider, &GamePlayClose::OnPointerUpSlider,
                  &GamePlayClose::OnPointerExitSlider, &GamePlayClose::OnDragBegin,
                  &GamePlayClose::OnCloseSlider, &GamePlayClose::OnDRagingEnd, &GamePlayClose::OnSubmit,
                  &GamePlayClose::ResetSlider>();
  // Clips of the shared sounds object. One that belongs to a single screen is a field of that
  // screen, as goodjob's balloonTap is, and is only played through this object.
  types.add<GamePlaySounds>()
      .fields<&GamePlaySounds::thisAudioSource, &GamePlaySounds::ObjShowSound, &GamePlaySounds::ObjPickStart,
              &GamePlaySounds::ObjPickRightPlace, &GamePlaySounds::ObjPickWrongPlace,
              &GamePlaySounds::ObjLearningShowScreen, &GamePlaySounds::TaskCompleteboardsurrounding,
              &GamePlaySounds::TaskCompleteTone, &GamePlaySounds::CrowdCheerYayyy>();
  // goodjob calls OnNextAndReplayButtonEnable() directly and listens to OnGameStartEvent; neither
  // passes through the operations listed here.
  types.add<GamePlayUI>()
      .fields<&GamePlayUI::LionCanvas, &GamePlayUI::ExitToast, &GamePlayUI::gameplayCloseTransform,
              &GamePlayUI::nextButtonTransform, &GamePlayUI::replayButtonTransfrom>()
      .operations<&GamePlayUI::OnNextButtonPressed, &GamePlayUI::OnReplayButtonPressed,
                  &GamePlayUI::HideExitToast>();
  types.add<HandHelp_Gameplay>()
      .fields<&HandHelp_Gameplay::hand_parent, &HandHelp_Gameplay::hand_click,
              &HandHelp_Gameplay::CurrentObject, &HandHelp_Gameplay::imgHand1, &HandHelp_Gameplay::imgHand2,
              &HandHelp_Gameplay::imgHand3>();
  // goodjob also uses the skeleton field, to nudge Zorbi himself when his place on the podium is
  // touched. The podium methods are called directly and aren't operations.
  types.add<LionSpineAnimationController>()
      .fields<&LionSpineAnimationController::LionSpineSkeletonAnimation,
              &LionSpineAnimationController::JumpSound, &LionSpineAnimationController::LionNoNo,
              &LionSpineAnimationController::NoNO_4, &LionSpineAnimationController::WohooSound,
              &LionSpineAnimationController::ClapSound, &LionSpineAnimationController::WhistleSound,
              &LionSpineAnimationController::FanInOutSound, &LionSpineAnimationController::FanSound,
              &LionSpineAnimationController::VoiceWhileHelicopter, &LionSpineAnimationController::LionRun1,
              &LionSpineAnimationController::LionRun2, &LionSpineAnimationController::SkidSound,
              &LionSpineAnimationController::SkateBoardSound,
              &LionSpineAnimationController::Zorbi_Transition_Jump_Walk_Sound,
              &LionSpineAnimationController::LionJump_Out, &LionSpineAnimationController::LionJump_In,
              &LionSpineAnimationController::SolveThePuzzleSound, &LionSpineAnimationController::Yumm,
              &LionSpineAnimationController::Delicious_Lick>()
      .operations<&LionSpineAnimationController::leaveScreen>();
  // Has no base here, so its skeleton and LionNoNo are fields of its own, apart from those with
  // the same names in LionSpineAnimationController.
  types.add<LionSpineMultiplyByLinesMode>()
      .fields<&LionSpineMultiplyByLinesMode::LionSpineSkeletonAnimation,
              &LionSpineMultiplyByLinesMode::LionNoNo>();
  types.add<NumberSelection_Gameplay>()
      .fields<&NumberSelection_Gameplay::NumberSelection, &NumberSelection_Gameplay::numbersContainer,
              &NumberSelection_Gameplay::cloneNumbers, &NumberSelection_Gameplay::RangeSelection,
              &NumberSelection_Gameplay::RangeContainer, &NumberSelection_Gameplay::shade,
              &NumberSelection_Gameplay::blackHelp, &NumberSelection_Gameplay::btnNumberSelect>()
      .operations<&NumberSelection_Gameplay::OnDropDownButtonClick,
                  &NumberSelection_Gameplay::OnNumberItemClick, &NumberSelection_Gameplay::onShownNumberClick,
                  &NumberSelection_Gameplay::CloseButtonClick>();
  types.add<QuestionGenerator>();
  types.add<Rabbit_Gameplay>()
      .fields<&Rabbit_Gameplay::matchJumpSound, &Rabbit_Gameplay::happySound, &Rabbit_Gameplay::laughSound,
              &Rabbit_Gameplay::signPlace>()
      .operations<&Rabbit_Gameplay::ResetData>();
  types.add<Slerp>();
  // This type and the next list three fields of the same names but share no base, so a change to
  // one entry doesn't reach the other.
  types.add<setAnswerFontSize>()
      .fields<&setAnswerFontSize::fontSizeDisplay3Answer, &setAnswerFontSize::fontSizeDisplay4Answer,
              &setAnswerFontSize::fontSizeDisplay5Answer>();
  types.add<setAnswerSizeDelta>()
      .fields<&setAnswerSizeDelta::fontSizeDisplay3Answer, &setAnswerSizeDelta::fontSizeDisplay4Answer,
              &setAnswerSizeDelta::fontSizeDisplay5Answer>();

  // What modes are made of
  types.add<Round>()
      .fields<&Round::thisAudioSource, &Round::slidesAnswerBoard, &Round::hidesBoardAtFirst>()
      .operations<&Round::onTopPanelObjectClick, &Round::StartHelpWithDelay, &Round::AutoMoveAfterDelay,
                  &Round::EnableClickObjectSound>();
  // Middle of a chain: DragAnswerRound inherits this type, and through it the fields and
  // operations of Round.
  types.add<TileMode>()
      .inherit<Round>()
      .fields<&TileMode::Answer_Option, &TileMode::Ans_Back_ParticleName>()
      .operations<&TileMode::QuestionAnimRandom>();
  types.add<DragAnswerRound>().inherit<TileMode>();
  // Branches off from Round directly, so it has none of TileMode's fields.
  types.add<ChoiceRound>()
      .inherit<Round>()
      .fields<&ChoiceRound::NumberButtonEntry, &ChoiceRound::RightAnswer, &ChoiceRound::WrongAnswer>()
      .operations<&ChoiceRound::OnAnswerButtonClick>();

  // What is asked before a mode starts
  types.add<ModeSetUp>()
      .operations<&ModeSetUp::SelectGameMode, &ModeSetUp::onClosebuttonPressed, &ModeSetUp::StartGame,
                  &ModeSetUp::leave>();
  // Overrides StartGame() without listing it: a call through a pointer to the virtual
  // ModeSetUp::StartGame reaches the override.
  types.add<Chart_Mode_Difficulties>().inherit<ModeSetUp>();
  // This popup and Practics_Mode change only the pace, and LearnTable_Mode changes nothing, so the
  // operations of ModeSetUp serve all three.
  types.add<Exam_Mode>().inherit<ModeSetUp>();
  types.add<LearnTable_Mode>().inherit<ModeSetUp>();
  types.add<Practics_Mode>().inherit<ModeSetUp>();
  // An abstract class, since modePrefix() and others are pure virtual: the entry holds what the
  // two range screens below have in common. modeName and activeNumbersObjects are left out, as
  // onFirstFrame() works them out anew.
  types.add<SelectRange>()
      .inherit<ModeSetUp>()
      .fields<&SelectRange::Difficulties_Panel, &SelectRange::Number_Panel, &SelectRange::btnPlay>()
      .operations<&SelectRange::OnDifficultiesButtonClick, &SelectRange::onNumberButtonClick,
                  &SelectRange::onPlaybuttonPressed>();
  // Adds nothing of its own: taps arrive through the operations of SelectRange, which call the
  // virtual toggle(), and chosen_ is private.
  types.add<LearnTable_SelectRange>().inherit<SelectRange>();
  // This one flag turns the same class into two screens, the quiz with its third level or the
  // drill. listSelectedNumbers is public too, but no field.
  types.add<Practics_Mode_SelectRange>()
      .inherit<SelectRange>()
      .fields<&Practics_Mode_SelectRange::isUsedForQuizMode>();

  // What explains a mode over its board
  types.add<Hint>().operations<&Hint::onCloseClick, &Hint::onClosePress>();
  // Closing comes from Hint, so only the pictures and results of this hint are listed.
  types.add<MultiplicatioModeHInt>()
      .inherit<Hint>()
      .fields<&MultiplicatioModeHInt::Arrow, &MultiplicatioModeHInt::Arrow2, &MultiplicatioModeHInt::Arrow3,
              &MultiplicatioModeHInt::Arrow4, &MultiplicatioModeHInt::results>();
  types.add<MultiplicationNegativeHint>().inherit<Hint>();
  // Unlike the two hints above it doesn't inherit Hint here, and therefore lists its own
  // operations for closing.
  types.add<MultiplicationCarryHint>()
      .fields<&MultiplicationCarryHint::_carryNum, &MultiplicationCarryHint::_num1FirstDigit,
              &MultiplicationCarryHint::_num1SecondDigit, &MultiplicationCarryHint::_num2,
              &MultiplicationCarryHint::_equation1, &MultiplicationCarryHint::_equation2,
              &MultiplicationCarryHint::_equationElementPrefab, &MultiplicationCarryHint::_answerTexts,
              &MultiplicationCarryHint::carrier>()
      .operations<&MultiplicationCarryHint::OnCloseButtonClicked,
                  &MultiplicationCarryHint::OnCloseButtonPressed>();
  // Stands without Hint as well and is left through its own back button.
  types.add<BalancedEquation_Tutorial>()
      .fields<&BalancedEquation_Tutorial::QuestionContent, &BalancedEquation_Tutorial::beam>()
      .operations<&BalancedEquation_Tutorial::onBackButtonClick>();

  // What is won between rounds
  types.add<Reward>().fields<&Reward::thisAudioSource, &Reward::newLogo>();
  // The firework loop plays in thisAudioSource, which comes with Reward. helpShowCount is left out
  // because onActive() counts it from the child's values. The operations take an object, a pointer
  // event or nothing, and the last one is called by name for the helping hand.
  types.add<goodjob>()
      .inherit<Reward>()
      .fields<&goodjob::RabbitSpineSkeletonAnimation, &goodjob::BeforeGoodJobSound, &goodjob::FireWork,
              &goodjob::balloonTap, &goodjob::balloonParticles, &goodjob::handClickAnimation>()
      .operations<&goodjob::onBallonClicked, &goodjob::onBalloonTouched, &goodjob::onPopperTouched,
                  &goodjob::onFriendTouched, &goodjob::startHandClickAnimation>();
  // The rabbit's skeleton isn't part of Reward: goodjob, this type and CollectSticker each have
  // their own field for it.
  types.add<CollectToy>()
      .inherit<Reward>()
      .fields<&CollectToy::RabbitSpineSkeletonAnimation, &CollectToy::TapGift, &CollectToy::GiftBoxOpen,
              &CollectToy::AudianceCheers, &CollectToy::GiftConfitteSound, &CollectToy::GiftHappySound,
              &CollectToy::ToyTap, &CollectToy::Header, &CollectToy::GiftBox>()
      .operations<&CollectToy::giftBoxClick, &CollectToy::onToyTouched>();
  types.add<EnableBalloonParticle>();
  types.add<EnableBalloonTestParticle>();
  types.add<PoppingBalloons>().fields<&PoppingBalloons::sound, &PoppingBalloons::burst>();
  // Comes with goodjob.h. One picture serves all languages but English.
  types.add<ChangeGoodJobImage>().fields<&ChangeGoodJobImage::imgWithEmojo>();
  // Don't mix up OnNextButtonClick, an operation of this type, with OnNextButtonClicked(), the
  // virtual method of Reward that goodjob overrides.
  types.add<CollectSticker>()
      .inherit<Reward>()
      .fields<&CollectSticker::RabbitSpineSkeletonAnimation, &CollectSticker::StickerPickSound,
              &CollectSticker::DropRightSound, &CollectSticker::Rabbitlaugh, &CollectSticker::cloneObjBottom,
              &CollectSticker::btnNext, &CollectSticker::btnPrevious>()
      .operations<&CollectSticker::onBoardTouched, &CollectSticker::OnNextButtonClick,
                  &CollectSticker::OnPreviousButtonClick>();
  // OnDragObjectEnd gets the stamp that was tapped, despite its name. The help, the particles and
  // the list of stamps are private and not listed.
  types.add<StampCollection>()
      .inherit<Reward>()
      .fields<&StampCollection::StampSound, &StampCollection::StickerDropSound>()
      .operations<&StampCollection::OnDragObjectEnd, &StampCollection::onPadTouched,
                  &StampCollection::onBookTouched>();
  // Neither this type nor StickerDropZone has fields here. dragStartValue and dragDropValue, which
  // must be equal for a match, are plain members.
  types.add<StickerDraggable>();
  types.add<StickerDropZone>();
}
