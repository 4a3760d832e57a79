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
#include "engine/ui/Outline.h"
#include "engine/ui/PointerBindings.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace engine {

namespace {

void registerCanvases(Types& types) {
  types.add<Canvas>("Canvas")
      .field("overridesSorting", &Canvas::overridesSorting, &Canvas::setOverridesSorting)
      .field("order", &Canvas::order, &Canvas::setOrder)
      .field("layer", &Canvas::layer, &Canvas::setLayer)
      .field("offScreen", &Canvas::offScreen, &Canvas::setOffScreen);
  types.add<CanvasScaler>("CanvasScaler")
      .field("reference", &CanvasScaler::reference, &CanvasScaler::setReference)
      .field("match", &CanvasScaler::match, &CanvasScaler::setMatch);
  types.add<Raycaster>("Raycaster");
  types.add<Mask>("Mask");
  types.add<CanvasGroup>("CanvasGroup")
      .field("alpha", &CanvasGroup::alpha, &CanvasGroup::setAlpha)
      .field("interactable", &CanvasGroup::interactable, &CanvasGroup::setInteractable)
      .field("blocksTouches", &CanvasGroup::blocksTouches, &CanvasGroup::setBlocksTouches);
}

void registerImages(Types& types) {
  using Style = Image::Style;
  types.values<Style>({{"Whole", Style::Whole},
                       {"Tiled", Style::Tiled},
                       {"FromLeft", Style::FromLeft},
                       {"FromRight", Style::FromRight},
                       {"FromBottom", Style::FromBottom},
                       {"FromTop", Style::FromTop},
                       {"Clockwise", Style::Clockwise},
                       {"CounterClockwise", Style::CounterClockwise}});
  addGraphic<Image>(types, "Image")
      .field("picture", &Image::picture, &Image::setPicture)
      .field("style", &Image::style, &Image::setStyle)
      .field("keepsAspect", &Image::keepsAspect, &Image::setKeepsAspect)
      .field("fillAmount", &Image::fillAmount, &Image::setFillAmount);
  addGraphic<RawImage>(types, "RawImage")
      .field("picture", &RawImage::picture, &RawImage::setPicture)
      .field("window", &RawImage::window, &RawImage::setWindow);
}

void registerTexts(Types& types) {
  addGraphic<Text>(types, "Text")
      .field("string", &Text::string, &Text::setString)
      .field("font", &Text::font, &Text::setFont)
      .field("size", &Text::size, &Text::setSize)
      .field("bold", &Text::bold, &Text::setBold)
      .field("readsTags", &Text::readsTags, &Text::setReadsTags)
      .field("alignment", &Text::alignment, &Text::setAlignment)
      .field("alignsByShape", &Text::alignsByShape, &Text::setAlignsByShape)
      .field("lineSpacing", &Text::lineSpacing, &Text::setLineSpacing)
      .field("wraps", &Text::wraps, &Text::setWraps)
      .field("overflows", &Text::overflows, &Text::setOverflows)
      .field("bestFit", &Text::bestFit, &Text::setBestFit)
      .field("smallest", &Text::smallest, &Text::setSmallest)
      .field("largest", &Text::largest, &Text::setLargest);
  const auto addEffect = [&types]<class T>(T*, std::string name) {
    addGraphic<T>(types, std::move(name))
        .field("distance", &T::distance, &T::setDistance)
        .field("fadesAlong", &T::fadesAlong, &T::setFadesAlong);
  };
  addEffect(static_cast<Outline*>(nullptr), "Outline");
  addEffect(static_cast<Shadow*>(nullptr), "Shadow");
}

template <class T>
Description<T> addGroup(Types& types, std::string name) {
  return types.add<T>(std::move(name))
      .field("spacing", &T::spacing, &T::setSpacing)
      .field("padding", &T::padding, &T::setPadding)
      .field("alignment", &T::alignment, &T::setAlignment)
      .field("reversed", &T::reversed, &T::setReversed);
}

void registerLayouts(Types& types) {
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
  addGroup<HorizontalLayout>(types, "HorizontalLayout");
  addGroup<VerticalLayout>(types, "VerticalLayout");
  addGroup<GridLayout>(types, "GridLayout")
      .field("cell", &GridLayout::cell, &GridLayout::setCell)
      .field("columns", &GridLayout::columns, &GridLayout::setColumns)
      .field("start", &GridLayout::start, &GridLayout::setStart);
  types.add<LayoutElement>("LayoutElement")
      .field("minimum", &LayoutElement::minimum, &LayoutElement::setMinimum)
      .field("preferred", &LayoutElement::preferred, &LayoutElement::setPreferred)
      .field("flexible", &LayoutElement::flexible, &LayoutElement::setFlexible)
      .field("ignored", &LayoutElement::ignored, &LayoutElement::setIgnored);
  types.add<ContentSizeFitter>("ContentSizeFitter")
      .field("fitsWidth", &ContentSizeFitter::fitsWidth, &ContentSizeFitter::setFitsWidth)
      .field("fitsHeight", &ContentSizeFitter::fitsHeight, &ContentSizeFitter::setFitsHeight)
      .field("highest", &ContentSizeFitter::highest, &ContentSizeFitter::setHighest);
}

void registerPointer(Types& types) {
  types.add<EventSystemSwitch>("EventSystem");
  using All = PointerBindings;
  types.add<All>("PointerBindings")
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
Description<T> addControl(Types& types, std::string name) {
  return types.add<T>(std::move(name))
      .field("interactable", &T::interactable, &T::setInteractable)
      .field("navigation", &T::navigation)
      .field("up", &T::up)
      .field("down", &T::down)
      .field("left", &T::left)
      .field("right", &T::right);
}

template <class T>
void addSlider(Types& types, std::string name) {
  addControl<T>(types, std::move(name))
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
  types.add<ControlLook>("ControlLook")
      .field("heldPicture", &ControlLook::heldPicture)
      .field("offPicture", &ControlLook::offPicture)
      .field("heldTint", &ControlLook::heldTint)
      .field("offTint", &ControlLook::offTint)
      .field("tinted", &ControlLook::tinted)
      .field("content", &ControlLook::content)
      .field("sink", &ControlLook::sink);
  addControl<Button>(types, "Button").field("onClick", &Button::onClick);
  addControl<Toggle>(types, "Toggle")
      .field("on", &Toggle::on, &Toggle::beginOn)
      .field("lookOn", &Toggle::lookOn)
      .field("lookOff", &Toggle::lookOff)
      .field("onChange", &Toggle::onChange);
  types.add<ToggleGroup>("ToggleGroup");
  addSlider<Slider>(types, "Slider");
  addSlider<Scrollbar>(types, "Scrollbar");
  addControl<DropDown>(types, "DropDown")
      .field("options", &DropDown::options, &DropDown::beginOptions)
      .field("value", &DropDown::value, &DropDown::beginValue)
      .field("caption", &DropDown::caption)
      .field("listPattern", &DropDown::listPattern)
      .field("onChange", &DropDown::onChange);
  addControl<InputField>(types, "InputField")
      .field("text", &InputField::text, &InputField::beginText)
      .field("ready", &InputField::ready)
      .field("longest", &InputField::longest)
      .field("label", &InputField::label)
      .field("placeholder", &InputField::placeholder)
      .field("caret", &InputField::caret)
      .field("onChange", &InputField::onChange)
      .field("onUserChange", &InputField::onUserChange)
      .field("onEnd", &InputField::onEnd)
      .field("onEnter", &InputField::onEnter);
  types.add<ScrollView>("ScrollView")
      .field("horizontal", &ScrollView::horizontal)
      .field("vertical", &ScrollView::vertical)
      .field("elastic", &ScrollView::elastic)
      .field("wheelSensitivity", &ScrollView::wheelSensitivity)
      .field("viewport", &ScrollView::viewport)
      .field("content", &ScrollView::content)
      .field("horizontalBar", &ScrollView::horizontalBar)
      .field("verticalBar", &ScrollView::verticalBar)
      .field("onChange", &ScrollView::onChange);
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
