/*
 * Builds the sample scene from a written template and gives its three components their behaviour.
 * A tap sends the mascot through his animations, and he falls back to Idle after each. A dragged
 * tile lets touches through, so that the slot beneath receives the drop; the slot compares labels
 * and either celebrates or shakes the tile. The two sides meet in the tile's stays_ flag: the slot
 * sets it, and the tile's drag handlers then leave the tile where it is. Types have to be
 * registered before the template is made into objects.
 */
#include "bench/SampleScene.h"

#include "engine/object/Template.h"
#include "engine/object/Types.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace engine;

// Listens for the end of animations, which is how rest() comes to be called. Without a skeleton
// there is nothing to listen to.
void SampleMascot::onActive() {
  if (const Ref<Skeleton> skeleton = object().get<Skeleton>())
    skeleton->completed.add(this, &SampleMascot::rest);
}

void SampleMascot::onPointerClick(PointerEvent&) {
  // The counter only grows and the remainder picks the animation: with four of them, the fifth tap
  // has next_ = 4 and plays number 0. The check for an empty list also keeps the remainder from
  // dividing by zero.
  if (!animations.empty()) play(animations[next_++ % animations.size()]);
}

// Played once, not looped, so that rest() takes over at its end.
void SampleMascot::play(const std::string& animation) { object().get<Skeleton>()->set(0, animation, false); }

void SampleMascot::rest(const AnimationEntry& ended) {
  // Idle is set as a loop, so a finished round of it is passed over here instead of starting it
  // afresh.
  if (!ended.loop) object().get<Skeleton>()->set(0, "Idle", true);
}

// The text lies in an object below the tile, as the label of its style, and is read anew each
// time.
std::string SampleTile::label() const { return object().getBelow<Text>()->string(); }

void SampleTile::onDragBegin(PointerEvent& event) {
  // A tile that has found its slot can't be picked up again.
  if (stays_) return;
  // A tile let go a moment ago may still be on its way home; that movement would pull against the
  // finger.
  killTweens(object());
  home_ = placement().anchoredPosition();
  // With the finger at (110, -230) and the tile at (100, -240) the grip is (10, 10); a finger at
  // (150, -200) then puts the tile at (140, -210).
  grip_ = canvases().toUnits(event.position) - home_;
  // What lies under the finger now is what counts, not the tile itself.
  object().get<Image>()->setTakesTouches(false);
  tweenScale(object(), 1.08f, 0.12);
  tweenRotation(object(), 4, 0.12);
}

void SampleTile::onDrag(PointerEvent& event) {
  // Screen positions are turned into canvas units first, since the tile's anchored position is in
  // those.
  if (!stays_) placement().setAnchoredPosition(canvases().toUnits(event.position) - grip_);
}

void SampleTile::onDragEnd(PointerEvent&) {
  // Comes before the check, so that a tile that stays in the slot is turned upright too.
  tweenRotation(object(), 0, 0.15);
  // Relies on the drop having been handled by now: otherwise the way home below would start for a
  // right answer as well.
  if (stays_) return;
  // Undoes what the start of the drag switched off; without it the tile couldn't be grabbed a
  // second time.
  object().get<Image>()->setTakesTouches(true);
  tweenScale(object(), 1, 0.3);
  tweenPosition(object(), home_, 0.35).ease(Ease::OutBack, 1);
}

void SampleSlot::onDrop(PointerEvent& event) {
  // What is dropped need not be a tile, and there may be no dragged object at all.
  const Ref<SampleTile> tile = event.dragged ? event.dragged->get<SampleTile>() : nullptr;
  if (!tile) return;
  // Compared as text, so "12" matches "12" but "012" would not.
  const bool right = tile->label() == answer;
  if (const Ref<AudioSource> source = object().get<AudioSource>())
    source->playOneShot(right ? rightSound : wrongSound);
  // A wrong tile is only shaken here; its own onDragEnd sends it home.
  if (right) return celebrate(*tile);
  shakeRotation(*tile, {0, 0, 8}, 0.4, 10, 0);
}

void SampleSlot::celebrate(SampleTile& tile) {
  // First of all, so that the end of this drag doesn't move the tile back.
  tile.stay();
  // Tile and slot have different parents, so their anchored positions can't be compared; world
  // positions can.
  tweenWorldPosition(tile, placement().worldPosition(), 0.2);
  tweenScale(tile, 0.9f, 0.2);
  effects->spawn("confetti", object().root());
  if (mascot) mascot->play(mascot->animations.front());
}

// The attributes in the template, such as answer and rightSound, bear the names of the members
// listed here, so renaming a member means changing the template.
void registerSampleTypes(Types& types) {
  types.add<SampleMascot>().fields<&SampleMascot::animations>();
  types.add<SampleTile>();
  types.add<SampleSlot>()
      .fields<&SampleSlot::answer, &SampleSlot::mascot, &SampleSlot::effects, &SampleSlot::rightSound,
              &SampleSlot::wrongSound>();
}

// The sum is 3 × 4, and of the four answers only Answer2 bears the label "12" that the slot asks
// for. The slot finds the mascot and the effects by their paths in the template,
// "Screen/Round/Zorbi" and "ParticleSpawn", so those objects can't be renamed or moved alone. The
// repeated parts stand at x = -158, 0 and 158, for i = 0, 1 and 2.
Ref<Object> makeSampleScene() {
  registerSampleTypes(types());
  return writtenTemplate(R"(
<object name="Sample" anchors="0 0 1 1" size="0 0">
  <object name="EventSystem"><EventSystem/></object>
  <object name="Screen" anchors="0 0 1 1" size="0 0">
    <Canvas/>
    <CanvasScaler/>
    <Raycaster/>
    <object name="Round" anchors="0 0 1 1" size="0 0">
      <object name="Background" include="Prefabs/Landscape"/>
      <object name="Board" style="board" size="840 398" position="126 41">
        <object name="First" style="text" label="3" letters="148" tone="#FFF3D8" size="140 150" position="-243 66"/>
        <object name="Times" style="text" label="×" letters="148" tone="#FFE07C" size="140 150" position="-134 66"/>
        <object name="Second" style="text" label="4" letters="148" tone="#FFF3D8" size="140 150" position="-26 66"/>
        <object name="Equals" style="text" label="=" letters="148" tone="#FFE07C" size="140 150" position="80 66"/>
        <object name="Result" style="question-slot" letters="98" size="168 156" position="215 67">
          <SampleSlot answer="12" mascot="Screen/Round/Zorbi" effects="ParticleSpawn" rightSound="right" wrongSound="wrong"/>
          <AudioSource/>
        </object>
        <repeat count="3">
          <object name="Part{i}" style="board-tile" position="{i*158-158} -85"><object name="Text"><Text string="4"/></object></object>
        </repeat>
      </object>
      <object name="Answers" size="586 124" position="126 -242">
        <HorizontalLayout spacing="30"/>
        <object name="Answer1" style="tile-button" label="7" letters="74" size="124 124"><SampleTile/></object>
        <object name="Answer2" style="tile-button" label="12" letters="74" size="124 124"><SampleTile/></object>
        <object name="Answer3" style="tile-button" label="9" letters="74" size="124 124"><SampleTile/></object>
        <object name="Answer4" style="tile-button" label="16" letters="74" size="124 124"><SampleTile/></object>
      </object>
      <object name="Zorbi" anchors="0 .5 0 .5" position="137 -287">
        <Skeleton data="characters/zorbi" zoom=".445" animation="Idle"/>
        <SampleMascot animations="Happy_Jumping; Front_W_S_Hi; Dance_Step; Clapping"/>
        <!-- He is drawn from his feet up; this is where he can be tapped. -->
        <object name="Touch" size="190 330" position="0 160"><Image colour="#FFFFFF00"/></object>
      </object>
      <object name="Greetings" anchors="0 1 1 1" offsets="240 -84 160 12">
        <Image colour="#FFFFFF00"/>
        <Mask/>
        <ScrollView vertical="false" content="Screen/Round/Greetings/Content"/>
        <object name="Content" anchors="0 0 0 1" pivot="0 .5" size="0 0">
          <HorizontalLayout spacing="10"/>
          <ContentSizeFitter fitsWidth="true"/>
          <object style="button-small" letters="24" size="130 66" label="Hello!"/>
          <object style="button-small" letters="24" size="130 66" label="Cześć!"/>
          <object style="button-small" letters="24" size="150 66" label="Xin chào!"/>
          <object style="button-small" letters="24" size="150 66" label="Привет!"/>
          <object style="button-small" letters="24" size="150 66" label="Γεια σου!"/>
          <object style="button-small" letters="24" size="130 66" label="مرحبا!"/>
          <object style="button-small" letters="24" size="130 66" label="שלום!"/>
          <object style="button-small" letters="24" size="130 66" label="नमस्ते!"/>
          <object style="button-small" letters="24" size="160 66" label="নমস্কার!"/>
          <object style="button-small" letters="24" size="180 66" label="ਸਤ ਸ੍ਰੀ ਅਕਾਲ!"/>
          <object style="button-small" letters="24" size="130 66" label="નમસ્તે!"/>
          <object style="button-small" letters="24" size="160 66" label="ନମସ୍କାର!"/>
          <object style="button-small" letters="24" size="170 66" label="வணக்கம்!"/>
          <object style="button-small" letters="24" size="150 66" label="నమస్తే!"/>
          <object style="button-small" letters="24" size="160 66" label="ನಮಸ್ಕಾರ!"/>
          <object style="button-small" letters="24" size="180 66" label="നമസ്കാരം!"/>
          <object style="button-small" letters="24" size="190 66" label="ආයුබෝවන්!"/>
          <object style="button-small" letters="24" size="130 66" label="สวัสดี!"/>
          <object style="button-small" letters="24" size="180 66" label="မင်္ဂလာပါ!"/>
          <object style="button-small" letters="24" size="130 66" label="你好！"/>
          <object style="button-small" letters="24" size="170 66" label="こんにちは！"/>
          <object style="button-small" letters="24" size="130 66" label="안녕!"/>
        </object>
      </object>
    </object>
  </object>
  <object name="ParticleSpawn"><EffectPool/><ParticleSpawner/></object>
</object>
)")
      ->make();
}
