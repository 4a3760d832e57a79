#include "engine/object/Types.h"

#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/FriendFinder.h"
#include "playareas/garden/GardenEggControl.h"
#include "playareas/garden/Lawns.h"
#include "playareas/garden/NearbyPictures.h"
#include "playareas/garden/OnlyInView.h"
#include "playareas/garden/SpawnPartilcleControl.h"
#include "playareas/garden/ZorbiGardenMusicToys.h"
#include "playareas/garden/activities/AnimalMaskActivity.h"
#include "playareas/garden/activities/BallonActivity.h"
#include "playareas/garden/activities/Balloons.h"
#include "playareas/garden/activities/BathTubeActivity.h"
#include "playareas/garden/activities/BenchActivity.h"
#include "playareas/garden/activities/BounceBallActivity.h"
#include "playareas/garden/activities/CarActivity.h"
#include "playareas/garden/activities/CarpetActivity.h"
#include "playareas/garden/activities/FootballActivity.h"
#include "playareas/garden/activities/GardenEggActivity.h"
#include "playareas/garden/activities/HorseActivity.h"
#include "playareas/garden/activities/IdleWalkingActivity.h"
#include "playareas/garden/activities/PianoActivity.h"
#include "playareas/garden/activities/PlaneActivity.h"
#include "playareas/garden/activities/RadioActivity.h"
#include "playareas/garden/activities/ScooterActivity.h"
#include "playareas/garden/activities/SkateRampActivity.h"
#include "playareas/garden/activities/SlideActivity.h"
#include "playareas/garden/activities/SwingActivity.h"
#include "playareas/garden/activities/TrampolineActivity.h"
#include "playareas/garden/activities/WoobleToyActivity.h"
#include "playareas/garden/characters/FriendVoice.h"
#include "playareas/garden/characters/GrabArea.h"
#include "playareas/garden/characters/HandHelpNewCC.h"
#include "playareas/garden/characters/PemmiDragControl.h"
#include "playareas/garden/characters/ZorbiDragControl.h"
#include "playareas/garden/drawing/Duster.h"
#include "playareas/garden/drawing/TexturePainter.h"

namespace {

void registerFriends(engine::Types& types) {
  types.add<GrabArea>();
  types.add<FriendVoice>();
  types.add<IdleWalkingActivity>().fields<&IdleWalkingActivity::isHappyWalking>();
  types.add<CharacterDragControl>().fields<&CharacterDragControl::hand, &CharacterDragControl::shadow>();
  types.add<ZorbiDragControl>().inherit<CharacterDragControl>();
  types.add<PemmiDragControl>().inherit<CharacterDragControl>();
  types.add<HandHelpNewCC>()
      .fields<&HandHelpNewCC::mover, &HandHelpNewCC::hand, &HandHelpNewCC::Zorbi, &HandHelpNewCC::bench,
              &HandHelpNewCC::radio>();
}

void registerToys(engine::Types& types) {
  types.add<GardenStateInfo>()
      .fields<&GardenStateInfo::seat, &GardenStateInfo::sits, &GardenStateInfo::rim,
              &GardenStateInfo::eitherSide, &GardenStateInfo::hidden, &GardenStateInfo::hasMusic,
              &GardenStateInfo::tapSound>();
  types.add<TrampolineActivity>()
      .inherit<GardenStateInfo>()
      .fields<&TrampolineActivity::mat, &TrampolineActivity::matDown, &TrampolineActivity::matUp>();
  types.add<SwingActivity>()
      .inherit<GardenStateInfo>()
      .fields<&SwingActivity::_swing, &SwingActivity::board>();
  types.add<SlideActivity>().inherit<GardenStateInfo>();
  types.add<PlaneActivity>()
      .inherit<GardenStateInfo>()
      .fields<&PlaneActivity::spring, &PlaneActivity::propeller, &PlaneActivity::propellerTurning>();
  types.add<SkateRampActivity>().inherit<GardenStateInfo>().fields<&SkateRampActivity::skateboard>();
  types.add<PianoActivity>()
      .inherit<GardenStateInfo>()
      .fields<&PianoActivity::jaw, &PianoActivity::notes>()
      .operations<&PianoActivity::OnKeyClicked>();
  types.add<RadioActivity>().inherit<GardenStateInfo>().fields<&RadioActivity::Radio>();
  types.add<AnimalMaskActivity>()
      .inherit<GardenStateInfo>()
      .fields<&AnimalMaskActivity::_cow, &AnimalMaskActivity::_ducky, &AnimalMaskActivity::_pig,
              &AnimalMaskActivity::listener>();
  types.add<GardenEggActivity>().inherit<GardenStateInfo>();
  types.add<HorseActivity>().inherit<GardenStateInfo>().fields<&HorseActivity::Horse>();
  types.add<BallonActivity>().inherit<GardenStateInfo>();
  types.add<Balloons>()
      .fields<&Balloons::Ballons, &Balloons::Ropes>()
      .operations<&Balloons::OnBallonButtonClicked>();
}

/// Balls and whatever else one sits on or hits.
void registerGames(engine::Types& types) {
  types.add<FootballActivity>().inherit<GardenStateInfo>().fields<&FootballActivity::net>();
  types.add<CarpetActivity>().inherit<GardenStateInfo>().fields<&CarpetActivity::flying>();
  types.add<BounceBallActivity>()
      .inherit<GardenStateInfo>()
      .fields<&BounceBallActivity::BouncyBall, &BounceBallActivity::shadow>();
  types.add<BenchActivity>()
      .inherit<GardenStateInfo>()
      .fields<&BenchActivity::bench, &BenchActivity::bird, &BenchActivity::tree>();
  types.add<BathTubeActivity>()
      .inherit<GardenStateInfo>()
      .fields<&BathTubeActivity::layers, &BathTubeActivity::balls>();
  types.add<WoobleToyActivity>()
      .inherit<GardenStateInfo>()
      .fields<&WoobleToyActivity::body, &WoobleToyActivity::face, &WoobleToyActivity::faceHit,
              &WoobleToyActivity::_WoobleToyShadow>()
      .operations<&WoobleToyActivity::onTapped>();
}

void registerRides(engine::Types& types) {
  types.add<GardenRide>()
      .inherit<GardenStateInfo>()
      .fields<&GardenRide::vehicle, &GardenRide::wheels, &GardenRide::wheelTurn, &GardenRide::dust,
              &GardenRide::goal, &GardenRide::duration, &GardenRide::curve>();
  types.add<CarActivity>().inherit<GardenRide>();
  types.add<ScooterActivity>().inherit<GardenRide>();
}

void registerDrawingBoard(engine::Types& types) {
  types.add<TexturePainter>()
      .fields<&TexturePainter::firstPencil, &TexturePainter::duster>()
      .operations<&TexturePainter::CycleToNextColor, &TexturePainter::takePencil, &TexturePainter::onDrag,
                  &TexturePainter::onPointerUp>();
  types.add<Duster>()
      .fields<&Duster::painter, &Duster::atHome, &Duster::DusterMoving, &Duster::mouthOpen,
              &Duster::mouthShut, &Duster::pasture, &Duster::crumbs, &Duster::puffs>();
}

}  // namespace

void registerGardenTypes(engine::Types& types) {
  registerFriends(types);
  registerToys(types);
  registerGames(types);
  registerRides(types);
  registerDrawingBoard(types);
  types.add<Lawns>().fields<&Lawns::Layer4, &Lawns::Layer2, &Lawns::Layer1, &Lawns::BGLayer>();
  types.add<NearbyPictures>();
  types.add<OnlyInView>();
  types.add<BackGroundMoving>()
      .fields<&BackGroundMoving::distance>()
      .operations<&BackGroundMoving::ObjectBeginDragging, &BackGroundMoving::ObjectDrgging,
                  &BackGroundMoving::ObjectEndDrag, &BackGroundMoving::OnBackButtonPressed>();
  types.add<AudioControlNewCC>()
      .fields<&AudioControlNewCC::zorbiAudioSource, &AudioControlNewCC::pemmiAudioSource,
              &AudioControlNewCC::BgAudioSource>()
      .operations<&AudioControlNewCC::PlayClip>();
  types.add<SpawnPartilcleControl>()
      .operations<&SpawnPartilcleControl::OnFrontTreeAnimation, &SpawnPartilcleControl::BackTreeAnimation,
                  &SpawnPartilcleControl::OnBushesScaleAnimation,
                  &SpawnPartilcleControl::OnMushRoomButtonClick, &SpawnPartilcleControl::OnleafButtonClick,
                  &SpawnPartilcleControl::OnToyClick, &SpawnPartilcleControl::OnHouseShoesButtonClick,
                  &SpawnPartilcleControl::OnFlowerPotClicked>();
  types.add<ZorbiGardenMusicToys>().operations<&ZorbiGardenMusicToys::OnMusicToyButtonClick>();
  types.add<FriendFinder>()
      .fields<&FriendFinder::isRight, &FriendFinder::Zorbi, &FriendFinder::Pemmi>()
      .operations<&FriendFinder::ArrowButtonClicked>();
  types.add<GardenEggControl>()
      .fields<&GardenEggControl::_eggSpine>()
      .operations<&GardenEggControl::OnEggTapped>()
      .privateOperations<&GardenEggControl::CheckEggVisibilityAndSetVolume>();
}
