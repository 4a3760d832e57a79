/*
 * Fills the engine's type table with the classes and enums of the game modes, so that the engine
 * can deal with them without knowing their headers. registerModeTypes hands one Types object to
 * eight helpers, and each helper adds one family of types to it. An entry is a chain: it starts
 * with add for a class or values for an enum, and a class may go on with its base, its data
 * members and its operations. The helpers keep nothing of their own and return nothing, so the
 * Types object is the only place where their work is left.
 */
#include "engine/object/Types.h"

#include "engine/object/Template.h"
#include "modes/fun/BingoMode.h"
#include "modes/fun/CarMode_GamePlay.h"
#include "modes/fun/CarRacingCarCollisionRelay.h"
#include "modes/fun/MemoryMatchCardsModeController.h"
#include "modes/fun/MultiplicationMatchModeController.h"
#include "modes/fun/MultiplicationPuzzle_mode.h"
#include "modes/fun/PuzzleDraggable.h"
#include "modes/fun/TileCrashGridBreakEmitter.h"
#include "modes/fun/TileCrashModeController.h"
#include "modes/learning/CountBy_Colours.h"
#include "modes/learning/CountBy_Mode.h"
#include "modes/learning/LearnTable_Gameplay_Mode.h"
#include "modes/learning/LearnTimeTable_Gameplay_Mode.h"
#include "modes/learning/Learning_Mode.h"
#include "modes/learning/Learning_Mode_Main_Object.h"
#include "modes/learning/Learning_Mode_Object.h"
#include "modes/learning/MultiplicationChart_Mode.h"
#include "modes/learning/Multiplication_Mode.h"
#include "modes/learning/Multiplication_newmode.h"
#include "modes/learning/MultiplyByLines_HorizontalLine.h"
#include "modes/learning/MultiplyByLines_Mode.h"
#include "modes/learning/MultiplyByLines_Sticks.h"
#include "modes/learning/QuestionReach.h"
#include "modes/practice/BalancedEquation_Mode.h"
#include "modes/practice/Exam_Mode_1.h"
#include "modes/practice/Exam_Mode_2.h"
#include "modes/practice/FeedingMachine.h"
#include "modes/practice/MathMunchies_Mode.h"
#include "modes/practice/MultiplicationCarry_Mode.h"
#include "modes/practice/MultiplicationNegative.h"
#include "modes/practice/Practics_1_Mode.h"
#include "modes/practice/WordProblemMode.h"
#include "modes/puzzle/CrossMathGamePlayMode.h"
#include "modes/puzzle/GameController.h"
#include "modes/puzzle/MultiplyPyramid.h"

namespace {

// The helpers are free functions and no friends of the classes, so they can only name public
// members. A member that is made private or protected stops the build here as long as it is
// listed.
void registerGroups(engine::Types& types) {
  // Members are given as pointers in the template arguments, with no text beside them. A member
  // renamed or removed in its class therefore fails to compile here, but one that is added to the
  // class goes unnoticed: the table doesn't learn of it until it is listed.
  types.add<Learning_Object_Name>()
      .fields<&Learning_Object_Name::number, &Learning_Object_Name::lstObjectDisplayName>();
  // Unlike fields, items takes a text of its own for the member: lstLearningObjectName goes in as
  // "row". The compiler can't compare the two, so renaming the member leaves the text as it was,
  // and a changed text is a change to the table that no build error reports.
  types.add<LearningModeScriptable>()
      .items("row", &LearningModeScriptable::lstLearningObjectName)
      .items("ground", &LearningModeScriptable::lstGround);
  // C++ can't list a class's bases at run time, so the base is named by hand. When Learning_Mode
  // gets another base in its header, this line has to follow.
  types.add<Learning_Mode>().inherit<DragAnswerRound>().fields<&Learning_Mode::learingModeScriptableData>();

  types.add<Learing_Main_Object_Details>()
      .fields<&Learing_Main_Object_Details::totalNumber, &Learing_Main_Object_Details::objectScale,
              &Learing_Main_Object_Details::lstObjectPosition>();
  // Both ways of naming meet in one chain: Object_Option goes in by its pointer alone,
  // lstLearingMainObject under the text "groups".
  types.add<Learning_Mode_Main_Object>().fields<&Learning_Mode_Main_Object::Object_Option>().items(
      "groups", &Learning_Mode_Main_Object::lstLearingMainObject);

  types.add<Learning_Object_Details>()
      .fields<&Learning_Object_Details::totalNumber, &Learning_Object_Details::lstAlignmentData>();
  // The operations are pointers to member functions and are deduced from the bare name. A second
  // overload of a listed one, say of HelpAnimation, would make its name ambiguous and stop the
  // build here.
  types.add<Learning_Mode_Object>()
      .fields<&Learning_Mode_Object::flashMainAmount, &Learning_Mode_Object::lstDisplaySprite>()
      .items("things", &Learning_Mode_Object::lstObjectDetails)
      .operations<&Learning_Mode_Object::OnObjectClick, &Learning_Mode_Object::EnableObjectClick,
                  &Learning_Mode_Object::ShowObjectAnimation, &Learning_Mode_Object::HelpAnimation>();
}

void registerSticks(engine::Types& types) {
  // An entry without fields or operations still makes the class itself known to the table. It
  // looks empty, but without it the class wouldn't be added at all.
  types.add<MultiplyByLines_HorizontalLine>();
  types.add<MultiplyByLines_Sticks>()
      .fields<&MultiplyByLines_Sticks::HorizontalLine, &MultiplyByLines_Sticks::VerticalLine>();
  // Spellings such as EnableDotPostionAfterClick are those of the class. They can only be changed
  // together with the declaration, and whoever calls the operation by its name has to follow too.
  types.add<MultiplyByLines_Mode>()
      .inherit<DragAnswerRound>()
      .fields<&MultiplyByLines_Mode::sticks, &MultiplyByLines_Mode::IntersectionObject,
              &MultiplyByLines_Mode::displayNumber, &MultiplyByLines_Mode::LionSideDisplay,
              &MultiplyByLines_Mode::imgDarkDot, &MultiplyByLines_Mode::TapSound>()
      .operations<&MultiplyByLines_Mode::onDotClicked, &MultiplyByLines_Mode::EnableDotPostionAfterClick,
                  &MultiplyByLines_Mode::HelpAnimation, &MultiplyByLines_Mode::DotAnimationScaleAnimation,
                  &MultiplyByLines_Mode::ShowAlphabets, &MultiplyByLines_Mode::onGameplayBackgroundPress>();
}

void registerAdditionAndTables(engine::Types& types) {
  using TableType = LearnTable_Gameplay_Mode::learnTableModeType;
  // Ties each text to an enumerator. An enumerator that is added to learnTableModeType has no text
  // until it gets a pair here, and the compiler doesn't point that out.
  types.values<TableType>({{"Beginner", TableType::Beginner},
                           {"Intermediate", TableType::Intermediate},
                           {"Advanced", TableType::Advanced}});
  types.add<LearnTable_Gameplay_Mode>()
      .inherit<TileMode>()
      .fields<&LearnTable_Gameplay_Mode::learnTableType>();
  using Recitation = LearnTimeTable_Gameplay_Mode;
  // Recitation is only a shorter word for the same class, used to keep the pointers readable.
  // &Recitation::AutoBtn and &LearnTimeTable_Gameplay_Mode::AutoBtn are the same pointer, so the
  // alias can be renamed freely.
  types.add<LearnTimeTable_Gameplay_Mode>()
      .inherit<Round>()
      .fields<&Recitation::TopPanel_Clone, &Recitation::AutoBtn, &Recitation::AutoImg,
              &Recitation::ManualImg>()
      .operations<&Recitation::OnClickTimeTableBtn, &Recitation::onRowTouched,
                  &Recitation::OnselectModeBtnClick, &Recitation::ShowHandHelp, &Recitation::StopTime>();
  types.add<CountBy_Mode>()
      .inherit<TileMode>()
      .fields<&CountBy_Mode::TopPanel_Clone, &CountBy_Mode::CountBy_Result, &CountBy_Mode::FlowerShow,
              &CountBy_Mode::FlowerOpenClose>()
      .operations<&CountBy_Mode::FlowerParticles, &CountBy_Mode::onLeafClick>();
  // This entry and the next run side by side, one member for each of the displays 1 to 3. A
  // further display would need its pointer in both lists.
  types.add<CountBy_Mode_Font_Color>()
      .fields<&CountBy_Mode_Font_Color::Display_1_FontColor, &CountBy_Mode_Font_Color::Display_2_FontColor,
              &CountBy_Mode_Font_Color::Display_3_FontColor>();
  types.add<CountBy_Mode_Image_Changes>()
      .fields<&CountBy_Mode_Image_Changes::Display_1_Image, &CountBy_Mode_Image_Changes::Display_2_Image,
              &CountBy_Mode_Image_Changes::Display_3_Image>();
  using Chart = MultiplicationChart_Mode;
  // With thirteen fields and a single operation this entry is mostly wiring. The members beginning
  // with clone_, Line_ and bg_ are separate pointers, so leaving one out affects that one alone
  // and gives no error.
  types.add<MultiplicationChart_Mode>()
      .inherit<TileMode>()
      .fields<&Chart::MainBoard, &Chart::clone_Block, &Chart::clone_Question, &Chart::Line_Top,
              &Chart::Line_Left, &Chart::Line_Right, &Chart::TopPanel, &Chart::bg_Red, &Chart::bg_Title,
              &Chart::bg_Question, &Chart::bg_QuestionActive, &Chart::bg_Correct, &Chart::bg_AnswerGreen>()
      .operations<&Chart::OnQuestionBlockClick>();
  // The base is a class of the engine and not one of the rounds. It is written with its namespace
  // because this code has no using directive for engine.
  types.add<QuestionReach>().inherit<engine::Image>();
  // Only the base is named: this mode lists no fields or operations of its own.
  types.add<Multiplication_Mode>().inherit<DragAnswerRound>();
  types.add<Multiplication_newmode>()
      .inherit<DragAnswerRound>()
      .fields<&Multiplication_newmode::HintBUtton>()
      .operations<&Multiplication_newmode::OnHIntButtonClick,
                  &Multiplication_newmode::AgainResetDataForNextDisplay>();
}

void registerPractice(engine::Types& types) {
  // Each pair carries its own enumerator, so neither the order of the pairs nor the numbers behind
  // the enum matter. If Rings were moved to the front of StoryOrder, "Rings" would still lead to
  // StoryOrder::Rings.
  types.values<StoryOrder>({{"Heaps", StoryOrder::Heaps},
                            {"Rows", StoryOrder::Rows},
                            {"Towers", StoryOrder::Towers},
                            {"Rings", StoryOrder::Rings}});
  types.add<StoryThings>()
      .fields<&StoryThings::ground, &StoryThings::thing, &StoryThings::group, &StoryThings::owner,
              &StoryThings::order>();
  // The members thing and owner occur in StoryThings as well. The pointers belong to different
  // classes, so the equal names don't clash, but a rename in one class touches only that class's
  // entry.
  types.add<StoryChange>()
      .fields<&StoryChange::story, &StoryChange::languages, &StoryChange::thing, &StoryChange::owner>();
  // Neither text repeats its member's name exactly: "story" stands for stories and "instead" for
  // changes. Search for the text as well as the member before changing either.
  types.add<StoryPicture>().items("story", &StoryPicture::stories).items("instead", &StoryPicture::changes);
  types.add<WordProblemMode>()
      .inherit<ChoiceRound>()
      .fields<&WordProblemMode::questionText, &WordProblemMode::picture, &WordProblemMode::EntryTextPopup,
              &WordProblemMode::ConfettiBlast, &WordProblemMode::ConfettiCheersAndClap>();
  types.add<MultiplicationCarry_Mode>()
      .inherit<ChoiceRound>()
      .fields<&MultiplicationCarry_Mode::MainEquationPanel, &MultiplicationCarry_Mode::SolutionPanel,
              &MultiplicationCarry_Mode::equation_1, &MultiplicationCarry_Mode::equation_2,
              &MultiplicationCarry_Mode::equationElement, &MultiplicationCarry_Mode::highlightObject,
              &MultiplicationCarry_Mode::highlightObjectExtended, &MultiplicationCarry_Mode::Carry,
              &MultiplicationCarry_Mode::bird, &MultiplicationCarry_Mode::answerTexts,
              &MultiplicationCarry_Mode::BottomPanel, &MultiplicationCarry_Mode::hintButton>()
      .operations<&MultiplicationCarry_Mode::OnHintButtonClicked>();
  using Quiz = Exam_Mode_1::TableModeType;
  // The texts are the same three as for learnTableModeType, yet the two enums are different types
  // and each has its own call. A level added to one isn't added to the other.
  types.values<Quiz>(
      {{"Beginner", Quiz::Beginner}, {"Intermediate", Quiz::Intermediate}, {"Advanced", Quiz::Advanced}});
  // TableType is a data member here. The alias of the same name in registerAdditionAndTables is
  // local to that function and has nothing to do with it.
  types.add<Exam_Mode_1>().inherit<DragAnswerRound>().fields<&Exam_Mode_1::TableType>();
  // The operations for pressing and letting go are listed in pairs, OnPointerDownCalled with
  // OnPointerUpCalled and OnPianoDownCalled with OnPianoUpCalled. Take out or rename both halves
  // together, or the table knows a press without its release.
  types.add<Exam_Mode_2>()
      .inherit<Round>()
      .fields<&Exam_Mode_2::displayNumber, &Exam_Mode_2::lstWhiteKeySound, &Exam_Mode_2::lstBlackKeySound,
              &Exam_Mode_2::pianoPressKeyDown, &Exam_Mode_2::pianoPressKeyUp>()
      .operations<&Exam_Mode_2::onNumberPressed, &Exam_Mode_2::OnPointerDownCalled,
                  &Exam_Mode_2::OnPointerUpCalled, &Exam_Mode_2::OnPianoDownCalled,
                  &Exam_Mode_2::OnPianoUpCalled, &Exam_Mode_2::QuestionAnimRandom>();
  types.add<Exam_Mode_2_Changes>()
      .fields<&Exam_Mode_2_Changes::Display_1_SizeDelta, &Exam_Mode_2_Changes::Display_3_SizeDelta>();
  // HintBUtton and OnHIntButtonClick are spelt as in Multiplication_newmode, but they are this
  // class's own members. Correcting the spelling in one class leaves the other's entry as it is.
  types.add<MultiplicationNegative>()
      .inherit<DragAnswerRound>()
      .fields<&MultiplicationNegative::HintBUtton>()
      .operations<&MultiplicationNegative::OnHIntButtonClick>();
  types.add<BalancedEquation_Mode>()
      .inherit<TileMode>()
      .fields<&BalancedEquation_Mode::TopPanel>()
      .operations<&BalancedEquation_Mode::OnTutorialButtonClick>();
  types.add<Practics_1_Mode>().inherit<TileMode>().fields<&Practics_1_Mode::isAdvancedMode>();
  // The underscore of _movingMachinePart doesn't mark a private member: it is named from a free
  // function, so it has to stay public like the others.
  types.add<FeedingMachine>()
      .fields<&FeedingMachine::EntireMachine, &FeedingMachine::Gear1, &FeedingMachine::Gear2,
              &FeedingMachine::Gear3, &FeedingMachine::_movingMachinePart, &FeedingMachine::FoodContainer,
              &FeedingMachine::lionMouth, &FeedingMachine::Vegies, &FeedingMachine::greens,
              &FeedingMachine::lastXOffset, &FeedingMachine::offset>()
      .operations<&FeedingMachine::onPartClick>();
  using Feeding = MathMunchies_Mode;
  types.add<MathMunchies_Mode>()
      .inherit<DragAnswerRound>()
      .fields<&Feeding::machine, &Feeding::Answer_Change, &Feeding::Machine_ON, &Feeding::Machine_Run,
              &Feeding::Machine_Wrong, &Feeding::Quiz_Correct_Answer1, &Feeding::Quiz_Correct_Answer2>();
}

void registerPuzzles(engine::Types& types) {
  // The list takes in all the public data members of the class, and nudge because it is called by
  // name. The state of the round stays out: values_, asked_ and isLevelComplete are private and
  // start from the values in the header. With asked_ at -1, for example, answer() gives -1 until a
  // stone is asked for.
  types.add<MultiplyPyramid>()
      .inherit<ChoiceRound>()
      .fields<&MultiplyPyramid::pyramidContainer, &MultiplyPyramid::RedBox,
              &MultiplyPyramid::PyramidColorSprites, &MultiplyPyramid::MultiplySignSprites,
              &MultiplyPyramid::OutLineColors, &MultiplyPyramid::AnswerPanelWhoosh,
              &MultiplyPyramid::BlockEntry, &MultiplyPyramid::SelectBoxEntry, &MultiplyPyramid::jointAudio,
              &MultiplyPyramid::ConfettiBlast, &MultiplyPyramid::ConfettiCheersAndClap>()
      .operations<&MultiplyPyramid::nudge>();
  types.add<CrossMathGamePlayMode>()
      .inherit<ChoiceRound>()
      .fields<&CrossMathGamePlayMode::cloneBlock, &CrossMathGamePlayMode::QuestionContainer,
              &CrossMathGamePlayMode::selectedBlock, &CrossMathGamePlayMode::imgEmpty,
              &CrossMathGamePlayMode::imgCorrect>()
      .operations<&CrossMathGamePlayMode::OnQuestionBlockClick, &CrossMathGamePlayMode::OnHelpButtonClick>();
  // The class has a very general name, but it is one of the puzzles: its header lies among theirs
  // and it is a ChoiceRound like the two before it.
  types.add<GameController>()
      .inherit<ChoiceRound>()
      .fields<&GameController::boxes, &GameController::highlightedBox, &GameController::hintText,
              &GameController::can, &GameController::blankBox, &GameController::boxWithNumber,
              &GameController::imgSelected, &GameController::WrongAttemptBg, &GameController::glow,
              &GameController::WrongAttemptGlow, &GameController::SelectSound>()
      .operations<&GameController::GenerateNewPuzzle, &GameController::OnBoxClick,
                  &GameController::RevealAnswers>();
}

void registerFunModes(engine::Types& types) {
  // Some names differ by little: prize and prizes, boxes and BoxesSprite are four separate
  // members. Check which one is meant before taking out what looks like a double.
  types.add<BingoMode>()
      .inherit<Round>()
      .fields<&BingoMode::MainBoard, &BingoMode::boxes, &BingoMode::lamps, &BingoMode::ThoughtBubble,
              &BingoMode::BalloonParent, &BingoMode::prize, &BingoMode::_sText, &BingoMode::BoxesSprite,
              &BingoMode::prizes, &BingoMode::SuccessCardBack, &BingoMode::cellsEntrySound,
              &BingoMode::CorrectAnsSound, &BingoMode::WrongAnsSound, &BingoMode::LevelFinishedSound,
              &BingoMode::textPopSound, &BingoMode::balloonPop, &BingoMode::nearSound>()
      .operations<&BingoMode::OnBingoCellClicked, &BingoMode::OnBalloonTouched, &BingoMode::OnPrizeTouched>();
  using Match = MultiplicationMatchModeController;
  // An alias makes no new type, so add<Match> enters MultiplicationMatchModeController. The table
  // gets no type called Match.
  types.add<Match>()
      .inherit<Round>()
      .fields<&Match::zones, &Match::numberTrayRoot, &Match::tray, &Match::bed, &Match::plant,
              &Match::objectSprites, &Match::optionTapSound, &Match::correctSound, &Match::wrongSound,
              &Match::confiticheer>()
      .operations<&Match::OnQuestionTapped, &Match::OnSlotTapped, &Match::OnNumberTapped>();
  using Puzzle = MultiplicationPuzzle_mode;
  types.add<PuzzleDraggable>();
  types.add<Puzzle>()
      .inherit<Round>()
      .fields<&Puzzle::puzzleGridLayout, &Puzzle::mainBG, &Puzzle::sideBoard, &Puzzle::sideBoardContent,
              &Puzzle::puzzleImages, &Puzzle::instrution_sound, &Puzzle::BlockEntry, &Puzzle::Right_Answer,
              &Puzzle::Wrong_Nmber, &Puzzle::confetti_blast_audio, &Puzzle::answer_panel_whoosh_audio>()
      .operations<&Puzzle::OnPieceTouched>();
  using Memory = MemoryMatchCardsModeController;
  types.add<MemoryMatchCardView>()
      .fields<&MemoryMatchCardView::questionCardSprite, &MemoryMatchCardView::answerCardSprite,
              &MemoryMatchCardView::selectedCardSprite>();
  // OnCardTouched and OnCardTapped are two operations and not two names for one, so both need
  // their place in the list.
  types.add<Memory>()
      .inherit<Round>()
      .fields<&Memory::mainBoard, &Memory::gridRoot, &Memory::flight, &Memory::equals,
              &Memory::correctMatchSound, &Memory::wrongMatchSound, &Memory::modeInstructionSound,
              &Memory::confiticheer, &Memory::cardSound, &Memory::pairSound>()
      .operations<&Memory::OnCardTouched, &Memory::OnCardTapped>();
}

void registerRace(engine::Types& types) {
  types.add<CarRacingBubble>();
  types.add<CarRacingCarCollisionRelay>();
  using Driver = ZorbiAnimationController_CarMode;
  types.add<ZorbiAnimationController_CarMode>()
      .fields<&Driver::carCollectSounds, &Driver::carJumpSounds, &Driver::Zo_Car_Victrory_Wroom_Wroom,
              &Driver::Zo_Car_Victrory_Exit_Woohoooo>();
  using Race = CarMode_GamePlay;
  // The entry hands over members, not values, and says nothing of their units. If
  // wheelRotationSpeedDegPerSec were changed to turns in the class without a new name, this would
  // still compile, while a number already set for it, such as 360, would mean something else.
  types.add<CarMode_GamePlay>()
      .inherit<Round>()
      .fields<&Race::Hill, &Race::Road, &Race::Car, &Race::backgroundScrollSpeed, &Race::gateBehindCar,
              &Race::gateBeforeCar, &Race::gateEndX, &Race::carParentRect, &Race::wheelLeft,
              &Race::wheelRight, &Race::_smokeParticle, &Race::driver, &Race::carEnterStartX,
              &Race::carEnterTargetX, &Race::carEnterDuration, &Race::wheelRotationSpeedDegPerSec,
              &Race::jumpDuration, &Race::targetNumberText, &Race::targetMin, &Race::targetMax,
              &Race::minCorrectVariations, &Race::maxCorrectVariations, &Race::bubbleTemplate,
              &Race::bubbleContainer, &Race::farSide, &Race::correctRatio, &Race::wrongFactorMin,
              &Race::wrongFactorMax, &Race::spawnStartX, &Race::bubbleSpacingXRange, &Race::spawnEndX,
              &Race::bubbleContainerScrollSpeed, &Race::bubbleFloatAmplitude, &Race::bubbleFloatDuration,
              &Race::bubbleSpawnIntervalSeconds, &Race::bubbleDespawnLeftX, &Race::hintDelay,
              &Race::Car_entry_Sound, &Race::Car_Speed_Exit_Sound, &Race::Confetti_Blast_Sound,
              &Race::Confetti_time_Kids_Cheers_and_Clap1_Sound, &Race::Right_Bubble_Pop_Sound,
              &Race::Wrong_Nmber_Sound, &Race::Jump_Sound>()
      .operations<&Race::OnPointerDown>();
}

void registerTileCrash(engine::Types& types) {
  types.values<GridSize>(
      {{"Grid4x4", GridSize::Grid4x4}, {"Grid5x5", GridSize::Grid5x5}, {"Grid6x6", GridSize::Grid6x6}});
  using Config = TileCrashConfig;
  // The settings of the tile game are a type of their own, apart from TileCrashModeController,
  // which lists a field called config. A new setting therefore belongs in this list and not in the
  // controller's.
  types.add<TileCrashConfig>()
      .fields<&Config::gridSize, &Config::tileSpacing, &Config::questionsPerSet, &Config::correctDelaySeconds,
              &Config::wrongDelaySeconds, &Config::gravityFallDurationSeconds, &Config::minMultiplier,
              &Config::maxMultiplier, &Config::idleHintDelaySeconds, &Config::mistakesBeforeSecondHint,
              &Config::mistakesBeforeHandHelp>();
  types.add<TileCrashTileView>()
      .fields<&TileCrashTileView::tileBackground, &TileCrashTileView::Border, &TileCrashTileView::tileLabel,
              &TileCrashTileView::numberSprite, &TileCrashTileView::operatorSprite,
              &TileCrashTileView::plainSprite, &TileCrashTileView::borderSelected,
              &TileCrashTileView::borderWrong, &TileCrashTileView::numberColour,
              &TileCrashTileView::operatorColour>();
  types.add<TileCrashGrid>()
      .fields<&TileCrashGrid::tileTemplate, &TileCrashGrid::generateGridCellsAtRuntime,
              &TileCrashGrid::overrideGridLayoutAtRuntime, &TileCrashGrid::tileDefaultColor,
              &TileCrashGrid::introTileScaleDuration, &TileCrashGrid::introTileGapSeconds,
              &TileCrashGrid::introTilePunchOvershoot, &TileCrashGrid::introTotalTileFillDuration,
              &TileCrashGrid::tileLandSound>();
  types.add<TileCrashTarget>()
      .fields<&TileCrashTarget::targetLabel, &TileCrashTarget::targetNumberLabel,
              &TileCrashTarget::targetSlideDuration, &TileCrashTarget::targetPosYVisible,
              &TileCrashTarget::targetPosYHidden>();
  using Mode = TileCrashModeController;
  // The names are spelt as in the class, with confitti in some of them, while other modes write
  // confetti or confiti. A search for one spelling misses the others.
  types.add<TileCrashModeController>()
      .inherit<Round>()
      .fields<&Mode::config, &Mode::gridRoot, &Mode::targetParent, &Mode::confittiLeftRightBlast,
              &Mode::randomizeValuesOnStart, &Mode::tileDragSounds, &Mode::Correct_match_Tile_BreakSound,
              &Mode::Wrong_matchSound, &Mode::confittiLeftRightBlastSound, &Mode::confittiCheerSound,
              &Mode::instructionSound, &Mode::tileSelectedColor, &Mode::tileCorrectColor,
              &Mode::tileWrongColor, &Mode::tileHintColor, &Mode::dragScaleAmount, &Mode::wrongShakeDuration,
              &Mode::wrongShakeStrength, &Mode::wrongShakeScaleAmount, &Mode::introGridScaleDuration>()
      .operations<&Mode::OnTargetClick>();
  using Emitter = TileCrashGridBreakEmitter;
  // Here field, in the singular, pairs a member with its setter, which the plain fields form has
  // no place for. Moving Columns into the list below would still compile but would drop setColumns
  // from the entry. Only playOnEnable and syncTextureSheetGrid are given without a setter.
  types.add<TileCrashGridBreakEmitter>()
      .field<&Emitter::Columns, &Emitter::setColumns>()
      .field<&Emitter::Rows, &Emitter::setRows>()
      .field<&Emitter::TileWidth, &Emitter::setTileWidth>()
      .field<&Emitter::TileHeight, &Emitter::setTileHeight>()
      .field<&Emitter::HorizontalDrift, &Emitter::setHorizontalDrift>()
      .field<&Emitter::MinInitialDownSpeed, &Emitter::setMinInitialDownSpeed>()
      .field<&Emitter::MaxInitialDownSpeed, &Emitter::setMaxInitialDownSpeed>()
      .field<&Emitter::RandomStartRotationDegrees, &Emitter::setRandomStartRotationDegrees>()
      .fields<&Emitter::playOnEnable, &Emitter::syncTextureSheetGrid>();
}

}  // namespace

// The only function here that can be called from elsewhere, since the helpers are in the unnamed
// namespace. A new helper does nothing until it is called from this list. No type is added by two
// helpers, so a class that moves to another family has to leave its old one.
void registerModeTypes(engine::Types& types) {
  registerGroups(types);
  registerSticks(types);
  registerAdditionAndTables(types);
  registerPractice(types);
  registerPuzzles(types);
  registerFunModes(types);
  registerRace(types);
  registerTileCrash(types);
}
