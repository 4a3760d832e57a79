#include "engine/object/Types.h"

#include "gameplay/AdditionStrip.h"
#include "gameplay/AnswerSizes.h"
#include "gameplay/DragAnswerRound.h"
#include "gameplay/Draggable.h"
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
#include "gameplay/questions/QuestionGenerator.h"
#include "gameplay/setup/Chart_Mode_Difficulties.h"
#include "gameplay/setup/Exam_Mode.h"
#include "gameplay/setup/LearnTable_Mode.h"
#include "gameplay/setup/LearnTable_SelectRange.h"
#include "gameplay/setup/Practics_Mode.h"
#include "gameplay/setup/Practics_Mode_SelectRange.h"

void registerGameplayTypes(engine::Types& types) {
  types.add<AdditionStrip>("AdditionStrip")
      .field("tras_Number", &AdditionStrip::tras_Number)
      .field("tras_Plus", &AdditionStrip::tras_Plus)
      .operation("onBottomPanelObjectClick", &AdditionStrip::onBottomPanelObjectClick)
      .operation("onBottomPanelAllObjectClick", &AdditionStrip::onBottomPanelAllObjectClick);
  types.add<Draggable>("Draggable");
  types.add<DropZone>("DropZone");
  types.add<EquationInfo>("EquationInfo");
  types.add<GamePlayBackground>("GamePlayBackground")
      .operation("SoundChangeEventFire", &GamePlayBackground::SoundChangeEventFire);
  types.add<GamePlayBackgroundDisable>("GamePlayBackgroundDisable");
  types.add<GamePlayClose>("GamePlayClose")
      .field("slidermenu", &GamePlayClose::slidermenu)
      .field("isClose", &GamePlayClose::isClose)
      .operation("OnPointerEnterSlider", &GamePlayClose::OnPointerEnterSlider)
      .operation("OnPointerExitSlider", &GamePlayClose::OnPointerExitSlider)
      .operation("OnDragBegin", &GamePlayClose::OnDragBegin)
      .operation("OnCloseSlider", &GamePlayClose::OnCloseSlider)
      .operation("OnDRagingEnd", &GamePlayClose::OnDRagingEnd)
      .operation("OnSubmit", &GamePlayClose::OnSubmit);
  types.add<GamePlaySounds>("GamePlaySounds")
      .field("thisAudioSource", &GamePlaySounds::thisAudioSource)
      .field("ObjShowSound", &GamePlaySounds::ObjShowSound)
      .field("ObjPickStart", &GamePlaySounds::ObjPickStart)
      .field("ObjPickRightPlace", &GamePlaySounds::ObjPickRightPlace)
      .field("ObjPickWrongPlace", &GamePlaySounds::ObjPickWrongPlace)
      .field("ObjLearningShowScreen", &GamePlaySounds::ObjLearningShowScreen)
      .field("TaskCompleteboardsurrounding", &GamePlaySounds::TaskCompleteboardsurrounding)
      .field("TaskCompleteTone", &GamePlaySounds::TaskCompleteTone)
      .field("CrowdCheerYayyy", &GamePlaySounds::CrowdCheerYayyy);
  types.add<GamePlayUI>("GamePlayUI")
      .field("LionCanvas", &GamePlayUI::LionCanvas)
      .field("ExitToast", &GamePlayUI::ExitToast)
      .field("gameplayCloseTransform", &GamePlayUI::gameplayCloseTransform)
      .field("nextButtonTransform", &GamePlayUI::nextButtonTransform)
      .field("replayButtonTransfrom", &GamePlayUI::replayButtonTransfrom)
      .operation("OnNextButtonPressed", &GamePlayUI::OnNextButtonPressed)
      .operation("OnReplayButtonPressed", &GamePlayUI::OnReplayButtonPressed)
      .operation("HideExitToast", &GamePlayUI::HideExitToast);
  types.add<HandHelp_Gameplay>("HandHelp_Gameplay")
      .field("hand_parent", &HandHelp_Gameplay::hand_parent)
      .field("hand_click", &HandHelp_Gameplay::hand_click)
      .field("CurrentObject", &HandHelp_Gameplay::CurrentObject)
      .field("imgHand1", &HandHelp_Gameplay::imgHand1)
      .field("imgHand2", &HandHelp_Gameplay::imgHand2)
      .field("imgHand3", &HandHelp_Gameplay::imgHand3);
  types.add<LionSpineAnimationController>("LionSpineAnimationController")
      .field("LionSpineSkeletonAnimation", &LionSpineAnimationController::LionSpineSkeletonAnimation)
      .field("JumpSound", &LionSpineAnimationController::JumpSound)
      .field("LionNoNo", &LionSpineAnimationController::LionNoNo)
      .field("NoNO_4", &LionSpineAnimationController::NoNO_4)
      .field("WohooSound", &LionSpineAnimationController::WohooSound)
      .field("ClapSound", &LionSpineAnimationController::ClapSound)
      .field("WhistleSound", &LionSpineAnimationController::WhistleSound)
      .field("FanInOutSound", &LionSpineAnimationController::FanInOutSound)
      .field("FanSound", &LionSpineAnimationController::FanSound)
      .field("VoiceWhileHelicopter", &LionSpineAnimationController::VoiceWhileHelicopter)
      .field("LionRun1", &LionSpineAnimationController::LionRun1)
      .field("LionRun2", &LionSpineAnimationController::LionRun2)
      .field("SkidSound", &LionSpineAnimationController::SkidSound)
      .field("SkateBoardSound", &LionSpineAnimationController::SkateBoardSound)
      .field("Zorbi_Transition_Jump_Walk_Sound",
             &LionSpineAnimationController::Zorbi_Transition_Jump_Walk_Sound)
      .field("LionJump_Out", &LionSpineAnimationController::LionJump_Out)
      .field("LionJump_In", &LionSpineAnimationController::LionJump_In)
      .field("SolveThePuzzleSound", &LionSpineAnimationController::SolveThePuzzleSound)
      .field("Yumm", &LionSpineAnimationController::Yumm)
      .field("Delicious_Lick", &LionSpineAnimationController::Delicious_Lick)
      .operation("leaveScreen", &LionSpineAnimationController::leaveScreen);
  types.add<LionSpineMultiplyByLinesMode>("LionSpineMultiplyByLinesMode")
      .field("LionSpineSkeletonAnimation", &LionSpineMultiplyByLinesMode::LionSpineSkeletonAnimation)
      .field("LionNoNo", &LionSpineMultiplyByLinesMode::LionNoNo);
  types.add<NumberSelection_Gameplay>("NumberSelection_Gameplay")
      .field("NumberSelection", &NumberSelection_Gameplay::NumberSelection)
      .field("numbersContainer", &NumberSelection_Gameplay::numbersContainer)
      .field("cloneNumbers", &NumberSelection_Gameplay::cloneNumbers)
      .field("RangeSelection", &NumberSelection_Gameplay::RangeSelection)
      .field("RangeContainer", &NumberSelection_Gameplay::RangeContainer)
      .field("shade", &NumberSelection_Gameplay::shade)
      .field("blackHelp", &NumberSelection_Gameplay::blackHelp)
      .field("btnNumberSelect", &NumberSelection_Gameplay::btnNumberSelect)
      .operation("OnDropDownButtonClick", &NumberSelection_Gameplay::OnDropDownButtonClick)
      .operation("OnNumberItemClick", &NumberSelection_Gameplay::OnNumberItemClick)
      .operation("CloseButtonClick", &NumberSelection_Gameplay::CloseButtonClick);
  types.add<QuestionGenerator>("QuestionGenerator");
  types.add<Rabbit_Gameplay>("Rabbit_Gameplay")
      .field("matchJumpSound", &Rabbit_Gameplay::matchJumpSound)
      .field("happySound", &Rabbit_Gameplay::happySound)
      .field("laughSound", &Rabbit_Gameplay::laughSound)
      .operation("ResetData", &Rabbit_Gameplay::ResetData);
  types.add<Slerp>("Slerp");
  types.add<setAnswerFontSize>("setAnswerFontSize")
      .field("fontSizeDisplay3Answer", &setAnswerFontSize::fontSizeDisplay3Answer)
      .field("fontSizeDisplay4Answer", &setAnswerFontSize::fontSizeDisplay4Answer)
      .field("fontSizeDisplay5Answer", &setAnswerFontSize::fontSizeDisplay5Answer);
  types.add<setAnswerSizeDelta>("setAnswerSizeDelta")
      .field("fontSizeDisplay3Answer", &setAnswerSizeDelta::fontSizeDisplay3Answer)
      .field("fontSizeDisplay4Answer", &setAnswerSizeDelta::fontSizeDisplay4Answer)
      .field("fontSizeDisplay5Answer", &setAnswerSizeDelta::fontSizeDisplay5Answer);

  // What modes are made of
  types.add<Round>("Round")
      .field("thisAudioSource", &Round::thisAudioSource)
      .field("slidesAnswerBoard", &Round::slidesAnswerBoard)
      .field("hidesBoardAtFirst", &Round::hidesBoardAtFirst)
      .operation("onTopPanelObjectClick", &Round::onTopPanelObjectClick)
      .operation("StartHelpWithDelay", &Round::StartHelpWithDelay)
      .operation("EnableClickObjectSound", &Round::EnableClickObjectSound);
  types.add<TileMode>("TileMode")
      .inherit<Round>()
      .field("Answer_Option", &TileMode::Answer_Option)
      .field("Ans_Back_ParticleName", &TileMode::Ans_Back_ParticleName)
      .operation("QuestionAnimRandom", &TileMode::QuestionAnimRandom);
  types.add<DragAnswerRound>("DragAnswerRound").inherit<TileMode>();

  // What is asked before a mode starts
  types.add<ModeSetUp>("ModeSetUp")
      .operation("SelectGameMode", &ModeSetUp::SelectGameMode)
      .operation("onClosebuttonPressed", &ModeSetUp::onClosebuttonPressed)
      .operation("StartGame", &ModeSetUp::StartGame)
      .operation("leave", &ModeSetUp::leave);
  types.add<Chart_Mode_Difficulties>("Chart_Mode_Difficulties").inherit<ModeSetUp>();
  types.add<Exam_Mode>("Exam_Mode").inherit<ModeSetUp>();
  types.add<LearnTable_Mode>("LearnTable_Mode").inherit<ModeSetUp>();
  types.add<Practics_Mode>("Practics_Mode").inherit<ModeSetUp>();
  types.add<SelectRange>("SelectRange")
      .inherit<ModeSetUp>()
      .field("Difficulties_Panel", &SelectRange::Difficulties_Panel)
      .field("Number_Panel", &SelectRange::Number_Panel)
      .field("btnPlay", &SelectRange::btnPlay)
      .operation("OnDifficultiesButtonClick", &SelectRange::OnDifficultiesButtonClick)
      .operation("onNumberButtonClick", &SelectRange::onNumberButtonClick)
      .operation("onPlaybuttonPressed", &SelectRange::onPlaybuttonPressed);
  types.add<LearnTable_SelectRange>("LearnTable_SelectRange").inherit<SelectRange>();
  types.add<Practics_Mode_SelectRange>("Practics_Mode_SelectRange")
      .inherit<SelectRange>()
      .field("isUsedForQuizMode", &Practics_Mode_SelectRange::isUsedForQuizMode);

  // What explains a mode over its board
  types.add<Hint>("Hint")
      .operation("onCloseClick", &Hint::onCloseClick)
      .operation("onClosePress", &Hint::onClosePress);
  types.add<MultiplicatioModeHInt>("MultiplicatioModeHInt")
      .inherit<Hint>()
      .field("Arrow", &MultiplicatioModeHInt::Arrow)
      .field("Arrow2", &MultiplicatioModeHInt::Arrow2)
      .field("Arrow3", &MultiplicatioModeHInt::Arrow3)
      .field("Arrow4", &MultiplicatioModeHInt::Arrow4)
      .field("results", &MultiplicatioModeHInt::results);
  types.add<MultiplicationNegativeHint>("MultiplicationNegativeHint").inherit<Hint>();
  types.add<MultiplicationCarryHint>("MultiplicationCarryHint")
      .field("_carryNum", &MultiplicationCarryHint::_carryNum)
      .field("_num1FirstDigit", &MultiplicationCarryHint::_num1FirstDigit)
      .field("_num1SecondDigit", &MultiplicationCarryHint::_num1SecondDigit)
      .field("_num2", &MultiplicationCarryHint::_num2)
      .field("_equation1", &MultiplicationCarryHint::_equation1)
      .field("_equation2", &MultiplicationCarryHint::_equation2)
      .field("_equationElementPrefab", &MultiplicationCarryHint::_equationElementPrefab)
      .field("_answerTexts", &MultiplicationCarryHint::_answerTexts)
      .field("carrier", &MultiplicationCarryHint::carrier)
      .operation("OnCloseButtonClicked", &MultiplicationCarryHint::OnCloseButtonClicked)
      .operation("OnCloseButtonPressed", &MultiplicationCarryHint::OnCloseButtonPressed);
  types.add<BalancedEquation_Tutorial>("BalancedEquation_Tutorial")
      .field("QuestionContent", &BalancedEquation_Tutorial::QuestionContent)
      .field("beam", &BalancedEquation_Tutorial::beam)
      .operation("onBackButtonClick", &BalancedEquation_Tutorial::onBackButtonClick);
}
