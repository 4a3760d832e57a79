#include "engine/object/Types.h"

#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/FriendFinder.h"
#include "playareas/garden/GardenEggControl.h"
#include "playareas/garden/Lawns.h"
#include "playareas/garden/NearbyPictures.h"
#include "playareas/garden/SpawnPartilcleControl.h"
#include "playareas/garden/ZorbiGardenMusicToys.h"
#include "playareas/garden/activities/BallonActivity.h"
#include "playareas/garden/activities/Balloons.h"
#include "playareas/garden/activities/IdleWalkingActivity.h"
#include "playareas/garden/activities/SlideActivity.h"
#include "playareas/garden/activities/SwingActivity.h"
#include "playareas/garden/activities/TrampolineActivity.h"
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
  types.add<HandHelpNewCC>().fields<&HandHelpNewCC::mover, &HandHelpNewCC::hand, &HandHelpNewCC::Zorbi>();
}

void registerToys(engine::Types& types) {
  types.add<GardenStateInfo>()
      .fields<&GardenStateInfo::seat, &GardenStateInfo::sits, &GardenStateInfo::eitherSide,
              &GardenStateInfo::hidden, &GardenStateInfo::hasMusic, &GardenStateInfo::tapSound>();
  types.add<TrampolineActivity>()
      .inherit<GardenStateInfo>()
      .fields<&TrampolineActivity::mat, &TrampolineActivity::matDown, &TrampolineActivity::matUp>();
  types.add<SwingActivity>()
      .inherit<GardenStateInfo>()
      .fields<&SwingActivity::_swing, &SwingActivity::board>();
  types.add<SlideActivity>().inherit<GardenStateInfo>();
  types.add<BallonActivity>().inherit<GardenStateInfo>();
  types.add<Balloons>()
      .fields<&Balloons::Ballons, &Balloons::Ropes>()
      .operations<&Balloons::OnBallonButtonClicked>();
}

void registerDrawingBoard(engine::Types& types) {
  types.add<TexturePainter>()
      .fields<&TexturePainter::firstPencil, &TexturePainter::duster>()
      .operations<&TexturePainter::CycleToNextColor>();
  types.add<Duster>()
      .fields<&Duster::painter, &Duster::atHome, &Duster::DusterMoving, &Duster::mouthOpen,
              &Duster::mouthShut, &Duster::pasture, &Duster::crumbs, &Duster::puffs>();
}

}  // namespace

void registerGardenTypes(engine::Types& types) {
  registerFriends(types);
  registerToys(types);
  registerDrawingBoard(types);
  types.add<Lawns>().fields<&Lawns::Layer4, &Lawns::Layer2, &Lawns::Layer1, &Lawns::BGLayer>();
  types.add<NearbyPictures>();
  types.add<BackGroundMoving>()
      .fields<&BackGroundMoving::distance>()
      .operations<&BackGroundMoving::OnPointerDown, &BackGroundMoving::ObjectBeginDragging,
                  &BackGroundMoving::ObjectDrgging, &BackGroundMoving::ObjectEndDrag,
                  &BackGroundMoving::OnBackButtonPressed>();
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
  types.values<CharacterName>({{"Zorbi", CharacterName::Zorbi}, {"Pemmi", CharacterName::Pemmi}});
  types.add<FriendFinder>()
      .fields<&FriendFinder::whom, &FriendFinder::ArrowLeft, &FriendFinder::ArrowRight>()
      .operations<&FriendFinder::ArrowButtonClicked>();
  types.add<GardenEggControl>()
      .fields<&GardenEggControl::_eggSpine>()
      .operations<&GardenEggControl::OnEggTapped>()
      .privateOperations<&GardenEggControl::CheckEggVisibilityAndSetVolume>();
}
