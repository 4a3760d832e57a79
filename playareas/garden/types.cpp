#include "engine/object/Types.h"

#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/FriendFinder.h"
#include "playareas/garden/GardenEggControl.h"
#include "playareas/garden/Lawns.h"
#include "playareas/garden/NearbyPictures.h"
#include "playareas/garden/SpawnPartilcleControl.h"
#include "playareas/garden/ZorbiGardenMusicToys.h"

void registerGardenTypes(engine::Types& types) {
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
                  &SpawnPartilcleControl::OnHouseShoesButtonClick,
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
