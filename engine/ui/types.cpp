/*
 * Tells the type registry which interface components, fields and enum names templates can use.
 * registerUiTypes, the only function seen from outside, runs one helper for each family. The
 * helpers chain fields onto the description that add returns: a getter with a setter where setting
 * has to run code, or the member itself where it is plain data. Fields that several classes share
 * are added by the function templates addGroup, addControl and addSlider, which register the class
 * as well. A new field needs an entry here besides its member.
 */
#include "engine/object/Types.h"

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/ControlLook.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/GraphicType.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Opaque.h"
#include "engine/ui/Outline.h"
#include "engine/ui/PointerBindings.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Storey.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TouchedAsDrawn.h"

namespace engine {

namespace {

void registerCanvases(Types& types) {
  types.add<Canvas>()
      .field<&Canvas::overridesSorting, &Canvas::setOverridesSorting>()
      .field<&Canvas::order, &Canvas::setOrder>()
      .field<&Canvas::layer, &Canvas::setLayer>()
      .field<&Canvas::offScreen, &Canvas::setOffScreen>();
  types.add<CanvasScaler>()
      .field<&CanvasScaler::reference, &CanvasScaler::setReference>()
      .field<&CanvasScaler::match, &CanvasScaler::setMatch>();
  // Raycaster and Mask, like Opaque, TouchedAsDrawn and ToggleGroup below, have no fields here:
  // all a template says of them is whether they are there.
  types.add<Raycaster>();
  types.add<Storey>().field<&Storey::lift, &Storey::setLift>();
  types.add<Mask>();
  types.add<CanvasGroup>()
      .field<&CanvasGroup::alpha, &CanvasGroup::setAlpha>()
      .field<&CanvasGroup::interactable, &CanvasGroup::setInteractable>()
      .field<&CanvasGroup::blocksTouches, &CanvasGroup::setBlocksTouches>();
}

void registerImages(Types& types) {
  types.add<Opaque>();
  types.add<TouchedAsDrawn>();
  using Style = Image::Style;
  // These strings are written out by hand, so renaming an enumerator leaves the name in templates
  // as it was, and a new one has no name until it gets a row.
  types.values<Style>({{"Whole", Style::Whole},
                       {"Tiled", Style::Tiled},
                       {"FromLeft", Style::FromLeft},
                       {"FromRight", Style::FromRight},
                       {"FromBottom", Style::FromBottom},
                       {"FromTop", Style::FromTop},
                       {"Clockwise", Style::Clockwise},
                       {"CounterClockwise", Style::CounterClockwise}});
  addGraphic<Image>(types)
      .field<&Image::picture, &Image::setPicture>()
      .field<&Image::style, &Image::setStyle>()
      .field<&Image::keepsAspect, &Image::setKeepsAspect>()
      .field<&Image::fillAmount, &Image::setFillAmount>();
  addGraphic<RawImage>(types)
      .field<&RawImage::picture, &RawImage::setPicture>()
      .field<&RawImage::window, &RawImage::setWindow>();
}

void registerTexts(Types& types) {
  // Each setter but setString compares first: a new font, size, boldness or tag reading shapes the
  // text anew, the rest only arrange it anew. setSize raises what it gets to at least 1, so a size
  // of 0.5 is kept as 1.
  addGraphic<Text>(types)
      .field<&Text::string, &Text::setString>()
      .field<&Text::font, &Text::setFont>()
      .field<&Text::size, &Text::setSize>()
      .field<&Text::bold, &Text::setBold>()
      .field<&Text::readsTags, &Text::setReadsTags>()
      .field<&Text::alignment, &Text::setAlignment>()
      .field<&Text::alignsByShape, &Text::setAlignsByShape>()
      .field<&Text::lineSpacing, &Text::setLineSpacing>()
      .field<&Text::wraps, &Text::setWraps>()
      .field<&Text::overflows, &Text::setOverflows>()
      .field<&Text::bestFit, &Text::setBestFit>()
      .field<&Text::smallest, &Text::setSmallest>()
      .field<&Text::largest, &Text::setLargest>();
  // The pointer only carries the type, so that the call can leave T to be deduced; it is null and
  // never followed.
  const auto addEffect = [&types]<class T>(T*) {
    addGraphic<T>(types)
        .field("distance", &T::distance, &T::setDistance)
        .field("fadesAlong", &T::fadesAlong, &T::setFadesAlong);
  };
  addEffect(static_cast<Outline*>(nullptr));
  addEffect(static_cast<Shadow*>(nullptr));
}

// Looks for these members in each layout class by name, so T needs getters and setters of just
// these names. The description is returned for a class to add more of its own, as GridLayout does.
template <class T>
Description<T> addGroup(Types& types) {
  return types.add<T>()
      .field("spacing", &T::spacing, &T::setSpacing)
      .field("padding", &T::padding, &T::setPadding)
      .field("alignment", &T::alignment, &T::setAlignment)
      .field("reversed", &T::reversed, &T::setReversed);
}

void registerLayouts(Types& types) {
  // Text's alignment uses these names too, though registerTexts runs earlier; they are registered
  // once, here, for texts and layout groups alike.
  types.values<Alignment>({{"UpperLeft", Alignment::UpperLeft},
                           {"UpperCentre", Alignment::UpperCentre},
                           {"UpperRight", Alignment::UpperRight},
                           {"MiddleLeft", Alignment::MiddleLeft},
                           {"MiddleCentre", Alignment::MiddleCentre},
                           {"MiddleRight", Alignment::MiddleRight},
                           {"LowerLeft", Alignment::LowerLeft},
                           {"LowerCentre", Alignment::LowerCentre},
                           {"LowerRight", Alignment::LowerRight}});
  using Corner = GridLayout::Corner;
  types.values<Corner>({{"UpperLeft", Corner::UpperLeft},
                        {"UpperRight", Corner::UpperRight},
                        {"LowerLeft", Corner::LowerLeft},
                        {"LowerRight", Corner::LowerRight}});
  addGroup<HorizontalLayout>(types);
  addGroup<VerticalLayout>(types);
  addGroup<GridLayout>(types)
      .field<&GridLayout::cell, &GridLayout::setCell>()
      .field<&GridLayout::columns, &GridLayout::setColumns>()
      .field<&GridLayout::rows, &GridLayout::setRows>()
      .field<&GridLayout::start, &GridLayout::setStart>();
  types.add<LayoutElement>()
      .field<&LayoutElement::minimum, &LayoutElement::setMinimum>()
      .field<&LayoutElement::preferred, &LayoutElement::setPreferred>()
      .field<&LayoutElement::flexible, &LayoutElement::setFlexible>()
      .field<&LayoutElement::ignored, &LayoutElement::setIgnored>();
  types.add<ContentSizeFitter>()
      .field<&ContentSizeFitter::fitsWidth, &ContentSizeFitter::setFitsWidth>()
      .field<&ContentSizeFitter::fitsHeight, &ContentSizeFitter::setFitsHeight>()
      .field<&ContentSizeFitter::highest, &ContentSizeFitter::setHighest>();
}

void registerPointer(Types& types) {
  // Registered under a name other than its class's, so templates say EventSystem and not
  // EventSystemSwitch.
  types.add<EventSystemSwitch>("EventSystem");
  using All = PointerBindings;
  // One component holds the bindings for each kind of event, and the handler type picks which. In
  // a row the string, the getter and the setter must speak of the same event; the strings are
  // needed since the getters share the name "of".
  types.add<All>()
      .field("onPointerEnter", &All::of<PointerEnterHandler>, &All::set<PointerEnterHandler>)
      .field("onPointerExit", &All::of<PointerExitHandler>, &All::set<PointerExitHandler>)
      .field("onPointerDown", &All::of<PointerDownHandler>, &All::set<PointerDownHandler>)
      .field("onPointerUp", &All::of<PointerUpHandler>, &All::set<PointerUpHandler>)
      .field("onPointerClick", &All::of<PointerClickHandler>, &All::set<PointerClickHandler>)
      .field("onPotentialDrag", &All::of<PotentialDragHandler>, &All::set<PotentialDragHandler>)
      .field("onDragBegin", &All::of<DragBeginHandler>, &All::set<DragBeginHandler>)
      .field("onDrag", &All::of<DragHandler>, &All::set<DragHandler>)
      .field("onDragEnd", &All::of<DragEndHandler>, &All::set<DragEndHandler>)
      .field("onDrop", &All::of<DropHandler>, &All::set<DropHandler>)
      .field("onWheel", &All::of<WheelHandler>, &All::set<WheelHandler>)
      .field("onSelect", &All::of<SelectHandler>, &All::set<SelectHandler>)
      .field("onDeselect", &All::of<DeselectHandler>, &All::set<DeselectHandler>)
      .field("onSubmit", &All::of<SubmitHandler>, &All::set<SubmitHandler>);
}

/// What every control lets templates set.
template <class T>
Description<T> addControl(Types& types) {
  // Only interactable goes through a setter; the other fields are written straight into the
  // control. The description is returned so that each control can chain its own fields.
  return types.add<T>()
      .field("interactable", &T::interactable, &T::setInteractable)
      .field("navigation", &T::navigation)
      .field("up", &T::up)
      .field("down", &T::down)
      .field("left", &T::left)
      .field("right", &T::right);
}

template <class T>
void addSlider(Types& types) {
  // Serves Slider and Scrollbar, which must both have these members. The value from a template
  // goes in through beginValue, the rest straight into members.
  addControl<T>(types)
      .field("value", &T::value, &T::beginValue)
      .field("handle", &T::handle)
      .field("fill", &T::fill)
      .field("vertical", &T::vertical)
      .field("onChange", &T::onChange);
}

void registerControls(Types& types) {
  using Navigation = Selectable::Navigation;
  types.values<Navigation>(
      {{"None", Navigation::None}, {"Automatic", Navigation::Automatic}, {"Explicit", Navigation::Explicit}});
  types.add<ControlLook>()
      .fields<&ControlLook::heldPicture, &ControlLook::offPicture, &ControlLook::heldTint,
              &ControlLook::offTint, &ControlLook::tinted, &ControlLook::content, &ControlLook::sink>();
  addControl<Button>(types).fields<&Button::onClick>();
  // beginOn only stores the value: a toggle that a template has on tells no listener and leaves
  // its group alone, and its looks follow when onActive calls show. The event "changed" is left to
  // code; templates bind onChange.
  addControl<Toggle>(types)
      .field<&Toggle::on, &Toggle::beginOn>()
      .fields<&Toggle::lookOn, &Toggle::lookOff, &Toggle::onChange>();
  types.add<ToggleGroup>();
  addSlider<Slider>(types);
  addSlider<Scrollbar>(types);
  addControl<DropDown>(types)
      .field<&DropDown::options, &DropDown::beginOptions>()
      .field<&DropDown::value, &DropDown::beginValue>()
      .fields<&DropDown::caption, &DropDown::listPattern, &DropDown::onChange>();
  // As with the toggle, a begin method takes the text that a template gives, while the settings,
  // the parts and the bindings are plain members.
  addControl<InputField>(types)
      .field<&InputField::text, &InputField::beginText>()
      .fields<&InputField::ready, &InputField::longest, &InputField::label, &InputField::placeholder,
              &InputField::caret, &InputField::onChange, &InputField::onUserChange, &InputField::onEnd,
              &InputField::onEnter>();
  // Added without addControl, so it has none of the fields that controls share, such as
  // interactable or navigation.
  types.add<ScrollView>()
      .fields<&ScrollView::horizontal, &ScrollView::vertical, &ScrollView::elastic,
              &ScrollView::wheelSensitivity, &ScrollView::viewport, &ScrollView::content,
              &ScrollView::horizontalBar, &ScrollView::verticalBar, &ScrollView::onChange>();
}

}  // namespace

void registerUiTypes(Types& types) {
  registerCanvases(types);
  registerImages(types);
  registerTexts(types);
  registerLayouts(types);
  registerPointer(types);
  registerControls(types);
}

}  // namespace engine
