// Components that templates may use, and none does yet. Whoever is the first to need one takes it to the room
// where it belongs, and its lines below to core/types.cpp.
#include "engine/object/Types.h"

#include "core/spare/AnswerBackgroundSet.h"
#include "core/spare/AutoOpenFlow.h"
#include "core/spare/ChangeScrollSpeed.h"
#include "core/spare/DeleteObject.h"
#include "core/spare/DisableButtonChangeScreen.h"
#include "core/spare/EnableContentSize.h"
#include "core/spare/GetSystemCode.h"
#include "core/spare/GlowBorder.h"
#include "core/spare/LionPosition.h"
#include "core/spare/LoadWebpImage.h"
#include "core/spare/OSWiseSettingUpdate.h"
#include "core/spare/ObjectPosition.h"
#include "core/spare/ObjectScale.h"
#include "core/spare/ObjectScaleForLion.h"
#include "core/spare/ObjectThemeData.h"
#include "core/spare/OnBoardAnimation.h"
#include "core/spare/ParticleScaler.h"
#include "core/spare/ResolutionWisePositionSet.h"
#include "core/spare/RuntimeShaderChange.h"
#include "core/spare/ScreenScale.h"
#include "core/spare/ScrollHandler.h"
#include "core/spare/SetModesSize.h"
#include "core/spare/SetSelfWidth.h"
#include "core/spare/disableparticle.h"

namespace {

/// The fields bear the shapes' names, with an ending of the component's own.
template <class T>
engine::Description<T> addByShape(engine::Types& types, const std::string& ending) {
  // Covers the five shapes whose names follow the pattern in every caller: with the ending
  // "ScreenScale", Tall becomes "TallScreenScale", and an empty ending leaves "Tall". The
  // description is returned so that callers can chain the Normal and Fold6 values, whose names or
  // presence differ.
  return types.add<T>()
      .field("ExtraTall" + ending, &T::ExtraTall)
      .field("Tall" + ending, &T::Tall)
      .field("NormalTall" + ending, &T::NormalTall)
      .field("Wide" + ending, &T::Wide)
      .field("ExtraWide" + ending, &T::ExtraWide);
}

}  // namespace

// Describes each component to the registry with the fields that can be set from data. The fields<>
// form is given members alone and no names; field() takes a name as text, for where it differs
// from the member's.
void registerSpareTypes(engine::Types& types) {
  types.add<AnswerBackgroundSet>().fields<&AnswerBackgroundSet::onlyAdjustPositions>();
  // No fields: the wheel step of 30 is fixed in the class.
  types.add<ChangeScrollSpeed>();
  types.add<DeleteObject>().fields<&DeleteObject::Delay>();
  types.add<DisableButtonChangeScreen>();
  types.add<disableparticle>().fields<&disableparticle::disableObject>();
  types.add<EnableContentSize>().fields<&EnableContentSize::thiscontent, &EnableContentSize::delay>();
  // The language code isn't offered as a field, so it begins as "EN".
  types.add<GetSystemCode>();
  types.add<GlowBorder>().fields<&GlowBorder::borderImage>();
  // Names are matched as text, so data has to use this exact spelling. The two Fold6 places aren't
  // offered for the lion.
  addByShape<LionPosition>(types, "ScreenPosition").field("NormaScreenPosition", &LionPosition::Normal);
  types.add<LoadWebpImage>().fields<&LoadWebpImage::isCheckEnableEveryTime, &LoadWebpImage::AssignSprite>();
  // The empty ending leaves the bare shape names. ExtraTallFold6 goes through field() because its
  // registered name is not the member's.
  addByShape<ObjectPosition>(types, "")
      .fields<&ObjectPosition::BelowExtraTallFold6>()
      .field("ExtraTallFol6", &ObjectPosition::ExtraTallFold6)
      .fields<&ObjectPosition::Normal, &ObjectPosition::updateOnlyX>();
  // All eight shapes can be set. One that is left out keeps the scale from the constructor, such
  // as 0.85 for the fourth value.
  addByShape<ObjectScale>(types, "ScreenScale")
      .field("BelowExtraTallFold6ScreenScale", &ObjectScale::BelowExtraTallFold6)
      .field("ExtraTallFold6ScreenScale", &ObjectScale::ExtraTallFold6)
      .field("NormalScreenScale", &ObjectScale::Normal);
  // Unlike ObjectScale, this class brings no scales of its own in a constructor.
  addByShape<ObjectScaleForLion>(types, "ScreenScale")
      .field("NormalScreenScale", &ObjectScaleForLion::Normal);
  // A new theme needs a flag in the class, a case in its switch and an entry here.
  types.add<ObjectThemeData>()
      .fields<&ObjectThemeData::Regular_isActive, &ObjectThemeData::Easter_isActive,
              &ObjectThemeData::Environment_isActive, &ObjectThemeData::Chocolate_isActive,
              &ObjectThemeData::HalloweenTheme_isActive, &ObjectThemeData::ChristmasTheme_isActive,
              &ObjectThemeData::isReplacedInCurrentTheme>();
  // NewPos and OldPos matter only with isPosAnim, OldScale only without it. Its default of {1, 0,
  // 1} lets the pop-up grow from a flat line.
  types.add<OnBoardAnimation>()
      .fields<&OnBoardAnimation::NewPos, &OnBoardAnimation::OldPos, &OnBoardAnimation::OldScale,
              &OnBoardAnimation::isPosAnim, &OnBoardAnimation::FirstTab>();
  // A picture or a visibility value has no effect until its switch, isChangeSprite or
  // isObjectDisable, is on.
  types.add<OSWiseSettingUpdate>()
      .fields<&OSWiseSettingUpdate::target, &OSWiseSettingUpdate::isObjectDisable,
              &OSWiseSettingUpdate::isObjectDisableGoogle, &OSWiseSettingUpdate::isChangeSprite,
              &OSWiseSettingUpdate::spriteGoogle>();
  types.add<ParticleScaler>().fields<&ParticleScaler::wideScreenScale>();
  // isReCalled is left out, being state of the running component.
  types.add<ResolutionWisePositionSet>()
      .fields<&ResolutionWisePositionSet::portraitHeightWidth,
              &ResolutionWisePositionSet::landscapeHeightWidth, &ResolutionWisePositionSet::isMainScreen>();
  // The material starts as the engine's grey, so it needs naming only where another is wanted.
  types.add<RuntimeShaderChange>()
      .fields<&RuntimeShaderChange::grayoutMaterial, &RuntimeShaderChange::isCurrentSignObject,
              &RuntimeShaderChange::isText>();
  types.add<ScreenScale>().fields<&ScreenScale::wideScreenScale>();
  // Adds nothing of its own and takes over what is described for the scroll view.
  types.add<ScrollHandler>().inherit<engine::ScrollView>();
  types.add<SetModesSize>();
  types.add<SetSelfWidth>();
  // Lets data write an action by name, as in actionType="GoBack". A new action needs a line here
  // as well as in the enum.
  types.values<AutoOpenActionType>({{"CallPublicMethod", CallPublicMethod},
                                    {"CallPrivateMethod", CallPrivateMethod},
                                    {"DelayOnly", DelayOnly},
                                    {"GoBack", GoBack}});
  using FlowStep = AutoFlowDefinition::FlowStep;
  // A step that names only a type and a method calls it as a public one and then pauses for 1.
  types.add<FlowStep>()
      .fields<&FlowStep::actionType, &FlowStep::scriptTypeName, &FlowStep::methodName, &FlowStep::pObjectName,
              &FlowStep::pObjectString, &FlowStep::delayDuration>();
  // Each nested "step" becomes one entry of steps, in the order they run. The follow-up names stay
  // one text here and are split when the flow ends.
  types.add<AutoFlowDefinition>()
      .fields<&AutoFlowDefinition::flowName, &AutoFlowDefinition::isEnableNextFlow,
              &AutoFlowDefinition::nextFlowNames>()
      .items("step", &AutoFlowDefinition::steps);
  // visitedFlows isn't described, as it records what has run.
  types.add<AutoOpenFlow>()
      .fields<&AutoOpenFlow::isAutoOpenFlowEnabled, &AutoOpenFlow::selectedFlowName>()
      .items("flow", &AutoOpenFlow::flows);
}
